namespace Quenmarsh.Vellacor.Endless;

/// <summary>What the rest of the game needs of a shop page.</summary>
public abstract class ShopUIControllerBase : CanvasPanelBase, IBlocksInterstitials
{
    const float BlinkScale = 1.25f;
    const int BlinkCount = 4;

    /// <summary>The buy buttons on the shelf.</summary>
    public IEnumerable<IAPUIItem> IAPUIItems => Object.AllInChildren<IAPUIItem>();

    /// <summary>In a level the shop stays open until a purchase's rewards have been presented.</summary>
    public bool IsCloseBlocked => !GameStateManager.IsAtHome && IAPResultPopupController.Instance is { IsPresenting: true };

    /// <summary>Pulses the HUD's shop button.</summary>
    public static void ShopOpenButtonBlink() => GamePlayUIController.Instance?.ShopButton.Beat(BlinkScale).Loop(BlinkCount);

    public override void OnClickCloseButton()
    {
        if (IsCloseBlocked || !Object.ActiveSelf)
            return;

        base.OnClickCloseButton();
        EventTypes.SHOP_CLOSE_BUTTON_CLICKED.Raise();
    }
}
