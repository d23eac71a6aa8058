namespace Quenmarsh.Vellacor.Endless;

/// <summary>What the rest of the game needs of a shop page.</summary>
public abstract class ShopUIControllerBase : CanvasPanelBase
{
    /// <summary>The buy buttons on the shelf.</summary>
    public IEnumerable<IAPUIItem> IAPUIItems => Object.AllInChildren<IAPUIItem>();

    /// <summary>In a level the shop stays open until a purchase's rewards have been presented.</summary>
    public bool IsCloseBlocked => !ShopController.IsAtHome && IAPResultPopupController.Instance is { IsPresenting: true };

    public override void OnClickCloseButton()
    {
        if (IsCloseBlocked || !Object.ActiveSelf)
            return;

        base.OnClickCloseButton();
        EventTypes.SHOP_CLOSE_BUTTON_CLICKED.Raise();
    }
}
