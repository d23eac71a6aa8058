using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.WinStreak;

namespace Quenmarsh.RollingOffer;

/// <summary>One step of the running chain.</summary>
/// <param name="Rewards">In the order in which they are shown and granted. A paid step without rewards grants its product's items.</param>
/// <param name="ProductType">The product that a paid step is sold as; none for a free step.</param>
public sealed record RollingOfferStep(bool IsFree, IReadOnlyList<RollingOfferReward> Rewards, IAPProductType ProductType);

/// <param name="Amount">Seconds for endless hearts, otherwise a count.</param>
public readonly record struct RollingOfferReward(GiftTypes GiftType, int Amount)
{
    public ItemReward ToReward() => new(RewardKinds.ItemOf(GiftType), Amount);
}

/// <summary>How the cards of the chain are laid out. Saves and setups hold the numbers.</summary>
public enum RollingOfferLayoutType
{
    /// <summary>Gold treasure: six cards that wind from row to row.</summary>
    ZigZagSix,

    /// <summary>Hidden treasure: three cards, one below the other.</summary>
    RowThree,
}

/// <summary>Which of a layout's two chains the player gets. Saves hold the numbers.</summary>
public enum RollingOfferSegmentType { Low, High }
