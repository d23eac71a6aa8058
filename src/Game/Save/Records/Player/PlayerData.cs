/*
 * Holds the player's lasting state as public fields, and the saved levels in a dictionary by key.
 * Callers read and write the fields directly, so the declarations here check no range and keep no
 * related counters in step. Apart from the constructor, the methods work on SlotVirtuals:
 * SetCurrentLevelValuesVirtual stores a level under CurrentLevelKey, GetCurrentLevelValuesVirtual
 * fetches it, and DeleteLevel can take it out again, after which the getter returns null. A new
 * object has just key 0 filled, so no level is in play until one is stored under key 1.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The player's progress, counters and stocks.</summary>
public sealed class PlayerData : BaseData
{
    /// <summary>The level in play is saved under this key. Key 0 holds an empty level that nobody touches.</summary>
    public const int CurrentLevelKey = 1;

    public string? TrackerName;
    public string? TrackerToken;
    public string? Network;
    public string? Campaign;
    public string? Adgroup;
    public string? Creative;
    public string? CostType;
    /// <summary>
    /// Null means that no cost is known, which a plain double could not tell from a cost of 0.
    /// </summary>
    public double? CostAmount;
    public string? CostCurrency;

    public int VudoMovedEveryMerge;
    public int VudoWrongMovedEveryMerge;

    public int LastCheckpointPlayedCount;
    public int SpentMoneyInCheckpoint;
    public int EarnedMoneyInCheckpoint;

    public int PlayOnUsedCountInCheckpoint;
    public int PlayOnUsedCountWithMoneyInCheckpoint;
    public int PlayOnIncreasePriceCountInCP;

    public int RentedCount;
    public int ComboCount;
    public int ExtraVudoCount;
    public int NoMoreMovesCount;
    public int VudoMoved;
    public int VudoWrongMoved;

    public int ShuffleUsedCountInCP;
    public int HammerUsedCountInCP;
    public int FreeMoveUsedCountInCP;
    public int RentUsedCountInCP;
    public int ReviveUsedCountInCP;

    public int LevelEnd2xCount;

    public int DealCount;
    public int MergeCount;

    public int RV_Count;
    public int Inter_Count;
    public int IAP_Count;
    public int Restart_Count;

    /// <summary>
    /// Stages count from 1, so a new player is in stage 1 without any setup; the real stage and the
    /// table-start stages below begin at 1 too.
    /// </summary>
    public int CheckPointStage = 1;
    public int ActiveInGameElementStage;

    /// <summary>The last level was won, but the next one hasn't got its slot elements yet.</summary>
    public bool IsNextLevelDue;

    /// <summary>See <see cref="Endless.DueExplanations"/>.</summary>
    public int DueExplanations;

    public int CheckPointRealStage = 1;
    public int LastReachedCheckPointRealStageIndex;
    /// <summary>
    /// Tells an applied bucket 0 from none applied, since AppliedCheckPointBucket is 0 in both
    /// cases. Write the two together.
    /// </summary>
    public bool HasAppliedCheckPointBucket;
    public int AppliedCheckPointBucket;
    public int V0SlotMigrationTable;
    public bool SlotMigrationSourceWasNormalized;
    public int SlotMigrationSourceDdaVersion;
    public bool HasCheckPointBucketMigrationRealIndexOffset;

    public int HeartPurchaseCount;
    public int HeartPurchaseStepCount;

    public int DailyRewardLevel;
    public int DailyRewardID;
    public int DailyRewardTotal;

    public int StreakReward;
    public int StreakRewardTotal;

    public int SpinTotalCount;
    public int PiggyPuchasedCountTotal;

    public int LeaderboardAnalyticsWeeklyContestCounter;
    public string LeaderboardAnalyticsLastTrackedWeeklyId = "";
    public string LeaderboardAnalyticsLastCompletedEventWeeklyId = "";
    public int LeaderboardAnalyticsLastWeeklyResultRank;
    public int LeaderboardAnalyticsDifficulty = 10;
    public float LeaderboardAnalyticsLastMultiplier = 1f;
    /// <summary>
    /// False while no multiplier has been recorded. LeaderboardAnalyticsLastMultiplier starts at 1,
    /// so its value alone can't show whether that 1 was ever stored.
    /// </summary>
    public bool LeaderboardAnalyticsHasLastMultiplier;
    public string LeaderboardWeeklyRankPopupTrackedWeeklyId = "";
    /// <summary>
    /// An int used as a bit mask has room for 32 flags at most.
    /// </summary>
    public int LeaderboardWeeklyRankPopupShownRanksMask;
    public string LeaderboardWeeklyRankPopupPendingRanks = "";

    public int Level = 1;
    public int LevelInTable = 1;
    public int TableStartLevel = 1;

    public int TimerLevel = 1;
    public int TimerTableLevel = 1;

    public int UndoCount;
    public int FreeMoveCount;
    public int ReverseCount;
    public int RentCount;
    public int ShuffleCountBooster;
    public int HammerCount;

    public bool FreeMoveUnLocked;
    public bool ReverseUnLocked;
    public bool ShuffleUnLocked;
    public bool UndoUnLocked;
    public bool HammerUnLocked;

    public int UndoUsedCount;
    public int FreeMoveUsedCount;
    public int ReverseUsedCount;
    public int RentUsedCount;
    public int ShuffleUsedCount;
    public int HammerUsedCount;
    public int PlayOnUsedCount;
    public int ReviveUsedCount;

    /// <summary>
    /// These three start at 0, while Level, LevelInTable and TableStartLevel start at 1, so in a
    /// new save the checkpoint values differ from the running ones.
    /// </summary>
    public int CheckPointLevel;
    public int CheckPointLevelInTable;
    public int CheckPointTableStartLevel;

    public int TableStartRealCheckPointStage = 1;
    public int TableStartCheckPointStage = 1;
    public int TableStartLastReachedCheckPointRealStageIndex;
    public int RestartInCheckpoint;

    public bool HiddenVudoUnlocked;
    public bool RainbowVudoUnlocked;
    public bool IcedVudoUnlocked;
    public bool StickedVudoUnlocked;
    public bool LockAndKeyVudoUnlocked;

    public int CompleteRacesCount;
    public int RunnerUpRacesCount;
    public int WonRacesCount;

    /// <summary>
    /// Null until a list is assigned, so readers must handle null as well as an empty list.
    /// </summary>
    public List<RollingOfferPendingPack>? RollingOfferPendingPacks;
    public int RollingOfferCurrentStep;
    public bool RollingOfferPremiumUnlocked;
    /// <summary>
    /// Starts at -1, outside the indexes that count from 0, so that a new save isn't taken for one
    /// in period 0. The other rolling-offer fields that start at -1 need the same care.
    /// </summary>
    public int RollingOfferEventPeriodIndex = -1;
    public bool RollingOfferUnlockPanelShown;
    public int RollingOfferLockedPeriodIndex = -1;
    /// <summary>
    /// Ticks last 100 nanoseconds, so these times need a long: an int would overflow after about
    /// 215 seconds.
    /// </summary>
    public long RollingOfferLockedPeriodStartUtcTicks;
    public long RollingOfferLockedPeriodEndUtcTicks;
    public int RollingOfferLayoutSequenceAnchorPeriodIndex = -1;
    public int RollingOfferLockedLayoutType = -1;
    public bool RollingOfferHighSegmentUnlocked;
    public int RollingOfferLockedSegmentType = -1;
    public bool RollingOfferCurrentPeriodHadPurchase;
    public int RollingOfferHighSegmentNoPurchaseCycleCount;
    public long RollingOfferLastShownActivationStartUtcTicks;
    public long RollingOfferLastShownActivationEndUtcTicks;

    public int LiveOpsStagedUnlockAnchorLevel;
    public int LiveOpsStagedUnlockFeatureMask;

    public DrillOfferSaveData DrillOfferData = new();

    public bool RVSegmentedUser;
    public bool HasIAPAfterRVSegmented;
    public bool HasEnteredRvTierWithoutIap;
    /// <summary>
    /// IapOriginIsRv has a meaning only while this is true; otherwise its false is just the
    /// starting value.
    /// </summary>
    public bool HasIapOriginState;
    public bool IapOriginIsRv;

    public int ProgressInCP;
    public float ProgressInCPReal;
    public Dictionary<int, LevelValuesVirtual> SlotVirtuals = new() { [0] = new() };

    /// <summary>
    /// Field initialisers run before this body, so CheckNewFields already sees the starting stages,
    /// the -1 indexes and the level under key 0.
    /// </summary>
    public PlayerData() => CheckNewFields();

    /// <summary>
    /// Looks for the key alone. On a new object key 0 gives true and CurrentLevelKey gives false.
    /// </summary>
    public bool HasLevelExists(int key) => SlotVirtuals.ContainsKey(key);

    /// <summary>
    /// Does nothing if the key is absent, so callers needn't test HasLevelExists first.
    /// </summary>
    public void DeleteLevel(int key) => SlotVirtuals.Remove(key);

    /// <summary>The saved level in play, or null when there is none.</summary>
    public LevelValuesVirtual? GetCurrentLevelValuesVirtual() => SlotVirtuals.GetValueOrDefault(CurrentLevelKey);

    /// <summary>
    /// Adds the level or replaces the one in play. The object itself is stored, not a copy, so
    /// later changes to it also show in the save data.
    /// </summary>
    public void SetCurrentLevelValuesVirtual(LevelValuesVirtual value) => SlotVirtuals[CurrentLevelKey] = value;
}
