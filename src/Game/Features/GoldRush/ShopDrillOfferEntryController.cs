namespace Quenmarsh.Vellacor.Endless;

/// <summary>The gold rush's card in the shop. It has no content yet, and never shows.</summary>
[StandIn("gold rush")]
public sealed class ShopDrillOfferEntryController : ShopEntry
{
    public override bool CanShow => false;
}
