using Newtonsoft.Json.Linq;
using Quenmarsh.Collection;

namespace Player;

/// <summary>What a player has besides level and gold, as a captured or an uploaded copy holds it.</summary>
sealed class Belongings
{
    const string GoldItem = "6";

    /// <summary>Time zones lie at most so far apart.</summary>
    const long ZoneHours = 26;

    /// <summary>Tells one season's album from another.</summary>
    public string Season = "";

    public List<int> Cards = [];
    public int Stars;

    /// <summary>The six stocks by name.</summary>
    public Dictionary<string, int> Boosters = [];

    public string Name = "";

    /// <summary>What was bought for a time or for good, with the end in UTC ticks.</summary>
    public Dictionary<string, long> Paid = [];

    /// <summary>The gold of each purchase.</summary>
    public Dictionary<string, int> Purchases = [];

    public List<string> OpenedPacks = [];

    /// <summary>Packs that were won and not opened yet.</summary>
    public List<string> WaitingPacks = [];

    /// <summary>One bit for each step of the gold rush that was paid.</summary>
    public int PaidRushSteps;

    /// <summary>Spent on boosters that the cloud doesn't know of.</summary>
    public int BoosterGold;

    public int Level;
    public int Gold;

    /// <summary>Travels with level and board. See <see cref="StoryLedger"/>.</summary>
    public int PlayMarks;

    /// <summary>How far the player is in each run of an event.</summary>
    public Dictionary<string, int> Steps = [];

    /// <summary>When each of these runs ends, in UTC ticks.</summary>
    public Dictionary<string, long> Ends = [];

    /// <summary>The steps of events that count as claimed.</summary>
    public List<string> Claims = [];

    /// <summary>The end of the endless hearts in UTC ticks.</summary>
    public long HeartsEnd;

    /// <summary>The cloud copy of a player who has bought something, or won something bought, also counts the boosters.</summary>
    public bool HasBought;

    /// <param name="snapshot">As the cloud stores it.</param>
    public static Belongings Read(JObject snapshot) =>
        Read(snapshot["Sections"]!.ToDictionary(static section => (string)section["OwnerId"]!, static section => (string?)section["PayloadJson"]));

    /// <param name="sections">The texts of a snapshot by their owners.</param>
    public static Belongings Read(Dictionary<string, string?> sections)
    {
        const string PackStore = "_PendingCollectionPacks";
        var belongings = new Belongings();
        var (campaign, album, purchases) = (Section("campaign"), Section("collection"), Section("purchase-deliveries"));
        foreach (var name in (string[])["UndoCount", "FreeMoveCount", "ReverseCount", "RentCount", "ShuffleCountBooster", "HammerCount"])
            belongings.Boosters[name] = (int)campaign!["Player"]![name]!;

        belongings.HasBought = (int)campaign!["Player"]!["IAP_Count"]! > 0 || belongings.Boosters.Values.Any(static count => count > 0);
        if (album?["Data"] is JObject cards)
        {
            belongings.Season = SeasonOf(cards.ToObject<CollectionSaveData>()!);
            belongings.Cards = [.. cards["ownedCardIDs"]!.Select(static card => (int)card)];
            belongings.Stars = (int)cards["starBalance"]!;
            belongings.OpenedPacks = [.. cards["persistedPackDeliveryIds"]!.Concat(cards["processedRacePackDeliveryIds"]!).Select(static pack => (string)pack!)];
        }

        belongings.Name = (string?)Section("profile-unlocks")?["UserName"] ?? "";
        if ((bool?)purchases?["NoAds"] == true)
            belongings.Paid["no ads"] = long.MaxValue;

        foreach (var delivery in purchases?["Deliveries"] ?? new JArray())
            belongings.Purchases[(string)delivery["TransactionId"]!] = delivery["Rewards"]!.Where(static reward => $"{reward["Item"]}" == GoldItem).Sum(static reward => (int)reward["Amount"]!);

        var (season, drill) = (Section("season-pass"), Section("drill"));
        (belongings.Level, belongings.Gold) = ((int)campaign!["Player"]!["CheckPointRealStage"]!, GoldOf(campaign));
        belongings.PlayMarks = (int)campaign!["Player"]!["PlayOnUsedCount"]!;
        belongings.HeartsEnd = (long?)Section("hearts")?.SelectToken("Data.Time.EndlessEndUtcTicks") ?? 0;
        belongings.ReadSteps(season?["Data"] as JObject, drill?["Data"] as JObject, Section("rolling-offer")?["Player"] as JObject);
        if ((bool?)season?.SelectToken("Data.IsVip") == true)
            belongings.Paid["golden pass"] = (long)season.SelectToken("Data.EventEndUtcTicks")!;

        belongings.PaidRushSteps = (int?)drill?.SelectToken("Data.ClaimedMilestonesMask") ?? 0;
        if ((bool?)drill?.SelectToken("Data.PremiumUnlocked") == true)
            belongings.Paid["gold rush"] = (long)drill.SelectToken("Data.CycleEndUtcTicks")!;

        foreach (var claim in season?["Claims"] ?? new JArray())
            belongings.WaitingPacks.AddRange(claim["Packs"]!.Select((_, pack) => $"season:{claim["CycleId"]}:{claim["StepIndex"]}:{claim["IsPaidTrack"]}:pack:{pack}").Except(belongings.OpenedPacks));

        belongings.WaitingPacks.AddRange(Section("rolling-offer")?.SelectTokens("Player.RollingOfferPendingPacks[*].DeliveryId").Select(static pack => (string)pack!) ?? []);
        foreach (var value in sections.Keys.SelectMany(owner => Section(owner)?["Values"]?.ToArray() ?? []).Where(static value => (int)value["State"]! == 2))
        {
            var (key, text) = ((string)value["Key"]!, (string?)value["Text"]);
            if (key.EndsWith(PackStore, StringComparison.Ordinal))
                belongings.WaitingPacks.AddRange(JObject.Parse(text!).SelectTokens("entries[*].packDeliveryIds[*]").Select(static pack => (string)pack!));
            else if (key == "CloudSave_BoosterGold")
                belongings.BoosterGold = (int)JObject.Parse(text!)["Gold"]!;
        }

        return belongings;

        JObject? Section(string owner) => sections[owner] is { } json ? JObject.Parse(json) : null;
    }

    /// <inheritdoc cref="Season"/>
    public static string SeasonOf(CollectionSaveData album) => $"{album.activeSeasonID}:{album.activeCycleStartUnix}:{album.currentLoopIndex}";

    public override string ToString() =>
        $"level {Level}, {Gold} gold, {string.Join(' ', Boosters.Values)}, {string.Join(' ', Paid.Keys.Order())}, {string.Join(' ', Steps.OrderBy(static run => run.Key).Select(static run => $"{run.Key}: {run.Value}"))}, {Name}";

    /// <summary>A fresh account has no board yet.</summary>
    static int GoldOf(JObject campaign)
    {
        var board = campaign["Boards"]!.SingleOrDefault(static board => (int)board["Key"]! == 1)?["Data"];
        return (int)MathF.Ceiling((float?)board?["CurrentMoneyAmount"] ?? 0) + (int)((float?)board?["BorrowedMoneyFromUser"] ?? 0);
    }

    void ReadSteps(JObject? season, JObject? rush, JObject? rolling)
    {
        if ((string?)season?["EventStartTime"] is { Length: > 0 } start)
        {
            AddRun($"season {start}", season["StepIndex"]!, season["EventEndUtcTicks"]!);
            Claims.AddRange(season["ClaimedNormalRewards"]!.Select(step => $"season {start} step {step}"));
            Claims.AddRange(season["ClaimedVipRewards"]!.Select(step => $"golden season {start} step {step}"));
        }

        if ((long?)rush?["CycleStartUtcTicks"] is > 0 and var cycle)
        {
            AddRun($"gold rush {cycle}", rush["Progress"]!, rush["CycleEndUtcTicks"]!);
            Claims.AddRange(Enumerable.Range(0, 31).Where(step => ((int)rush["ClaimedMilestonesMask"]! & (1 << step)) != 0).Select(step => $"gold rush {cycle} step {step}"));
        }

        if ((long?)rolling?["RollingOfferLockedPeriodStartUtcTicks"] is > 0 and var period)
        {
            AddRun($"rolling offer {period}", rolling["RollingOfferCurrentStep"]!, rolling["RollingOfferLockedPeriodEndUtcTicks"]!);
            Claims.AddRange(Enumerable.Range(0, Steps[$"rolling offer {period}"]).Select(step => $"rolling offer {period} step {step}"));
        }
    }

    void AddRun(string run, JToken step, JToken end) => (Steps[run], Ends[run]) = ((int)step, (long)end);

    /// <summary>What is missing after a sign-in, or there twice; empty if nothing is.</summary>
    /// <param name="own">What the account had on this device.</param>
    /// <param name="cloud">Its copy in the cloud; null without one.</param>
    public IEnumerable<string> FindFaults(Belongings own, Belongings? cloud, long utcTicks)
    {
        // A season that has ended meanwhile takes its cards along.
        if (Season == own.Season && own.Cards.Except(Cards).Any())
            yield return $"{own.Cards.Except(Cards).Count()} of {own.Cards.Count} cards";

        if (Season == own.Season && Stars < own.Stars)
            yield return $"{own.Stars - Stars} of {own.Stars} stars";

        foreach (var (name, count) in own.Boosters)
        {
            var other = cloud is { HasBought: true } ? cloud.Boosters[name] : count;
            if (Boosters[name] < Math.Min(count, other))
                yield return $"{name}: {Boosters[name]}, not {count} as here or {other} as in the cloud";
        }

        if (own.Name != Name)
            yield return $"the name {own.Name}";

        // The same event ends some hours earlier in another time zone.
        foreach (var (name, _) in own.Paid.Concat(cloud?.Paid ?? []).Where(paid => paid.Value - utcTicks > ZoneHours * TimeSpan.TicksPerHour))
        {
            if (!Paid.ContainsKey(name))
                yield return $"the {name}";
        }

        var lost = own.WaitingPacks.Except(WaitingPacks).Except(OpenedPacks).ToList();
        if (lost.Count > 0)
            yield return $"{lost.Count} waiting packs";
    }
}
