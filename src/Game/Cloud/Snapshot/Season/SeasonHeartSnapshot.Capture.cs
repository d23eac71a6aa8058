/*
 * Captures the season and the hearts of a save as two sections for a snapshot under construction.
 * Capture first makes sure that the source, the save and the snapshot belong to the same moment,
 * then serializes the season, and only then builds the hearts, which hold the season's hash.
 * FreezeBounds and ToSnapshot turn local times into UTC by the capture clock, so that a device in
 * another time zone can use them. The sections are returned, not put into the snapshot; that is
 * left to the caller.
 */
using System.Globalization;
using Quenmarsh.SeasonPass;
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

partial record SeasonHeartSnapshot
{
    /// <summary>The purchases and the collection must be in the snapshot already.</summary>
    public static SnapshotSection[] Capture(
        GameData root, SeasonHeartSource source, ProgressSnapshot snapshot, SeasonPassSnapshotCatalog catalog, BackupCaptureContext? context = null)
    {
        // The source must have been read at the save's present revision and at the exact tick of
        // the snapshot. If the save is written in between, its revision moves on and the capture
        // is refused. Without a context, it is also refused while season claims are being applied.
        Require(
            root?.Player is not null && snapshot?.Sections is not null && catalog is not null && source is not null
                && (context is not null || !SeasonPassClaimPersistence.IsApplying)
                && source.GenerationId == snapshot.GenerationId && source.RootSaveRevision >= 0 && source.RootSaveRevision == root.SaveRevision
                && source.Clock.UtcDateTime >= DateTime.UnixEpoch && source.Clock.UtcTicks == snapshot.CapturedAtUtcTicks,
            "Season/heart source is not a confirmed matching capture.");
        Require(
            IsRead(source.SeasonState, source.SeasonJson) && IsRead(source.HeartState, source.Hearts) && IsRead(source.LegacyPacksState, source.LegacyPacksJson),
            "Unread or inconsistent Season/heart source.");
        var purchases = FindPurchases(snapshot, root, context, InvalidCompanion, "Season and purchase captures disagree.").PayloadSha256;
        var collection = FindCompanion(snapshot, CollectionSnapshot.OwnerId, InvalidCompanion).PayloadSha256;

        var season = new SeasonPassSnapshot
        {
            Version = 1,
            OwnerUserId = snapshot.OwnerUserId,
            GenerationId = snapshot.GenerationId,
            CatalogHash = catalog.Hash,
            PurchasePayloadSha256 = purchases,
            CollectionPayloadSha256 = collection,
            Data = source.SeasonJson is null ? null : SeasonHeartJson.Read<SeasonPassSaveData>(source.SeasonJson, legacy: true),
            Claims = root.SeasonPassClaims ?? [],
            LegacyPacks = source.LegacyPacksJson is null ? null : SeasonHeartJson.Read<SeasonLegacyPacks>(source.LegacyPacksJson),
        };
        // Must come before the season is serialized, or the payload and its hash would hold the
        // unconverted times.
        FreezeBounds(season.Data, source.Clock);
        // Until here Claims can be the save's own list. The deep copy cuts that tie.
        season = SeasonHeartJson.Copy(season);
        var seasonSection = SnapshotSection.Present(SeasonOwnerId, snapshot.GenerationId!, SeasonHeartJson.Serialize(season));

        var hearts = new HeartsSnapshot
        {
            Version = 1,
            SourceUtcOffsetMinutes = (int)source.Clock.Offset.TotalMinutes,
            SourceClockUtcTicks = source.Clock.UtcTicks,
            OwnerUserId = snapshot.OwnerUserId,
            GenerationId = snapshot.GenerationId,
            SeasonPayloadSha256 = seasonSection.PayloadSha256,
            PurchasePayloadSha256 = purchases,
            CollectionPayloadSha256 = collection,
            BorrowedHeart = root.BorrowedHeart,
            Data = source.Hearts is null ? null : ToSnapshot(source.Hearts, root, source.Clock),
        };
        var heartsSection = SnapshotSection.Present(HeartsOwnerId, snapshot.GenerationId!, SeasonHeartJson.Serialize(hearts));
        // Applies the same checks as Read, so sections that don't fit together fail now and not at
        // the restore. The season's section is passed in because the snapshot doesn't hold it yet.
        RequireCompanions(season, hearts, snapshot, catalog, seasonSection);
        // Without heart data nothing would carry the frozen timers of the save, so their grants
        // would be lost silently.
        Require(hearts.Data is not null || HeartUtcState.RootTimers(root).Count == 0, "Missing heart owner with frozen grants.");
        return [seasonSection, heartsSection];
    }

    /// <summary>
    /// Missing goes only with null and Present only with a value. Any other state fails, so a store
    /// that could not be read isn't taken for an empty one.
    /// </summary>
    static bool IsRead(SnapshotSectionState state, object? value) =>
        state == (value is null ? SnapshotSectionState.Missing : SnapshotSectionState.Present);

    /// <summary>Gives a season of an older version its start and end in UTC.</summary>
    static void FreezeBounds(SeasonPassSaveData? season, DateTimeOffset clock)
    {
        // Leaves a season alone if it has any UTC value or neither local time. With just one local
        // time it goes on, and ToUtcTicks refuses the empty one.
        if (season is not { EventStartUtcTicks: 0, EventEndUtcTicks: 0 } || !string.IsNullOrEmpty(season.UtcBoundsCycleId)
            || (string.IsNullOrEmpty(season.EventStartTime) && string.IsNullOrEmpty(season.EventEndTime)))
            return;

        (season.EventStartUtcTicks, season.EventEndUtcTicks) = (ToUtcTicks(season.EventStartTime), ToUtcTicks(season.EventEndTime));
        // Made from the stored texts and not from the ticks, so the id doesn't depend on the
        // device's UTC offset.
        season.UtcBoundsCycleId = $"{season.EventStartTime}|{season.EventEndTime}";

        long ToUtcTicks(string? text)
        {
            Require(DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var time), "Unknown Season clock source.");
            // A text with a zone converts by itself: 10:00+02:00 becomes 08:00 UTC. One without a
            // zone is unspecified and needs the capture clock.
            return time.Kind == DateTimeKind.Unspecified ? HeartUtcState.Freeze(time.Ticks, clock) : time.ToUniversalTime().Ticks;
        }
    }

    static HeartSnapshotData ToSnapshot(HeartLocalData hearts, GameData root, DateTimeOffset clock)
    {
        // A UTC state stored earlier wins over the local texts, so a moment once fixed doesn't
        // shift when the device changes its time zone.
        var previous = hearts.UtcStateJson is null ? null : HeartUtcState.Read(hearts.UtcStateJson);
        // An end of 0 stands for none. If hearts are endless but the end can't be read, and no
        // earlier UTC state exists, Freeze throws instead of storing 0.
        var hasEnd = hearts.IsEndlessActive || !string.IsNullOrEmpty(hearts.EndlessEndTime);
        return new()
        {
            Amount = hearts.Amount,
            SourceMaxAmount = hearts.MaxAmount,
            RefillRemainingSeconds = hearts.RefillRemainingSeconds,
            HasFreeHeartGiven = hearts.HasFreeHeartGiven,
            IsEndlessActive = hearts.IsEndlessActive,
            NativeDeliveriesJson = hearts.NativeDeliveriesJson,
            Time = new()
            {
                LastRecordUtcTicks = previous?.LastRecordUtcTicks ?? Freeze(hearts.LastRecordTime),
                EndlessEndUtcTicks = previous?.EndlessEndUtcTicks ?? (hasEnd ? Freeze(hearts.EndlessEndTime) : 0),
                FrozenTimers = HeartUtcState.CaptureTimers(root, previous, clock),
            },
        };

        long Freeze(string? date)
        {
            Require(Dates.TryRead(date, out var time), "Unknown heart clock source.");
            return HeartUtcState.Freeze(time.Ticks, clock);
        }
    }
}
