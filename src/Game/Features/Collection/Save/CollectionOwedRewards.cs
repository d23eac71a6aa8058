using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>
/// What the player has earned but not received, where no claim or feature queue remembers it: the contents of a bonus chest, the
/// welcome pack, and packs handed over without delivery ids. Whatever an ended game leaves here is delivered after the next start.
/// </summary>
public sealed class CollectionOwedRewards : Component
{
    public const string PacksKey = "collection_owed_packs";
    public const string ItemsKey = "collection_owed_items";

    readonly Stored<PackList> packs = new(PacksKey, static list => list.packs?.TrueForAll(static pack => pack is { IsSound: true }) == true);

    public static CollectionOwedRewards? Instance => The<CollectionOwedRewards>();

    /// <summary>The preferences hold something, which no snapshot carries. It can be asked before the game has loaded.</summary>
    public static bool IsStored => Preferences.Has(PacksKey) || Preferences.Has(ItemsKey) || Preferences.Has(RecoveryList.PaymentKeyOf(ItemsKey));

    /// <summary>The gold, boosters and hearts of bought chests.</summary>
    public RecoveryList Items { get; private set; } = null!;

    public bool IsEmpty => GetPendingPacks().Count == 0 && Items.Entries.Count == 0;

    public static void Install(Scene scene) => scene.Add<CollectionOwedRewards>().Items = RecoveryList.Install(scene, ItemsKey, CollectionRewardGrantHelper.VrelEconomyEventName);

    /// <summary>Notes packs and returns their delivery ids. The note reaches the disk with the caller's next flush.</summary>
    public List<string> AddPacks(IEnumerable<ItemName> items, string source)
    {
        var deliveryId = $"owed:{Guid.NewGuid():N}";
        List<OwedPack> added = [.. items.Select((item, i) => new OwedPack
        {
            itemName = item,
            deliveryId = ClaimRules.PackDeliveryId(deliveryId, i),
            source = source,
        })];
        packs.Value.packs.AddRange(added);
        Write();
        return added.ConvertAll(static pack => pack.deliveryId);
    }

    /// <summary>The packs that the album doesn't have yet. The others leave the list.</summary>
    public IReadOnlyList<OwedPack> GetPendingPacks()
    {
        if (packs.Value.packs.Count > 0)
            RemovePacks(CollectionSaveManager.Instance!.HasPackDelivery);

        return packs.Value.packs;
    }

    /// <param name="isSettled">Asked with each pack's delivery id.</param>
    public void RemovePacks(Func<string, bool> isSettled)
    {
        if (packs.Value.packs.RemoveAll(pack => isSettled(pack.deliveryId)) > 0)
            Write();
    }

    void Write()
    {
        if (packs.Value.packs.Count == 0)
            Preferences.Delete(PacksKey);
        else
            Preferences.SetText(PacksKey, Json.Write(packs.Value));
    }

    public sealed class OwedPack
    {
        public ItemName itemName;
        public string deliveryId = "";
        public string source = "";

        internal bool IsSound => CollectionPackRewardHelper.IsPack(itemName) && !string.IsNullOrWhiteSpace(deliveryId) && source is not null;
    }

    sealed class PackList
    {
        public List<OwedPack> packs = [];
    }
}
