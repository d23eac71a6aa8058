namespace Quenmarsh.Vellacor.Endless;

/// <summary>What other features need of the card collection to hand it packs. One of its components implements it.</summary>
public interface IPackReceiver
{
    /// <summary>Packs may be shown and won: the collection is unlocked, a season runs, and the player has entered this one or an earlier one.</summary>
    bool IsPackVisible { get; }

    /// <summary>No pack sequence is open or queued, and the player is in the season, which isn't over.</summary>
    bool CanAcceptPackSequence { get; }

    bool HasPackDelivery(string deliveryId);

    /// <summary>Adds one pack's cards without a screen.</summary>
    void GrantPack(ItemName pack);

    /// <summary>Queues the opening sequence on the home pipeline, ahead of other popups.</summary>
    void OpenWaitingPacks(List<ItemName> packs, List<string> deliveryIds, string source, Action onSequenceClosed, Action onPackPersisted);
}
