/*
 * Builds the reduced copies through one method, Reduce; only the full mode is a plain copy. The
 * callers differ in the further snapshots they pass as evidence of payment, where null means that
 * unpaid progress stays too. Reduce copies the snapshot, replaces its sections one by one and
 * reads the result back as a check. Sections carry the payload hashes of those they depend on, so
 * purchases and collection are written first, the season before the hearts, the challenge before
 * the drill, and the campaign is bound last. The source sections are edited in place as working
 * material, so each call needs a fresh ScopeSections.
 */
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// Makes reduced copies of snapshots. Each is complete in itself: whatever it leaves out is as on a new device. The source is unchanged.
/// </summary>
public static class CloudSnapshotScope
{
    /// <summary>Cosmetics of the golden pass, which stay with whoever has them.</summary>
    internal static readonly string[] GoldenPassAssets = ["frame_golden_pass_009", "name_style_golden_pass_001"];

    /// <param name="names">See <see cref="PaidOnDevice.DescribeForBackup"/>.</param>
    public static ProgressSnapshot ForUpload(ProgressSnapshot full, CloudSaveMode mode, IReadOnlyList<string>? names = null) => mode switch
    {
        CloudSaveMode.Full => BackupJournal.Copy(full),
        CloudSaveMode.ProgressAndLongTerm => Reduce(new(full), paid: null),
        CloudSaveMode.LevelCoinsAndPurchases => Reduce(new(full), [], names),
        _ => throw new ArgumentOutOfRangeException(nameof(mode)),
    };

    /// <param name="alternate">Another progress of the same account. What it shows as paid is kept too.</param>
    public static ProgressSnapshot ForRestore(ProgressSnapshot selected, ProgressSnapshot? alternate) =>
        Reduce(new(selected), alternate is not null && alternate.OwnerUserId == selected.OwnerUserId ? [alternate] : []);

    /// <param name="sources">All candidates of the sign-in, of whatever account.</param>
    public static ProgressSnapshot ForAccountLoginRestore(ProgressSnapshot selected, IReadOnlyCollection<ProgressSnapshot> sources) => Reduce(new(selected), sources);

    /// <summary>
    /// True only for copies made with paid null. A paid-only copy has the other schema version and
    /// gives false, as does a null snapshot.
    /// </summary>
    public static bool IsReduced(ProgressSnapshot? snapshot) => snapshot?.SchemaVersion == ProgressSnapshot.SelectedScopeSchemaVersion;

    /// <param name="paid">Further snapshots that show what was paid; null to keep what was not paid for, too.</param>
    /// <param name="names">Null if the copy isn't a backup.</param>
    static ProgressSnapshot Reduce(ScopeSections source, IReadOnlyCollection<ProgressSnapshot>? paid, IReadOnlyList<string>? names = null)
    {
        // ReduceCampaign zeroes the piggy bank without looking at borrowed money, so a snapshot
        // that still has some is refused before anything is built.
        Require(source.Campaign.Root.PiggyBankBorrowedMoney == 0, "Pending Piggy currency must settle locally before a reduced cloud save.");
        // An empty list still means paid only: then the source is the sole evidence. Only null
        // keeps unpaid progress.
        var isPaidOnly = paid is not null;
        // With paid null the scope is 63 & ~8 = 55, everything but the collection. Otherwise the
        // flags of all snapshots are ORed, so a payment that shows in just one of them is enough.
        // The others only widen the scope; the state that is kept comes from the source. Reading
        // them also checks them, so an incomplete one throws.
        var scope = (paid ?? []).Aggregate(
            isPaidOnly ? CloudPaidScopes.Read(source) : CloudPaidScope.All & ~CloudPaidScope.Collection,
            static (scope, other) => scope | CloudPaidScopes.Read(new(other)));

        var result = BackupJournal.Copy(source.Snapshot);
        // ScopeSections.Held derives the scope from this version, so the version and the scope
        // chosen above must change together.
        result.SchemaVersion = isPaidOnly ? ProgressSnapshot.PaidScopeSchemaVersion : ProgressSnapshot.SelectedScopeSchemaVersion;
        // The purchases and the collection come first because their hashes go into the sections
        // written after them.
        var purchases = KeepUnlockedCalendar(source);
        result.Put(purchases);
        var collection = Put(CollectionSnapshot.OwnerId, CollectionSnapshotJson.Serialize(ReduceCollection(source, scope, names)));
        ReduceSeasonAndHearts();
        ReduceChallenges();
        Put(ProfileSnapshot.OwnerId, ProfileSnapshot.Serialize(ReduceProfile(source.Profile, source.Catalog.ProfileCatalog())));
        Put(PortableSettings.OwnerId, PortableSettings.DefaultJson);
        // Each event owner gets a section marked missing rather than none at all. The calendar
        // unlock has already moved into the purchases by now.
        foreach (var owner in EventSnapshotCatalog.Owners)
            result.Put(SnapshotSection.Missing(owner, result.GenerationId!));

        ReduceCampaign(source.Campaign, isPaidOnly, keepsBoosters: scope.HasFlag(CloudPaidScope.Inventory));
        // Bind is given the whole result, so it runs once all the other sections are in their
        // final form.
        result.Put(source.Campaign.Bind(result));

        // Reading checks everything once more.
        _ = new ScopeSections(result);
        return result;

        SnapshotSection Put(string owner, string json)
        {
            // The section is returned because its hash exists only once the JSON is final, and
            // dependent sections need it.
            var section = SnapshotSection.Present(owner, result.GenerationId!, json);
            result.Put(section);
            return section;
        }

        void ReduceSeasonAndHearts()
        {
            // An emptied section is still written, since the reader expects it and the hearts need
            // the season's hash.
            var (rolling, season, hearts) = (source.Rolling, source.Season, source.Hearts);
            if (!scope.HasFlag(CloudPaidScope.RollingOffer))
                rolling.Player = new() { RollingOfferPendingPacks = [] };

            (rolling.PurchasePayloadSha256, rolling.CollectionPayloadSha256) = (purchases.PayloadSha256, collection.PayloadSha256);
            Put(RollingSnapshot.OwnerId, CollectionSnapshotJson.Serialize(rolling));

            if (!scope.HasFlag(CloudPaidScope.SeasonPass))
                (season.Data, season.Claims, season.LegacyPacks) = (null, [], null);

            (season.PurchasePayloadSha256, season.CollectionPayloadSha256) = (purchases.PayloadSha256, collection.PayloadSha256);
            var seasonSection = Put(SeasonHeartSnapshot.SeasonOwnerId, SeasonHeartJson.Serialize(season));

            if (!scope.HasFlag(CloudPaidScope.Hearts))
                (hearts.Data, hearts.BorrowedHeart) = (null, false);

            // A timer stays only if the feature that granted it does; timers of any other owner go
            // in each case. With paid null the scope lacks the collection, so only the season's
            // timers are left. Time must be present whenever Data is.
            hearts.Data?.Time!.FrozenTimers.RemoveAll(timer => timer.OwnerId switch
            {
                "season-pass" => !scope.HasFlag(CloudPaidScope.SeasonPass),
                "collection" => !scope.HasFlag(CloudPaidScope.Collection),
                _ => true,
            });
            (hearts.PurchasePayloadSha256, hearts.CollectionPayloadSha256) = (purchases.PayloadSha256, collection.PayloadSha256);
            // This must be the hash of the season as just written, not the one captured, or
            // RequireCompanions refuses the copy.
            hearts.SeasonPayloadSha256 = seasonSection.PayloadSha256;
            Put(SeasonHeartSnapshot.HeartsOwnerId, SeasonHeartJson.Serialize(hearts));
        }

        void ReduceChallenges()
        {
            // The challenge is emptied in every reduced copy, even where unpaid progress is kept.
            // The drill follows because it holds the hash of the emptied challenge.
            var (challenge, drill) = (source.Challenge, source.Drill);
            (challenge.Data, challenge.LevelIds, challenge.PurchasePayloadSha256) = (null, [], purchases.PayloadSha256);
            var section = Put(ChallengeSnapshot.OwnerId, ChallengeDrillJson.Serialize(challenge));

            if (!scope.HasFlag(CloudPaidScope.Drill))
                (drill.Data, drill.Source, drill.Claims) = (null, DrillSource.Missing, []);

            (drill.PurchasePayloadSha256, drill.ChallengePayloadSha256) = (purchases.PayloadSha256, section.PayloadSha256);
            Put(DrillSnapshot.OwnerId, ChallengeDrillJson.Serialize(drill));
        }
    }

    /// <summary>The unlocked calendar lies among the events, which are left out.</summary>
    static SnapshotSection KeepUnlockedCalendar(ScopeSections source)
    {
        var calendar = EventSnapshot.Read(source.Snapshot, source.Catalog.EventCatalog())["calendar"];
        // Only the integer 1 under this key counts as unlocked. With any other value, or none, the
        // purchases section is passed on as it is.
        return EventSnapshotValidation.Present(calendar, CaptureSources.UnlockedLevelsKey) is { Integer: 1 }
            ? PurchaseDeliverySnapshot.KeepCalendarUnlock(source.Purchases, source.Snapshot.OwnerUserId!, source.Snapshot.GenerationId!)
            : source.Purchases;
    }

    static CollectionSnapshot ReduceCollection(ScopeSections source, CloudPaidScope scope, IReadOnlyList<string>? names)
    {
        var collection = source.Collection;
        // Runs before the album is cut down, because the cut takes over persistedPackDeliveryIds
        // from this object. A source without an album gets one here, so a backup with names has
        // one even then.
        if (names is not null)
            ProgressSide.AddNames(collection.Data ??= new(), source, scope, names);

        if (scope.HasFlag(CloudPaidScope.Collection))
            return collection;

        // Without the collection flag, the pack delivery ids are the one part of the album that
        // stays. A null album stays null.
        if (collection.Data is { } album)
            collection.Data = new() { persistedPackDeliveryIds = album.persistedPackDeliveryIds };

        collection.Claims = [];
        return collection;
    }

    /// <summary>A new player's profile.</summary>
    static ProfileSnapshot ReduceProfile(ProfileSnapshot profile, ProfileSnapshotCatalog catalog)
    {
        // Takes the first style in catalog order that is neither locked nor hidden by default. The
        // golden pass style is skipped, so it can't be picked as the default or listed twice
        // below.
        var nameStyle = catalog.Entries.FirstOrDefault(static entry =>
            entry is { Type: ProfileAssetType.NameStyle, DefaultLocked: false, DefaultHidden: false } && !GoldenPassAssets.Contains(entry.Id))?.Id;
        Require(nameStyle is not null, "The source catalog has no name style for a new player.");
        return new()
        {
            Version = 1,
            OwnerUserId = profile.OwnerUserId,
            GenerationId = profile.GenerationId,
            UserName = "",
            SelectedNameStyleId = nameStyle,
            Assets =
            [
                .. profile.Assets!.Where(static asset => !asset.IsLocked && GoldenPassAssets.Contains(asset.Id)),
                new() { Id = nameStyle, Type = ProfileAssetType.NameStyle },
            ],
        };
    }

    /// <summary>
    /// Works in three steps: the piggy bank and win counters are cleared in every reduced copy, the
    /// staged unlocks only in a paid-only one, and the boosters only if the scope lacks Inventory
    /// as well. Other fields, such as the boards with level and gold, are not touched here.
    /// </summary>
    static void ReduceCampaign(CampaignSnapshot campaign, bool isPaidOnly, bool keepsBoosters)
    {
        var (root, player) = (campaign.Root, campaign.Player);
        (root.PiggyBankPreviousMoneyAmount, root.PiggyBankMoneyAmount) = (0, 0);
        (root.PiggyBankStarted, root.IsPiggyBankOfferDue) = (false, false);
        (root.LavaQuestWinCount, root.ComboRushWinCount, root.HatRushWinCount) = (0, 0, 0);
        (root.RaceWinCount, root.WinstreakWinCount, root.WinstreakMaxWinLifeTime) = (0, 0, 0);
        (player.CompleteRacesCount, player.RunnerUpRacesCount, player.WonRacesCount) = (0, 0, 0);
        if (!isPaidOnly)
            return;

        (player.LiveOpsStagedUnlockAnchorLevel, player.LiveOpsStagedUnlockFeatureMask) = (0, 0);
        if (keepsBoosters)
            return;

        foreach (var booster in BoosterInfo.All)
            booster.WriteStock(player, 0);
    }
}
