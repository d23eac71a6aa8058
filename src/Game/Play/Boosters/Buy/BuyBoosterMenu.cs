using Quenmarsh.Vellacor.Endless.RVCap;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Sells a pack of one booster for gold. A player who can't afford it may be offered one booster for a rewarded ad.</summary>
public sealed partial class BuyBoosterMenu : QueuedPanel, IMonetizationUITrackable
{
    const string MonetizationLocationValue = "buy_booster";

    BoosterTypes boosterType = BoosterTypes.RENT;
    int purchaseBoosterCount = 1;

    public static BuyBoosterMenu? Instance => The<BuyBoosterMenu>();

    public string MonetizationLocation => MonetizationLocationValue + (GameStateManager.IsInChallenge ? "_calendar" : "_level");

    /// <summary>Opens the menu with a booster's configured pack size.</summary>
    public static void Open(BoosterTypes type)
    {
        ControlAndCheckManager.PutBackHeldCoins();
        Instance?.ChangeActivation(true);
        Instance?.SetBooster(type, BoosterInfo.Of(type).PackSize());
    }

    /// <summary>Flies a bought booster's icon to its button, in a challenge to the challenge screen's button.</summary>
    public static void FlyToButton(BoosterTypes type, IPlaced from)
    {
        if (GameStateManager.IsInChallenge)
            MoneyVirtualController.Instance?.MoveBoosterVisualToTarget(type, from, ChallengeBoosters.ButtonOf(type), () => ChallengeBoosters.Indicate(type));
        else
            MoneyVirtualController.Instance?.MoveBoosterVisualToTarget(type, from, BoosterButtonBase.Of(type));
    }

    public BoosterTypes GetSettedBooster() => boosterType;

    public void SetBooster(BoosterTypes type, int packSize)
    {
        var booster = BoosterInfo.Of(type);
        (boosterType, purchaseBoosterCount) = (type, packSize);
        BuyButton.SetBooster(type, packSize);
        AdButton.BoosterType = type;
        ShowBooster(booster, packSize);
        RefreshRVButton();
        if (Object.IsActive)
            RaiseMonetizationImpressionEvent();
    }

    /// <summary>The ad button reports its own impression when it appears.</summary>
    public void RaiseMonetizationImpressionEvent() => MonetizationUITracking.RaiseImpression(BuyButton.ResolveMonetizationName(), MonetizationLocation);

    /// <summary>Shows or hides the ad option, whatever the rules say, until the next refresh.</summary>
    public void ForceRVMode(bool isOn = true) => ToggleRVButtonWithLayout(isOn);

    protected override void WhenActive()
    {
        OpenPopUpSequence();
        this.Listen([EventTypes.MONEY_AMOUNT_CHANGED, EventTypes.AttemptChanged], RefreshRVButton);
        this.Listen(Enum.GetValues<RVCapEventTypes>(), RefreshRVButton);

        // Stays off until SetBooster names the booster, so that no impression is reported for the previous one.
        ToggleRVButtonWithLayout(false);
        base.WhenActive();
    }

    protected override void OnOpened()
    {
        base.OnOpened();
        EventTypes.BUYBOOSTERCANVAS_OPENED.Raise();
    }

    protected override void BeforeNextPanel() => EventTypes.BUYBOOSTERCANVAS_CLOSED.Raise();

    void RefreshRVButton()
    {
        if (GlobalVariables.CurrentLevelData is null || ControlAndCheckManager.Instance is not { } checks)
            return;

        var isAffordable = BoosterController.Of(boosterType)?.CostOf(purchaseBoosterCount) is { } cost && checks.HasAmountMoney(cost);
        ToggleRVButtonWithLayout(!isAffordable && AdButton.IsOffered);
    }

    void ShowIllustration() => BoostersTutorialController.IllustrationOf(boosterType)?.ChangeActivation(true);
}
