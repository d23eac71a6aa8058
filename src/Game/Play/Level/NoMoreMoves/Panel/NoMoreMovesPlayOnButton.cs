/*
 * Handles a tap on the play-on button, from the checks through the purchase to the analytics, and
 * keeps the price current while the button is active. A tap ends at the first obstacle: a running
 * shuffle, too little money or a refusal by the controller. Only after a successful purchase does
 * the panel close and the trade go out.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The button that shuffles the board to continue, with its price. Free in the first levels.</summary>
public sealed partial class NoMoreMovesPlayOnButton : Component
{
    const string PurchaseName = "play_on";
    const float BounceScale = 1.075f;
    const float BounceSeconds = 0.75f;

    Tween? bounceTween;

    static int Price => NoMoreMovesController.Instance?.PlayOnPrice ?? 0;

    public void OnClickPlayOnButton()
    {
        // Also ignores the tap when there is no manager.
        if (ControlAndCheckManager.Instance is not { IsShuffling: false } checks)
            return;

        // The mission, price and step are captured before the purchase, so that the events sent
        // after it describe the moment of the tap.
        var mission = MissionVudoProgress.CaptureForAction();
        var price = Price;
        var section = Object.GetInParents<INmmUISection>();
        var step = section?.Section ?? NMMSections.None;
        // A free play-on, or a button outside a tracked section, raises no click.
        if (price > 0 && section is not null)
            MonetizationUITracking.RaiseClick(PurchaseName, section.MonetizationLocation, MonetizationUIType.vudo);

        if (!checks.HasAmountMoney(price))
        {
            this.Refuse();
            EventTypes.PLAYON.Raise(new PlayOnEventParameters(PlayOnTypes.NotEnoughMoney, step, mission));
            return;
        }

        // A missing controller gives null and counts as a refusal.
        if (NoMoreMovesController.Instance?.OnClickPlayOnButton(price) != true)
        {
            this.Refuse();
            return;
        }

        NoMoreMovesPanel.Instance?.ClosePanel();
        EventManager.Instance?.SendTrade(PurchaseName, new(ItemType.currency, ItemName.money, price), new(ItemType.play_on, ItemName.play_on, 1), mission);
        EventTypes.PLAYON.Raise(new PlayOnEventParameters(PlayOnTypes.Purchased, step, mission));
    }

    protected override void WhenActive()
    {
        this.Listen(EventTypes.MONEY_AMOUNT_CHANGED, ShowPrice);
        ShowPrice(null);
        // A paid play-on reports an impression; a free one bounces instead.
        if (Price > 0)
            MonetizationUITracking.RaiseImpression(PurchaseName, Object.GetInParents<IMonetizationUITrackable>()?.MonetizationLocation ?? "");
        else
            bounceTween = this.ScaleTo(BounceScale, BounceSeconds).Forever(toAndFro: true);
    }

    protected override void WhenInactive()
    {
        bounceTween?.Kill();
        // The bounce may stop anywhere between 1 and 1.075, so the scale is reset for the next
        // activation.
        Object.Transform.Scale = Vector3.One;
    }
}
