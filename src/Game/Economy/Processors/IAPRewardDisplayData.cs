/*
 * Pairs a reward type and amount with its display text, and maps each reward type to the
 * catalogue's item name, which processors use to look up amounts.
 */
using Quenmarsh.Vellacor.Endless.Timer;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>One reward of a product, as cards and result popups show it.</summary>
/// <param name="Amount">Gold, a booster count, or seconds of endless hearts.</param>
public sealed record IAPRewardDisplayData(IAPRewardType RewardType, int Amount, Phrase DisplayText)
{
    const int SecondsPerHour = 3600;

    /// <summary>In the order of <see cref="IAPRewardType"/>.</summary>
    static readonly ItemName[] items =
        [ItemName.money, ItemName.heart_with_second, ItemName.shuffle, ItemName.hammer, ItemName.free_move, ItemName.noads];

    public IAPRewardDisplayData(IAPRewardType rewardType, int amount) : this(rewardType, amount, FormatAmount(rewardType, amount)) { }

    public ItemName Item => ItemOf(RewardType);

    public static ItemName ItemOf(IAPRewardType type) => items[(int)type];

    /// <summary>
    /// Hearts show whole hours and minutes and drop leftover seconds: 5400 gives 1 hour and 30
    /// minutes, 59 gives 0 minutes. Coins fall through to the plain number.
    /// </summary>
    public static Phrase FormatAmount(IAPRewardType type, int amount) => type switch
    {
        IAPRewardType.Heart => (amount / SecondsPerHour, amount % SecondsPerHour / 60) switch
        {
            ( > 0 and var hours, var minutes) => TimeDisplayHelper.Duration(hours, 'H', minutes, 'M'),
            (_, var minutes) => TimeDisplayHelper.Duration(minutes, 'M'),
        },
        IAPRewardType.ShuffleBooster or IAPRewardType.HammerBooster or IAPRewardType.FreeMoveBooster => $"x{amount}",
        IAPRewardType.NoAds => "",
        _ => $"{amount}",
    };
}

/// <summary>
/// The numeric values index the items array in ItemOf, so a reordered or added member needs the
/// same change there.
/// </summary>
public enum IAPRewardType { Coins, Heart, ShuffleBooster, HammerBooster, FreeMoveBooster, NoAds }
