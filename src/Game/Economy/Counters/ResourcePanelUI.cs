using LavaQuest;
using Quenmarsh.AncientAdventure;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Keeps all gold and heart counters up to date. Pages register their own; while a popup covers the page, the bar shows an extra gold
/// counter above it.
/// </summary>
public sealed partial class ResourcePanelUI : CanvasPanelBase
{
    readonly List<ResourcePill> moneyPills = [];
    readonly List<HeartPill> heartPills = [];
    Tween? moneyAnimationTween;
    bool isBuyBoosterPanelActive;

    public static ResourcePanelUI? Instance => The<ResourcePanelUI>();

    /// <summary>What the gold counters show. The balance is ahead of it while gold is on its way.</summary>
    public float ShownMoney { get; private set; }

    /// <summary>The target of flying gold.</summary>
    public SceneObject? MoneyTargetPoint => SeenMoneyPill?.Icon;

    public SceneObject? HeartTargetPoint => heartPills.Find(static pill => pill.Object.IsActive)?.Icon;

    ResourcePill? SeenMoneyPill => moneyUI.Object.IsActive ? moneyUI : moneyPills.FindLast(static pill => pill.Object.IsActive);

    /// <summary>Registers a page's gold counter.</summary>
    public void ShowMoneyOn(ResourcePill pill)
    {
        moneyPills.Add(pill);
        pill.Value = Rounded(ShownMoney);
    }

    public void ShowHeartsOn(HeartPill pill)
    {
        heartPills.Add(pill);
        HeartController.Instance?.RefreshHeartUI();
    }

    public void SetMoneyText(float value)
    {
        ShownMoney = value;
        foreach (var pill in moneyPills)
            pill.Value = Rounded(value);
    }

    /// <summary>Counts from the displayed value to another.</summary>
    public void SetMoneyTextWithAnimation(float targetValue, float duration)
    {
        moneyAnimationTween?.Kill();
        moneyAnimationTween = Tweens.Value(this, ShownMoney, targetValue, duration, SetMoneyText).With(Ease.Linear);
    }

    public void SetHeartText(string value) => heartPills.ForEach(pill => pill.Count = value);

    /// <summary>Time until the next heart, or until endless hearts end.</summary>
    public void SetHeartTimerText(string value) => heartPills.ForEach(pill => pill.Time = value);

    public void SetHeartIcon(bool isInfinity) => heartPills.ForEach(pill => pill.IsEndless = isInfinity);

    /// <summary>Shows the actual balances. A gold count in progress is left to finish.</summary>
    public void SyncResources()
    {
        if (GlobalVariables.CurrentLevelData is not { } level)
            return;

        if (MoneyManager.Instance is not { IsCounting: true })
            SetMoneyText(level.CurrentMoneyAmount);

        HeartController.Instance?.RefreshHeartUI();
    }

    protected override void WhenActive()
    {
        MoneyManager.Instance?.MoneyShown += SetMoneyText;
        this.Listen(EventTypes.GAME_STATE_CHANGED, OnGameStateChanged);
        this.Listen(EventTypes.SHOP_FULLSCREEN_OPENED, OnPageShown);
        this.Listen(EventTypes.SHOP_FULLSCREEN_CLOSED, OnShopFullScreenClosed);
        this.Listen(EventTypes.BUYBOOSTERCANVAS_OPENED, OnBuyBoosterCanvasOpened);
        this.Listen(EventTypes.BUYBOOSTERCANVAS_CLOSED, OnBuyBoosterCanvasClosed);
        this.Listen(EventTypesPiggyBank.PiggyBankOpened, static () => TheCreated<MainPageUIController>()?.ActivateRewardCanvasSortingOrder());
        this.Listen(EventTypesPiggyBank.PiggyBankClosed, static () => TheCreated<MainPageUIController>()?.DeactivateRewardCanvasSortingOrder());
        this.Listen(EventTypes.RESTART_UI_OPENED, OnPageCovered);
        this.Listen(EventTypes.RESTART_UI_CLOSED, OnPageShown);
        this.Listen(GameEventManagerSpin.EventTypes.SpinOpened, OnSpinOpened);
        this.Listen(GameEventManagerSpin.EventTypes.SpinClosed, OnPageShown);
        this.Listen(LavaQuestEvents.OnLavaQuestCompletePanelMoneyClaimClicked, OnPageCovered);
        this.Listen(LavaQuestEvents.OnLavaQuestCompletePanelMoneyCollected, OnPageShown);
        this.Listen(AncientAdventureEventTypes.OnRewardClaimClicked, OnPageCovered);
        this.Listen(AncientAdventureEventTypes.OnRewardClaimed, OnPageShown);
    }

    protected override void WhenStarted() => SyncResources();

    protected override void WhenInactive() => MoneyManager.Instance?.MoneyShown -= SetMoneyText;

    void OnGameStateChanged(object? parameter)
    {
        // Gold that still waited at home no longer flies.
        if ((parameter as GameStateChangedEParams)?.GameState is GameStates.PLAYING or GameStates.CHALLENGE_MODE)
            SyncResources();

        FollowState();
    }

    void OnShopFullScreenClosed(object? parameter)
    {
        if (isBuyBoosterPanelActive || TheCreated<RestartUIController>() is { Object.IsActive: true })
            ShowAbove(true);
        else
            FollowState();
    }

    void OnBuyBoosterCanvasOpened(object? parameter)
    {
        isBuyBoosterPanelActive = true;
        ShowAbove(true);
    }

    void OnBuyBoosterCanvasClosed(object? parameter)
    {
        isBuyBoosterPanelActive = false;
        ShowAbove(false);
    }

    void OnPageCovered(object? parameter) => ShowAbove(true);

    void OnPageShown(object? parameter) => ShowAbove(false);

    /// <summary>The counter appears together with the wheel's page. Before, it would cover the home page's settings button.</summary>
    void OnSpinOpened(object? parameter)
    {
        ShowAbove(true);
        Screen.ShowWhenPainted(moneyUI.Object);
    }

    /// <summary>States not listed leave the bar unchanged.</summary>
    void FollowState()
    {
        switch (GameStateManager.Instance?.GetCurrentGameState())
        {
            case GameStates.LEVEL_FAIL:
                ShowAbove(true);
                break;

            case GameStates.MAIN_MENU or GameStates.PLAYING or GameStates.TUTORIAL or GameStates.CHALLENGE_MODE:
                ShowAbove(false);
                break;
        }
    }

    void ShowAbove(bool isShown)
    {
        moneyUI.SellsMore = !GameStateManager.IsAtHome;
        moneyUI.Clicked = moneyUI.SellsMore ? GamePlayUIController.OnClickShopCoinsButton : null;
        moneyUI.Object.SetActive(isShown);
        subCanvas.Order = isShown ? CanvasLayers.ResourceBarOverPopups : CanvasLayers.ResourceBar;
    }

    static long Rounded(float money) => (long)MathF.Round(money, MidpointRounding.AwayFromZero);
}
