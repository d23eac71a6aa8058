/*
 * Guards a restore that replaces only part of the device's progress, and carries the rest over.
 * RequireSafeLocal examines a snapshot of the local progress, while PreserveRoot and
 * PreparePreferences examine the detached local save and the stored preferences before they change
 * the projection. PreserveImage then works on the raw files and preferences by key.
 * PreparePreferences takes ScopeLocalRoot as given, and PreserveRoot is where it is checked. An
 * unsettled reward ends in the same refusal through RequireSettled, so the player can finish the
 * delivery and try again.
 */
using System.Globalization;
using LavaQuest;
using Quenmarsh.AncientAdventure;
using Quenmarsh.Calendar;
using Quenmarsh.Collection;
using Quenmarsh.Vellacor.Endless.LoginReward;
using Races.RaceCommon.Scripts.Core;
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// A reduced snapshot of the player's own account leaves out the events, the profile and the settings; those stay as the device has them.
/// Rewards that are still being delivered could get lost or be paid twice, so the restore waits for them.
/// </summary>
public static partial class CloudScopeRestore
{
    const string Unsettled = "Finish local reward delivery before restoring scoped cloud progress.";
    const string DateCulturePrefix = "CloudDateCulture_";

    /// <summary>
    /// Exact names that KeepsPreference accepts besides the catalog's keys, the kept runs and the
    /// two prefixes. The key of the unlocked levels is ruled out before any of these is looked at.
    /// </summary>
    static readonly string[] keptPreferences =
        [CloudEventClock.PreferenceKey, "SelectedLanguage", "mute_vibration", "ClearGameplayScreen", "isUserNameChanged", "isTutorialCompleted"];

    /// <summary>True if the device's own progress is overwritten only in part.</summary>
    public static bool KeepsLocal(RestoreSelection? selection, string? localOwnerId) =>
        selection?.Selected is { SchemaVersion: ProgressSnapshot.SelectedScopeSchemaVersion } selected && !string.IsNullOrWhiteSpace(localOwnerId)
        && localOwnerId == selection.TargetUid && selected.OwnerUserId == selection.TargetUid;

    /// <param name="catalog">See <see cref="RestoreLocalStorage.EventCatalog"/>.</param>
    public static bool KeepsPreference(string name, EventSnapshotCatalog catalog) =>
        name != CaptureSources.UnlockedLevelsKey
        && (catalog.Specs.ContainsKey(name) || RestoreLocalStorage.IsKeptRuns(name) || name.StartsWith(DateCulturePrefix, StringComparison.Ordinal)
            || name.StartsWith(WonLevels.CountedPrefix, StringComparison.Ordinal) || keptPreferences.Contains(name));

    /// <summary>Refuses to put a reduced snapshot over progress that is owed something.</summary>
    public static void RequireSafeLocal(ProgressSnapshot? selected, ProgressSnapshot? local)
    {
        // The checks apply only if a reduced snapshot meets a full one of the current schema and
        // the same owner. If either is null, the comparison with its version fails and nothing is
        // refused.
        if (selected?.SchemaVersion != ProgressSnapshot.SelectedScopeSchemaVersion || local?.SchemaVersion != ProgressSnapshot.CurrentSchemaVersion
            || selected.OwnerUserId != local.OwnerUserId)
            return;

        var catalog = Json.Read<BackupCatalog>(local.SourceCatalogJson ?? "") ?? throw new InvalidDataException("Local scope evidence is missing.");
        // Borrowed money and collection claims are checked on their own, because the root put
        // together below for each event owner doesn't carry them.
        RequireSettled(CampaignSnapshot.Read(local).Root.PiggyBankBorrowedMoney == 0);
        var collection = CollectionRollingSnapshot.Read(local, catalog.CollectionCatalog()).Collection;
        RequireSettled(collection.Claims!.TrueForAll(static claim => claim is { Applied: true, Completed: true }));
        foreach (var owner in EventSnapshot.Read(local, catalog.EventCatalog()).Values)
        {
            // A temporary root with just the owner's claims lets the same two checks serve the
            // snapshot here and the real save in PreserveRoot and PreparePreferences.
            var root = new GameData
            {
                DailyBonusClaims = owner.DailyClaims, CalendarClaims = owner.CalendarClaims, MissionChestClaims = owner.MissionClaims,
                RaceRewards = owner.RaceClaims, AncientAdventureClaims = owner.AncientClaims, LavaQuestClaims = owner.LavaClaims,
            };
            RequireSettledRoot(root);
            RequireDeliveredPacks(root, collection.Data);
            // A value that isn't present has no text to examine. The owner's ancient claims go
            // along because an adventure can be settled by its claim.
            foreach (var value in owner.Values!.Where(static value => value is { State: SnapshotSectionState.Present }))
                RequireSettledPreference(value.Key!, value.Text, owner.AncientClaims);
        }
    }

    /// <summary>Puts back what the snapshot leaves out of the save.</summary>
    public static void PreserveRoot(RestoreProjection projection)
    {
        // The local root must be a separate object from the live game data, as it has to show the
        // device's state while the projection is being built.
        Require(projection.ScopeLocalRoot is { Player: not null } && projection.ScopeLocalRoot != GlobalVariables.GameData, "Detached local scope evidence is missing.");
        var (local, root) = (projection.ScopeLocalRoot, projection.Root);
        // Comes before the copying, so that a refusal leaves the projection's root as it was. It
        // also rules out null claims, which RequireDeliveredPacks can't handle.
        RequireSettledRoot(local);
        CopyKept(local, root);
    }

    /// <summary>Copies what a reduced snapshot leaves out of the save.</summary>
    internal static void CopyKept(GameData local, GameData root)
    {
        (root.CalendarClaims, root.DailyBonusClaims, root.MissionChestClaims) = (local.CalendarClaims, local.DailyBonusClaims, local.MissionChestClaims);
        (root.RaceRewards, root.LegacyRaceRewards, root.EventRewardReview) = (local.RaceRewards, local.LegacyRaceRewards, local.EventRewardReview);
        (root.AncientAdventureClaims, root.LavaQuestClaims, root.CollectionClaims) = (local.AncientAdventureClaims, local.LavaQuestClaims, local.CollectionClaims);
        (root.LavaQuestWinCount, root.ComboRushWinCount, root.HatRushWinCount) = (local.LavaQuestWinCount, local.ComboRushWinCount, local.HatRushWinCount);
        (root.RaceWinCount, root.WinstreakWinCount, root.WinstreakMaxWinLifeTime) = (local.RaceWinCount, local.WinstreakWinCount, local.WinstreakMaxWinLifeTime);
        (root.PiggyBankPreviousMoneyAmount, root.PiggyBankMoneyAmount) = (local.PiggyBankPreviousMoneyAmount, local.PiggyBankMoneyAmount);
        (root.PiggyBankBorrowedMoney, root.PiggyBankStarted, root.SpinStarted) = (local.PiggyBankBorrowedMoney, local.PiggyBankStarted, local.SpinStarted);
        (root.IsPiggyBankOfferDue, root.DueWins, root.UnseenClaims) = (local.IsPiggyBankOfferDue, local.DueWins, local.UnseenClaims);
        (root.AvatarIndex, root.FrameIndex, root.BadgeIndex, root.NameStyleIndex) = (local.AvatarIndex, local.FrameIndex, local.BadgeIndex, local.NameStyleIndex);
        (root.UserName, root.AvatarGender, root.Settings) = (local.UserName, local.AvatarGender, local.Settings);

        // Only the fields named here come from the device's player; the others stay as the
        // projection has them. A new field that a reduced snapshot leaves out has to be added
        // here, or the device's value is lost.
        var (kept, player) = (local.Player, root.Player);
        (player.DailyRewardLevel, player.DailyRewardID, player.DailyRewardTotal) = (kept.DailyRewardLevel, kept.DailyRewardID, kept.DailyRewardTotal);
        (player.StreakReward, player.StreakRewardTotal, player.SpinTotalCount) = (kept.StreakReward, kept.StreakRewardTotal, kept.SpinTotalCount);
        // This id, the mask and the pending ranks are taken from the same player, so the ranks
        // stay with the week they were recorded for.
        player.LeaderboardWeeklyRankPopupTrackedWeeklyId = kept.LeaderboardWeeklyRankPopupTrackedWeeklyId;
        player.LeaderboardWeeklyRankPopupShownRanksMask = kept.LeaderboardWeeklyRankPopupShownRanksMask;
        player.LeaderboardWeeklyRankPopupPendingRanks = kept.LeaderboardWeeklyRankPopupPendingRanks;
        (player.CompleteRacesCount, player.RunnerUpRacesCount, player.WonRacesCount) = (kept.CompleteRacesCount, kept.RunnerUpRacesCount, kept.WonRacesCount);
    }

    /// <summary>Merges the album, the cosmetics and the hearts of the device into the projection.</summary>
    /// <param name="catalog">See <see cref="RestoreLocalStorage.EventCatalog"/>.</param>
    public static void PreparePreferences(RestoreProjection projection, EventSnapshotCatalog catalog)
    {
        var local = projection.ScopeLocalRoot!;
        RequireSettled(!CollectionOwedRewards.IsStored);
        // The comparison relies on the order of EventValueKind: Text and the kinds declared with
        // higher values are read as text. A new kind must be placed accordingly, or its pending
        // rewards escape this check.
        foreach (var spec in catalog.Specs.Values.Where(static spec => spec.Kind >= EventValueKind.Text))
            RequireSettledPreference(spec.Key, BackupPreferences.Text(spec.Key), local.AncientAdventureClaims);

        // The merge has to come before the pack check, which looks for the deliveries in the album
        // that will go on and not in the device's old one.
        projection.Collection = MergeCollection(BackupPreferences.Text(CollectionSaveManager.SAVE_KEY), projection.Collection);
        RequireDeliveredPacks(local, projection.Collection is { } album ? CollectionSnapshotJson.Read<CollectionSaveData>(album) : null);
        // Only the unlocks are merged. Both flags come from the device alone, and a missing
        // preference counts as 0 and so as false.
        projection.Profile = new()
        {
            Unlocks = MergeProfile(BackupPreferences.Text(UserProfileUnlockPersistenceService.UnlockSaveKey), projection.Profile.Unlocks),
            IsUserNameChanged = BackupPreferences.Integer(UserProfileTutorialController.NameChangedKey, 0) == 1,
            IsTutorialCompleted = BackupPreferences.Integer(UserProfileTutorialController.CompletedKey, 0) == 1,
        };
        // The timers are matched with the projection's root, so its timers must be final by now.
        if (projection.Season.Hearts is { } hearts)
        {
            var state = MergeHeartTimers(projection.Root, hearts.UtcStateJson!, BackupPreferences.Text(HeartController.UtcStateKey), projection.Target.Clock);
            projection.Season = projection.Season with { Hearts = hearts with { UtcStateJson = state } };
        }
        else
        {
            // Without a hearts section there is no place for the UTC ends of timers, so a root
            // that still has any is refused.
            RequireSettled(HeartUtcState.RootTimers(projection.Root).Count == 0);
        }
    }

    /// <summary>Leaves the events' preferences, the leaderboard and the challenge levels as they are.</summary>
    public static void PreserveImage(RestoreImage before, RestoreImage after, EventSnapshotCatalog catalog)
    {
        string[] files = [.. RestoreLocalFiles.LeaderboardFiles, .. RestoreLocalFiles.OfSaves(ChallengeSaveLoadController.SaveFileName)];
        // Goes through the earlier image, so a key that only the later image has stays in it. For
        // a preference, the prefix is cut off first: the prefix followed by "SelectedLanguage" is
        // looked up as "SelectedLanguage" and kept.
        foreach (var (key, content) in before.Values!)
        {
            if (files.Contains(key)
                || (key.StartsWith(RestoreLocalStorage.PreferencePrefix, StringComparison.Ordinal) && KeepsPreference(key[RestoreLocalStorage.PreferencePrefix.Length..], catalog)))
                after.Values![key] = content;
        }
    }

    static void RequireSettled([DoesNotReturnIf(false)] bool condition) => Require(condition, Unsettled);

    /// <summary>
    /// A missing list counts as settled: the call gives null, and null != false is true. An empty
    /// list passes, too. One claim with Applied false among applied ones makes TrueForAll false and
    /// refuses the restore, as does a null claim. EventClaims must have no entries at all, whatever
    /// their state.
    /// </summary>
    static void RequireSettledRoot(GameData root) => RequireSettled(
        root is { PiggyBankBorrowedMoney: 0, EventClaims: null or [] }
        && root.DailyBonusClaims?.TrueForAll(static claim => claim is { Applied: true }) != false
        && root.CalendarClaims?.TrueForAll(static claim => claim is { Applied: true, PresentationCompleted: true }) != false
        && root.MissionChestClaims?.TrueForAll(static claim => claim is { Applied: true }) != false
        && root.RaceRewards?.TrueForAll(static claim => claim is { Applied: true, Interrupted: false }) != false
        && root.AncientAdventureClaims?.TrueForAll(static claim => claim is { Applied: true }) != false
        && root.LavaQuestClaims?.TrueForAll(static claim => claim is { Applied: true }) != false
        && root.CollectionClaims?.TrueForAll(static claim => claim is { Applied: true, Completed: true }) != false);

    /// <summary>
    /// A claim may be applied although its card packs haven't reached the album. Only the delivery
    /// ids that the album has stored prove that they did.
    /// </summary>
    static void RequireDeliveredPacks(GameData root, CollectionSaveData? album)
    {
        // The id depends on the pack's position in its claim, so a claim with two packs gives the
        // ids for index 0 and 1.
        var packs = (root.CalendarClaims ?? []).SelectMany(static claim => claim.Packs.Select((_, index) => claim.PackDeliveryId(index)))
            .Concat((root.MissionChestClaims ?? []).SelectMany(static claim => claim.Packs.Select((_, index) => claim.PackDeliveryId(index))));
        // What remains after Except is undelivered. With packs a and b and only a in the album, b
        // remains and the restore is refused. Without an album, any pack is undelivered.
        RequireSettled(!packs.Except(album?.persistedPackDeliveryIds ?? []).Any());
    }

    /// <summary>
    /// Serves both snapshot values and stored preferences. An absent text owes nothing.
    /// </summary>
    static void RequireSettledPreference(string key, string? text, List<AncientAdventureClaim>? adventureClaims)
    {
        if (text is null)
            return;

        // Keys without a rule pass, so a new preference that holds an unpaid reward needs its own
        // case here. A pending calendar claim must have no packs, since they aren't compared with
        // the album as those of the root's claims are. The lava quest is refused only if version 0
        // and a completed stage come together.
        RequireSettled(key switch
        {
            "Calendar_PendingClaim" => Read<CalendarClaim>() is { Applied: true, PresentationCompleted: true, Packs: [] },
            "LoginReward_PendingReward" => Read<LoginPendingSnapshot>().RewardAppliedOnSelect,
            _ when key.EndsWith("_PendingRewardTx", StringComparison.Ordinal) =>
                Read<RewardTransaction>() is { isConsumed: true, inventoryRewardsDelivered: true, pendingPackItemNames: [] },
            _ when key.EndsWith(PendingCollectionPackStoreData.KeySuffix, StringComparison.Ordinal) => Read<PendingCollectionPackStoreData>().entries is [],
            "GiveRewardPopupRewards" or "Spin_UnclaimedPrize" => Read<GiveRewardPopupRewardsSerializable>().Rewards is null or [],
            AncientAdventureSaveManager.SaveKey => IsSettledAdventure(),
            "LavaQuestJSON" => Read<LavaQuestSave>() is not { RewardPersistenceVersion: 0, _lavaQuestState: LavaQuestStates.StageComplete },
            _ => true,
        });

        T Read<T>() where T : class => EventSnapshotJson.Read<T>(text);

        // An adventure is settled if it has neither a pending reward nor a complete match.
        // Otherwise a claim must account for it; whether the claims are applied is for
        // RequireSettledRoot to check.
        bool IsSettledAdventure()
        {
            var save = Read<AncientAdventureSaveData>();
            // The save is wrapped as an event value because HasAncientClaim compares in that form.
            var value = new EventStorageValue { Key = key, State = SnapshotSectionState.Present, Text = text };
            return (!save.HasPendingReward && !EventPayloads.AncientMatchIsComplete(save))
                || EventRewardReview.HasAncientClaim(value, new() { AncientClaims = adventureClaims });
        }
    }
}
