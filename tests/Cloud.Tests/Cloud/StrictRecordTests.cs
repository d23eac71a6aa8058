/*
 * Checks the strict readers EventSnapshotJson and SeasonHeartJson, which turn the stored texts of
 * game features into records for a snapshot. Valid records must survive the way through reader and
 * writer without change, while texts with wrong syntax, fields, types or ranges must be refused
 * with a definite message. Texts from before certain members existed are accepted only in the
 * exact older shape. The refusal tests mostly go through Refuses and RefusesSeason, which compare
 * the whole message, so changing the wording of an error breaks them.
 */
using LavaQuest;
using MissionCenter.Controllers;
using Newtonsoft.Json.Linq;
using Quenmarsh.AncientAdventure;
using Quenmarsh.Calendar;
using Quenmarsh.MergeCombo;
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Quenmarsh.Vellacor.Endless.HatRush;
using Quenmarsh.Vellacor.Endless.LoginReward;
using Races.RaceCommon.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;

namespace Game.Tests.Cloud;

public sealed class StrictRecordTests
{
    /// <summary>What a feature writes to the preferences must be readable for a snapshot, and come back to the feature unchanged.</summary>
    [Fact]
    public void Reads_what_the_features_store()
    {
        // Lists and dictionaries hold an entry where possible, because an empty one would leave
        // the reading of the nested type untested. Values such as 0.1f and 1e10f make sure that
        // numbers keep their written form.
        object[] stored =
        [
            new LoginRewardState(), new LoginPendingSnapshot(), new CalendarClaim(), new LeagueSettlementRecord(),
            new MissionStorageData
            {
                chestProgressList = [new()], activeMissionConfigs = [new()],
                missionProgressList = [new() { claimStatus = new() { mKeys = [0], mValues = [MissionClaimStatus.Claimed] } }],
            },
            new RacerOpponentSaveData { opponents = [new()] },
            new Races.LegacyRace.Runtime.RacerOpponentSaveData { opponents = [new()] },
            new RewardTransaction { rewards = [new()] },
            new PendingCollectionPackStoreData { entries = [new()] },
            new RaceSaveData
            {
                pendingFinishInfo = new(), pendingStageResult = new() { rewards = [new()], nextStageTarget = 0.1f }, stageRecords = [new()],
                participants = [new("player", isPlayer: true) { score = 1e10f, botOfflineRecovery = new(), Profile = new() }],
            },
            new RaceConfiguration { stages = [new() { rewards = [new() { rewards = [new()] }], botConfigs = [new()] }] },
            new HatRushGamerDataListWrapper { gamerDatas = [new()] }, new MergeComboRacerDatas { RacerDatas = [new()] }, new LavaQuestSave(),
            new AncientAdventureSaveData { MiniGameTiles = [AncientAdventureTileTypes.Crown], MiniGameRevealed = [true] },
            new GiveRewardPopupRewardsSerializable { Rewards = [new()] },
        ];

        foreach (var record in stored)
        {
            var text = Json.Write(record);
            // The text is passed along with the record read from it, because SerializePayload goes
            // by its members when it decides what to write.
            var canonical = EventSnapshotJson.SerializePayload(ReadEvent(text, record), text);

            // Reading and writing the canonical text once more must not change it, and the
            // feature's own reader must get the original record back from it.
            Assert.Equal(canonical, EventSnapshotJson.SerializePayload(ReadEvent(canonical, record), canonical));
            Assert.Equal(text, Json.Write(Json.Read(canonical, record.GetType())));
        }

        // Season data has a reader of its own, so it is checked apart from the records above.
        var season = Json.Write(new SeasonPassSaveData
        {
            RestoredRewardLayout = new() { CycleId = "a|b", Steps = [new() { NormalRewards = [new()] }] },
            RetiredCycles = [new() { SaveJson = "{}" }],
        });
        Assert.Equal(season, Json.Write(SeasonHeartJson.Read<SeasonPassSaveData>(season)));
    }

    /// <summary>
    /// The rows go from the text as a whole to single values: size, syntax, trailing data, set of
    /// fields, then types and ranges. \"Rewards\" differs from the expected name only in case and
    /// is still refused. 1.0 is no integer although it is whole, 2147483648 is one above the
    /// largest int, and the longer number exceeds even a long.
    /// </summary>
    [Theory]
    [InlineData("", "Missing or oversized Event snapshot payload.")]
    [InlineData("{", "Malformed Event snapshot data.")]
    [InlineData("[]", "Malformed Event snapshot data.")]
    [InlineData("""{"rank":1,"rank":1,"rewards":null}""", "Malformed Event snapshot data.")]
    [InlineData("""{"rank":1,"rewards":null}{}""", "Trailing Event snapshot data.")]
    [InlineData("""{"rank":1,"rewards":null} x""", "Trailing Event snapshot data.")]
    [InlineData("""{"rank":1}""", "Missing or unknown Event snapshot fields.")]
    [InlineData("""{"rank":1,"rewards":null,"more":1}""", "Missing or unknown Event snapshot fields.")]
    [InlineData("""{"rank":1,"Rewards":null}""", "Missing field: rewards")]
    [InlineData("""{"rank":null,"rewards":null}""", "Null Event snapshot value.")]
    [InlineData("""{"rank":1.0,"rewards":null}""", "Event snapshot integer expected.")]
    [InlineData("""{"rank":2147483648,"rewards":null}""", "Event snapshot number is out of range.")]
    [InlineData("""{"rank":99999999999999999999,"rewards":null}""", "Event snapshot number is out of range.")]
    [InlineData("""{"rank":1,"rewards":{}}""", "Invalid Event snapshot list.")]
    [InlineData("""{"rank":1,"rewards":[null]}""", "Null event collection entry.")]
    [InlineData("""{"rank":1,"rewards":[{"raceRewardType":5,"count":1}]}""", "Invalid Event snapshot text.")]
    public void Refuses_any_other_text(string text, string error) => Refuses<StageRewardData>(text, error);

    [Fact]
    public void Refuses_values_outside_their_limits()
    {
        // 1e39 is a valid JSON number but above the largest float, about 3.4e38.
        Refuses<GiveRewardPopupRewardData>("""{"ItemName":0,"Amount":1e39}""", "Invalid event number.");
        Refuses<GiveRewardPopupRewardData>("""{"ItemName":0,"Amount":"1"}""", "Event number expected.");
        Refuses<GiveRewardPopupRewardData>("""{"ItemName":250,"Amount":1}""", "Unknown Event snapshot enum.");
        // The list holds 16,385 valid indexes, so its length is the reason for the refusal.
        Refuses<LegacyRaceRewardReview>(
            """{"RaceId":"a","TransactionId":"b","SourceJson":"","RewardIndexes":[""" + string.Join(',', new int[16_385]) + "]}", "Invalid Event snapshot list.");

        // Tests both sides of the text limit: 2048 characters are read, 2049 are refused.
        var season = JObject.Parse(SeasonHeartJson.Serialize(new SeasonPassSaveData { EventStartTime = new string('x', 2048) }));
        Assert.Equal(2048, SeasonHeartJson.Read<SeasonPassSaveData>(season.ToString()).EventStartTime!.Length);
        RefusesSeason("Invalid Season/heart text.", changed => changed["EventStartTime"] = new string('x', 2049));
        RefusesSeason("Unknown Season/heart enum.", changed => changed["CurrentState"] = 6);
        RefusesSeason("Invalid retired Season evidence.", changed => changed["RetiredCycles"] = new JArray(new JObject { ["SaveJson"] = "", ["PayloadSha256"] = null }));
        // The layout has its other members filled in, so that the null step is what gets refused.
        RefusesSeason("Null Season/heart value.", changed => changed["RestoredRewardLayout"] = new JObject
        {
            ["CycleId"] = "", ["Steps"] = new JArray(JValue.CreateNull()), ["BankKeys"] = 0, ["BankReward"] = 0, ["BankLimit"] = 0,
        });
        // The writer is strict as well: a type it does not know is refused before any text is
        // made.
        Assert.Equal("Unknown Event snapshot type.", Assert.Throws<InvalidDataException>(() => EventSnapshotJson.Serialize(new SeasonPassReward())).Message);
    }

    [Fact]
    public void Reads_older_texts_and_rewrites_them_without_newer_members()
    {
        // Makes an older text by writing a current record and taking out the members that came
        // later.
        var transaction = JObject.Parse(EventSnapshotJson.Serialize(new RewardTransaction()));
        transaction.Remove("persistenceVersion");
        transaction.Remove("pendingPackDeliveryIds");
        // Written without indentation, because the rewritten text is compared with it character by
        // character below.
        var old = transaction.ToString(Newtonsoft.Json.Formatting.None);

        Assert.Empty(EventSnapshotJson.Read<RewardTransaction>(old).pendingPackDeliveryIds);
        // Given the old text, the writer leaves out the members it lacks; otherwise merely reading
        // and rewriting a save would change it.
        Assert.Equal(old, EventSnapshotJson.SerializePayload(EventSnapshotJson.Read<RewardTransaction>(old), old));

        var race = JObject.Parse(EventSnapshotJson.Serialize(new RaceConfiguration { playerStreakEnabled = false }));
        race.Remove("playerStreakEnabled");
        // The record was written with false, so true can only be the default for a text without
        // this member.
        Assert.True(EventSnapshotJson.Read<RaceConfiguration>(race.ToString()).playerStreakEnabled);

        var adventure = JObject.Parse(EventSnapshotJson.Serialize(new AncientAdventureSaveData()));
        // The three catalog members may be missing only together. Without one of them the text is
        // refused; without all three it is read, with an empty history.
        adventure.Remove("CatalogLayoutJson");
        Refuses<AncientAdventureSaveData>(adventure.ToString(), "Missing or unknown Event snapshot fields.");
        adventure.Remove("CatalogRequiresReview");
        adventure.Remove("CatalogMigrationHistory");
        Assert.Empty(EventSnapshotJson.Read<AncientAdventureSaveData>(adventure.ToString()).CatalogMigrationHistory);
    }

    [Fact]
    public void Reads_seasons_from_before_their_UTC_times_only_on_request()
    {
        var season = JObject.Parse(SeasonHeartJson.Serialize(new SeasonPassSaveData { RestoredRewardLayout = new() { CycleId = "" } }));
        // The older form lacks all four of these members.
        foreach (var name in (string[])["UtcBoundsCycleId", "EventStartUtcTicks", "EventEndUtcTicks", "RetiredCycles"])
            season.Remove(name);

        var read = SeasonHeartJson.Read<SeasonPassSaveData>(season.ToString(), legacy: true);
        Assert.Empty(read.RetiredCycles);
        // The layout is still in the text, but a legacy read does not take it over.
        Assert.Null(read.RestoredRewardLayout);

        Assert.Throws<InvalidDataException>(() => SeasonHeartJson.Read<SeasonPassSaveData>(season.ToString()));
        // With one of the four members back the text is neither the old form nor the new one, so
        // even a legacy read refuses it.
        season["EventStartUtcTicks"] = 1;
        Assert.Throws<InvalidDataException>(() => SeasonHeartJson.Read<SeasonPassSaveData>(season.ToString(), legacy: true));
    }

    /// <summary>
    /// The record type is known only at run time, so the generic Read is bound by reflection. This
    /// needs Read to have no overloads, and an error inside it arrives wrapped in a
    /// TargetInvocationException.
    /// </summary>
    static object ReadEvent(string text, object like) =>
        typeof(EventSnapshotJson).GetMethod(nameof(EventSnapshotJson.Read))!.MakeGenericMethod(like.GetType()).Invoke(null, [text])!;

    /// <summary>
    /// Assert.Throws accepts exactly InvalidDataException, not a type derived from it.
    /// </summary>
    static void Refuses<T>(string text, string error) where T : class =>
        Assert.Equal(error, Assert.Throws<InvalidDataException>(() => EventSnapshotJson.Read<T>(text)).Message);

    /// <summary>
    /// Starts from a valid default record and applies one change, so that the expected error comes
    /// from this change.
    /// </summary>
    static void RefusesSeason(string error, Action<JObject> change)
    {
        var season = JObject.Parse(SeasonHeartJson.Serialize(new SeasonPassSaveData()));
        change(season);
        Assert.Equal(error, Assert.Throws<InvalidDataException>(() => SeasonHeartJson.Read<SeasonPassSaveData>(season.ToString())).Message);
    }
}
