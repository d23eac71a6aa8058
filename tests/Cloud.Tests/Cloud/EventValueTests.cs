/*
 * Checks how single event values are validated and brought into canonical form, and how the
 * catalog of event keys is built and hashed. Most tests go through Check, which looks up the key
 * in a fresh catalog, runs EventPayloads.Canonicalize and compares the error message, where an
 * empty string means accepted. Canonicalize rewrites the value's text in place and adds the dates
 * it finds to a list, which Check returns. Race claims and the catalog's own rules are also tested
 * directly.
 */
using System.Text;
using Quenmarsh.AncientAdventure;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Quenmarsh.Vellacor.Endless.LoginReward;
using Races.RaceCommon.Scripts.Core;
using Races.RaceEngineModule.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;

namespace Game.Tests.Cloud;

public sealed class EventValueTests
{
    const string RaceKey = "RaceEngine_space_race";
    const string TransactionKey = "space_race_PendingRewardTx";

    /// <summary>
    /// Three hours ahead of UTC; local times without an offset are converted with this one.
    /// </summary>
    static readonly DateTimeOffset clock = new(2026, 3, 9, 12, 0, 0, TimeSpan.FromHours(3));

    /// <summary>
    /// The ranges depend on the key: Race_Active is a flag, HatRushLeague accepts 4 but nothing
    /// negative was allowed at -1, and RacePlayCount accepts -1 but not -2.
    /// </summary>
    [Theory]
    [InlineData("Race_Active", 2, "Invalid event flag or enum.")]
    [InlineData("Race_Active", 1, "")]
    [InlineData("WinStreakEndless_Offered", 2, "Invalid configured event flag.")]
    [InlineData("HatRushLeague", -1, "Invalid event flag or enum.")]
    [InlineData("HatRushLeague", 4, "")]
    [InlineData("RacePlayCount", -1, "")]
    [InlineData("RacePlayCount", -2, "Invalid event scalar.")]
    public void Checks_numbers(string key, int number, string error) => Check(new() { Key = key, Integer = number }, error);

    /// <summary>
    /// For the target score -1 is a value of its own, not part of a range: -0.5 is refused although
    /// it is greater. AiFakeTarget has no such exception.
    /// </summary>
    [Theory]
    [InlineData("space_race_TargetScore", -1, "")]
    [InlineData("space_race_TargetScore", -0.5f, "Invalid event scalar.")]
    [InlineData("AiFakeTarget", -1, "Invalid event scalar.")]
    public void Checks_scores(string key, float number, string error) => Check(new() { Key = key, Number = number }, error);

    /// <summary>
    /// An hour of 0 stands for zero ticks, as for a bare day or an all-zero slash date. Otherwise
    /// 14:07:09 without an offset becomes 11:07:09 by the clock's three hours, while an offset in
    /// the text wins: +01:00 gives 13 and Z gives 14.
    /// </summary>
    [Theory]
    [InlineData("HotDeal1ShownDate", "20260305", 0)]
    [InlineData("HatRushEndless_RaceLastUpdateTime", "2026/3/5/14/7/9", 11)]
    [InlineData("HatRushEndless_RaceLastUpdateTime", "0/0/0/0/0/0", 0)]
    [InlineData("Race_StartDate", "3/5/2026 2:07:09 PM", 11)]
    [InlineData("Race_StartDate", "2026-03-05T14:07:09.0000000", 11)]
    [InlineData("Race_StartDate", "2026-03-05T14:07:09.0000000+01:00", 13)]
    [InlineData("space_race_OfferCooldownEndTime", "2026-03-05T14:07:09.0000000+01:00", 13)]
    [InlineData("space_race_OfferCooldownEndTime", "2026-03-05T14:07:09.0000000Z", 14)]
    [InlineData("Ad_LastDate", "3/5/2026 2:07:09 PM", 11)]
    public void Turns_dates_into_UTC(string key, string text, int hour)
    {
        // Only Ad_LastDate gets a culture here; en-US makes 3/5 the fifth of March.
        var date = Assert.Single(Check(new() { Key = key, Text = text, DateCulture = key == "Ad_LastDate" ? "en-US" : null }, ""));
        Assert.Equal(hour == 0 ? 0 : new DateTime(2026, 3, 5, hour, 7, 9, DateTimeKind.Unspecified).Ticks, date.UtcTicks);
    }

    /// <summary>
    /// Some of these texts are fine for another key: the cooldown end needs an offset that
    /// Race_StartDate can do without, and Ad_LastDate is refused only because no culture comes with
    /// it. 2026/2/30 has a valid number of parts but names no real day.
    /// </summary>
    [Theory]
    [InlineData("HotDeal1ShownDate", "2026-02-30", "Invalid event day: HotDeal1ShownDate")]
    [InlineData("HatRushEndless_RaceLastUpdateTime", "2026/3/5", "Invalid event slash date.")]
    [InlineData("HatRushEndless_RaceLastUpdateTime", "2026/3/5/14/7/-9", "Invalid event slash component.")]
    [InlineData("HatRushEndless_RaceLastUpdateTime", "2026/2/30/0/0/0", "Invalid event slash date.")]
    [InlineData("space_race_OfferCooldownEndTime", "2026-03-05T14:07:09.0000000", "Invalid absolute event time: space_race_OfferCooldownEndTime")]
    [InlineData("NewbieBundleLastOfferUtcTicks", "-5", "Invalid UTC ticks: NewbieBundleLastOfferUtcTicks")]
    [InlineData("Race_StartDate", "yesterday", "Invalid local event time: Race_StartDate")]
    [InlineData("Ad_LastDate", "3/5/2026 2:07:09 PM", "Source date culture is required: Ad_LastDate")]
    [InlineData("GiveRewardPopupRewards_Payment", "{}", "An event reward is still being paid.")]
    public void Refuses_texts_of_another_kind(string key, string text, string error) => Check(new() { Key = key, Text = text }, error);

    /// <summary>The race stores its run scrambled; a snapshot holds it as text.</summary>
    [Fact]
    public void Reads_a_stored_race()
    {
        // One stage with one opponent, which the two participants below fit: the player and a bot.
        var rules = new RaceConfiguration { raceID = "space_race", stages = [new() { opponentCount = 1, rewards = [new() { rewards = [Reward("VUDO", 5)] }] }] };
        var race = new RaceSaveData
        {
            raceID = "space_race", runId = "run", state = RaceEngineState.Active, savedConfigJson = Json.Write(rules),
            participants = [new("player", isPlayer: true) { customProfileDataJson = "{ \"displayName\": \"Ann\" }" }, new("bot_0", isPlayer: false)],
        };
        // Builds the stored form: JSON as UTF-8, scrambled, then Base64.
        var scrambled = RacePersistence.Scramble(Encoding.UTF8.GetBytes(Json.Write(race)));
        var value = new EventStorageValue { Key = RaceKey, Text = Convert.ToBase64String(scrambled) };
        Check(value, "");
        // Check has replaced the scrambled text by JSON. The nested profile JSON is normalized too
        // and has lost its spaces.
        var canonical = value.Text!;
        Assert.Contains("""{\"displayName\":\"Ann\"}""", canonical, StringComparison.Ordinal);
        // A second pass must change nothing, since a snapshot already holds the canonical text.
        Check(value, "");
        Assert.Equal(canonical, value.Text);

        // Each change breaks one link: a second player and no bot, a stage index beyond the single
        // stage, a negative score, and a race ID that differs from the one in the key.
        RefusesRace("Active race identity missing.", static race => race.participants[1].isPlayer = true);
        RefusesRace("Incompatible frozen race configuration.", static race => race.currentStageIndex = 1);
        RefusesRace("Invalid race participant.", static race => race.participants[0].score = -1);
        RefusesRace("Invalid RaceEngine state.", static race => race.raceID = "big_race");
        Check(new() { Key = RaceKey, Text = "no base 64" }, "Invalid encoded race storage.");

        void RefusesRace(string error, Action<RaceSaveData> change)
        {
            // The change is made to a copy and passed as plain JSON, so these cases skip the
            // unscrambling.
            var changed = EventSnapshotJson.Copy(race);
            change(changed);
            Check(new() { Key = RaceKey, Text = EventSnapshotJson.Serialize(changed) }, error);
        }
    }

    [Fact]
    public void Finds_the_packs_that_a_race_claim_owes()
    {
        var claim = Claim();
        // The key is made of race, transaction, reward index and the number of the pack within
        // that reward. Index 1 is missing because VUDO is no pack, and the two blue packs of index
        // 2 become 2:0 and 2:1. The pack names come out in lower case whatever the spelling of the
        // type.
        Assert.Equal(
            ["race:space_race:tx:0:0=pack_brown", "race:space_race:tx:2:0=pack_blue", "race:space_race:tx:2:1=pack_blue"],
            EventPayloads.ExpectedPacks(claim).Select(static pack => $"{pack.Key}={pack.Value}"));

        // Together with the two blue packs this makes 16,385, one more than 16,384.
        claim.rewards[0].count = 16_383;
        Assert.Equal(
            "Race pack manifest exceeds its supported size.", Assert.Throws<InvalidDataException>(() => EventPayloads.ExpectedPacks(claim)).Message);
    }

    [Fact]
    public void Refuses_race_claims_that_contradict_themselves()
    {
        // The unchanged claim must pass, or the refusals below would prove nothing.
        Refuses("", static _ => { });
        // Slot 2:1 belongs to Pack_Blue, so a blue pack may be owed there but a brown one may not.
        Refuses("", static claim => Owe(claim, "pack_blue"));
        Refuses("Race pack does not match its frozen reward.", static claim => Owe(claim, "pack_brown"));
        // Reward 1 is marked as committed although the manifest was not initialized.
        Refuses("Race pack manifest state is inconsistent.", static claim => claim.committedRewardIndexes = [1]);
        Refuses("Race pack manifest state is inconsistent.", static claim => (claim.packManifestInitialized, claim.isConsumed) = (true, true));
        // The claim has three rewards, so 2 is the last valid index.
        Refuses("Invalid reward index.", static claim => claim.deliveredRewardIndexes = [3]);
        Refuses("Missing or duplicate event identities.", static claim => claim.deliveredRewardIndexes = [1, 1]);
        // The type must be a name; a number in text is refused.
        Refuses("Invalid frozen race reward.", static claim => claim.rewards[1].raceRewardType = "3");
        Refuses("Invalid legacy race pack obligation.", static claim => (claim.persistenceVersion, claim.pendingPackItemNames) = (0, ["hammer"]));

        // Marks the manifest as initialized with a single pack still to deliver; the ID and the
        // name are parallel lists.
        static void Owe(RewardTransaction claim, string pack) =>
            (claim.packManifestInitialized, claim.pendingPackDeliveryIds, claim.pendingPackItemNames) = (true, ["race:space_race:tx:2:1"], [pack]);

        static void Refuses(string error, Action<RewardTransaction> change)
        {
            var claim = Claim();
            change(claim);
            Check(new() { Key = TransactionKey, Text = Json.Write(claim) }, error);
        }
    }

    [Fact]
    public void Checks_the_records_of_the_other_events()
    {
        // A claimed day needs an observed day that is not earlier, so the second state, which has
        // none, is refused.
        RefusesRecord("LoginReward_SecurityState", "", new LoginRewardState { LatestObservedDayId = "2026-03-05", ClaimedDayIds = ["2026-03-05"] });
        RefusesRecord("LoginReward_SecurityState", "Login observed day moved backwards.", new LoginRewardState { ClaimedDayIds = ["2026-03-05"] });
        // Both decks have twelve tiles, so the second is refused for its distribution, not its
        // size.
        RefusesRecord("ancient_adventure_save_data", "", Adventure(4, 4, 4));
        RefusesRecord("ancient_adventure_save_data", "Invalid Ancient Adventure deck distribution.", Adventure(5, 4, 3));
        RefusesRecord("ancient_adventure_save_data", "Invalid event day: ancient_adventure_save_data", new AncientAdventureSaveData { LastEventDay = "Monday" });
        // A finishedStage of -1 is accepted, whereas a stageAttempt of -1 counts as negative
        // progress.
        RefusesRecord("LavaQuestJSON", "", new LavaQuest.LavaQuestSave { finishedStage = -1 });
        RefusesRecord("LavaQuestJSON", "Invalid legacy Lava reward evidence.", new LavaQuest.LavaQuestSave { LegacyRewardSourceJson = "20" });
        RefusesRecord("LavaQuestJSON", "Negative Lava progress.", new LavaQuest.LavaQuestSave { stageAttempt = -1 });
        RefusesRecord("LavaQuestJSON", "Invalid legacy Lava reward evidence.", new LavaQuest.LavaQuestSave { LegacyRewardSourceJson = "{}" });
        RefusesRecord("MergeCombo_MergeComboRacerDatas", "Invalid MergeCombo roster.", new Quenmarsh.MergeCombo.MergeComboRacerDatas { RacerDatas = [new()] });
        // Empty text is accepted for the roster, unlike a roster with one blank racer.
        Check(new() { Key = "MergeCombo_MergeComboRacerDatas", Text = "" }, "");

        var decided = Adventure(4, 4, 4);
        Assert.False(EventPayloads.AncientMatchIsComplete(decided));
        // Reveals the first three tiles, which are the same type because Adventure lays the coins
        // first. The nine others stay hidden, so the list keeps its twelve entries.
        decided.MiniGameRevealed = [true, true, true, .. new bool[9]];
        Assert.True(EventPayloads.AncientMatchIsComplete(decided));

        static void RefusesRecord(string key, string error, object record) => Check(new() { Key = key, Text = Json.Write(record) }, error);

        static AncientAdventureSaveData Adventure(int coins, int bags, int crowns) => new()
        {
            MiniGameRevealed = [.. new bool[coins + bags + crowns]],
            MiniGameTiles =
            [
                .. Enumerable.Repeat(AncientAdventureTileTypes.Vudo, coins), .. Enumerable.Repeat(AncientAdventureTileTypes.Bag, bags),
                .. Enumerable.Repeat(AncientAdventureTileTypes.Crown, crowns),
            ],
        };
    }

    [Fact]
    public void Catalog_hash_tells_releases_apart()
    {
        var catalog = Catalog();
        // The order of the tutorial IDs does not count, but the stage count and the set of timers
        // do.
        Assert.Equal(catalog.Hash, Catalog(static keys => keys.AncientTutorialIds = ["second", "first"]).Hash);
        Assert.NotEqual(catalog.Hash, Catalog(static keys => keys.AncientStageCount = 4).Hash);
        Assert.NotEqual(catalog.Hash, Catalog(static keys => keys.TimerIds = []).Hash);
        Assert.Distinct(catalog.Hashes);

        // Each has written archives, which another key would make unreadable. New keys are a version of their own.
        string[] released = ["fe2f52fb", "f429a924", "f9c5f931", "56179ecb", "5494596e"];
        // Compares the first five hashes by their first eight characters, order included. A
        // further hash can follow them but cannot come before or between them.
        Assert.Equal(released, catalog.Hashes.Take(released.Length).Select(static hash => hash[..8]));

        // A slot has four parts beginning with day, month and year: the first case names 31
        // February, the second lacks its last part.
        Refuses("Invalid Calendar date.", static keys => keys.CalendarSlots = ["31_2_2025_1"]);
        Refuses("Invalid Calendar slot.", static keys => keys.CalendarSlots = ["5_3_2025"]);
        Refuses("Invalid WinStreak offer key.", static keys => keys.WinOfferKey = "winStreak");
        Refuses("Invalid dynamic gift catalog.", static keys => keys.HatGiftLevels = [-1]);
        Refuses("Invalid or incomplete dynamic event catalog.", static keys => keys.TimerIds = ["a", "a"]);
        Refuses("Duplicate or invalid event key.", static keys => keys.DailyUsageIds = ["RVCap_Spin"]);

        static void Refuses(string error, Action<EventCatalogKeys> change) =>
            Assert.Equal(error, Assert.Throws<InvalidDataException>(() => Catalog(change)).Message);
    }

    /// <summary>
    /// Also used by the reward tests. The change is applied before the catalog is constructed, so
    /// it takes part in validation and hashing.
    /// </summary>
    internal static EventSnapshotCatalog Catalog(Action<EventCatalogKeys>? change = null)
    {
        var keys = new EventCatalogKeys
        {
            CalendarSlots = ["5_3_2026_1"], MissionVersions = ["None", "Center", "Pursuit"], TimerIds = ["Rent"], DailyUsageIds = ["Ad"],
            HotDealPhases = ["Offer1", "Offer2", "Offer3"], WinGiftLevels = [3], HatGiftLevels = [1], WinOfferKey = "WinStreakEndless_Offered",
            ContentHash = new string('a', 64), AncientStageCount = 3, AncientTutorialIds = ["first", "second"],
        };
        change?.Invoke(keys);
        return new("1.0", keys);
    }

    /// <returns>The dates in the value.</returns>
    static List<EventDateAnchor> Check(EventStorageValue value, string error)
    {
        List<EventDateAnchor> dates = [];
        // Set here so that callers need to give only the key and the content.
        value.State = SnapshotSectionState.Present;
        // The catalog lookup is inside the recorded call, so a key missing from the catalog shows
        // up as a differing message too.
        var fault = Record.Exception(() => EventPayloads.Canonicalize(value, Catalog().Specs[value.Key!], clock, dates));
        Assert.Equal(error, fault?.Message ?? "");
        return dates;
    }

    static RewardData Reward(string type, int count) => new() { raceRewardType = type, count = count };

    /// <summary>
    /// A valid claim for the tests to alter, built anew by each call. The reward types are spelled
    /// in different cases on purpose, and the IDs reappear in the expected pack keys.
    /// </summary>
    static RewardTransaction Claim() => new()
    {
        transactionId = "tx", raceId = "space_race", runId = "run", persistenceVersion = 1, timestampUtcTicks = 1,
        rewards = [Reward("PACK_BROWN", 1), Reward("VUDO", 20), Reward("Pack_Blue", 2)],
    };
}
