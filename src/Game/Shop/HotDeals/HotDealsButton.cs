/*
 * Shows the home button while a hot deal is current, and opens that deal's popup through the
 * controller when tapped.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The home page's button of the running hot deal, with its countdown.</summary>
public sealed class HotDealsButton : HomeEventButton
{
    public override void Refresh()
    {
        if (HotDealController.CurrentDeal is null)
            ShowHidden();
        else
            ShowRunning();
    }

    protected override void BuildLook()
    {
        AddButton(Icon.PriceTag, Palette.Red);
        Kit.Picture(Button.HeroObject, new IconArt(Icon.Flame, 76)).CentredAt(22, 24);
        Countdown.On(Button, static () => HotDealController.TimeLeft);
    }

    protected override void WhenActive()
    {
        base.WhenActive();
        // A purchase can end the deal, so CurrentDeal is checked again then. The event is not tied
        // to one product.
        this.Listen(IAPResultType.PURCHASE_SUCCEED, Refresh);
    }

    protected override void OnTapped() => HotDealController.Instance?.Open();
}
