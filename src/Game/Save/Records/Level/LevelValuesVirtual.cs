/*
 * Holds the state of the level being played as a save record, mostly as plain fields that other
 * code reads and writes. The setters here add what a bare assignment would miss: bounds for the
 * glass blocker values, copies of the slot rules, the global coin speed and the player's highest
 * coin value. The other half of the class reads the deal fields as the last source for its element
 * counts. Write through a setter where there is one, or these side effects are skipped.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The level in play: its slots and coins, targets, balance, prices, rewards and the bounds of its deals.</summary>
public sealed partial class LevelValuesVirtual : BaseData
{
    /// <summary>
    /// The highest value is stored in the preferences under this key, apart from the level; with
    /// another key the old value would no longer be found.
    /// </summary>
    public const string MaxReachedVudoNumberKey = "MaxReachedVudoNumber";

    public int InitialLastOpenedVudoValue;
    /// <summary>
    /// Begins with one default slot, so index 0 exists from construction on.
    /// </summary>
    public List<SlotVirtual> SlotInitialDatas = [new()];
    public int InitialLastOpenedVudoValueForCheckpoint;
    public List<SlotVirtual> SlotInitialDatasForCheckpoint = [new()];
    internal int CurrentTableIndex = 1;
    internal int MergeCountInCurrentTable;
    internal float BorrowedMoneyFromUser;
    internal float StartMoneyAmount = 170;
    public List<Target> TargetList = [new()];
    internal int CurrentTargetIndex;
    internal Target? CurrentTarget;
    internal int LevelThemeValue;
    internal int SlotPriceDiscountLimit;
    internal bool SlotPriceDiscountOffIfHasAmountMoneyToBuy;
    internal float FirstDealPrice;
    internal int LastOpenedVudoNumber;
    internal int ClosedVudoCount;
    internal float SlotPriceMultiplier;
    internal float MergeRewardMoney;
    internal int StartDeleteVudoAfterLevelX;
    internal int DeleteVudoEveryXLevel;
    internal int LastOpenedVudoDealMaxCount;
    internal int SecondToLastOpenedVudoDealMaxCount;
    internal int ThirdOpenedVudoDealMaxCount;
    internal int NewVudoOpenRewardAmount;
    internal int MultiMergeRewardAmount;
    internal float MultiMergeRewardMultiplier;
    internal float CurrentMoneyAmount;
    internal float CurrentDealPrice;

    internal int MinHighBoundForDealSystem;
    internal int MaxHighBoundForDealSystem;
    internal int MinLowBoundForDealSystem;
    internal int MaxLowBoundForDealSystem;

    public int CanDealHiddenVudoAfterSlotX;
    public int MaxHiddenVudoGroupCountWithDeal;
    public float PercentageOfHiddenVudoDeal;
    public int MaxHiddenVudoCountWithDeal;
    public int MaxShutteredVudoGroupCountWithDeal;
    public float PercentageOfShutteredVudoDeal;
    public int MaxShutteredVudoCountWithDeal;
    public ShutterState ShutteredVudoInitialState;
    public int MaxGlassBlockerCountWithDeal;
    public float PercentageOfGlassBlockerDeal;
    /// <summary>
    /// Negative means that no share is set, which is not the same as 0 percent.
    /// </summary>
    public float GlassBlockerCoveredVudoPercentage = -1;
    public List<ColoredSlotRule> ColoredSlotRules = [];
    public List<RopeSlotRule> RopeSlotRules = [];
    public List<WoodenSlotRule> WoodenSlotRules = [];

    public float LevelEndMinReward;
    public float LevelEndTargetReward;

    public bool AdaptiveDiscount;
    public bool SlowCoins;
    public int CurrentTableSlotCount = 15;
    public List<VudoInfo> VudoInfos = [new()];
    public List<SlotVirtual> Slots = [new()];

    /// <summary>Notes the newest coin value, and remembers the highest one the player ever reached.</summary>
    public void SetLastOpenedVudoNumber(int value)
    {
        // The level's own number follows each call, even downwards.
        LastOpenedVudoNumber = value;
        // The stored record only rises: with 12 stored, a value of 9 changes the level but not the
        // preferences.
        if (Preferences.GetInt(MaxReachedVudoNumberKey) < value)
            Preferences.SetInt(MaxReachedVudoNumberKey, value);
    }

    /// <summary>Sets the newest coin value of a rebuilt level without updating the highest value reached.</summary>
    public void SetLastOpenedVudoNumberForRecovery(int value) => LastOpenedVudoNumber = value;

    /// <summary>Slow coins fly higher, and one after the other.</summary>
    public void SetSlowCoins(bool value)
    {
        SlowCoins = value;
        // These three settings are global, so they outlast this object. Assigning SlowCoins
        // directly would leave them as they were.
        GlobalVariables.VudoTransitionSpeed = value ? VudoTransitionSpeedType.Slow : VudoTransitionSpeedType.Normal;
        GlobalVariables.VudoTransitionDelay = value ? 5 : 1;
        GlobalVariables.VudoTransitionHeight = value ? 1.5f : 1f;
    }

    /// <summary>
    /// There is no upper bound here; the count is clamped when GetMaxGlassBlockerCountWithDeal
    /// reads it.
    /// </summary>
    public void SetMaxGlassBlockerCountWithDeal(int value) => MaxGlassBlockerCountWithDeal = Math.Max(0, value);

    /// <summary>
    /// A percentage from 0 to 100, so 130 is stored as 100.
    /// </summary>
    public void SetPercentageOfGlassBlockerDeal(float value) => PercentageOfGlassBlockerDeal = Math.Clamp(value, 0, 100);

    /// <summary>
    /// Each negative value becomes -1, 0 stays 0, and 140 becomes 100.
    /// </summary>
    public void SetGlassBlockerCoveredVudoPercentage(float value) =>
        GlassBlockerCoveredVudoPercentage = value < 0 ? -1 : Math.Min(value, 100);

    /// <summary>
    /// Hands out the list itself behind a read-only type, not a copy. After the next set, a list
    /// fetched earlier still shows the old rules.
    /// </summary>
    public IReadOnlyList<ColoredSlotRule> GetColoredSlotRules() => ColoredSlotRules;

    /// <summary>
    /// OfType drops null entries, and a null list gives an empty one. The rules are copied so that
    /// later changes to the caller's objects don't reach this level.
    /// </summary>
    public void SetColoredSlotRules(IReadOnlyList<ColoredSlotRule?>? rules) =>
        ColoredSlotRules = [.. (rules ?? []).OfType<ColoredSlotRule>().Select(rule => rule.Copy())];

    public IReadOnlyList<RopeSlotRule> GetRopeSlotRules() => RopeSlotRules;

    public void SetRopeSlotRules(IReadOnlyList<RopeSlotRule?>? rules) =>
        RopeSlotRules = [.. (rules ?? []).OfType<RopeSlotRule>().Select(rule => rule.Copy())];

    public IReadOnlyList<WoodenSlotRule> GetWoodenSlotRules() => WoodenSlotRules;

    /// <summary>
    /// The new list is complete before it is assigned, so the level's own rules can be passed in
    /// too.
    /// </summary>
    public void SetWoodenSlotRules(IReadOnlyList<WoodenSlotRule?>? rules) =>
        WoodenSlotRules = [.. (rules ?? []).OfType<WoodenSlotRule>().Select(rule => rule.Copy())];
}
