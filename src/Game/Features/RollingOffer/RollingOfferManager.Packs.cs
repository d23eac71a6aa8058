using Quenmarsh.Collection;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.RollingOffer;

/// <summary>
/// The card packs among the rewards. They wait in the save until the card collection has recorded them, and are opened after the
/// claim's animation, or later from the home page. Waiting packs never keep the panel open.
/// </summary>
partial class RollingOfferManager
{
    const double PackRetrySeconds = 5;

    bool isPackSequenceOpen;
    double nextPackRecovery;

    /// <summary>A pack is being opened over the panel.</summary>
    public bool IsPackSequencePlaying => isPackSequenceOpen && HomeTurn.IsOpen<CollectionPackOpeningCanvas>();

    /// <summary>Opens the waiting packs if the collection can take them and the save holds them.</summary>
    public void OpenPendingCollectionPackRewards()
    {
        if (isPackSequenceOpen || !SaveLoadController.IsGameDataReady || Player?.RollingOfferPendingPacks is not { Count: > 0 } pending
            || The<IPackReceiver>() is not { IsPackVisible: true, CanAcceptPackSequence: true } collection)
            return;

        if (pending.RemoveAll(pack => collection.HasPackDelivery(pack.DeliveryId!)) > 0)
            SaveLoadController.Instance!.RequestGameDataSave();

        if (pending.Count == 0 || SaveLoadController.Instance!.HasScheduledSave)
            return;

        isPackSequenceOpen = true;
        CollectionPackRewardHelper.OpenPackFromItemNames(
            pending.ConvertAll(static pack => pack.ItemName), inPipeline: Panel is not { Object.IsActive: true }, PayoutOwner,
            onSequenceClosed: OnPackSequenceClosed, onPackPersisted: _ => RemoveDeliveredPacks(collection),
            deliveryIds: pending.ConvertAll(static pack => pack.DeliveryId!));
    }

    static void RemoveDeliveredPacks(IPackReceiver collection)
    {
        if (Player?.RollingOfferPendingPacks?.RemoveAll(pack => collection.HasPackDelivery(pack.DeliveryId!)) > 0)
            SaveLoadController.Instance?.RequestGameDataSave();
    }

    /// <summary>The packs of a bought step. Two devices can buy the same one, so the purchase names them.</summary>
    internal static IEnumerable<RollingOfferPendingPack> GetBoughtPacks(IEnumerable<ItemReward> rewards, string transactionId) =>
        PacksOf(rewards, FormattableString.Invariant($"0:0:0:0:0:{RandomSource.Of(transactionId).Range(0, int.MaxValue)}"));

    static IEnumerable<RollingOfferPendingPack> PacksOf(IEnumerable<ItemReward> rewards, string claimIdentity) =>
        CollectionPackRewardHelper.PacksOf(rewards)
            .Select((item, index) => new RollingOfferPendingPack { DeliveryId = FormattableString.Invariant($"rolling:{claimIdentity}:{index}"), ItemName = item });

    /// <summary>Returns those that weren't there yet.</summary>
    static List<RollingOfferPendingPack> AddPendingPacks(IEnumerable<RollingOfferPendingPack> packs)
    {
        var pending = Player!.RollingOfferPendingPacks ??= [];
        var added = packs.Where(pack => !pending.Exists(known => known.DeliveryId == pack.DeliveryId)).ToList();
        pending.AddRange(added);
        return added;
    }

    void OnPackSequenceClosed()
    {
        isPackSequenceOpen = false;
        nextPackRecovery = Time.Real + PackRetrySeconds;
        Panel?.ReportImpression();
    }

    /// <summary>While a purchase's result is showing, its claim's animation comes first. An order delivered after a restart has none.</summary>
    void TryRecoverPendingCollectionPacks()
    {
        if (Time.Real >= nextPackRecovery && GameStateManager.IsAtHome && Panel is not { IsClaimSequenceRunning: true }
            && IAPResultPopupController.Instance is not { IsPresenting: true })
            OpenPendingCollectionPackRewards();
    }
}
