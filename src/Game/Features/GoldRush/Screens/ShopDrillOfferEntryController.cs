namespace Quenmarsh.Vellacor.Endless;

/// <summary>The gold rush's card in the shop: its price button buys, and at home a tap beside it opens the page.</summary>
public sealed class ShopDrillOfferEntryController : ShopEntry
{
    GoldRushCard card = null!;
    CountBadge alert = null!;

    public override bool CanShow => Offer is { IsOnSale: true };

    static DrillOfferController? Offer => DrillOfferController.Instance;

    /// <summary>Called when the offer changes while the shop may be open.</summary>
    public void Refresh()
    {
        Object.SetActive(CanShow);
        if (CanShow)
            ShowOffer();
    }

    protected override void BuildLook()
    {
        card = GoldRushCard.Add(Object);
        card.Object.SetAsFirstSibling();
        Object.Add<TouchArea>();
        Object.Add<Button>().Clicked = OnClickActivateButton;
        alert = Kit.Alert(Object, height: 62);
    }

    protected override void WhenActive()
    {
        ShowOffer();
        Tweens.Every(this, 1, Refresh).Unscaled().UntilHidden();
    }

    void ShowOffer()
    {
        if (!CanShow)
            return;

        card.Refresh(Offer!);
        alert.Text = Offer!.HasPendingMilestoneNotification ? "!" : "";
    }

    /// <summary>In a level there is only the price button.</summary>
    void OnClickActivateButton()
    {
        if (!CanShow || !GameStateManager.IsAtHome)
            return;

        IAPLocationResolver.TryResolveShopPage(Object, out var location);
        if (MainPageFooterUIController.Instance is { } footer)
            footer.OnClickHomeButton();
        else
            ShopController.Instance?.CloseShop();

        Offer!.Turns.QueueMainPopupFromButton(DrillOfferOpenSource.Shop, location);
    }
}
