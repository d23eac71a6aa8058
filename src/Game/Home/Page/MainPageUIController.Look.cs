/*
 * Builds the home screen's visible parts and switches the counters between two modes. BuildLook
 * puts hearts and gold on a canvas of their own, so RaiseCounters can lift those two over the
 * popups while the settings and play buttons keep their place in the drawing order.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class MainPageUIController
{
    const float TopBarY = 34;

    Canvas counters;
    HeartPill hearts;
    ResourcePill gold;
    bool areCountersRaised;

    public MainPagePlayButtonUIController PlayButtonUI { get; private set; }

    public CandyButton PlayButton => PlayButtonUI.Button;

    public CandyButton SettingsButton { get; private set; }

    protected override void BuildLook()
    {
        counters = Object.AddChild("Counters").At(0, 0, Screen.Width, 140).Add<Canvas>();
        counters.Order = CanvasLayers.CountersOverPopups;
        hearts = counters.Object.AddChild("Hearts").At(156, TopBarY, 240, 72).Add<HeartPill>(static pill => pill.ShowsTimer = true);
        hearts.Pill.Clicked = OnClickShopHeartButton;
        gold = Kit.Resource(counters, Icon.Coin, sellsMore: true, width: 330, height: 72).At(424, TopBarY);
        gold.Clicked = OnResourceButtonClicked;
        SettingsButton = Kit.IconButton(this, Icon.Gear).At(964, 24);
        SettingsButton.Clicked = OnClickSettingsButton;
        SettingsButton.Object.Add<SupportDeskBadge>();
        SettingsButton.Object.Add<CloudAccountBadge>();
        PlayButtonUI = Object.AddChild("Play").At(260, 1416, 560, 188).Add<MainPagePlayButtonUIController>();
    }

    void RaiseCounters(bool isRaised)
    {
        // Set before UpdateShopHeartButtonState, which reads the field. Raised, the heart pill
        // can't be tapped; lowered, it becomes tappable only if hearts can be bought.
        areCountersRaised = counters.OverridesOrder = isRaised;
        gold.Interactable = gold.SellsMore = !isRaised;
        UpdateShopHeartButtonState();
    }
}
