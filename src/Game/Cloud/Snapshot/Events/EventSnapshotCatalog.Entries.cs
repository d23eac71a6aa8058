/*
 * Lists the stored keys of the events, each with its owner and the kind or schema of its value.
 * AddAll calls the other methods in a fixed order, and each EndVersion closes a group of keys, by
 * which older archives are told from newer ones. Keys that depend on game data, such as calendar
 * slots and timer ids, are built from the lists in EventCatalogKeys, the others from names written
 * here. Capture demands one source value for every key of the catalog, so a key added here must
 * also be read by the source.
 */
using Quenmarsh.Vellacor.Endless.Timer;
using Races.RaceEngineModule.Scripts.Core;
using static Quenmarsh.Vellacor.Endless.CloudSave.EventValueKind;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

public sealed partial class EventSnapshotCatalog
{
    /// <summary>
    /// Part of keys in the second, third and fourth version, so a change of this suffix would
    /// change what their archives are expected to hold.
    /// </summary>
    const string WaitingPacks = PendingCollectionPackStoreData.KeySuffix;

    /// <summary>What events keep for wrong clocks, with all that was bought in them: see <see cref="KeptRuns"/> and <see cref="ClockLeaps"/>.</summary>
    static readonly string[] keptRuns =
    [
        "AncientAdventure", "Collection", "GoldRush", "HatRush", "LavaQuest", "LoginReward", "MergeCombo", "Missions", "RollingOffer", "SeasonPass",
        "WeeklyContest", "WinStreak", "BigRace_Leaps", "IslandRace_Leaps", "LegacyRace_Leaps", "SpaceRace_Leaps",
    ];

    /// <summary>
    /// Archives of each version are still read, so its keys never change. Those of a new event follow at the end, as a version of their own:
    /// <c>AddJson("usage-limits", "MyEvent_Data", EventPayloads.StateSchema); EndVersion();</c>
    /// </summary>
    void AddAll(EventCatalogKeys keys)
    {
        // The first version runs from here to the first EndVersion. A key added to one of these
        // methods would change that version, and AddLaterKeys could no longer tell it from a key
        // that the archive lost.
        AddDailyRewards();
        AddCalendar(Required(keys.CalendarSlots));
        AddMissions(Required(keys.MissionVersions));
        // The same list is used again for the second version, so a new id in raceIds would change
        // both. The keys of a new race have to go into a version of their own.
        foreach (var race in raceIds)
            AddRace(race);

        // The offer key goes in without Required, because AddWinStreak checks it itself.
        AddWinStreak(keys.WinOfferKey, Required(keys.WinGiftLevels));
        AddHatRush(Required(keys.HatGiftLevels));
        AddComboRush();
        AddJson("lava-quest", "LavaQuestJSON", "lava");
        AddJson("ancient-adventure", "ancient_adventure_save_data", "ancient");
        AddJson("reward-popup", "GiveRewardPopupRewards", "popup");
        AddOffers(Required(keys.HotDealPhases));
        AddUsageLimits(Required(keys.TimerIds), Required(keys.DailyUsageIds));
        EndVersion();

        // Second version: two more keys for each race that the first version has.
        foreach (var race in raceIds)
            AddRaceRewards(race);

        EndVersion();
        AddExtensions();
        EndVersion();
        AddLateKeys();
        EndVersion();
        // Fifth and last version so far; the next one starts after its EndVersion.
        AddKeptRuns();
        EndVersion();
    }

    /// <summary>What a wrong clock must not take.</summary>
    void AddKeptRuns()
    {
        // The prefix is empty, so the name is the whole key. The value is listed as plain text and
        // not as one of the time kinds.
        Add("usage-limits", "", Text, "HeartEndless_EndlessEndUtc");
        // The keys belong to usage-limits, whatever event the name speaks of: GoldRush gives the
        // prefix followed by GoldRush. A name added to keptRuns changes this version.
        foreach (var name in keptRuns)
            AddJson("usage-limits", KeptRuns.KeyPrefix + name, EventPayloads.StateSchema);
    }

    /// <summary>Single keys of many events.</summary>
    void AddLateKeys()
    {
        // The race-packs schema isn't only for races: all keys that end in WaitingPacks use it.
        AddJson("daily-rewards", "LoginReward" + WaitingPacks, "race-packs");
        AddJson("offers", "RollingOffer" + WaitingPacks, "race-packs");
        AddJson("usage-limits", PaidOnDevice.Key, EventPayloads.StateSchema);
        AddJson("leaderboard", "Leaderboard_DroppedWeek", EventPayloads.StateSchema);
        Add("leaderboard", "", Integer, "LeaderboardWeeklyUnlockTutorialShown");
        Add("calendar", "", Integer, "HasOneTimeChallengeOfferBought");
        Add("offers", "", Integer, "NewbieOfferPurchased");
        // The owner decides which section holds the key, not the name: this one starts with
        // Mission but is stored with the races.
        Add("races", "", Integer, "MissionBigRaceRankBefore");
        Add("missions", "", Integer, "MissionComboPointsInLevel");
        Add("hat-rush", "", Integer, "HatRushCanShowDisable");
        Add("merge-combo", "", Integer, "ComboRushCanShowDisable");
        Add("win-streak", "", Integer, "WinstreakCanShowDisable");
        // Spaces separate the names, so this one string makes four keys.
        Add("usage-limits", "", Integer, "ExplainedTableGoal HasSlotRentedEver ObjectiveTutorialPending PlayButtonAnimationLevel");
    }

    void AddDailyRewards()
    {
        // The prefix goes before each name, which makes the first key LoginReward_ActivationDate.
        // The line break in the text only separates names.
        Add("daily-rewards", "LoginReward_", Day, """
            ActivationDate LastProcessedDate LastCanvasShownDate AlwaysOffer_LastProcessedDate AlwaysShop_LastProcessedDate
            """);
        AddJson("daily-rewards", "LoginReward_SecurityState", "login");
        // EventRewardReview looks for this exact key and treats any present value of it as needing
        // review, so both spellings must stay the same.
        AddJson("daily-rewards", "LoginReward_PendingReward", "login-pending");
        Add("daily-rewards", "DAILYBONUS_", Integer, "TIMERACTIVE BONUSINDEX");
        // A second call with the same prefix, because one call gives a single kind to all its
        // names.
        Add("daily-rewards", "DAILYBONUS_", LocalTime, "LASTDAY COLLECTMONEYENDDATE");
    }

    void AddCalendar(string[] slots)
    {
        Add("calendar", "Calendar_", Integer, "Level_Complete_Count LastAssaignLevelIndex Offered UndoFirstValue Unlocked_All_Levels");
        Add("calendar", "Calendar_", Text, "GiftCycle");
        AddJson("calendar", "Calendar_PendingClaim", "calendar");
        foreach (var slot in slots)
        {
            // Comes before the slot is put into the list of names below, where spaces separate. A
            // slot "3 4" would break IS_PLAYED_3 4 into the names IS_PLAYED_3 and 4.
            RequireSlot(slot);
            // Three keys for each slot: slot 7 gives Calendar_IS_PLAYED_7, Calendar_IS_COMPLETED_7
            // and Calendar_ASSAIGN_LEVEL_7.
            Add("calendar", "Calendar_", Integer, $"IS_PLAYED_{slot} IS_COMPLETED_{slot} ASSAIGN_LEVEL_{slot}");
        }
    }

    void AddMissions(string[] versions)
    {
        AddJson("missions", "MissionCenterSaveDataJSON", "mission");
        Add("missions", "", Integer, "MissionTutorialCompleted MissionLevelInARowStreak");
        // Each entry of the array is a name of its own after the prefix: an entry 2 gives
        // joinedMissionCount_2.
        Add("missions", "joinedMissionCount_", Integer, versions);
    }

    void AddRace(string race)
    {
        Add("races", $"{race}_", Number, "StartScore TargetScore");
        Add("races", $"{race}_", Integer, """
            PlayCount RewardCanBeClaimable RejectRaceCount LastOrder InfoButtonTutorialShowed LeagueIndex HasPromotedInCycle
            HasParticipatedInCycle
            """);
        Add("races", $"{race}_", Text, "CurrentCycleId");
        Add("races", $"{race}_", Day, "LastRejectDate");
        Add("races", $"{race}_", RoundtripTime, "OfferCooldownEndTime");
        AddJson("races", $"{race}_RacerOpponentsData", "opponents");
        // EventRewardReview joins the race id and its TransactionSuffix to the same key when it
        // looks for held claims, so the two must stay equal.
        AddJson("races", $"{race}_PendingRewardTx", "race-tx");
        // The engine decides on its key through KeyOf, so the spec is made directly and not from
        // the race's prefix.
        Add(new EventStorageSpec("races", RacePersistence.KeyOf(race), "engine", EventValueKind.Engine));
    }

    /// <summary>
    /// Apart from AddRace because these keys came with the second version. Moved there, they would
    /// become part of the first.
    /// </summary>
    void AddRaceRewards(string race)
    {
        AddJson("races", race + WaitingPacks, "race-packs");
        AddJson("races", $"{race}_LeagueSettlement", "race-settlement");
    }

    /// <summary>The car race, waiting packs and the rewards of the spin wheel.</summary>
    void AddExtensions()
    {
        // The prefix here is the bare Race_, without a race id, so these keys don't meet those
        // that AddRace makes from an id.
        Add("races", "Race_", Integer, "CurrentRaceIndex Active TargetVudo LastOrder LevelIndex DailyOfferedCount");
        Add("races", "Race_", Number, """
            StartVudo TargetVudoFirst Player0LastTarget Player1LastTarget Player2LastTarget Player3LastTarget Player4LastTarget
            """);
        Add("races", "Race_", LocalTime, "StartDate EndDate NextRaceDate");
        Add("races", "Race_", Day, "LastOfferDate");
        Add("races", "", Integer, """
            RacePlayCount RaceButtonShow RaceInfoButtonTutorialShowed RejectRaceCount new_race_reward_can_be_claimable
            """);
        Add("races", "", Number, "PlayerLastTargetForAi AiFakeTarget AiFakeTarget2");
        // Has no race id in front, and a schema other than the opponents of AddRace.
        AddJson("races", "RacerOpponentsData", "legacy-opponents");
        // Uses the same schema as the transactions in AddRace, but is written out with its id
        // here, so that it belongs to the third version.
        AddJson("races", "legacy_race_PendingRewardTx", "race-tx");
        AddJson("races", "legacy_race" + WaitingPacks, "race-packs");
        AddJson("win-streak", "WinStreak" + WaitingPacks, "race-packs");
        AddJson("hat-rush", "HatRush" + WaitingPacks, "race-packs");
        AddJson("merge-combo", "MergeCombo" + WaitingPacks, "race-packs");
        AddJson("calendar", "Calendar" + WaitingPacks, "race-packs");
        AddJson("leaderboard", "Leaderboard" + WaitingPacks, "race-packs");
        // Shares the popup schema with GiveRewardPopupRewards, and NeedsReview reads both as the
        // same type: each needs review if its list has a reward.
        AddJson("reward-popup", "Spin_UnclaimedPrize", "popup");
        AddJson("reward-popup", "Spin_UnclaimedPrize_Payment", EventPayloads.PaymentSchema);
        AddJson("reward-popup", "GiveRewardPopupRewards_Payment", EventPayloads.PaymentSchema);
    }

    void AddWinStreak(string? offerKey, string[] giftLevels)
    {
        Add("win-streak", "WinStreakEndless_", Integer, """
            WIN_COUNT WIN_STREAK_LEVEL LAST_SHOWN_LEVEL FIRST_ENTER LAST_CHECKPOINT ATTEMPT_NUM CHECKPOINT_FAIL_COUNT
            TOTAL_FAIL_COUNT MISSION_ID IS_FINISHED_WAITING
            """);
        Add("win-streak", "WinStreakEndless_", LocalTime, "WIN_STREAK_DURATION WIN_STREAK_NEXT_START_DATE LAST_COMPLETED_CYCLE_START_DATE");
        Add("win-streak", "", Integer, "WinStreak_ViewShown");
        // The key comes from game data, so it is checked before it gets into the catalog. The
        // comparison is by exact case: WinStreak_A passes, winstreak_A and a blank key throw.
        if (string.IsNullOrWhiteSpace(offerKey) || !offerKey.StartsWith("WinStreak", StringComparison.Ordinal))
            throw new InvalidDataException("Invalid WinStreak offer key.");

        // Made directly because it carries the Boolean flag, which the Add calls with a list of
        // names don't pass. The offer key is the whole key.
        Add(new EventStorageSpec("win-streak", offerKey, "", Integer, Boolean: true));
        Add("win-streak", "", RoundtripTime, "WinStreak_CompletedCycle_AnalyticsLock");
        Add("win-streak", "WinStreakEndless_GIFT_CLAIMED_", Integer, giftLevels);
    }

    void AddHatRush(string[] giftLevels)
    {
        Add("hat-rush", "HatRushEndless_", Integer, """
            WIN_COUNT HATRUSH_RANK LAST_SHOWN_LEVEL FIRST_ENTER SESSION_ACTIVE HATRUSH_MULTIPLIER HATRUSH_PREV_MULTIPLIER
            HATRUSH_SCORE HATRUSH_OFFERCOUNT HATRUSH_SESSION_START_CHECKPOINT HATRUSH_SESSION_END_CHECKPOINT
            HATRUSH_STREAK_TYPE_INDEX HATRUSH_WINSTREAK_ID HATRUSH_WINSTREAK_LEVEL HATRUSH_FAILSTREAK_ID HATRUSH_FAILSTREAK_LEVEL
            Offered
            """);
        Add("hat-rush", "HatRushEndless_", LocalTime, "HATRUSH_START_TIME HATRUSH_END_TIME HATRUSH_NEXT_START_DATE");
        // This time has a kind of its own beside the three local times above, so it can't join
        // their call.
        Add("hat-rush", "HatRushEndless_", SlashTime, "RaceLastUpdateTime");
        Add("hat-rush", "", Integer, "HatRushLeague HatRushDayOfWeekIndex HatRushIntroShowed HatRush_LastDisplayedOrder");
        // The underscore at the end belongs to the key; nothing is appended to it.
        AddJson("hat-rush", "HatRushEndlessGameData_", "hat");
        Add("hat-rush", "HatRushEndless_GIFT_CLAIMED_", Integer, giftLevels);
    }

    void AddComboRush()
    {
        // The names repeat the prefix's word, so the full key is MergeCombo_MergeComboPoint.
        // Shortening them would give other keys.
        Add("merge-combo", "MergeCombo_", Number, "MergeComboPoint MergeComboEventPlayTime");
        Add("merge-combo", "MergeCombo_", Integer, """
            MergeComboLevel MergeComboLevelLastCollected MergeComboStreakCount MergeComboStreakCountBefore MergeComboLoopIndex
            MergeComboLoopIndexIncremental MergeComboOffered MergeComboNmmCount MergeComboFailCount MergeComboMaxComboCount
            MergeComboBarClickTutorialCompleted MergeComboTotalPoints MergeComboLastBucketID MergeComboRewardOffered MergeComboState
            MergeComboPointsInSlider MergeComboStage MergeComboCompleteClaimed MergeComboPointsInMenuBar MergeComboTotalPointsInMenu
            MergeComboHomePageLastUpdateLevel OfferCount
            """);
        Add("merge-combo", "MergeCombo_", SlashTime, "MergeComboTargetTimer MergeComboRaceLastCheckTime MergeComboNextOfferTime");
        // The first name carries the prefix itself, because it shares a call with a name that has
        // none.
        Add("merge-combo", "", Integer, "MergeCombo_LastCompletedOfferCount MergeComboIntroShowed");
        AddJson("merge-combo", "MergeCombo_MergeComboRacerDatas", "merge");
    }

    void AddOffers(string[] hotDealPhases)
    {
        Add("offers", "", Integer, """
            NewbieBundleFirstOffered NewbieBundleCooldownInitialized NewbieBundleOtherOfferRotationIndex HotDeal1LastShownPhase
            HotDeal1FirstShown
            """);
        // The offers keep their times in several forms: UTC ticks here, a local time and a day
        // below. Each needs its own call, as the kind holds for the whole call.
        Add("offers", "", UtcTicks, "NewbieBundleLastOfferUtcTicks");
        Add("offers", "", LocalTime, "NoAdsLimitedOfferTimer_StartTime");
        Add("offers", "", Text, "SessionStartOfferPoolNextStartOfferType LoginDays");
        Add("offers", "", Day, "HotDeal1ShownDate");
        // One key for each phase: a phase 2 gives HotDeal1Shown_2.
        Add("offers", "HotDeal1Shown_", Integer, hotDealPhases);
    }

    void AddUsageLimits(string[] timerIds, string[] dailyUsageIds)
    {
        Add("usage-limits", "", Integer, "HasDailyFreeSpin");
        Add("usage-limits", "", LocalTime, "DailyReset_LastDate");
        // Each id stands between RvCapPrefix and _UsedCount, which makes a whole key, so the
        // prefix argument is empty.
        Add("usage-limits", "", Integer, rvCapIds.Select(static id => $"{RvCapPrefix}{id}_UsedCount"));
        // A timer takes three keys of three kinds: the id Chest gives Chest_Charges,
        // Chest_RemainingTime and Chest_LastUpdate.
        foreach (var id in timerIds)
        {
            Add("usage-limits", $"{id}_", Integer, "Charges");
            Add("usage-limits", $"{id}_", Number, "RemainingTime");
            Add("usage-limits", $"{id}_", RoundtripTime, "LastUpdate");
        }

        // The endings differ from those of the timers, so an id that stands in both lists still
        // gives five different keys.
        foreach (var id in dailyUsageIds)
        {
            Add("usage-limits", $"{id}_", Integer, "UsedCount");
            Add("usage-limits", $"{id}_", CultureTime, "LastDate");
        }
    }
}
