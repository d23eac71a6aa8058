/*
 * Gives the horizontal track the look and measures of the car race. BuildLook adds the kerbs
 * around the lanes, BuildLane furnishes one lane per rank, and VehiclePlace turns a progress into
 * a position on it. A lane is split over two layers, ground for the road and signs for prize,
 * portrait and name plate. Its RaceLane carries the functions that make the ground and plate art
 * for the player or a rival.
 */
using Quenmarsh.Vellacor.Endless;
using Races.RaceCommon.Scripts.UI;
using SkiaSharp;

namespace Races.LegacyRace.Runtime;

/// <summary>Racing cars on five lanes, in the order of their ranks.</summary>
public sealed class CarTrack : HorizontalTrack
{
    /// <summary>
    /// The x of a car at progress 0; Goal is the x at progress 1, so half the way is at 563.
    /// </summary>
    const float Start = 436;
    const float Goal = 690;
    const float CarScale = 0.94f;
    const float NameSize = 40;

    /// <summary>The plate ends at the rear of a car at the start.</summary>
    const float PlateWidth = NameWidth + 20;

    const float PlateLeft = 124;
    const float PlateHeight = 56;
    const float ChestX = 984;
    const int Lanes = 5;

    /// <summary>How far the kerbs reach over the outer lanes.</summary>
    const float KerbOverlap = 14;

    public override RaceKind Race => RaceKind.Car;

    protected override float Top => 830;

    /// <summary>
    /// Five lanes of the usual height, 5 * 170 = 850; a change to Lanes or UsualLaneHeight has to
    /// be matched here.
    /// </summary>
    protected override float Height => 850;

    protected override float UsualLaneHeight => 170;

    protected override void BuildLook()
    {
        base.BuildLook();
        Kit.Picture(Object, new KerbArt()).At(0, Top - KerbOverlap);
        Kit.Picture(Object, new KerbArt()).At(0, Top + Height - KerbOverlap);
    }

    /// <summary>
    /// Lerp doesn't clamp, so a progress above 1 would put the car beyond Goal.
    /// </summary>
    protected override (float X, float Y, float Scale) VehiclePlace(SKRect area, float progress) =>
        (float.Lerp(Start, Goal, progress), area.Bottom - 24, CarScale * ScaleOf(area));

    protected override RaceLane BuildLane(SceneObject ground, SceneObject signs, int rank, SKRect area)
    {
        var lane = Kit.Picture(ground, LaneOf(isPlayer: false)).At(0, area.Top);
        Kit.Picture(ground, new CarFinishArt(area.Height, rank, Lanes)).At(CarFinishArt.Left, area.Top);
        Kit.Picture(ground, new CarGrassArt(area.Height, rank, Lanes)).At(Screen.Width - CarGrassArt.Overlap, area.Top - CarGrassArt.Overlap)
            .Object.Add<UnclippedContent>();
        // RewardsOf is asked while the lane is built, so it must be set by then. A rank without
        // rewards has its prize 20 further left, at 964.
        AddPrize(signs, rank, RewardsOf(rank).Count > 0 ? ChestX : ChestX - 20, area.Bottom - 26, 144, 126);
        var portrait = RacerPortrait.Add(signs, new(rank, 92, Race.RankDisc)).CentredAt(74, area.MidY + 7);
        var plate = Kit.Picture(signs, PlateOf(isPlayer: false));
        plate.Object.Transform.Size = new Vector2(PlateWidth, PlateHeight);
        plate.At(PlateLeft, area.MidY - PlateHeight / 2 + 7);
        return new RaceLane(rank, area)
        {
            Ground = lane,
            GroundOf = LaneOf,
            Plate = plate,
            PlateOf = PlateOf,
            Name = AddName(plate, 12, PlateHeight / 2, NameWidth, NameSize, TextAlign.Left, SKColors.White),
            Portrait = portrait,
        };

        // The player's plate is orange and a rival's has the colour of the rank disc; lanes begin
        // with the rival's look.
        BadgeArt PlateOf(bool isPlayer) => new(PlateHeight, isPlayer ? Palette.Orange : Race.RankDisc);

        CarLaneArt LaneOf(bool isPlayer) => new(area.Height, rank, Lanes, isPlayer);
    }

    protected override Picture BuildTrail(SceneObject layer, int number)
    {
        var lines = Kit.Picture(layer, new SpeedLinesArt());
        var size = lines.Art!.Size;
        // The pivot lies 80 units to the right of the picture's edge, so the lines trail behind
        // it; a picture 160 wide would get 1.5 as its x.
        lines.Object.Transform.Pivot = new Vector2(1 + 80 / size.Width, 1 - 60 / size.Height);
        return lines;
    }
}
