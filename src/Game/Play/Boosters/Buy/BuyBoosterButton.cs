/*
 * Sells the pack that SetBooster last named. A click is reported for tracking, then
 * BoosterController is asked to make the purchase; success flies the icon and runs the callback,
 * failure shakes off the click and raises the not-enough-money event.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Makes its button buy a pack of boosters for gold.</summary>
public sealed class BuyBoosterButton : Component
{
    public Action? OnPurchaseCompleted;

    BoosterTypes boosterType;
    int buyBoosterCount = 1;

    public CandyButton Button => Object.Get<CandyButton>()!;

    /// <summary>A pack with a senseless configured size or price can't be bought.</summary>
    public void SetBooster(BoosterTypes type, int count)
    {
        (boosterType, buyBoosterCount) = (type, count);
        // Null if the pack can't be sold or the booster has no controller; the text is then empty
        // and the button disabled.
        var cost = BoosterController.Of(type)?.CostOf(count);
        Button.Text = $"{cost}";
        Button.Interactable = cost is not null;
    }

    public string ResolveMonetizationName() => boosterType.ToString().ToLowerInvariant();

    public void OnClick()
    {
        // A missing owner only costs the tracking; the purchase goes on.
        if (Object.GetInParents<IMonetizationUITrackable>() is { } owner)
            MonetizationUITracking.RaiseClick(ResolveMonetizationName(), owner.MonetizationLocation, MonetizationUIType.vudo);
        else
            CustomLogger.Log($"[MonetizationUI] Missing injected coin owner on {Object.Path}", CustomLogger.Color.Red);

        if (BoosterController.Of(boosterType)?.ObtainBooster(buyBoosterCount, BoosterPurchasedSubTypes.BUYWITHMONEY) == true)
        {
            // The flight starts at this button, so it is launched before the callback, which
            // closes the menu in BuyBoosterMenu.
            BuyBoosterMenu.FlyToButton(boosterType, this);
            OnPurchaseCompleted?.Invoke();
            return;
        }

        this.Refuse();
        EventTypesBooster.BOOSTER_NOT_ENOUGH_MONEY.Raise(
            new BoostersCustomParameters(boosterType, BoosterSubTypes.NOT_ENOUGH_MONEY, BoosterPurchasedSubTypes.BUYWITHMONEY));
    }

    protected override void WhenCreated() => Button.Clicked = OnClick;
}
