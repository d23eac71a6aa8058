/*
 * Turns the live save into the campaign section of a progress snapshot. It first checks that no
 * migration is pending, that the envelope is filled in and that each open claim has its own
 * section. Then it records the hashes of the other sections, serializes the campaign and reads the
 * result back through the checks a restore uses. The other sections must be final before the call,
 * because a later change to one would no longer match its recorded hash.
 */
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

partial class CampaignSnapshot
{
    /// <summary>Captures the campaign. All other sections must be in the snapshot already.</summary>
    /// <param name="legacyDdaSourceResolved">The difficulty data of an older version has been taken over.</param>
    public static SnapshotSection Capture(
        GameData source, CampaignPreferences preferences, ProgressSnapshot snapshot, bool legacyDdaSourceResolved, BackupCaptureContext? context = null)
    {
        Require(
            legacyDdaSourceResolved && preferences is not null && snapshot is not null
                && source is { Player.SlotVirtuals: not null, DDAData.chapterPerfById: not null, PendingControlMigration: null, PendingScaledEconomyMigration: null },
            "Campaign source is incomplete or migration is pending.");
        RequireMetadata(snapshot);
        var bindings = BindOwners(snapshot);
        RequireJournalOwners(source, snapshot);
        // Called for its checks alone; the result isn't used.
        FindPurchases(snapshot, source, context, "Campaign requires a valid section: ", "Campaign and purchase journal were not captured together.");

        // The objects of the save go in directly, and CampaignFields picks the members to write.
        // Boards and chapters are sorted because a dictionary promises no order, and the payload
        // should not depend on it.
        var json = CampaignFields.Serialize(new CampaignSnapshot
        {
            Version = 1,
            OwnerUserId = snapshot.OwnerUserId,
            GenerationId = snapshot.GenerationId,
            SourceBuild = snapshot.SourceBuild,
            SourceReleaseVersion = source.ReleaseVersion,
            SourceMigrationFingerprint = source.MigrationSourceFingerprint,
            SourceDdaVersion = snapshot.SourceDdaVersion,
            SourceCheckpointBucket = snapshot.SourceCheckpointBucket,
            Root = source,
            Player = source.Player,
            Boards = [.. source.Player.SlotVirtuals.OrderBy(static board => board.Key).Select(static board => ToBoard(board.Key, board.Value))],
            Dda = source.DDAData,
            Chapters = [.. source.DDAData.chapterPerfById.OrderBy(static chapter => chapter.Key).Select(static chapter => ToChapter(chapter.Key, chapter.Value))],
            Preferences = preferences,
            RelatedOwners = bindings,
        });
        // A payload that a restore would refuse fails here already, while the live save still
        // exists. The parsed copy is dropped.
        CampaignFields.Parse(json).Validate(snapshot);
        return SnapshotSection.Present(OwnerId, snapshot.GenerationId!, json);
    }

    static void RequireMetadata(ProgressSnapshot snapshot) => Require(
        snapshot is { SchemaVersion: ProgressSnapshot.CurrentSchemaVersion, SourceDdaVersion: >= 0, SourceCheckpointBucket: >= 0, CloudRevision: >= 0, CapturedAtUtcTicks: > 0 }
            && ClaimRules.IsTime(snapshot.CapturedAtUtcTicks)
            && !(string.IsNullOrWhiteSpace(snapshot.OwnerUserId) || string.IsNullOrWhiteSpace(snapshot.GenerationId) || string.IsNullOrWhiteSpace(snapshot.SourceBuild)),
        "Incomplete campaign envelope.");

    /// <summary>A restore must not lose what the save still owes, nor forget what it has paid.</summary>
    static void RequireJournalOwners(GameData source, ProgressSnapshot snapshot)
    {
        // These claims leave the save once they are finished, and no section carries them: a restored one would be paid again.
        Require(source.EventClaims is null or [], "An event reward is still being paid.");

        // Entries demand a present section, while an empty list demands nothing. With one entry in
        // RaceRewards, a missing "races" section or one in another state stops the capture.
        foreach (var (hasEntries, owner) in ((bool, string)[])
            [
                (source.RaceRewards is { Count: > 0 }, "races"),
                (source.DrillMilestoneClaims is { Count: > 0 }, "drill"),
                (source.MissionChestClaims is { Count: > 0 }, "missions"),
                (source.SeasonPassClaims is { Count: > 0 }, "season-pass"),
                (source.CollectionClaims is { Count: > 0 }, "collection"),
                (source.CalendarClaims is { Count: > 0 }, "calendar"),
                (source.DailyBonusClaims is { Count: > 0 }, "daily-rewards"),
                (source.AncientAdventureClaims is { Count: > 0 }, "ancient-adventure"),
                (source.Player.RollingOfferPendingPacks is { Count: > 0 }, "rolling-offer"),
                (source.BorrowedHeart, "hearts"),
            ])
            Require(!hasEntries || snapshot.Find(owner)?.State == SnapshotSectionState.Present, "Claim or pending delivery owner is missing: " + owner);
    }

    /// <summary>
    /// JSON can't express that two members are the same object, so a flag records it for the
    /// restore. An index outside the list yields null and thus false. A null board gets through
    /// here and is refused by the read-back.
    /// </summary>
    static CampaignBoard ToBoard(int key, LevelValuesVirtual board) => new()
    {
        Key = key,
        Data = board,
        CurrentTargetSharesListEntry = board?.CurrentTarget is { } target && board.TargetList?.ElementAtOrDefault(board.CurrentTargetIndex) == target,
    };

    static CampaignChapter ToChapter(int key, ChapterPerformance chapter)
    {
        var lastAttempt = chapter?.LastAttemptTimeUtc ?? default;
        // The payload holds bare ticks, which a restore reads as UTC, so a local or unspecified
        // time would shift. Zero ticks mean that there was no attempt and are exempt, since a
        // default DateTime has an unspecified kind.
        Require(lastAttempt.Ticks == 0 || lastAttempt.Kind == DateTimeKind.Utc, "Unknown DDA activity time source.");
        return new()
        {
            Key = key,
            Data = chapter!,
            LastAttemptUtcTicks = lastAttempt.Ticks,
            Scores = [.. (chapter?.LevelScoreByCheckpoint ?? []).OrderBy(static score => score.Key).Select(static score => new CampaignScore { Key = score.Key, Data = score.Value })],
        };
    }
}
