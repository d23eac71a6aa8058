/*
 * Raises game events, or calls the senders directly, and checks which analytics services receive
 * which event names and parameters. A PlayedLevel supplies the running game, and SentEvents, built
 * on that game, collects what was sent. Most checks go through sent.Values, which gives one group
 * of the chosen parameters per event, joined by " | ", with "-" for a parameter that an event
 * lacks and an empty text when no such event was sent. Expected texts therefore also fix the
 * number and order of the events.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.RVCap;
using Services;
using static Quenmarsh.Vellacor.Endless.LiveOpMissionEvents;
using Legacy = Races.LegacyRace.Runtime;

namespace Game.Tests.Analytics;

public sealed class EventListenerTests : IDisposable
{
    readonly PlayedLevel level = new("1 1 1 1 1 1 1 1 1 1");
    readonly SentEvents sent;

    public EventListenerTests() => sent = new SentEvents(level.Game);

    public void Dispose() => level.Dispose();

    [Fact]
    public void Play_is_reported_with_the_fixed_block()
    {
        MoneyManager.Instance!.SetMoneyAmount(0);
        level.Tap(GamePlayUIController.Instance!.MergeButton);
        level.Advance(3);
        level.Tap(GamePlayUIController.Instance.DealButton);
        level.Advance(3);

        // Two events are expected: the click has no VudoNumber, hence the "-", and the merge
        // reports 0.
        Assert.Equal("MergeButtonClicked - | MergedEach 0", sent.Values("Merge_ES", "Type", "VudoNumber"));
        var deal = Assert.Single(sent.Named("GamePlay_ES", "Deal"));

        // The last key of each group, as a group that fails is cut short silently.
        string[] keys =
        [
            "IsSignedIn", "LDifficultyType", "OfferTime", "UserNetworkName", "AttemptCount", "AVGIAPPricePoint", "EarnedMoneyInCP",
            "CurrentHasRvTierAccess", "OpenSlotCount", "RestartCount", "BoosterUsedTotal", "StreakRewardTotal", "TotalMissionCompleteCount",
            "LavaQuestWins", "Daily_Series", "DailyRewardTotal", "LoginRewardDayStreak", "RaceStatus", "Prediction", "SpawnVudoCount",
        ];
        Assert.All(keys, key => Assert.NotNull(deal[key]));
        Assert.Equal(("5", "5", "Organic"), (deal["HeartCount"], deal["OpenSlotCount"], deal["UserNetworkName"]));
    }

    [Fact]
    public void The_fixed_block_keeps_a_callers_keys_and_survives_a_missing_save()
    {
        // A value from the caller wins over the block's own, as Money and IsSignedIn show, and the
        // override replaces the checkpoint.
        var block = EventFunctions.Instance!.AddFixedEvents(new() { ["Money"] = -1, ["IsSignedIn"] = 1 }, realCheckPointOverride: 9);
        Assert.Equal<object?>([-1, 1, 9, "None"], [block["Money"], block["IsSignedIn"], block["RealCheckPoint"], block["Prediction"]]);

        var save = GlobalVariables.GameData;
        // Without a save, groups that read it cannot be filled, yet the later ones, such as the
        // one with Prediction, must still be added. The save is put back before the assertion so
        // that a failure does not leave it null.
        GlobalVariables.GameData = null!;
        block = EventFunctions.Instance.AddFixedEvents([]);
        GlobalVariables.GameData = save;
        Assert.Contains("Prediction", block.Keys);
    }

    [Fact]
    public void A_feature_adds_its_values_to_every_report_in_its_place()
    {
        EventFunctions.AddFields(static () => new() { ["NewEventWins"] = 3 });
        EventFunctions.AddFields(static () => new() { ["Early"] = 1 }, order: 0);
        // Money is already in the block, so this group clashes, and its other key, NewEventRank,
        // must not appear either.
        EventFunctions.AddFields(static () => new() { ["NewEventRank"] = 2, ["Money"] = -1 });
        EventFunctions.AddFields(static () => new() { ["Off"] = 1 }, isOn: static _ => false);

        var block = EventFunctions.Instance!.AddFixedEvents([]);

        List<string> names = [.. block.Keys];
        Assert.Equal(3, block["NewEventWins"]);
        // IndexOf gives -1 for a missing key, which the lower bound of 0 rejects.
        Assert.InRange(names.IndexOf("Early"), 0, names.IndexOf("TotalStageCompleteCount"));
        Assert.InRange(names.IndexOf("NewEventWins"), names.IndexOf("RaceStatus"), names.Count);
        Assert.DoesNotContain(names, static name => name is "NewEventRank" or "Off");
    }

    /// <summary>
    /// The last three columns are the expected texts for the three services. An empty one means no
    /// event, while "-" for RENT means an event without a Type.
    /// </summary>
    [Theory]
    [InlineData(BoosterTypes.HAMMER, BoosterSubTypes.PURCHASED, "HAMMER PURCHASED 0", "HAMMER", "")]
    [InlineData(BoosterTypes.UNDO, BoosterSubTypes.NOT_ENOUGH_MONEY, "UNDO NOT_ENOUGH_MONEY -", "UNDO", "")]
    [InlineData(BoosterTypes.FREE_MOVE, BoosterSubTypes.USED, "FREE_MOVE USED 0", "FreeMoveBoosterUsed", "free_move")]
    [InlineData(BoosterTypes.RENT, BoosterSubTypes.USED, "RENT USED 0", "-", "rent")]
    public void Booster_events_reach_their_services(BoosterTypes booster, BoosterSubTypes action, string boosters, string gamePlay, string powerUp)
    {
        EventTypesBooster.BOOSTER_CUSTOM_EVENT.Raise(new BoostersCustomParameters(booster, action, Count: 1));

        Assert.Equal(boosters, sent.Values("Boosters_ES", "Type", "SubType", "FrozenSlotCount"));
        Assert.Equal(gamePlay, sent.Values("GamePlay_ES", "Type"));
        Assert.Equal(powerUp, sent.Values("powerup_used", "powerUpName"));
    }

    /// <summary>
    /// Both ways of opening are reported as SlotOpened; only the one paid for adds a booster event.
    /// </summary>
    [Theory]
    [InlineData(LockedOpenType.WithCheckpoint, "")]
    [InlineData(LockedOpenType.WithBasePrice, "SLOT_BUY USED")]
    public void Only_a_bought_slot_counts_as_a_booster_use(LockedOpenType opened, string boosters)
    {
        EventTypes.SLOT_OPENED.Raise(new SlotOpenedEventParameters(5, opened));

        Assert.Equal($"{(int)opened}", Assert.Single(sent.Named("GamePlay_ES", "SlotOpened"))["SlotStage"]);
        Assert.Equal(boosters, sent.Values("Boosters_ES", "Type", "SubType"));
    }

    [Fact]
    public void A_purchase_is_one_telemetry_event_per_item_and_one_publisher_transaction()
    {
        var purchase = new MProductData(ProcessType.IAPBought, ProcessName.IAP);
        purchase.ReceivedList.AddRange([new(ItemType.currency, ItemName.money, 500), new(ItemType.booster, ItemName.hammer, 2)]);
        purchase.SpentList.Add(new(ItemType.real_money, ItemName.real_money, 1, 3, "EUR"));

        EventManager.Instance!.SendEconomyEvent("pack", purchase);

        Assert.Equal(
            "money 500 IAPBought - | hammer 2 IAPBought - | real_money 1 Spent EUR",
            sent.Values("Economy_ES", "ItemName", "ItemAmount", "AccrualType", "isoCurrencyCode"));
        // The single transaction has its own vocabulary: money is called vudo, a hammer is a
        // power_up, and the price of 3 is sent as 300.
        Assert.Equal("vudo power_up 300", sent.Values(
            "economy",
            "transaction.productReceived.virtualCurrencies[0].virtualCurrencyName",
            "transaction.productReceived.items[0].itemType",
            "transaction.productSpent.realCurrency.realCurrencyAmount"));

        // The balances list the boosters whether or not they were part of the purchase, in this
        // order.
        var balances = Assert.Single(sent.Named("economy")).Parameters.SelectTokens("balances.items[?(@.type == 'power_up')].name");
        Assert.Equal("undo free_move reverse rent shuffle hammer", string.Join(' ', balances));
    }

    [Fact]
    public void Rewarded_ads_are_routed_by_their_stage()
    {
        GlobalVariables.CloudServicesInitialized = true;
        var hub = EventManager.Instance!;
        // One parameter object serves all three calls: the stage decides which event is sent. Code
        // 204 is reported as NoFill, and the count of 3 ends up in the name watch_rewarded_3.
        var ad = new RewardedEventParameters(RewardedEventTypes.COLLECT, 1, "Free100Coins", "network", RewardedCount: 3) { MediationErrorCode = 204 };

        hub.SendRewardedEventVrel(RewardedEventTypes.SHOW, ad);
        Assert.Contains(AnalyticsLog.Current.Read(), static shown => shown.Event == "reward_video_show");

        hub.SendRewardedEventVrel(RewardedEventTypes.FAIL_TO_LOAD, ad);
        EventTypes.REWARDED.Raise(ad);
        Assert.Equal("NoFill 204", sent.Values("reward_video_load_fail", "adErrorType", "additionalData.mediation_error_code"));
        Assert.Equal("RewardVideoCollect 100", sent.Values("AdWatch_ES", "SubType", "VirtualCurrency"));
        Assert.Equal(ICloudAnalytics.ServiceName, Assert.Single(sent.Named("watch_rewarded_3")).Service);
    }

    /// <summary>
    /// 50 is a milestone for level_complete and adds a numbered event to the plain one; 26 is not,
    /// so only the plain one goes out. Won_Races reaches the cloud service alone, and 7 watched ads
    /// send nothing.
    /// </summary>
    [Theory]
    [InlineData("level_complete", 50, "level_complete_50 level_complete", "level_complete_50 level_complete")]
    [InlineData("level_complete", 26, "level_complete", "level_complete")]
    [InlineData("watch_rewarded", 7, "", "")]
    [InlineData("Won_Races", 2, "Won_Races_2", "")]
    public void Counts_become_milestone_events(string name, int count, string cloud, string attribution)
    {
        GlobalVariables.CloudServicesInitialized = true;
        EventManager.Instance!.SendCustomEventsForAttributionAndCloud(name, count);

        Assert.Equal((cloud, attribution), (NamesSentTo(ICloudAnalytics.ServiceName), NamesSentTo(IAttribution.ServiceName)));

        string NamesSentTo(string service) => string.Join(' ', sent.All().Where(line => line.Service == service).Select(static line => line.Event));
    }

    [Fact]
    public void Events_of_other_features_carry_their_own_parameters()
    {
        var evaluation = GameEventManagerDDA.EventTypes.DDAEvaluation;
        evaluation.Raise(new DDAEvaluationEventParameters
        {
            PreviousDifficulty = 2,
            NewDifficulty = 3,
            TotalIAPLC = 2.5f,
            ScoreContext = new(true, 7.6f, false, 0, true, 9),
        });
        evaluation.Raise(new DDAEvaluationEventParameters { Type = "LuckyDrop", HasSessionsInLC = true });
        EventTypesChallengeMode.CHALLENGE_LEVEL_OPENED.Raise(new ChallengeLevelOpenedEventParameters(4, 2, LevelHardnessEnum.Hard));
        EventTypes.RaceCompleted.Raise(new Legacy.RaceCompletedEParams(2, 85, 120, 300, "big"));
        RVCapEventTypes.REVIVE_RVCAP_COUNT_CHANGED.Raise(new RVCapEParams(3, 2));
        // One change reaches two events with different signs: Amount is 1 in GamePlay_ES, while
        // Heart_ES keeps the raw -1.
        HeartController.Instance!.RaiseCountChanged(-1, HeartCountChangeType.Used);

        Assert.Equal(
            "DifficultyIncrease VeryHard 2 8 - 9 - | LuckyDrop Easy - - - - -",
            sent.Values("DDA_ES", "Type", "DDAGroup", "TotalIAP_LC", "DDAScore", "ScoreBandMin", "ScoreBandMax", "SessionsIn_LC"));
        Assert.Equal("CLevelOpened 2 -", sent.Values("CLevel_ES", "Type", "PlayedCount", "Status"));
        Assert.Equal("- 2 4 Start Hard", sent.Values("ChallengeLevel", "Type", "PlayedCount", "ChallengeLevel", "Status", "LevelType"));
        Assert.Equal("Started TimerTableLevel 5", sent.Values("progression", "status", "environment", "stage"));
        Assert.Equal("2 120 300", sent.Values("RaceFinish", "Rank", "RaceStartVudo", "RaceTargetVudo"));
        Assert.Equal("Revive 3 2 - | Used - - 1", sent.Values("GamePlay_ES", "SubType", "RVCapMaxCount", "RVCapCount", "Amount"));
        Assert.Equal("Used -1", sent.Values("Heart_ES", "Type", "PurchaseLevel"));
    }

    [Fact]
    public void Live_event_missions_follow_the_id_rank_and_reward_rules()
    {
        // Each pass makes a new sender, so the previous rank must be remembered outside it: rank 5
        // has nothing to compare with and gives a delta of 0, then rank 2 gives 5 - 2 = 3.
        foreach (var rank in (int[])[5, 2])
        {
            var race = new LiveOpMissionEvents();
            race.SetAdditionalData(LiveOpTypes.RACE, step_count: -4, score: 10, rank);
            race.SendMissionStep(LiveOpTypes.RACE, 0, 7, "lap", [new(ItemName.star, 1), new(ItemName.hammer, 2)]);
        }

        new LiveOpMissionEvents().SendMissionStarted(LiveOpTypes.WINSTREAK, 0, 7);
        new EventMission("new_event", stepCount: 3, score: 40, rank: 2) { Id = 5 }.SendCompleted(new ItemReward(ItemName.hammer, 1));
        MissionsEventManager.Instance!.SendMissionFailed("calendar", 1, 2, null, "live_ops", failReason: 2);

        // The step count of -4 is reported as 1, and the star is passed over, so the hammer is the
        // first reward. For the race, the arguments 0 and 7 arrive as id 7 and attempt 0; the win
        // streak below keeps them as id 0 and attempt 7.
        Assert.Equal("race_bigrace 7 0 5 no_reward 1 hammer | race_bigrace 7 0 3 reward 1 hammer", sent.Values(
            "mission_step", "missionName", "missionID", "missionAttempt", "additionalData.league_data.rank_delta",
            "additionalData.league_data.zone", "additionalData.mission_data.step_count", "reward.rewardProducts.items[0].itemName"));
        Assert.Equal("live_ops 0 7", sent.Values("mission_started", "missionType", "missionID", "missionAttempt"));
        Assert.Equal("live_ops new_event 5 40 2", sent.Values(
            "mission_complete", "missionType", "missionName", "missionID", "additionalData.additional_data.score", "additionalData.additional_data.rank"));
        Assert.Equal("MoveConsumed", sent.Values("mission_fail", "failReason"));
    }
}
