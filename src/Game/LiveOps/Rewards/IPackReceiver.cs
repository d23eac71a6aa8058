namespace Quenmarsh.Vellacor.Endless;

/// <summary>What other features need of the card collection to hand it packs. One of its components implements it.</summary>
public interface IPackReceiver
{
    /// <summary>Packs may be shown and opened: the collection is unlocked and the player has entered a running season.</summary>
    bool IsPackVisible { get; }

    /// <summary>No pack sequence is open or queued, and no season transition is pending.</summary>
    bool CanAcceptPackSequence { get; }

    bool HasPackDelivery(string deliveryId);

    /// <summary>Finishes a delivery that was interrupted.</summary>
    void RetryPendingPackDelivery();

    /// <summary>Adds one pack's cards without a screen.</summary>
    void GrantPack(ItemName pack);

    /// <summary>Queues the opening sequence on the home pipeline, ahead of other popups.</summary>
    void OpenWaitingPacks(List<ItemName> packs, List<string> deliveryIds, string source, Action onSequenceClosed, Action onPackPersisted);
}
