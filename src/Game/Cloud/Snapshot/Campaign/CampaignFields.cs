/*
 * Turns the campaign into its JSON payload and back, and holds the one list of members that may
 * travel in it. The same list drives four operations: writing, reading, the range check and the
 * copy into a save. Naming a member here therefore has effects beyond the payload: a restore
 * overwrites it in the target too. Reading settles the form alone; CampaignSnapshot.Validate must
 * follow to check values and how they agree, as it does after a capture and before a restore.
 */
namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The strict form of the campaign, with the members of the save that belong to it.</summary>
public static class CampaignFields
{
    const int MaxTextLength = 2048;
    /// <summary>
    /// Leaves ample room for the listed records. A deep path such as snapshot, Boards, board, Data,
    /// Slots, slot, SlotWoodList, wood takes eight levels.
    /// </summary>
    const int MaxDepth = 32;

    /// <summary>
    /// Each record names the members of one type, and the names must match its fields: those of
    /// CampaignSnapshot and its small records are all listed. The save types leave out members on
    /// purpose that travel another way. Player and DDAData are missing from GameData because the
    /// snapshot has its own Player and Dda, SlotVirtuals becomes Boards, chapterPerfById becomes
    /// Chapters, and the last attempt time and the scores of a chapter move to CampaignChapter.
    /// Claims such as RaceRewards aren't listed either, so neither payload nor copy touches them.
    /// </summary>
    static readonly StrictJson json = new(
        new()
        {
            Size = "Invalid campaign payload size.",
            Trailing = "Trailing campaign payload.",
            Malformed = "Malformed campaign payload.",
            OutOfRange = "Malformed campaign payload.",
            Null = "Null campaign value.",
            Text = "Invalid campaign text.",
            Flag = "Campaign boolean expected.",
            Integer = "Campaign integer expected.",
            Enumeration = "Unknown campaign enum value.",
            Number = "Campaign number expected.",
            InfiniteNumber = "Non-finite campaign number.",
            List = "Invalid campaign collection.",
            Members = "Missing or unknown campaign fields.",
            MissingMember = "Missing campaign field: ",
            UnknownType = "Unsupported campaign data type.",
            TooLong = "Campaign snapshot exceeds its supported size.",
            ContractChanged = "Campaign field contract changed: {0}.",
        },
        MaxTextLength,
        [
            StrictRecord.Of<CampaignSnapshot>(
                """
                Version OwnerUserId GenerationId SourceBuild SourceReleaseVersion SourceMigrationFingerprint SourceDdaVersion SourceCheckpointBucket
                Root Player Boards Dda Chapters Preferences RelatedOwners
                """),
            StrictRecord.Of<CampaignPreferences>("MaxReachedVudoNumber TotalPlaySeconds"),
            StrictRecord.Of<CampaignBoard>("Key Data CurrentTargetSharesListEntry"),
            StrictRecord.Of<CampaignChapter>("Key Data LastAttemptUtcTicks Scores"),
            StrictRecord.Of<CampaignScore>("Key Data"),
            StrictRecord.Of<CampaignOwnerBinding>("OwnerId State PayloadSha256"),
            StrictRecord.Of<GameData>(
                """
                LevelNumber TutorialStage TutorialShownCount TutorialVersion TutorialVariant TutorialDataMigratedFromPreferences
                NewInGameElementTutorialsShown PiggyBankPreviousMoneyAmount PiggyBankMoneyAmount PiggyBankBorrowedMoney PiggyBankStarted
                HomePageEntryCount IsStartedWithHomePage IsStartedWithScaledHomePage MigratedToHomePageV1 MigratedToHomePageScaledV1
                PendingHomePageMigrationIntroduction IsMigrateCompletedFromOldToNewControl LavaQuestWinCount ComboRushWinCount HatRushWinCount
                RaceWinCount WinstreakWinCount WinstreakMaxWinLifeTime FirstTryWinsCount IsPiggyBankOfferDue?
                """),
            StrictRecord.Of<PlayerData>(
                """
                VudoMovedEveryMerge VudoWrongMovedEveryMerge LastCheckpointPlayedCount SpentMoneyInCheckpoint EarnedMoneyInCheckpoint
                PlayOnUsedCountInCheckpoint PlayOnUsedCountWithMoneyInCheckpoint PlayOnIncreasePriceCountInCP RentedCount ComboCount ExtraVudoCount
                NoMoreMovesCount VudoMoved VudoWrongMoved ShuffleUsedCountInCP HammerUsedCountInCP FreeMoveUsedCountInCP RentUsedCountInCP
                ReviveUsedCountInCP LevelEnd2xCount DealCount MergeCount RV_Count Inter_Count IAP_Count Restart_Count CheckPointStage
                ActiveInGameElementStage CheckPointRealStage LastReachedCheckPointRealStageIndex HasAppliedCheckPointBucket AppliedCheckPointBucket
                HasCheckPointBucketMigrationRealIndexOffset V0SlotMigrationTable? SlotMigrationSourceWasNormalized? SlotMigrationSourceDdaVersion?
                HeartPurchaseCount HeartPurchaseStepCount PiggyPuchasedCountTotal Level LevelInTable TableStartLevel TimerLevel TimerTableLevel
                UndoCount FreeMoveCount ReverseCount RentCount ShuffleCountBooster HammerCount FreeMoveUnLocked ReverseUnLocked ShuffleUnLocked
                UndoUnLocked HammerUnLocked UndoUsedCount FreeMoveUsedCount ReverseUsedCount RentUsedCount ShuffleUsedCount HammerUsedCount
                PlayOnUsedCount ReviveUsedCount CheckPointLevel CheckPointLevelInTable CheckPointTableStartLevel TableStartRealCheckPointStage
                TableStartCheckPointStage TableStartLastReachedCheckPointRealStageIndex RestartInCheckpoint HiddenVudoUnlocked RainbowVudoUnlocked
                IcedVudoUnlocked StickedVudoUnlocked LockAndKeyVudoUnlocked CompleteRacesCount RunnerUpRacesCount WonRacesCount
                LiveOpsStagedUnlockAnchorLevel LiveOpsStagedUnlockFeatureMask RVSegmentedUser HasIAPAfterRVSegmented HasIapOriginState IapOriginIsRv
                ProgressInCP ProgressInCPReal IsNextLevelDue? DueExplanations?
                """),
            StrictRecord.Of<LevelValuesVirtual>(
                """
                InitialLastOpenedVudoValue SlotInitialDatas InitialLastOpenedVudoValueForCheckpoint SlotInitialDatasForCheckpoint CurrentTableIndex
                MergeCountInCurrentTable BorrowedMoneyFromUser StartMoneyAmount TargetList CurrentTargetIndex CurrentTarget LevelThemeValue
                SlotPriceDiscountLimit SlotPriceDiscountOffIfHasAmountMoneyToBuy FirstDealPrice LastOpenedVudoNumber ClosedVudoCount
                SlotPriceMultiplier MergeRewardMoney StartDeleteVudoAfterLevelX DeleteVudoEveryXLevel LastOpenedVudoDealMaxCount
                SecondToLastOpenedVudoDealMaxCount ThirdOpenedVudoDealMaxCount NewVudoOpenRewardAmount MultiMergeRewardAmount
                MultiMergeRewardMultiplier CurrentMoneyAmount CurrentDealPrice MinHighBoundForDealSystem MaxHighBoundForDealSystem
                MinLowBoundForDealSystem MaxLowBoundForDealSystem CanDealHiddenVudoAfterSlotX MaxHiddenVudoGroupCountWithDeal
                PercentageOfHiddenVudoDeal MaxHiddenVudoCountWithDeal MaxShutteredVudoGroupCountWithDeal PercentageOfShutteredVudoDeal
                MaxShutteredVudoCountWithDeal ShutteredVudoInitialState MaxGlassBlockerCountWithDeal PercentageOfGlassBlockerDeal
                GlassBlockerCoveredVudoPercentage ColoredSlotRules RopeSlotRules WoodenSlotRules LevelEndMinReward LevelEndTargetReward
                AdaptiveDiscount SlowCoins CurrentTableSlotCount VudoInfos Slots
                """),
            StrictRecord.Of<SlotVirtual>(
                """
                slotType rentableSlotState HasShutter shutterState HasFrozenSlot FrozenSlotInitialMergeCount FrozenSlotRemainingMergeCount
                GlassBlockerId GlassBlockerLinkedSlotIndex GlassBlockerBlockedVudoCount GlassBlockerVisualSectionCount HasColoredSlot
                ColoredSlotColorSource ColoredSlotSpecificVudoIndex ColoredSlotUpdateTrigger ColoredSlotCurrentVudoIndex HasWoodenSlot
                WoodenSlotInitialDurability WoodenSlotRemainingDurability HasRopeSlot RopeSlotColorSource RopeSlotSpecificVudoIndex
                RopeSlotRequiredVudoIndex RopeSlotStartingCount RopeSlotRemainingCount SlotOpenPrice SlotCurrentPrice PlacedVudoIndexes
                VudoUsageTypes GUIDList VudoShutterStates SlotWoodList BombVudoMoveCounts IcedVudoMoveCounts IcedVudoInitialMoveCounts
                RentRemainingTimeToClose
                """),
            StrictRecord.Of<Target>("isTargetReached targetNumberValue requiredItemCountForTargetReach countForTargetReach"),
            StrictRecord.Of<VudoInfo>("vudoIndex HasOpened HasClosed"),
            StrictRecord.Of<SlotWoodData>("WoodPlacesCount DamageCount"),
            StrictRecord.Of<ColoredSlotRule>("ColorSource SpecificVudoIndex UpdateTrigger"),
            StrictRecord.Of<RopeSlotRule>("Type ColorSelectionMode PlacementMode ColorSource SpecificVudoIndex UseLegacySpecificVudo StartingCount"),
            StrictRecord.Of<WoodenSlotRule>("Durability"),
            StrictRecord.Of<DDASaveData>(
                """
                CurrentChapterIndex CurrentDifficulty LastDifficultyEvaluationChapterIndex LastAttemptUtcTicks StableCount DifficultyIncreaseCount
                DifficultyDecreaseCount LastAppliedDDAVersion PendingEvaluationRebaseChapterIndex HasMicroCheckpointOverride MicroOverrideDifficulty
                MicroOverrideCheckpointId MicroOverrideChapterIndex
                """),
            StrictRecord.Of<ChapterPerformance>(
                """
                ChapterId Attempts Fails SuccessCount FailStreak SuccessStreak ShuffleUsedCount PlayOnUsedCount RentUsedCount HammerUsedCount
                FreeMoveUsedCount SlotBuyUsedCount MaxWinStreak MaxLoseStreak MadeIAP TotalIAP DaysIn ChapterStartLocalDateTicks
                BoosterUsedInCurrentAttempt LastAttemptUsedBooster DifficultyAdjusted AttemptsInSession SessionsInChapter
                """),
            StrictRecord.Of<DDALevelScoreCounters>(
                "WasMicroHardened Fails ShuffleUsedCount PlayOnUsedCount RentUsedCount HammerUsedCount FreeMoveUsedCount"),
        ],
        MaxDepth);

    /// <summary>
    /// Reads the given objects as they are, so a capture can pass the live save without copying it
    /// first. It also serves as a comparison by value: CampaignValidation serializes two targets
    /// and compares the texts. The type of the data must be among the records above.
    /// </summary>
    public static string Serialize(object data) => json.Write(data);

    /// <summary>
    /// Builds new objects that share nothing with a live save, so a restore may change them and
    /// hand them over. Object identity is lost on the way: a target that was both the current one
    /// and a list entry comes back as two objects, which ApplyToStaged joins again.
    /// </summary>
    public static CampaignSnapshot Parse(string? text) => json.Read<CampaignSnapshot>(text);

    /// <summary>Refuses a record with a negative, infinite or absurdly high number among the listed members.</summary>
    public static void NonNegative(object? data)
    {
        // A missing record is an error here, not an empty one. Callers can pass a member that may
        // be null and rely on the exception.
        if (data is null)
            throw new InvalidDataException("Missing campaign data.");

        // Goes by the runtime type, which must be a listed one, and looks at the direct members
        // alone. Records inside lists or other members aren't entered, so the scores of a chapter
        // need a call for each, as CampaignValidation.Difficulty makes.
        foreach (var field in json.FieldsOf(data.GetType()))
        {
            // In these patterns "and" binds tighter than "or", so each number type has its own
            // test. The float test is written as a negated range because NaN fails every
            // comparison: -0.5, NaN and infinity are refused, while 0 and 3.5 pass. Null, booleans
            // and enum values match none of the tests.
            if (field.GetValue(data) is int and < 0 or long and < 0 or float and not (>= 0 and <= float.MaxValue))
                throw new InvalidDataException("Negative campaign value: " + field.Name);

            // The limit itself is still allowed. A relational pattern matches values of the
            // constant's own type and no others, so members of another number type pass this line.
            if (field.GetValue(data) is > SnapshotRules.HighestCount)
                throw new InvalidDataException("Impossible campaign value: " + field.Name);
        }
    }

    /// <summary>Copies the listed members. Lists are shared.</summary>
    public static void Copy<T>(T source, T target) where T : class
    {
        // Goes by the declared type, so source and target are walked with the same list. Members
        // that aren't listed keep their value in the target: a staged save keeps its own
        // RaceRewards, for example. The source should be an object nobody else uses, such as a
        // freshly parsed campaign, since its lists end up in the target.
        foreach (var field in json.FieldsOf(typeof(T)))
            field.SetValue(target, field.GetValue(source));
    }
}
