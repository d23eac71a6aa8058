/*
 * Lays out the island race as lanes of water stacked from y 984, with a jetty for the racer on the
 * left and a chest or flag on the right. Boats and the stars ahead of them get their places from
 * the lane's area and a progress from 0 to 1, and both shrink through ScaleOf when lanes get low.
 * Each boat has a wake on a separate layer and foam that is attached to its card.
 */
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>Boats sail from the jetties to the flag.</summary>
public sealed class IslandTrack : HorizontalTrack
{
    const float Start = 378;
    const float Goal = 936;
    const float BoatScale = 0.88f;
    const float PortraitLength = 84;

    public override RaceKind Race => RaceKind.Island;

    protected override float Top => 984;

    protected override float Height => 736;

    /// <summary>
    /// Four lanes fit at full size; five are 147.2 high and give a scale of 0.8.
    /// </summary>
    protected override float UsualLaneHeight => 184;

    protected override float StarRoom => Goal - Start;

    protected override (float X, float Y, float Scale) VehiclePlace(SKRect area, float progress) =>
        (float.Lerp(Start, Goal, progress), area.MidY + 52 * ScaleOf(area), BoatScale * ScaleOf(area));

    /// <summary>
    /// The star keeps ahead of the boat, by 50 at the start and 72 at the goal. Its length also
    /// yields to the room: at full scale, a room of 40 gives 36 instead of 50.
    /// </summary>
    protected override (float X, float Y, float Length)? StarPlace(SKRect area, float progress, float room) =>
        (float.Lerp(428, 1008, progress), area.MidY + 40 * ScaleOf(area), Math.Min(50 * ScaleOf(area), 0.9f * room));

    protected override RaceLane BuildLane(SceneObject ground, SceneObject signs, int rank, SKRect area)
    {
        var scale = ScaleOf(area);
        var water = Kit.Picture(ground, new IslandLaneArt(area.Height, IsPlayer: false)).At(0, area.Top);

        // The first rank's chest stands on the island.
        if (rank > 1 && RewardsOf(rank).Count > 0)
            AddPrize(ground, rank, 1004, area.MidY + 70 * scale, 120 * scale, flagHeight: 0);
        else
            Kit.Picture(ground, new RaceFlagArt(118 * scale)).At(986, area.MidY - 64 * scale);

        // Taking off 34, the portrait's y within the jetty, puts the portrait's centre at 38 *
        // scale below the lane's middle.
        var jetty = Kit.Picture(signs, new JettyArt(IsPlayer: false)).At(0, area.MidY + 38 * scale - 34);
        return new RaceLane(rank, area)
        {
            Ground = water,
            GroundOf = isPlayer => new IslandLaneArt(area.Height, isPlayer),
            Plate = jetty,
            PlateOf = static isPlayer => new JettyArt(isPlayer),
            Portrait = RacerPortrait.Add(jetty, new(rank, PortraitLength * scale, Race.RankDisc)).CentredAt(60, 34),
            Name = AddName(jetty, 106, 35, NameWidth, 40, TextAlign.Left),
        };
    }

    protected override Picture BuildTrail(SceneObject layer, int number)
    {
        var wake = Kit.Picture(layer, new WakeArt());
        // The pivot is near the right end, so most of the wake stretches out to the left of the
        // boat's point.
        wake.Object.Transform.Pivot = new Vector2(0.86f, 0.6f);
        return wake;
    }

    internal override void AddMovingParts(RaceCard card)
    {
        var foam = Kit.Picture(card, new FoamArt());
        foam.Object.Transform.AnchoredPosition = new Vector2(0, -16);
        // Slides 10 to the side and back without end; as part of the card, the foam also follows
        // the boat's place and scale.
        foam.SlideXTo(10, 0.9f).With(Ease.InOutSine).Forever(toAndFro: true);
    }
}
