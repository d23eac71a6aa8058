/*
 * Turns the current state of the events into one snapshot section for each. Capture first refuses
 * a source that isn't of the same generation, revision and moment as the save and the snapshot.
 * Each owner is then read, copied, canonicalized, given its root dates, validated and serialized,
 * and HasData decides whether its section is present or missing. The copy stands before the steps
 * that rewrite values, so those steps don't touch the objects of the running game.
 */
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

public static partial class EventSnapshot
{
    /// <summary>The purchases, the collection and the hearts must be in the snapshot already.</summary>
    /// <param name="diagnostics">Notes the event and the step, so that a failure can be placed.</param>
    /// <exception cref="InvalidDataException">The source isn't of this capture, or an event's own data are damaged.</exception>
    public static SnapshotSection[] Capture(
        GameData root, EventSnapshotSource source, ProgressSnapshot snapshot, EventSnapshotCatalog catalog, BackupCaptureContext? context = null,
        CloudCaptureDiagnostics? diagnostics = null)
    {
        diagnostics?.MarkEvent("", CloudEventCaptureStep.Preflight);
        RequireSource(root, source, snapshot, catalog, context);
        // The result isn't used: the call is here to check that the purchases in the snapshot
        // agree with the save.
        FindPurchases(snapshot, root, context, InvalidCompanion, "Event and purchase captures disagree.");
        EventRewardReview.Validate(root.EventRewardReview);

        var companions = Companions.Find(snapshot);
        // Select is lazy, so one owner goes through all steps before the next begins, and the last
        // mark names the event and the step that threw.
        return [.. EventSnapshotCatalog.Owners.Select(id =>
        {
            Mark(CloudEventCaptureStep.OwnerSource);
            var owner = ReadOwner(id, root, source, snapshot, catalog, companions);
            Mark(CloudEventCaptureStep.Copy);
            // ReadOwner hands over the save's own lists and the source's own values. Without this
            // copy, canonicalizing would change them.
            owner = EventSnapshotJson.Copy(owner);
            Mark(CloudEventCaptureStep.Canonicalize);
            // The lookup can't miss, since RequireSource has checked that the catalog knows every
            // key.
            owner.Values!.ForEach(value => EventPayloads.Canonicalize(value, catalog.Specs[value.Key!], source.Clock, owner.Dates!));
            Mark(CloudEventCaptureStep.RootDates);
            EventSnapshotValidation.AppendRootDates(owner, source.Clock, owner.Dates!);
            Mark(CloudEventCaptureStep.Validate);
            // Comes after the rewriting steps, so that what is checked is what gets serialized.
            EventSnapshotValidation.Validate(owner, catalog, companions.Collection);
            Mark(CloudEventCaptureStep.Serialize);
            // An owner with nothing but zero counters gets a missing section, and Read builds an
            // empty owner for it later.
            return HasData(owner)
                ? SnapshotSection.Present(id, snapshot.GenerationId!, EventSnapshotJson.Serialize(owner))
                : SnapshotSection.Missing(id, snapshot.GenerationId!);

            void Mark(CloudEventCaptureStep step) => diagnostics?.MarkEvent(id, step);
        })];
    }

    /// <summary>The player has anything at all in this event.</summary>
    public static bool HasData(EventOwnerSnapshot owner) =>
        owner.Values!.Exists(static value => value.State == SnapshotSectionState.Present)
        || owner.Daily is not null and not
            {
                // All of these together count as nothing. A single spin, with SpinTotalCount 1, is
                // enough to give the event a section.
                DailyRewardLevel: 0, DailyRewardID: 0, DailyRewardTotal: 0, StreakReward: 0, StreakRewardTotal: 0, SpinTotalCount: 0, SpinStarted: false,
            }
        || owner is { LavaClaims.Count: > 0 } or { AncientClaims.Count: > 0 } or { LegacyRaceRewards.Count: > 0 } or { RewardReviews.Count: > 0 }
            or { DailyClaims.Count: > 0 } or { CalendarClaims.Count: > 0 } or { MissionClaims.Count: > 0 } or { RaceClaims.Count: > 0 }
            or { Leaderboard: not null } or { WeeklyPopupId.Length: > 0 } or { WeeklyPendingRanks.Length: > 0 } or { WeeklyShownRanks: not 0 };

    static void RequireSource(
        GameData root, EventSnapshotSource source, ProgressSnapshot snapshot, EventSnapshotCatalog catalog, BackupCaptureContext? context)
    {
        // Source and save must have the same revision: stores read at revision 41 are refused once
        // the save is at 42. A running grant is tolerated only with a context, an interrupted race
        // grant not even then.
        Require(
            root?.Player is not null && source?.Values is not null && snapshot?.Sections is not null && catalog is not null
                && source.GenerationId == snapshot.GenerationId && source.RootSaveRevision >= 0 && source.RootSaveRevision == root.SaveRevision
                && snapshot.SourceBuild == catalog.Build
                && source.Clock.UtcTicks == snapshot.CapturedAtUtcTicks && source.Clock.UtcDateTime >= DateTime.UnixEpoch
                && (context is not null || GrantInProgress.Claim is null)
                && !Races.RaceCommon.Scripts.Core.RaceRewardPersistence.HasInterruptedGrant(root),
            "Event capture is not a confirmed quiescent generation.");
        // The three tests together give one value for each key. With the keys A, B and C, the
        // values A, B and B have the right count but fail as duplicates. A store without data
        // needs a value too.
        Require(
            source.Values.Count == catalog.Keys.Count
                && source.Values.TrueForAll(value => value?.Key is { } key && catalog.Specs.ContainsKey(key))
                && source.Values.DistinctBy(static value => value.Key).Count() == source.Values.Count,
            "Every catalog store must have one confirmed source read.");
        // Null must come with Missing and a board with Present. Any other state is refused, so
        // that a failed read doesn't pass for an empty board.
        Require(
            source.LeaderboardState == (source.Leaderboard is null ? SnapshotSectionState.Missing : SnapshotSectionState.Present),
            "Unread leaderboard source.");
    }

    static EventOwnerSnapshot ReadOwner(
        string id, GameData root, EventSnapshotSource source, ProgressSnapshot snapshot, EventSnapshotCatalog catalog, Companions companions)
    {
        // Values are sorted by ordinal key, so the section's text doesn't depend on the order in
        // which the stores were read. Each owner takes only its own held rewards; Quarantine joins
        // them again.
        var owner = companions.Bind(new()
        {
            OwnerId = id,
            OwnerUserId = snapshot.OwnerUserId,
            GenerationId = snapshot.GenerationId,
            CatalogHash = catalog.Hash,
            SourceClockUtcTicks = snapshot.CapturedAtUtcTicks,
            SourceUtcOffsetMinutes = (int)source.Clock.Offset.TotalMinutes,
            Values = [.. source.Values.Where(value => catalog.Specs[value.Key!].Owner == id).OrderBy(static value => value.Key, StringComparer.Ordinal)],
            Dates = [],
            RewardReviews = [.. (root.EventRewardReview ?? []).Where(evidence => evidence.OwnerId == id)],
        });
        ReadRoot(owner, root);
        // ReadRoot has no case for the leaderboard, because the board comes from the source and
        // not from the save.
        if (id == "leaderboard")
        {
            (owner.Leaderboard, owner.WeeklyPopupId) = (source.Leaderboard, root.Player.LeaderboardWeeklyRankPopupTrackedWeeklyId);
            owner.WeeklyPendingRanks = root.Player.LeaderboardWeeklyRankPopupPendingRanks;
            owner.WeeklyShownRanks = root.Player.LeaderboardWeeklyRankPopupShownRanksMask;
        }

        return owner;
    }
}
