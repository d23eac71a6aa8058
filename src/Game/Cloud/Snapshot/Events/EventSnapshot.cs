/*
 * Reads the event sections of a snapshot back into owners, and holds what capture and restore
 * share. Read ties each present section to the snapshot by user, generation, clock, catalog and
 * companion hashes, completes older ones through AddLaterKeys and validates them. Events without a
 * section come from Empty, so callers can look up every event. ReadRoot takes an event's fields
 * from a save, which is the real one in a capture and a new one in Empty.
 */
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Captures and restores the live events. Each has a section of its own, which is missing while the player has nothing there.</summary>
public static partial class EventSnapshot
{
    const string InvalidCompanion = "Invalid event companion: ";

    /// <summary>Every event by its id; those without a section are empty.</summary>
    /// <exception cref="InvalidDataException">A section is damaged, or they come from different captures.</exception>
    public static OrderedDictionary<string, EventOwnerSnapshot> Read(ProgressSnapshot snapshot, EventSnapshotCatalog catalog)
    {
        // The result is dropped; only a failure of this read matters here.
        CampaignSnapshot.Read(snapshot);
        Require(snapshot.SourceBuild == catalog.Build, "Unsupported event source catalog.");

        var companions = Companions.Find(snapshot);
        OrderedDictionary<string, EventOwnerSnapshot> owners = [];
        // Missing sections are passed over here and filled by Empty at the end.
        foreach (var id in EventSnapshotCatalog.Owners.Where(id => snapshot.Find(id)!.State != SnapshotSectionState.Missing))
        {
            var owner = EventSnapshotJson.Read<EventOwnerSnapshot>(FindCompanion(snapshot, id, InvalidCompanion).PayloadJson);
            // SupportsHash also lets through the hash of an older catalog, which AddLaterKeys
            // deals with next.
            Require(
                owner.Version == EventOwnerSnapshot.CurrentVersion && owner.OwnerId == id && owner.OwnerUserId == snapshot.OwnerUserId
                    && owner.GenerationId == snapshot.GenerationId && catalog.SupportsHash(owner.CatalogHash)
                    && owner.SourceClockUtcTicks == snapshot.CapturedAtUtcTicks && companions.AreOf(owner),
                "Event owner binding mismatch.");
            // Has to come before Validate, which gets the current catalog, while an older section
            // lacks some of its keys.
            AddLaterKeys(owner, catalog);
            EventSnapshotValidation.Validate(owner, catalog, companions.Collection);
            owners.Add(id, owner);
        }

        // Sections of one capture share one offset. Zero offsets are fine too: that is a snapshot
        // in which no event has data.
        Require(owners.Values.DistinctBy(static owner => owner.SourceUtcOffsetMinutes).Count() <= 1, "Mixed event clocks.");
        // Empty owners take the offset of the real ones, so ApplyToStaged can read it from
        // daily-rewards even if that event had no section.
        var offset = owners.Values.FirstOrDefault()?.SourceUtcOffsetMinutes ?? 0;
        // These follow the owners that had a section, so the result isn't in the order of the
        // catalog's owners.
        foreach (var id in EventSnapshotCatalog.Owners.Where(id => !owners.ContainsKey(id)))
            owners.Add(id, Empty(id, snapshot, catalog, companions, offset));

        return owners;
    }

    /// <summary>Completes a section of a release that had fewer keys.</summary>
    static void AddLaterKeys(EventOwnerSnapshot owner, EventSnapshotCatalog catalog)
    {
        if (owner.CatalogHash == catalog.Hash)
            return;

        // A section that names an older catalog can't hold keys that came later. This also keeps
        // the step below from adding a key twice.
        Require(
            owner.Values?.TrueForAll(value => value?.Key is { } key && !catalog.CameAfter(key, owner.CatalogHash!)) == true,
            "Legacy event catalog contains newer stores.");
        // For example, a daily-rewards section from before AddLateKeys gets the key of its waiting
        // packs, marked as missing.
        owner.Values.AddRange(catalog.Specs.Values
            .Where(spec => spec.Owner == owner.OwnerId && catalog.CameAfter(spec.Key, owner.CatalogHash!))
            .Select(static spec => new EventStorageValue { Key = spec.Key, State = SnapshotSectionState.Missing }));
    }

    static EventOwnerSnapshot Empty(string id, ProgressSnapshot snapshot, EventSnapshotCatalog catalog, Companions companions, int offset)
    {
        var owner = companions.Bind(new()
        {
            OwnerId = id,
            OwnerUserId = snapshot.OwnerUserId,
            GenerationId = snapshot.GenerationId,
            CatalogHash = catalog.Hash,
            SourceClockUtcTicks = snapshot.CapturedAtUtcTicks,
            SourceUtcOffsetMinutes = offset,
            Values = [.. catalog.Specs.Values.Where(spec => spec.Owner == id).Select(static spec => new EventStorageValue { Key = spec.Key, State = SnapshotSectionState.Missing })],
            Dates = [],
            RewardReviews = [],
        });
        // A new save gives empty lists and default counters instead of null, which ApplyToStaged
        // needs when it reads the daily record.
        ReadRoot(owner, new() { Player = new() });
        return owner;
    }

    /// <summary>Puts the event's share of the main save into its section.</summary>
    static void ReadRoot(EventOwnerSnapshot owner, GameData root)
    {
        // Owners without a case, such as hat-rush, have nothing in the main save that is read
        // here.
        switch (owner.OwnerId)
        {
            case "daily-rewards":
                // HasData and ApplyToStaged name the same seven fields, so a new counter has to be
                // added in all three places.
                owner.Daily = new()
                {
                    DailyRewardLevel = root.Player.DailyRewardLevel,
                    DailyRewardID = root.Player.DailyRewardID,
                    DailyRewardTotal = root.Player.DailyRewardTotal,
                    StreakReward = root.Player.StreakReward,
                    StreakRewardTotal = root.Player.StreakRewardTotal,
                    SpinTotalCount = root.Player.SpinTotalCount,
                    SpinStarted = root.SpinStarted,
                };
                // A null list becomes an empty one. Otherwise the owner shares the save's list
                // until Capture copies it.
                owner.DailyClaims = root.DailyBonusClaims ?? [];
                break;
            case "calendar":
                owner.CalendarClaims = root.CalendarClaims ?? [];
                break;
            case "missions":
                owner.MissionClaims = root.MissionChestClaims ?? [];
                break;
            case "races":
                (owner.RaceClaims, owner.LegacyRaceRewards) = (root.RaceRewards ?? [], root.LegacyRaceRewards ?? []);
                break;
            case "lava-quest":
                owner.LavaClaims = root.LavaQuestClaims ?? [];
                break;
            case "ancient-adventure":
                owner.AncientClaims = root.AncientAdventureClaims ?? [];
                break;
        }
    }

    /// <summary>The sections that every event is bound to.</summary>
    sealed record Companions(SnapshotSection Purchases, SnapshotSection Collection, SnapshotSection Hearts)
    {
        public static Companions Find(ProgressSnapshot snapshot) => new(
            FindCompanion(snapshot, PurchaseDeliverySnapshot.OwnerId, InvalidCompanion),
            FindCompanion(snapshot, CollectionSnapshot.OwnerId, InvalidCompanion),
            FindCompanion(snapshot, SeasonHeartSnapshot.HeartsOwnerId, InvalidCompanion));

        /// <summary>
        /// Changes the given owner and returns the same object, so that it can wrap an initializer.
        /// </summary>
        public EventOwnerSnapshot Bind(EventOwnerSnapshot owner)
        {
            (owner.PurchaseHash, owner.CollectionHash, owner.HeartHash) = (Purchases.PayloadSha256, Collection.PayloadSha256, Hearts.PayloadSha256);
            return owner;
        }

        /// <summary>
        /// If one companion section is exchanged for that of another capture, its hash differs and
        /// Read refuses the event.
        /// </summary>
        public bool AreOf(EventOwnerSnapshot owner) =>
            owner.PurchaseHash == Purchases.PayloadSha256 && owner.CollectionHash == Collection.PayloadSha256 && owner.HeartHash == Hearts.PayloadSha256;
    }
}
