using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Collection;

/// <summary>Pays the card sets and the grand prize of the collection, each exactly once.</summary>
public static partial class CollectionClaimPersistence
{
    public static CollectionClaim? CurrentClaim => GrantInProgress.Claim as CollectionClaim;

    public static bool IsApplying => CurrentClaim is not null;

    public static string? CurrentCycleId => CycleId(CollectionSaveManager.Instance?.CurrentData);

    /// <summary>0 before the first claim.</summary>
    internal static int LastHistoricalId => StoredClaims.Max(static claim => (int?)claim.HistoricalCollectionId) ?? 0;

    internal static IEnumerable<string> AllPackDeliveryIds =>
        StoredClaims.SelectMany(static claim => claim.Packs.Select((_, i) => claim.PackDeliveryId(i)));

    /// <summary>For reading: the list in the main save is created only by the first claim.</summary>
    static IReadOnlyList<CollectionClaim> StoredClaims => GlobalVariables.GameData?.CollectionClaims ?? (IReadOnlyList<CollectionClaim>)[];

    /// <summary>Changes with every season and loop, so that a set can be claimed once in each.</summary>
    [return: NotNullIfNotNull(nameof(data))]
    public static string? CycleId(CollectionSaveData? data) => data is null
        ? null
        : FormattableString.Invariant($"{data.activeSeasonID}:{data.activeCycleStartUnix}:{data.currentLoopIndex}:{data.userHistoricalCollectionID}");

    /// <summary>Records a claim and pays it. <see cref="ShowPopup"/> or <see cref="Complete"/> must follow.</summary>
    /// <param name="set">Null for the grand prize.</param>
    public static bool TryClaim(string? cycleId, CollectionSetData? set, [NotNullWhen(true)] out CollectionClaim? claim)
    {
        claim = null;
        if (!RewardClaimGuard.CanDeliver || cycleId is null || cycleId != CurrentCycleId || IsPresenting
            || CollectionManager.Instance is not { ActiveSeason: { } season } seasons)
            return false;

        claim = StoredClaims.FirstOrDefault(known => known.CycleId == cycleId && known.SetId == (set?.setID ?? CollectionClaim.GrandPrize));
        if (claim is not null)
            return !claim.Completed && TryDeliver(claim, isNew: false, out _);

        var isEarned = set is null ? seasons.IsGrandPrizeReady : seasons.ReadyToClaimSets.Contains(set);
        if (RewardClaimGuard.HasPendingClaim || !isEarned || (claim = Prepare(season, set)) is null)
            return false;

        return TryDeliver(claim, isNew: true, out _);
    }

    /// <summary>Writes the running cycle's completed claims into an album that lacks them, because it is older than the main save.</summary>
    public static void RepairAlbum()
    {
        if (StoredClaims.Count == 0 || CollectionSaveManager.Instance is not { } save)
            return;

        foreach (var claim in StoredClaims.Where(claim => claim.Completed && IsMissingFrom(save.CurrentData, claim)))
        {
            if (!save.TryCompleteRewardClaim(claim))
                return;
        }
    }

    /// <summary>Writes a paid claim into the profile and the album. The base season's grand prize starts the loop season.</summary>
    public static bool Complete(CollectionClaim? claim)
    {
        if (claim is not { Applied: true } || !RewardClaimGuard.CanDeliver)
            return false;

        if (claim.Completed)
            return true;

        // If the disk refuses the last save, the next ordinary one writes it.
        var isWritten = new Flow().TryWrite(() =>
        {
            if (!TryUnlockBadge(claim.BadgeId) || CollectionSaveManager.Instance?.TryCompleteRewardClaim(claim) != true)
                return;

            claim.Completed = true;
            SaveLoadController.Instance!.SaveRewardData("CollectionClaimCompleted");
            CloudBackupRuntime.RequestLiveOpsBackup();
        });
        return claim.Completed && (isWritten || SaveLoadController.IsGameDataReady);
    }

    /// <summary>Pays and completes every unfinished claim. Returns true if none is left.</summary>
    public static bool RecoverPending()
    {
        if (!RewardClaimGuard.CanDeliver || IsPresenting || CollectionSaveManager.Instance is null)
            return false;

        for (var i = 0; i < StoredClaims.Count; i++)
        {
            if (StoredClaims[i] is not { Completed: false } claim)
                continue;

            if (!TryDeliver(claim, isNew: false, out var wasUnseen))
                return false;

            if (wasUnseen)
                RecoveredRewards.Show(RewardsOf(claim));

            if (!Complete(claim))
                return false;
        }

        FinishPresentation();
        return true;
    }

    /// <summary>The packs of completed claims that the album doesn't have yet.</summary>
    public static void GetPendingPacks(out List<ItemName> items, out List<string> deliveryIds)
    {
        (items, deliveryIds) = ([], []);
        foreach (var claim in StoredClaims.Where(static claim => claim is { Applied: true, Completed: true }))
        {
            for (var i = 0; i < claim.Packs.Count; i++)
            {
                if (CollectionSaveManager.Instance?.HasPackDelivery(claim.PackDeliveryId(i)) != false)
                    continue;

                items.Add(claim.Packs[i]);
                deliveryIds.Add(claim.PackDeliveryId(i));
            }
        }
    }

    /// <summary>Refuses a claim that this feature can't have written.</summary>
    public static void Validate(CollectionClaim? claim)
    {
        if (!IsSound(claim))
            throw new InvalidDataException("Invalid Collection reward claim.");
    }

    /// <summary>Pays a claim unless it is applied, saves, and reports it once.</summary>
    /// <param name="isNew">The claim isn't recorded yet.</param>
    /// <param name="wasUnseen">False if the claim was delivered before.</param>
    static bool TryDeliver(CollectionClaim claim, bool isNew, out bool wasUnseen)
    {
        var flow = new Flow();
        var isDelivered = isNew ? flow.TryClaim(claim) : flow.TryDeliver(claim);
        wasUnseen = isDelivered && flow.Unseen.Count > 0;
        if (wasUnseen)
        {
            CollectionRewardGrantHelper.Report(ItemReward.ToEconomyRecord(RewardsOf(claim)), claim.HistoricalCollectionId);

            // The claim is only completed when its popup closes. A restart until then must not report it again.
            SaveLoadController.Instance!.RequestGameDataSave();
        }

        return isDelivered;
    }

    static bool IsMissingFrom(CollectionSaveData album, CollectionClaim claim) => claim.CycleId == CycleId(album)
        && (claim.SetId == CollectionClaim.GrandPrize ? !album.grandPrizeClaimed : !album.claimedSetRewardIDs.Contains(claim.SetId));

    /// <summary>A badge that the catalogue doesn't have counts as done: it must not hold back the grand prize.</summary>
    static bool TryUnlockBadge(string? badgeId)
    {
        if (string.IsNullOrEmpty(badgeId))
            return true;

        if (UserProfileUnlockRuntimeController.Instance is not { } unlocks)
            return false;

        if (unlocks.UnlockById(badgeId))
            return unlocks.IsPersisted;

        Log.Warning($"The grand prize's badge '{badgeId}' is not in the profile catalogue and was skipped");
        return true;
    }

    static bool IsSound(CollectionClaim? claim) =>
        claim is { SetId: >= CollectionClaim.GrandPrize, Rewards: not null, HeartCountTarget: >= -1 }
        && !string.IsNullOrWhiteSpace(claim.CycleId)
        && claim.Rewards.TrueForAll(reward => reward is { amount: >= 0 } && ClaimRules.IsPayable(reward.itemName))
        && ClaimRules.NoneNegative(claim.CardIds)
        && ClaimRules.AllPacks(claim.Packs)
        && ClaimRules.NoneNegative(claim.GoldTargets)
        && ClaimRules.IsTime(claim.HeartEndTicks)
        && (claim.Applied || !claim.Completed);
}
