/*
 * Runs the home screen while it is active and switches between the footer's tabs. A footer click
 * arrives as an event in OnMainPageFooterItemClicked, which closes the other tabs and then opens
 * the target or slides the home content in. WhenActive closes unavailable tabs, subscribes, tells
 * the tabs and queues the play button's animation; WhenInactive ends that animation and tells the
 * tabs. The tabs belong to HomePage, which must exist while this screen is active.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The home page's main screen: top bar, play button, and switching between the sub-pages.</summary>
public sealed partial class MainPageUIController : Component
{
    public const float OFF_SCREEN_POSITION = 2000;
    public const float SlideSeconds = 0.5f;
    public const Ease SlideEase = Ease.OutBack;

    const float HeartButtonDelaySeconds = 0.1f;

    /// <summary>
    /// The latest slide of the home content, handed to the next slide, whose tween then takes its
    /// place.
    /// </summary>
    Tween? contentPositionTween;

    public static MainPageUIController? Instance => The<MainPageUIController>();

    static bool CanBuyHearts => HeartController.Instance is { CanBuyHearts: true };

    static IReadOnlyDictionary<MainPageStates, HomeTab> Tabs => HomePage.Instance!.Tabs;

    /// <summary>Slides a sub-page's panel in, with the home page's distance, time and easing.</summary>
    public static void PlayPanelOpeningAnimation(IPlaced? contentRect, ref Tween? panelTween, MainPageStates previousState, MainPageStates targetState) =>
        panelTween = MainPagePanelTransitionService.PlayPanelOpeningAnimation(
            contentRect, panelTween, previousState, targetState, OFF_SCREEN_POSITION, SlideSeconds, SlideEase);

    /// <summary>
    /// Only a closed feature gate or a check that returns false refuses. A state without a tab, or
    /// a tab without a check, yields null and passes.
    /// </summary>
    public static bool CanOpen(MainPageStates state) =>
        MainPageFeatureGate.IsStateAvailable(state) && Tabs.GetValueOrDefault(state)?.CanOpen?.Invoke() != false;

    public void PlayOpeningAnimation(MainPageStates previousState) =>
        PlayPanelOpeningAnimation(HomePage.Instance!.Content, ref contentPositionTween, previousState, MainPageStates.MainMenu);

    /// <summary>Closes the sub-pages whose feature is switched off.</summary>
    public void RefreshRemoteFeatureAvailability()
    {
        foreach (var (state, tab) in Tabs)
        {
            if (!MainPageFeatureGate.IsStateAvailable(state))
                tab.Close?.Invoke();
        }
    }

    public void UpdateShopHeartButtonState() => hearts.Pill.Interactable = hearts.Pill.SellsMore = CanBuyHearts && !areCountersRaised;

    public void OnClickShopHeartButton() => HeartController.Instance?.OfferHearts();

    public SceneObject GetShopHeartButtonTransform() => hearts;

    public void PunchShopHeartButton(float delay)
    {
        // Finishing the old punch and resetting the scale lets quick repeats start from full size
        // instead of from a half-way one.
        Tweens.KillOf(hearts, complete: true);
        hearts.Object.Transform.Scale = Vector3.One;
        hearts.Punch(0.15f, 0.25f, vibrations: 5, elasticity: 0.5f).After(delay);
    }

    /// <summary>Draws the gold and heart counters above the popups, without their buttons, while a reward flies in.</summary>
    public void ActivateRewardCanvasSortingOrder() => RaiseCounters(true);

    public void DeactivateRewardCanvasSortingOrder() => RaiseCounters(false);

    public void OnClickSettingsButton() => UIManager.Instance?.SettingsButtonClicked();

    /// <summary>Opens the shop's tab at the gold packs.</summary>
    public void OnResourceButtonClicked()
    {
        // The footer can turn the click down, so the event goes out only if the shop has really
        // become the current sub-page.
        MainPageFooterUIController.Instance?.OnClickFooterItem(MainPageStates.Shop);
        if (MainPageController.Instance is { MainPageState: MainPageStates.Shop })
            EventTypes.RESOURCE_CLICKED.Raise(new OpenShopEParams(ShopOpenType.Coins, ShopOpenFrom.ResourceClick_Money));
    }

    protected override void WhenCreated()
    {
        ResourcePanelUI.Instance?.ShowMoneyOn(gold);
        ResourcePanelUI.Instance?.ShowHeartsOn(hearts);
    }

    protected override void WhenActive()
    {
        RefreshRemoteFeatureAvailability();
        this.Listen<MainPageFooterClickedEParams>(MainPageEventTypes.MainPage_FooterItem_Clicked, OnMainPageFooterItemClicked);
        this.Listen([EventTypes.HEART_COUNT_CHANGED, EventTypes.HEART_ENDLESS_END, EventTypes.HEART_ENDLESS_START], UpdateShopHeartButtonState);
        foreach (var tab in Tabs.Values)
            tab.HomeShown?.Invoke();

        // Unscaled, so a stopped game clock can't hold back this first update of the heart pill.
        Tweens.Later(this, HeartButtonDelaySeconds, UpdateShopHeartButtonState).Unscaled();
        QueuePlayButtonAnimation();
    }

    protected override void WhenInactive()
    {
        // Killing comes first, as it sets the button to its final state. The release then covers
        // an action that was still waiting and had no sequence.
        playButtonSequence?.Kill();
        ReleasePlayButtonAction();
        // The home page may already be gone here, so its absence is checked instead of reading
        // Tabs, which relies on it.
        if (HomePage.Instance is not { } page)
            return;

        foreach (var tab in page.Tabs.Values)
            tab.HomeHidden?.Invoke();
    }

    void OnMainPageFooterItemClicked(MainPageFooterClickedEParams click)
    {
        var (previous, target) = click;
        if (!CanOpen(target))
        {
            MainPageFooterUIController.Instance?.OnClickHomeButton();
            return;
        }

        // From Shop to Trophies, all tabs but Trophies get Close, even those that weren't open, so
        // Close must tolerate that. Closing comes before the target opens.
        foreach (var (state, tab) in Tabs)
        {
            if (state != target)
                tab.Close?.Invoke();
        }

        if (target == MainPageStates.MainMenu)
            PlayOpeningAnimation(previous);
        else
            Tabs.GetValueOrDefault(target)?.Open?.Invoke(previous);
    }
}
