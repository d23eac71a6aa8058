/*
 * Holds plain values without any checks of its own; LevelTableRules.FindErrors tests the ranges of
 * many of them before a table counts as playable. A new field with a limit needs a row there too.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>A table's prices, rewards and deal bounds, copied into each level that starts on it.</summary>
public sealed class BalanceData
{
    public int LevelThemeValue;
    public float StartMoneyAmount;
    public float FirstDealPrice;
    public float SlotPriceMultiplier;
    public float MergeRewardMoney;
    public int SlotPriceDiscountLimit;
    public bool SlotPriceDiscountOffIfHasAmountMoneyToBuy;
    /// <summary>
    /// At least 4 by the rules. Its negative is also the lowest vudoIndex that tables with relative
    /// values may place.
    /// </summary>
    public int StartDeleteVudoAfterLevelX;
    public int DeleteVudoEveryXLevel;
    public int NewVudoOpenRewardAmount;
    public int MultiMergeRewardAmount;
    public float MultiMergeRewardMultiplier;
    public int LastOpenedVudoDealMaxCount;
    public int SecondToLastOpenedVudoDealMaxCount;
    public int ThirdOpenedVudoDealMaxCount;
    /// <summary>
    /// The rules keep each minimum at or below its maximum, and the high maximum at or above the
    /// low one.
    /// </summary>
    public int MinHighBoundForDealSystem;
    public int MaxHighBoundForDealSystem;
    public int MinLowBoundForDealSystem;
    public int MaxLowBoundForDealSystem;
    public int CanDealHiddenVudoAfterSlotX;
    public int MaxHiddenVudoGroupCountWithDeal;
    /// <summary>
    /// A percentage from 0 to 100, not a fraction.
    /// </summary>
    public float PercentageOfHiddenVudoDeal;
    public int MaxHiddenVudoCountWithDeal;
    public int MaxShutteredVudoGroupCountWithDeal;
    public float PercentageOfShutteredVudoDeal;
    public int MaxShutteredVudoCountWithDeal;
    public ShutterState ShutteredVudoInitialState;
    public int MaxGlassBlockerCountWithDeal;
    public float PercentageOfGlassBlockerDeal;
    public float LevelEndMinReward;
    public float LevelEndTargetReward;
}
