using SkiaSharp;

namespace Quenmarsh.RollingOffer;

/// <summary>Where the cards of a layout stand, and what is where on a card. Positions are centres, y down.</summary>
/// <param name="Slots">From the step to claim next.</param>
/// <param name="SpawnPlace">Where a new card comes from.</param>
/// <param name="Arrows">Between each card and the next: place and direction in degrees.</param>
/// <param name="SwipeDisableThreshold">With fewer steps left, claimed cards stay in place.</param>
/// <param name="Stagger">The delay of each card's move after that of the card before.</param>
sealed record RollingOfferLayoutPlan(
    SKSize Card, SKPoint[] Slots, SKPoint SpawnPlace, (SKPoint Place, float Turn)[] Arrows, int SwipeDisableThreshold, float Stagger,
    SKRect Rewards, SKRect Button)
{
    const float RowTop = 877;
    const float RowStep = 322;

    /// <summary>Three wide cards, one below the other.</summary>
    public static RollingOfferLayoutPlan Row { get; } = new(
        new(912, 270), [new(540, RowTop), new(540, RowTop + RowStep), new(540, RowTop + 2 * RowStep)], new(540, RowTop + 4 * RowStep),
        [(new(540, 1042), 90), (new(540, 1364), 90)], SwipeDisableThreshold: 3, Stagger: 0,
        SKRect.Create(28, 26, 540, 218), SKRect.Create(588, 74, 288, 122));

    /// <summary>Six cards that wind from left to right, back again, and on.</summary>
    public static RollingOfferLayoutPlan ZigZag { get; } = new(
        new(482, 320), [new(277, 872), new(803, 872), new(803, 1230), new(277, 1230), new(277, 1588), new(803, 1588)], new(1480, 1588),
        [(new(540, 872), 0), (new(801, 1051), 90), (new(540, 1230), 180), (new(279, 1409), 90), (new(540, 1588), 0)],
        SwipeDisableThreshold: 6, Stagger: RollingOfferTweenSettings.ZigZagStagger, SKRect.Create(20, 20, 442, 178), SKRect.Create(101, 204, 280, 94));

    public static RollingOfferLayoutPlan Of(RollingOfferLayoutType layout) => layout == RollingOfferLayoutType.RowThree ? Row : ZigZag;
}
