/*
 * Lists the record types found in the JSON of an event section, each with the names of its
 * members, from the section's own record down to the small records nested in claims, races and
 * boards. Each row is built by StrictRecord.Of from a type and a text of names with white space
 * between; some rows add a JSON object with values for part of those names. The names are plain
 * text that the compiler does not compare with the types, so a member that is added or renamed
 * needs its row changed by hand.
 */
using LavaQuest;
using MissionCenter.Controllers;
using Quenmarsh.AncientAdventure;
using Quenmarsh.Calendar;
using Quenmarsh.Leaderboard;
using Quenmarsh.MergeCombo;
using Quenmarsh.Vellacor.Endless.HatRush;
using Quenmarsh.Vellacor.Endless.LoginReward;
using Races.RaceCommon.Scripts.Core;
using Races.RaceEngineModule.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;
using CarRace = Races.LegacyRace.Runtime;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

public static partial class EventSnapshotJson
{
    /// <summary>
    /// Each read builds the whole list anew, so a caller that needs it often should keep the
    /// result. Spelling differs between rows and even within one: HatRushGamerData has avatarID
    /// beside badgeId. Names in a row's JSON object also stand in its list, and their values need
    /// not be the type's defaults: playerStreakEnabled is true. The CarRace alias separates two
    /// types from others with the same names; its RacerOpponentData has no participantId. Only
    /// playersBefore carries a question mark, and only the last row sets additionsBelongTogether.
    /// </summary>
    static StrictRecord[] Records =>
    [
        // The section itself.
        StrictRecord.Of<EventOwnerSnapshot>(
            """
            Version SourceUtcOffsetMinutes OwnerId OwnerUserId GenerationId CatalogHash PurchaseHash CollectionHash HeartHash
            SourceClockUtcTicks Values Dates Daily DailyClaims CalendarClaims MissionClaims RaceClaims Leaderboard WeeklyPopupId
            WeeklyPendingRanks WeeklyShownRanks RewardReviews LegacyRaceRewards AncientClaims LavaClaims
            """,
            """{"RewardReviews":[],"LegacyRaceRewards":null,"AncientClaims":null,"LavaClaims":null}"""),
        StrictRecord.Of<EventStorageValue>("Key State Integer Number Text DateCulture"),
        StrictRecord.Of<EventDateAnchor>("Key Path Original UtcTicks DateOnly"),
        StrictRecord.Of<DateList>("Items"),
        StrictRecord.Of<DailyRewardCounters>(
            "DailyRewardLevel DailyRewardID DailyRewardTotal StreakReward StreakRewardTotal SpinTotalCount SpinStarted"),
        StrictRecord.Of<EventRewardReviewEvidence>(
            """
            OwnerId OwnerUserId GenerationId SourceBuild CatalogHash SourcePayloadSha256 PayloadJson PayloadSha256 EvidenceSha256
            SourceClockUtcTicks SourceUtcOffsetMinutes CatalogKeys
            """),
        StrictRecord.Of<EventCatalogKeys>(
            """
            CalendarSlots MissionVersions TimerIds DailyUsageIds HotDealPhases WinGiftLevels HatGiftLevels WinOfferKey ContentHash
            AncientStageCount AncientTutorialIds
            """),

        // Claims of the main save.
        StrictRecord.Of<DailyBonusClaim>(
            "Id DayTicks BonusIndex RewardType Amount TimerEndTicks HeartEndTicks MissionEventId GoldTargets Applied"),
        StrictRecord.Of<CalendarClaim>(
            "CycleId Milestone FinalMilestone Rewards Packs MissionEventId GoldTargets Applied PresentationCompleted"),
        StrictRecord.Of<GiftData>("GiftType GiftCount"),
        StrictRecord.Of<MissionChestClaim>("EventId ChestId Rewards Packs GoldTargets HeartEndTicks LastChest Applied"),
        StrictRecord.Of<ChestReward>("rewardType amount"),
        StrictRecord.Of<RaceRewardRecord>("RaceId TransactionId RewardIndex RewardType Count HeartAmountTarget HeartEndTicks Applied"),
        StrictRecord.Of<LegacyRaceRewardReview>("RaceId TransactionId SourceJson RewardIndexes"),
        StrictRecord.Of<AncientAdventureClaim>(
            "Id EventDay MissionEventId MissionId StageIndex StageCount Amount TileType GoldTargets Applied PreparedOnly",
            """{"PreparedOnly":false}"""),
        StrictRecord.Of<LavaQuestClaim>(
            """
            Id CycleDate EventEndTime MissionId Attempt StageIndex Amount FinalReward NextSequentialIndex MissionEventId
            GoldTargets Applied
            """),

        // The leaderboard.
        StrictRecord.Of<LeaderboardSaveData>(
            """
            weeklyStartValue lastWeeklyId previousWeeklyId currentWeeklyPoints lastWeeklyRewardClaimed cachedWeeklyBoard
            totalLifetimeScore weeklyCompetition
            """),
        StrictRecord.Of<WeeklyCompetitionSaveData>("bots playerMultiplier consecutiveFailures lastSimulationTime"),
        StrictRecord.Of<BotData>("id name country assignedBracketIndex score isLazyUser avatarId frameId badgeId textDisplayId"),
        StrictRecord.Of<LeaderboardEntrySaveData>(
            "playerId displayName score rank countryCode isLocalPlayer avatarId frameId badgeId textDisplayId"),

        // Login reward, missions and the reward popup.
        StrictRecord.Of<LoginRewardState>(
            """
            LatestObservedDayId ClaimedDayIds RejectedDayIds LastClaimedRewardDayId LastClaimedRewardType LastClaimedRewardGroup
            SameRewardStreak DailyRewardAnalyticsCycleStartDayId LastDailyRewardTriggerDayId LastDailyRewardClaimDayId
            LastDailyRewardStreakPreparedDayId DailyRewardID DailyRewardTotalClaimed DailyRewardStreak
            """),
        StrictRecord.Of<LoginPendingSnapshot>("DayId RewardType RewardGroupId Amount Tier RewardAppliedOnSelect"),
        StrictRecord.Of<MissionStorageData>(
            """
            eventVersion lifecycleState lastJoinedEventStartTime lastJoinedEventEndTime firstUserParticipationDate
            isCompletedThisWeek joinedMissionCount chestProgressList missionProgressList activeMissionTypes activeMissionConfigs
            raceGoldEarnDeliveryIds isOptimizedSession isAutoClaimFinalized
            """,
            """{"raceGoldEarnDeliveryIds":[]}"""),
        StrictRecord.Of<ChestSaveData>("chestID claimStatus"),
        StrictRecord.Of<MissionStorageProgress>(
            "missionType progress claimStatus processedProgressEventIds",
            """{"processedProgressEventIds":[]}"""),
        StrictRecord.Of<MissionStorageClaims>("mKeys mValues"),
        StrictRecord.Of<MissionConfig>("missionType targetPoints"),
        StrictRecord.Of<GiveRewardPopupRewardsSerializable>("Rewards"),
        StrictRecord.Of<GiveRewardPopupRewardData>("ItemName Amount"),

        // Races.
        StrictRecord.Of<RaceSaveData>(
            """
            schemaVersion currentStageIndex totalStagesCompleted savedActivationLevel postCooldownStageIndex raceID runId
            savedLoopBehavior savedConfigJson dispatchedTelemetryEvents pendingFinishInfo state participants endTimeUtcTicks
            cooldownEndUtcTicks lastSessionTimeUtcTicks playerAdvancedLastStage savedIsRaceActiveRemote savedDurationSeconds
            savedCooldownSeconds postCooldownBehavior stageRecords runCycleId runCycleRunId pendingStageResult
            offlineSettledStageStartTimeUtcTicks
            """,
            """{"runCycleId":null,"runCycleRunId":null,"pendingStageResult":null,"offlineSettledStageStartTimeUtcTicks":0}"""),
        StrictRecord.Of<ParticipantData>(
            "id customProfileDataJson score isPlayer rank botOfflineRecovery",
            """{"botOfflineRecovery":null}"""),
        StrictRecord.Of<RacerProfile>("displayName"),
        StrictRecord.Of<BotOfflineRecoveryState>("stageStartTimeUtcTicks startElapsedSeconds durationSeconds scoreDebt"),
        StrictRecord.Of<RaceStageResultSnapshot>(
            """
            stageIndex rank rewards isLastStage nextStageTarget playerAdvanced isUnlimitedScoreTimeout isTournamentWon
            resolvedAtUtcTicks
            """,
            """{"resolvedAtUtcTicks":0}"""),
        StrictRecord.Of<RaceStageSaveData>("stageIndex startTimeUtcTicks"),
        StrictRecord.Of<RaceFinishInfo>(
            """
            RunId FinalStageIndex FinalRank TotalStagesCompleted PlayerQualified IsTournamentWon IsRaceCompletelyFinished
            CompletionReason
            """),
        StrictRecord.Of<RaceConfiguration>(
            """
            raceID displayName loopBehavior durationSeconds cooldownSeconds retryLockoutPercentage pacingCatchUpThreshold
            pacingBigLossLeadLimit pacingCatchUpThresholdPercentage pacingBigLossLeadLimitPercentage
            offlineSimulationCapPercentage offlineSimulationCapSlowingPercentage eventLoopBehavior failureBehavior stages
            activationLevel isRaceActiveRemote isUnlimitedScoreRace snapScoreToInteger botConfigs playerStreakEnabled
            classicCurveIndex
            """,
            """{"playerStreakEnabled":true,"classicCurveIndex":0}"""),
        StrictRecord.Of<StageData>(
            "targetGoal opponentCount stageDurationSeconds advancingRankCount enableBotStreakFails rewards botConfigs"),
        StrictRecord.Of<StageRewardData>("rank rewards"),
        StrictRecord.Of<BotConfig>("count archetype startDelaySeconds targetCompletionPercentage"),
        StrictRecord.Of<RewardTransaction>(
            """
            transactionId raceId runId persistenceVersion stageIndex playerRank missionId totalStages rewards
            inventoryRewardsDelivered packManifestInitialized shouldDispatchClaimedTelemetry claimedTelemetryDispatched isConsumed
            committedRewardIndexes deliveredRewardIndexes pendingPackItemNames pendingPackDeliveryIds timestampUtcTicks
            hasTerminalRaceResult terminalIsTournamentWon terminalCycleId isEarningReported
            """,
            """{"isEarningReported":false,"hasTerminalRaceResult":false,"terminalIsTournamentWon":false,"terminalCycleId":null,"persistenceVersion":0,"pendingPackDeliveryIds":[]}"""),
        StrictRecord.Of<RewardData>("raceRewardType count"),
        StrictRecord.Of<PendingCollectionPackStoreData>("entries"),
        StrictRecord.Of<PendingCollectionPackEntry>("raceId runId transactionId itemNames packDeliveryIds"),
        StrictRecord.Of<LeagueSettlementRecord>("raceId runId cycleId isTournamentWon isApplied"),
        StrictRecord.Of<RacerOpponentSaveData>("version opponents"),
        StrictRecord.Of<RacerOpponentData>("participantId name avatarId frameId badgeId nameStyleId"),
        StrictRecord.Of<CarRace.RacerOpponentSaveData>("version opponents"),
        StrictRecord.Of<CarRace.RacerOpponentData>("name avatarId frameId badgeId nameStyleId"),

        // Hat rush, combo rush, lava quest and ancient adventure.
        StrictRecord.Of<HatRushGamerDataListWrapper>("gamerDatas"),
        StrictRecord.Of<HatRushGamerData>(
            "hatRushPlayerType Name Score Rank avatarID frameID badgeId nameStyleId series hatRushOpponentCurveType"),
        StrictRecord.Of<MergeComboRacerDatas>("RacerDatas"),
        StrictRecord.Of<MergeComboRacerData>("RacerName RacerPoint avatarID frameID badgeID nameStyleID IsPlayer"),
        StrictRecord.Of<LavaQuestSave>(
            """
            started offered countdown tutorialShowed eventStartedSent level totalUserCount missionID attempt currentStage
            sequentialIndex stageAttempt totalGainedCurrency cycleStageStepCount lastReachedStep finishedStage eventEndTime
            eventCountdownTime eventDisableEndTime stateChangeDate cycleMode cycleDayType cycleDate _lavaQuestState
            _lavaQuestThemeType lastOfferRejectedUtcTicks RewardPersistenceVersion LegacyRewardHeld LegacyRewardSourceJson playersBefore?
            """,
            """{"RewardPersistenceVersion":0,"LegacyRewardHeld":false,"LegacyRewardSourceJson":null}"""),
        StrictRecord.Of<AncientAdventureSaveData>(
            """
            IsOfferShown HasPendingReward HasPendingFailOffer HasUnplayedFailAnimation IsEventCompleted HasPendingEndScreen
            CurrentStageIndex CurrentStreakCount LastSeenStreak PendingRewardAmount EndScreenStageIndex AnalyticsMissionID
            AnalyticsDailyAttempt AnalyticsStageAttempt AnalyticsTotalGainedCurrency StageRewardsClaimed PendingRewardTileType
            LastEventDay LastOfferRejectedUtcTicks CompletedTutorials MiniGameTiles MiniGameRevealed CatalogLayoutJson
            CatalogRequiresReview CatalogMigrationHistory
            """,
            """{"CatalogLayoutJson":null,"CatalogRequiresReview":false,"CatalogMigrationHistory":[]}""",
            additionsBelongTogether: true),
    ];
}
