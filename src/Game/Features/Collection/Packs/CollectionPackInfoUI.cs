using Quenmarsh.Collection;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>For a card pack, replaces a reward's amount with the number of cards, or with "NEW" if a missing card is guaranteed.</summary>
public sealed class CollectionPackInfoUI : Component
{
    CountBadge badge = null!;

    /// <summary>The plain amount, which is hidden for packs.</summary>
    public Label? EconomyAmountText { get; set; }

    /// <summary>If set, this pack is shown whenever the component becomes active.</summary>
    public ItemName? ManualItemName { get; set; }

    public string PackText => badge.Text;

    public void SyncAmountText(ItemName itemName)
    {
        var packs = CollectionDropManager.Instance;
        var pack = CollectionPackRewardHelper.IsPack(itemName) ? packs?.GetPackDataWithItemName(itemName) : null;
        var isNewCardSure = pack is not null && packs!.PromisesMissingCard(pack);
        EconomyAmountText?.Object.SetActive(pack is null);
        badge.Color = isNewCardSure ? Palette.Green : Palette.Blue;
        badge.Text = isNewCardSure ? Texts.Get("Collection_New") : (Phrase)$"{pack?.cardCount}";
    }

    protected override void BuildLook() => badge = Kit.Badge(this, height: 50);

    protected override void WhenActive()
    {
        if (ManualItemName is { } itemName)
            SyncAmountText(itemName);
    }
}
