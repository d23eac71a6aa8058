/*
 * Decides whether one event's section can be accepted, and throws at the first broken rule.
 * Validate runs the steps in a fixed order: the header, the claim lists that may be missing, the
 * stored values with their dates, the ownership of the root fields, and then the rules of the
 * single events. The later steps use members without null checks because the earlier ones have
 * proved them. Validation also changes the section, since missing lists of its own event become
 * empty. Stored values are checked by canonicalizing them again and comparing the serialized text
 * before and after.
 */
using System.Globalization;
using Newtonsoft.Json.Linq;
using Quenmarsh.AncientAdventure;
using Quenmarsh.Calendar;
using Quenmarsh.Leaderboard;
using Races.RaceCommon.Scripts.Core;
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Checks one event's section against the catalogue, its own dates and the claims of the save.</summary>
public static partial class EventSnapshotValidation
{
    /// <summary>
    /// 14 hours, the largest offset that DateTimeOffset accepts. SourceClock would throw another
    /// kind of exception beyond it.
    /// </summary>
    const int MaxOffsetMinutes = 840;

    /// <summary>Lists that an older version didn't write become empty ones.</summary>
    /// <param name="collection">The card collection of the same snapshot.</param>
    /// <exception cref="InvalidDataException">A rule is broken.</exception>
    public static void Validate(EventOwnerSnapshot? owner, EventSnapshotCatalog catalog, SnapshotSection collection)
    {
        // Comes first because the steps below read the lists and build a clock from the ticks and
        // the offset.
        Require(
            owner is { Version: EventOwnerSnapshot.CurrentVersion, OwnerId: not null, Values: not null, Dates: not null, RewardReviews: not null }
                && EventSnapshotCatalog.Owners.Contains(owner.OwnerId)
                && owner.SourceClockUtcTicks >= DateTime.UnixEpoch.Ticks && ClaimRules.IsTime(owner.SourceClockUtcTicks)
                && owner.SourceUtcOffsetMinutes is >= -MaxOffsetMinutes and <= MaxOffsetMinutes,
            "Invalid event owner data.");
        EventRewardReview.Validate(owner.RewardReviews, owner.OwnerId);
        ValidateLaterClaims(owner);
        ValidateValues(owner, catalog);
        // Has to precede the daily and race checks, which take the claim lists as present once the
        // owner matches.
        ValidateRootFields(owner);
        ValidateDaily(owner);
        ValidateCalendar(owner);
        // The list is null for other events, which then check an empty sequence. A null entry is
        // passed on as a null id instead of being dereferenced.
        EventPayloads.Unique(owner.MissionClaims?.Select(static claim => claim?.DeliveryId) ?? []);
        owner.MissionClaims?.ForEach(MissionCenter.Controllers.MissionChestClaimPersistence.Validate);
        ValidateRaces(owner, collection);
        ValidateAdventure(owner, catalog);
        ValidateLeaderboard(owner.Leaderboard);
    }

    /// <summary>Adds the dates of the daily bonus claims to the list.</summary>
    public static void AppendRootDates(EventOwnerSnapshot owner, DateTimeOffset sourceClock, List<EventDateAnchor> dates)
    {
        foreach (var claim in owner.DailyClaims ?? [])
        {
            DailyBonusClaimPersistence.Validate(claim);
            Add(nameof(claim.DayTicks), claim.DayTicks, utcTicks: 0);
            // A claim with a running timer gives two anchors, one for the day and one for the
            // timer; a timer of 0 gives the day alone.
            if (claim.TimerEndTicks > 0)
                Add(nameof(claim.TimerEndTicks), claim.TimerEndTicks, HeartUtcState.Freeze(claim.TimerEndTicks, sourceClock));

            // UTC ticks of 0 mark the anchor as a mere date, which is how the claim's day is
            // added.
            void Add(string path, long ticks, long utcTicks) => dates.Add(new()
            {
                Key = "daily-rewards",
                Path = $"{claim.Id}.{path}",
                Original = ticks.ToString(CultureInfo.InvariantCulture),
                UtcTicks = utcTicks,
                DateOnly = utcTicks == 0,
            });
        }
    }

    /// <summary>The value of a key that the device had; null otherwise.</summary>
    public static EventStorageValue? Present(EventOwnerSnapshot owner, string key) =>
        owner.Values!.Find(value => value.State == SnapshotSectionState.Present && value.Key == key);

    /// <summary>
    /// ToOffset keeps the moment and shifts the local time: 12:00 UTC with an offset of 120 becomes
    /// 14:00 +02:00.
    /// </summary>
    internal static DateTimeOffset SourceClock(EventOwnerSnapshot owner) =>
        new DateTimeOffset(owner.SourceClockUtcTicks, TimeSpan.Zero).ToOffset(TimeSpan.FromMinutes(owner.SourceUtcOffsetMinutes));

    static void ValidateLaterClaims(EventOwnerSnapshot owner)
    {
        owner.LegacyRaceRewards = OwnedBy("races", owner.LegacyRaceRewards, "Legacy race rights belong to the race owner.");
        owner.LavaClaims = OwnedBy("lava-quest", owner.LavaClaims, "Lava claims belong to the Lava owner.");
        EventPayloads.Unique(owner.LavaClaims?.Select(static claim => claim?.Id) ?? []);
        owner.LavaClaims?.ForEach(LavaQuest.LavaQuestClaimPersistence.Validate);
        owner.AncientClaims = OwnedBy("ancient-adventure", owner.AncientClaims, "Ancient claims belong to the Ancient owner.");
        EventPayloads.Unique(owner.AncientClaims?.Select(static claim => claim?.Id) ?? []);
        owner.AncientClaims?.ForEach(AncientAdventureClaimPersistence.Validate);

        // For the owning event null becomes an empty list. For another event null stays null, and
        // a list is an error even when it is empty.
        List<T>? OwnedBy<T>(string id, List<T>? claims, string error)
        {
            Require(claims is null || owner.OwnerId == id, error);
            return owner.OwnerId == id ? claims ?? [] : null;
        }
    }

    static void ValidateValues(EventOwnerSnapshot owner, EventSnapshotCatalog catalog)
    {
        // The stored values may be in any order, since their keys are sorted here, but the
        // catalogue's own keys have to come in ordinal order. With catalogue keys A and B, the
        // values B, A pass, while A alone or A, A, B fail. The lookups by key below depend on this
        // match.
        var keys = catalog.Keys.Where(key => catalog.Specs[key].Owner == owner.OwnerId);
        Require(
            owner.Values!.TrueForAll(static value => value is not null)
                && keys.SequenceEqual(owner.Values.Select(static value => value.Key!).Order(StringComparer.Ordinal)),
            "Event catalog keys differ.");

        var (clock, dates) = (SourceClock(owner), new List<EventDateAnchor>());
        foreach (var value in owner.Values)
        {
            // The text is taken before Canonicalize gets the value, so any change that it makes to
            // the value shows up as a difference.
            var source = EventSnapshotJson.Serialize(value);
            EventPayloads.Canonicalize(value, catalog.Specs[value.Key!], clock, dates);
            Require(EventSnapshotJson.Serialize(value) == source, "Noncanonical event payload.");
        }

        // The claims' dates have to follow those of the values, because the comparison below is
        // between texts and so depends on the order.
        AppendRootDates(owner, clock, dates);
        Require(
            EventSnapshotJson.Serialize(new DateList { Items = dates }) == EventSnapshotJson.Serialize(new DateList { Items = owner.Dates }),
            "Event date evidence differs from its source.");
    }

    /// <summary>
    /// The event that owns a field must have it, and other events must not. A calendar section
    /// without calendar claims fails just like a missions section with them. The leaderboard fields
    /// are looser: their owner may leave them empty.
    /// </summary>
    static void ValidateRootFields(EventOwnerSnapshot owner) => Require(
        IsOwn(owner, "daily-rewards", owner.Daily) && IsOwn(owner, "daily-rewards", owner.DailyClaims) && IsOwn(owner, "calendar", owner.CalendarClaims)
            && IsOwn(owner, "missions", owner.MissionClaims) && IsOwn(owner, "races", owner.RaceClaims)
            && (owner.OwnerId == "leaderboard"
                || owner is { Leaderboard: null, WeeklyPopupId: null, WeeklyPendingRanks: null, WeeklyShownRanks: 0 }),
        "Root field belongs to another event owner.");

    static void ValidateDaily(EventOwnerSnapshot owner)
    {
        // Counters exist only for the daily rewards, where ValidateRootFields has also proved that
        // the claim list isn't null.
        if (owner.Daily is not { } counters)
            return;

        Require(
            counters is
            {
                DailyRewardLevel: >= 0 and <= HighestCount, DailyRewardID: >= 0 and <= HighestCount, DailyRewardTotal: >= 0 and <= HighestCount,
                StreakReward: >= 0 and <= HighestCount, StreakRewardTotal: >= 0 and <= HighestCount, SpinTotalCount: >= 0 and <= HighestCount,
            },
            "Negative daily counter.");
        EventPayloads.Unique(owner.DailyClaims!.Select(static claim => claim?.Id));
        foreach (var claim in owner.DailyClaims!)
        {
            DailyBonusClaimPersistence.Validate(claim);
            // A positive index fixes the whole id: index 2 needs the claim's day ticks between
            // "daily:" and ":2". Otherwise only the hourly prefix is checked.
            if (claim.BonusIndex > 0)
                Require(claim.Id == string.Create(CultureInfo.InvariantCulture, $"daily:{claim.DayTicks}:{claim.BonusIndex}"), "Daily claim identity changed.");
            else
                Require(claim.Id.StartsWith("daily:hourly:", StringComparison.Ordinal), "Hourly claim identity missing.");
        }
    }

    static void ValidateCalendar(EventOwnerSnapshot owner)
    {
        if (owner.CalendarClaims is not { } claims)
            return;

        EventPayloads.Unique(claims.Select(static claim => claim?.DeliveryId));
        claims.ForEach(CalendarClaimPersistence.Validate);
        if (Present(owner, "Calendar_PendingClaim") is not { } value)
            return;

        var pending = EventSnapshotJson.Read<CalendarClaim>(value.Text);
        var root = claims.Find(claim => claim.DeliveryId == pending.DeliveryId);
        // A pending claim without a root claim passes. With one, both must agree on everything
        // except progress.
        Require(root is null || JToken.DeepEquals(WithoutProgress(pending), WithoutProgress(root)), "Calendar pending/root reward mismatch.");

        // Progress can differ between the two copies, so a pending claim that isn't applied still
        // matches an applied root claim. The members are removed from a parsed copy, not from the
        // claim.
        static JObject WithoutProgress(CalendarClaim claim)
        {
            var json = JObject.Parse(EventSnapshotJson.Serialize(claim));
            json.Remove(nameof(claim.Applied));
            json.Remove(nameof(claim.PresentationCompleted));
            return json;
        }
    }

    static void ValidateAdventure(EventOwnerSnapshot owner, EventSnapshotCatalog catalog)
    {
        if (Present(owner, "ancient_adventure_save_data") is not { } value)
            return;

        var adventure = EventSnapshotJson.Read<AncientAdventureSaveData>(value.Text);
        // The number of stage flags must equal the catalogue's stage count, while the completed
        // tutorials may be any part of its ids.
        Require(
            adventure.StageRewardsClaimed.Count == catalog.AncientStageCount && !adventure.CompletedTutorials.Except(catalog.AncientTutorialIds).Any(),
            "Ancient Adventure catalog mismatch.");
        var id = AncientAdventureClaimPersistence.Identity(adventure.LastEventDay, adventure.AnalyticsMissionID, adventure.CurrentStageIndex);
        // Passes if nothing is pending or if no root claim has this id. A missing claim list
        // counts as no claim.
        Require(
            !adventure.HasPendingReward || owner.AncientClaims?.Exists(claim => claim.Id == id) != true || EventRewardReview.HasAncientClaim(value, owner),
            "Ancient pending reward differs from its root claim.");
    }

    static void ValidateLeaderboard(LeaderboardSaveData? data)
    {
        if (data is null)
            return;

        // The null and range checks on the board stand before the count, which reads its entries.
        // The count allows no local player, or one.
        Require(
            data is
            {
                weeklyStartValue: >= 0, currentWeeklyPoints: >= 0, totalLifetimeScore: >= 0, cachedWeeklyBoard: { } board,
                weeklyCompetition: { playerMultiplier: >= 0, consecutiveFailures: >= 0, bots: { } bots },
            }
                && board.TrueForAll(static entry => entry is { score: >= 0, rank: >= 0 })
                && board.Count(static entry => entry.isLocalPlayer) <= 1
                && bots.TrueForAll(static bot => bot is { score: >= 0, assignedBracketIndex: >= 0 } && !string.IsNullOrWhiteSpace(bot.id)),
            "Invalid leaderboard state.");
        EventPayloads.Unique(data.cachedWeeklyBoard.Select(static entry => entry.playerId));
        EventPayloads.Unique(data.weeklyCompetition.bots.Select(static bot => bot.id));
    }

    /// <summary>
    /// An equality, not a one-way condition: it fails for a missing field of the own event as well
    /// as for a present field of another.
    /// </summary>
    static bool IsOwn(EventOwnerSnapshot owner, string id, object? field) => field is not null == (owner.OwnerId == id);
}
