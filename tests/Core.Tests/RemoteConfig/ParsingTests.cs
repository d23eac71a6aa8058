/*
 * Checks how served texts become a RemoteConfigData record, and what happens to missing, partial,
 * damaged or repeated values. Each test passes key and text pairs to ServedConfig.Parse and
 * inspects the record and the logged errors; balance tables are read from their controllers, since
 * they are not part of the record. Records are compared as JSON to cover all written fields at
 * once. One ServedConfig lives through a test, so a second Parse also shows whether anything is
 * left over from the first.
 */
using System.Collections;
using System.Reflection;
using Newtonsoft.Json.Linq;
using Quenmarsh.Collection;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.WinStreak;

namespace Game.Tests.RemoteConfig;

public sealed class ParsingTests : IDisposable
{
    readonly ServedConfig config = new();
    /// <summary>
    /// Reads the nullable annotations of fields at run time, which lets FindNulls tell a required
    /// field from an optional one.
    /// </summary>
    readonly NullabilityInfoContext nullability = new();

    public void Dispose() => config.Dispose();

    [Fact]
    public void The_shipped_configuration_has_no_errors()
    {
        RemoteConfigController.Load();
        Assert.Empty(config.Errors);
    }

    [Fact]
    public void Every_scalar_key_reaches_its_field_and_returns_to_its_default_when_no_longer_served()
    {
        var defaults = Json.Write(config.Parse());
        // Each value is changed from its default, with flags flipped, numbers raised by one and
        // strings replaced, so that a key wired to the wrong field shows up. Keys of other types
        // give null and are filtered out. CheckPointBucket is among the excluded keys because the
        // parser may replace it.
        var served = RemoteConfigKeys.RecordKeys.Except(["ActiveTheme", "SeasonalTheme", "DailyTheme", "CheckPointBucket", "PredictionAB"])
            .Select(key => (Key: key, Value: RemoteConfigKeys.Get(config.Parser.Record, key) switch
            {
                bool flag => !flag,
                int number => number + 1,
                float number => number + 1,
                string => "served",
                _ => (object?)null,
            }))
            .Where(static entry => entry.Value is not null).ToList();

        var record = config.Parse(served.Select(static entry => (entry.Key, $"{entry.Value}")));
        // The number of distinct keys is fixed here, so adding or removing a key means updating
        // it.
        Assert.Equal(159, RemoteConfigKeys.All.Distinct().Count());
        Assert.All(served, entry => Assert.Equal(entry.Value, RemoteConfigKeys.Get(record, entry.Key)));
        Assert.True(record.IsTutorialVariantAuthoritative);
        // Parsing again with nothing served must give the first record, which shows that no served
        // value stays behind in the parser.
        Assert.Equal(defaults, Json.Write(config.Parse()));
    }

    [Fact]
    public void Serving_every_default_changes_nothing()
    {
        // The defaults are stored as functions, so each one is called to get the text to serve.
        var texts = config.Parser.CreateDefaults().Where(static pair => pair.Key != "TutorialVariant").Select(static pair => (pair.Key, pair.Value())).ToList();
        var defaults = Json.Write(config.Parse());
        Assert.Equal(defaults, Json.Write(config.Parse(texts)));
        Assert.Empty(config.Errors);
    }

    /// <summary>
    /// One unusable part rejects the whole value: a drill offer with a valid unlock level but a
    /// list for its flag falls back entirely to the default. An unknown key is reported in the same
    /// way.
    /// </summary>
    [Theory]
    [InlineData("HeartBuyPrice", "2.5")]
    [InlineData("InGameUndoPrice", "-1")]
    [InlineData("BuyBoosterCount", "-3")]
    [InlineData("BuyBoosterCount", "2000000000")]
    [InlineData("SpinActive", "perhaps")]
    [InlineData("DDA5GlobalDifficulty", "4")]
    [InlineData("DDAVersion", "-1")]
    [InlineData("CloudSaveEveryLevels", "0")]
    [InlineData("CalendarDailyLevelCount", "2147483647")]
    [InlineData("HatRushSetup", "null")]
    [InlineData("LeaderboardSetup", """{ "leaderboard_global_score_base_min": NaN }""")]
    [InlineData("DrillOfferSetup", """{ "drill_offer_unlock_level": 5, "drill_offer_enabled": [] }""")]
    [InlineData("SoundMusicVolume", """{ "soundDataList": [null] }""")]
    [InlineData("TableLevelsData", """{ "TableDatas": [{ "TableIndex": 1 }] }""")]
    [InlineData("TableLevelsData", """{ "TableDatas": [{ "LevelTablePropertiesRemote": { "TargetList": [null] } }] }""")]
    [InlineData("TableLevelsData", """{ "TableDatas": [null] }""")]
    [InlineData("TableLevelsData", """{ "TableDatas": [{ "LevelTablePropertiesRemote": { "SlotInitialValues": [null] } }] }""")]
    [InlineData("TableLevelsData", """{ "TableDatas": [{ "LevelTablePropertiesRemote": { "SlotInitialValues": [{ "PlacedCoinsOnSlot": [null] }] } }] }""")]
    [InlineData("LevelUpPointsBalance", """{ "LevelUpPointsList": [{ "VudoNumber": 7 }] }""")]
    [InlineData("AdSetConfigsJson", "{}")]
    [InlineData("NoSuchKey", "1")]
    public void A_bad_value_is_named_and_its_default_applies(string key, string text)
    {
        // RaceType is served both here and next to the bad value, so equal records also prove that
        // a valid key still applies when its neighbour fails.
        var defaults = Json.Write(config.Parse(("RaceType", "2")));
        var checkpoints = Json.Write(BalancesController.Instance.OfBucket(7));
        var record = config.Parse((key, text), ("RaceType", "2"));

        Assert.Contains(key, Assert.Single(config.Errors));
        // The ad profile source may differ after a bad ad value, so the actual one is put into the
        // expected text before comparing.
        Assert.Equal(defaults.Replace("remote_authority", record.RuntimeAdSettingsProfileSource), Json.Write(record));
        // Checkpoint balances live in the controller, where a half-applied table would not show in
        // the record.
        Assert.Equal(checkpoints, Json.Write(BalancesController.Instance.OfBucket(7)));
    }

    [Fact]
    public void Damaged_values_never_end_the_parse_or_leave_a_null_in_a_required_field()
    {
        // The junk covers wrong types, numbers out of range, null entries and 500 opening brackets
        // that are never closed.
        string[] junk = ["null", "[]", "{}", "\"x\"", "-1", "2.5", "1e99", "99999999999999999999", "true", "[null]", "[[1]]", new('[', 500)];
        var defaults = config.Parser.CreateDefaults().ToDictionary(static pair => pair.Key, static pair => pair.Value());
        // The fixed seed makes each run damage the same places, so a failure can be repeated.
        var random = new Random(7);
        for (var round = 0; round < 40; round++)
        {
            // Every key is damaged in every round, so faults also meet in combination. Errors are
            // expected and not checked; an exception would fail the test.
            var record = config.Parse(defaults.Select(pair => (pair.Key, Damage(pair.Value, junk[random.Next(junk.Length)], random))).ToList());
            Assert.Empty(FindNulls(record));
            Assert.All(record.RemoteAllTables.TableDatas, static table => Assert.Empty(LevelTableRules.FindErrors(table)));
        }
    }

    /// <summary>
    /// Bucket 5 is unknown, so version 2 leads to 7 and version 3 to 8. Bucket 8 is known and
    /// stays, whatever the version.
    /// </summary>
    [Theory]
    [InlineData(5, 2, 7)]
    [InlineData(5, 3, 8)]
    [InlineData(8, 0, 8)]
    public void An_unknown_bucket_becomes_that_of_the_difficulty_version(int bucket, int version, int expected)
    {
        Assert.Equal(expected, config.Parse(("CheckPointBucket", $"{bucket}"), ("DDAVersion", $"{version}")).CheckPointBucket);
        // The diagnostics keep the bucket as it was served, even when the record holds its
        // replacement.
        Assert.Equal((bucket, "RemoteValue"), (config.Parser.Diagnostics.RawCheckPointBucket, config.Parser.Diagnostics.CheckPointBucketValueSource));
    }

    /// <summary>
    /// Unlike the bad values above, these are accepted without an error: omitted fields are filled
    /// in and certain odd numbers are corrected.
    /// </summary>
    [Fact]
    public void Partial_setups_are_completed()
    {
        var record = config.Parse(
            ("LavaQuest", """{ "StartLevel": 20 }"""),
            ("AncientAdventure", """{ "IsActive": true, "StageLevelTargets": [] }"""),
            ("HatRushSetup", """{ "HatRushDifficultyMultiplier": -2 }"""),
            ("SpaceRaceSetup", """{ "streakEnabled": true }"""),
            ("LeaderboardSetup", """{ "leaderboard_weekly_offline_multipliers": [null, { "rank": 0, "max_multiplier": 7 }] }"""),
            ("DrillOfferSetup", """{ "drill_offer_minnow_milestone_rewards": [-5, 2147483647], "drill_offer_force_auto_open_row_numbers": [3, 0, 3, 1] }"""),
            ("CampaignInfo", """{ "CloudCampaignInfos": [] }"""),
            ("CollectionSetup", """{ "isCollectionActive": true, "collectionUnlockLevel": 40 }"""),
            ("WinStreakRewardsJSON", "{}"));

        Assert.Equal((20, 8, 13), (record.LavaQuestRemote.StartLevel, record.LavaQuestRemote.MinPlayerWon, record.LavaQuestRemote.MaxPlayerWon));
        // An empty target list counts as missing and gets the default targets.
        Assert.Equal([5, 7, 10], record.AncientAdventureSetup.StageLevelTargets);
        Assert.Equal(1, record.HatRushSetup.HatRushDifficultyMultiplier);
        Assert.Equal((true, 8), (record.SpaceRaceSetup.resetScoreOnLose, record.SpaceRaceSetup.GetStage(10, 1)!.opponents![0].startDelayPercentage));
        // The null entry is dropped, and the multiplier of 7 comes out as 5.
        Assert.Equal(5, Assert.Single(record.LeaderboardSetup.leaderboard_weekly_offline_multipliers).max_multiplier);
        // No targets were served, so they are numbered to match the two rewards.
        Assert.Equal([1, 2], record.DrillOfferSetup.drill_offer_minnow_milestone_targets);
        // Rewards are held between 0 and one million, which changes both served numbers.
        Assert.Equal([0, 1_000_000], record.DrillOfferSetup.drill_offer_minnow_milestone_rewards);
        // Row numbers lose the zero and the repeat and are sorted: 3, 0, 3, 1 becomes 1, 3.
        Assert.Equal([1, 3], record.DrillOfferSetup.drill_offer_force_auto_open_row_numbers);
        Assert.Equal(Json.Write(LoadCollectionRewardData.BuildRemoteReward()), Json.Write(record.CollectionSetup.remoteRewardData));
        Assert.True(record.DrillOfferSetup.drill_offer_enabled);
        Assert.Equal(6, record.CampaignInfoList.CloudCampaignInfos.Count);
        Assert.False(WinStreakRewardsRemoteData.HasAnyPackReward(record.WinStreakRewardsRemote));
        Assert.Empty(config.Errors);
    }

    [Fact]
    public void A_served_rolling_offer_list_gets_a_derived_high_list()
    {
        var setup = config.Parse(("RollingOfferSetup", """
            { "layout_sequence": [], "hidden_treasure_steps": [{ "iap_package": 6, "rewards": [{ "amount": 3000 }, { "gift_type": 12, "amount": 1 }] }] }
            """)).RollingOfferSetup;

        var step = Assert.Single(setup.hidden_treasure_high_steps);
        // The derived step moves from package 6 to 9 and doubles the plain amount from 3000 to
        // 6000, while the entry with a gift type keeps its amount of 1.
        Assert.Equal((9, 6000, 1), (step.iap_package, step.rewards[0].amount, step.rewards[1].amount));
        // The gold list was not served and keeps its 51 steps, and the empty layout sequence is
        // replaced by one of two entries.
        Assert.Equal((true, 51, 2), (setup.enabled, setup.gold_treasure_high_steps.Count, setup.layout_sequence.Length));
    }

    [Fact]
    public void Served_tables_replace_or_extend_the_built_in_ones_and_repeating_the_parse_adds_none()
    {
        // One table keeps its index and must replace the built-in table 1. The other is renumbered
        // to 9 and must be added, leaving the built-in table 2 in place.
        var tables = LoadDefaultLevels.Load().TableDatas;
        (tables[1].SlowCoins, tables[2].TableIndex) = (true, 9);
        var served = ("TableLevelsData", Json.Write(new RemoteTables { TableDatas = [tables[1], tables[2]] }));
        config.Parse(served);

        // The second parse serves the same tables again. Appending without matching the index
        // would list 9 twice.
        var merged = config.Parse(served, ("CheckPointStartMoney", "77")).RemoteAllTables.TableDatas;
        Assert.Equal([0, 1, 2, 9], merged.Select(static table => table.TableIndex));
        Assert.True(merged[1].SlowCoins);
        // The start money is a separate key, yet it is written into all tables, served and
        // built-in alike.
        Assert.All(merged, static table => Assert.Equal(77, table.BalanceData!.StartMoneyAmount));
    }

    [Fact]
    public void Balance_rows_are_merged_by_key_and_the_last_repeat_wins()
    {
        config.Parse(
            ("LevelUpPointsBalance", """
                { "LevelUpPointsList": [{ "VudoNumber": 7, "PointsList": [{ "PointNumber": 2 }] }, { "VudoNumber": 7, "PointsList": [{ "PointNumber": 3 }] }] }
                """),
            ("OpenSlotBalance", """{ "OpenSlotBalances": [{ "TableNumber": 1, "SlotData": [{ "SlotNumber": 6, "CheckPointNumber": 99 }] }] }"""),
            ("HiddenVudoBalance", """{ "HiddenVudoBalances": [{ "Stage": 3, "MaxVudoGroupCountByDeal": 4 }] }"""));

        var balances = BalancesController.Instance;
        Assert.Empty(config.Errors);
        // Number 7 was served twice, with 2 and then 3 points. Single also proves that only one
        // row is left for it.
        Assert.Equal(3, balances.OfBucket(7).GetFlatList().Single(static point => point.VudoNumber == 7).PointNumber);
        // A served table replaces its whole slot list, so table 1 has just the one slot, while
        // table 2 keeps its built-in slots.
        Assert.Equal(99, Assert.Single(balances.SlotsOfBucket(7).GetSlotDataListByTable(1)).CheckPointNumber);
        Assert.NotEmpty(balances.SlotsOfBucket(7).GetSlotDataListByTable(2));
        Assert.Equal(4, HiddenVudoBalanceController.Instance.BalanceSCO.BalanceList.Single(static row => row.Stage == 3).MaxVudoGroupCountByDeal);
    }

    /// <summary>
    /// The two numbers tell the paths apart: 7 and 20 mean the served setup was kept and completed,
    /// 58 and 50 that the default set took its place. A blank revive count is accepted while
    /// reviving is off, but rejects the setup when it is on.
    /// </summary>
    [Theory]
    [InlineData("""{ "IdleTimerThreshold": 7 }""", 7, 20)]
    [InlineData("""{ "IdleTimerThreshold": 7, "RVCapRemoteData": null }""", 7, 20)]
    [InlineData("""{ "IdleTimerThreshold": 7, "ReviveAfterFailEnabled": false, "ReviveAfterFailCount": "" }""", 7, 20)]
    [InlineData("""{ "IdleTimerThreshold": 7, "ReviveAfterFailEnabled": true, "ReviveAfterFailCount": " " }""", 58, 50)]
    [InlineData("""{ "IdleTimerThreshold": 7, "ReviveAfterFailCount": "0:1" }""", 58, 50)]
    [InlineData("""{ "IdleTimerThreshold": 7, "LevelRewardMultiplier": 0 }""", 58, 50)]
    [InlineData("", 58, 50)]
    [InlineData("{", 58, 50)]
    public void An_unusable_ads_setup_falls_back_to_the_default_set(string text, float idleTimer, int levelCompleteCap)
    {
        var setup = config.Parse(("AdsSetup", text)).AdsSetupRemote;
        Assert.Equal((idleTimer, levelCompleteCap), (setup.IdleTimerThreshold, setup.RVCapRemoteData.RVCapLComplete));
    }

    [Fact]
    public void The_prediction_with_the_best_priority_is_remembered_once_and_chooses_the_ad_set_during_the_test()
    {
        (string, string)[] served =
        [
            ("IsLikelySpend7d", "true"),
            ("IsNotLikelySpend7d80p", "true"),
            ("PredictionSettingsV4", """
                { "cloudPredictionSubSettings": [
                  { "PredictionType": "IsLikelySpend7d", "AdType": "low_ads" },
                  { "PredictionType": "IsNotLikelySpend7d80p", "AdType": "High Ads", "Priority": 1 }] }
                """),
        ];
        // Without PredictionAB no ad set is applied, even though both predictions are true.
        Assert.Null(config.Parse(served).RuntimeAppliedAdSetKey);
        // The entry with priority 1 wins over the one that gives none, and its name "High Ads" is
        // turned into the key high_ads.
        Assert.Equal("high_ads", config.Parse([.. served, ("PredictionAB", "true")]).RuntimeAppliedAdSetKey);
        // Two parses with the same winner count as one change.
        Assert.Equal(("IsNotLikelySpend7d80p", 1), (Preferences.GetText("PredictionType"), Preferences.GetInt("PredictionChangeCount")));
    }

    /// <summary>
    /// Walks lists and public instance fields and names each null it finds. Strings must be matched
    /// first, because they are enumerable too. A null list entry is reported in any case, a null
    /// field only if its type does not allow null. The walk keeps no record of visited objects, so
    /// the data must not contain cycles.
    /// </summary>
    IEnumerable<string> FindNulls(object value) => value switch
    {
        string or ValueType => [],
        IEnumerable list => list.Cast<object?>().SelectMany(entry => entry is null ? [$"an entry of {list}"] : FindNulls(entry)),
        _ => value.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public).SelectMany(field =>
            field.GetValue(value) is { } member ? FindNulls(member)
            : nullability.Create(field).ReadState == NullabilityState.NotNull ? [field.Name]
            : []),
    };

    /// <summary>Replaces the whole value, or one random token inside it.</summary>
    static string Damage(string text, string junk, Random random)
    {
        // Texts that are not objects with at least one property are replaced whole, as is about
        // one in five of the rest. Past this point there is at least one token to choose.
        if (!text.StartsWith("{\"", StringComparison.Ordinal) || random.Next(5) == 0)
            return junk;

        var document = JObject.Parse(text);
        // Properties are left out because a bare value cannot stand in a property's place; the
        // values inside them remain candidates.
        var tokens = document.Descendants().Where(static token => token is not JProperty).ToList();
        // Raw text is written out unchanged, so the junk may break the syntax of the whole
        // document and not just one value.
        tokens[random.Next(tokens.Count)].Replace(new JRaw(junk));
        return document.ToString();
    }
}
