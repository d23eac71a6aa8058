/*
 * Lays out the big race as ledges stacked from y 806, with a signpost for the racer on the left
 * and a prize on the right. The base class divides the 880 of height among the lanes, and ScaleOf
 * shrinks vehicles, portraits and prizes in lanes lower than 176, while x positions stay fixed.
 * Lanes are built with a rival's look, and GroundOf and PlateOf supply the art for either kind of
 * racer. A ScoreBadge on each card follows that card's data.
 */
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>Giant coins roll along the ledges of a canyon, and the best ranks have a chest at the end.</summary>
public sealed class BigTrack : HorizontalTrack
{
    const float Start = 386;
    const float Goal = 832;
    const float CoinScale = 0.7f;
    const float Ledge = 30;
    const float PortraitLength = 84;

    public override RaceKind Race => RaceKind.Big;

    protected override float Top => 806;

    protected override float Height => 880;

    /// <summary>
    /// Five lanes fit at full size, as 880 / 5 = 176; eight lanes are 110 high and give a scale of
    /// 0.625.
    /// </summary>
    protected override float UsualLaneHeight => 176;

    protected override (float X, float Y, float Scale) VehiclePlace(SKRect area, float progress)
    {
        var scale = ScaleOf(area);
        // Progress 0.5 gives x 609. The lift of 64 shrinks with the coin, but the ledge's 30
        // doesn't.
        return (float.Lerp(Start, Goal, progress), area.Bottom - Ledge - 64 * scale, CoinScale * scale);
    }

    protected override RaceLane BuildLane(SceneObject ground, SceneObject signs, int rank, SKRect area)
    {
        var scale = ScaleOf(area);
        var ledge = Kit.Picture(ground, new BigLaneArt(area.Height, rank, IsPlayer: false)).At(0, area.Top);
        AddPrize(signs, rank, 984, area.Bottom - Ledge, 144 * scale, 126 * scale);
        // The 38 is the portrait's y within the signpost, so the portrait's centre lands at 78 *
        // scale below the lane's top.
        var signpost = Kit.Picture(signs, new SignpostArt(IsPlayer: false)).At(0, area.Top + 78 * scale - 38);
        return new RaceLane(rank, area)
        {
            Ground = ledge,
            GroundOf = isPlayer => new BigLaneArt(area.Height, rank, isPlayer),
            Plate = signpost,
            PlateOf = static isPlayer => new SignpostArt(isPlayer),
            Portrait = RacerPortrait.Add(signpost, new(rank, PortraitLength * scale, Race.RankDisc)).CentredAt(60, 38),
            Name = AddName(signpost, 106, 39, NameWidth, 40, TextAlign.Left),
        };
    }

    protected override Picture BuildTrail(SceneObject layer, int number)
    {
        var dust = Kit.Picture(layer, new DustArt());
        // The pivot lies outside the picture, past its right edge, so the dust stays to the left
        // of the point that the card gives it.
        dust.Object.Transform.Pivot = new Vector2(1.12f, -0.7f);
        return dust;
    }

    internal override void AddMovingParts(RaceCard card) => card.Object.Add<ScoreBadge>(badge => badge.Card = card);

    /// <summary>The level that the racer has reached, on the coin's rim.</summary>
    sealed class ScoreBadge : Component
    {
        const float Height = 70;

        CountBadge badge = null!;
        int shown;

        public RaceCard Card { get; set; } = null!;

        protected override void BuildLook()
        {
            badge = Kit.Badge(Object, height: Height);
            badge.Object.Transform.AnchoredPosition = new Vector2(86, -70);
        }

        protected override void EachFrame()
        {
            // Compares whole numbers, so a score going from 3.2 to 3.7 changes nothing.
            if (Card.Data is not { } racer || shown == (int)racer.currentTarget)
                return;

            shown = (int)racer.currentTarget;
            badge.Color = racer.isPlayer ? Palette.Orange : Palette.Blue;
            badge.Count = shown;
        }
    }
}
