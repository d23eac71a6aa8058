namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The player's coins and hearts, wherever the screen shows them. Pages bring their own pills; above a screen that covers the page
/// the bar puts up one more, so that the balance stays in sight while coins are spent or fly in.
/// </summary>
public sealed partial class ResourcePanelUI : CanvasPanelBase
{
    readonly List<ResourcePill> moneyPills = [];
    readonly List<HeartPill> heartPills = [];
    Tween? moneyAnimationTween;

    /// <summary>Coins on their way. The number waits for them.</summary>
    Tween? flight;

    float shownMoney;
    bool isBuyBoosterPanelActive;

    public static ResourcePanelUI? Instance => The<ResourcePanelUI>();

    /// <summary>Where coins fly to.</summary>
    public SceneObject? MoneyTargetPoint => SeenMoneyPill?.Icon;

    public SceneObject? HeartTargetPoint => heartPills.Find(static pill => pill.Object.IsActive)?.Icon;

    ResourcePill? SeenMoneyPill => moneyPills.Find(static pill => pill.Object.IsActive);

    /// <summary>A pill on a page shows the balance from now on.</summary>
    public void ShowMoneyOn(ResourcePill pill)
    {
        moneyPills.Add(pill);
        pill.Value = Rounded(shownMoney);
    }

    public void ShowHeartsOn(HeartPill pill)
    {
        heartPills.Add(pill);
        HeartController.Instance?.RefreshHeartUI();
    }

    public void SetMoneyText(float value)
    {
        shownMoney = value;
        foreach (var pill in moneyPills)
            pill.Value = Rounded(value);
    }

    /// <summary>Counts from the number that is shown to another.</summary>
    public void SetMoneyTextWithAnimation(float targetValue, float duration)
    {
        moneyAnimationTween?.Kill();
        moneyAnimationTween = Tweens.Value(this, shownMoney, targetValue, duration, SetMoneyText).With(Ease.Linear);
    }

    /// <summary>Lets coins that the player owns already fly in from where they were won, and only then counts them.</summary>
    public void CollectMoney(IPlaced from, float shownBefore, int icons = 15)
    {
        SetMoneyText(shownBefore);
        if (SeenMoneyPill is { } pill)
            flight = Kit.Collect(Icon.Coin, from, pill, Rounded(GlobalVariables.CurrentLevelData.CurrentMoneyAmount), icons).OnKill(SyncResources);
        else
            SyncResources();
    }

    public void SetHeartText(string value) => heartPills.ForEach(pill => pill.Count = value);

    /// <summary>How long until the next heart, or how long hearts don't run out.</summary>
    public void SetHeartTimerText(string value) => heartPills.ForEach(pill => pill.Time = value);

    public void SetHeartIcon(bool isInfinity) => heartPills.ForEach(pill => pill.IsEndless = isInfinity);

    /// <summary>Shows what the player really has.</summary>
    public void SyncResources()
    {
        if (GlobalVariables.CurrentLevelData is not { } level)
            return;

        ShowMoney(level.CurrentMoneyAmount);
        HeartController.Instance?.RefreshHeartUI();
    }

    protected override void WhenActive()
    {
        MoneyManager.Instance?.MoneyShown += ShowMoney;
        this.Listen(EventTypes.GAME_STATE_CHANGED, OnGameStateChanged);
        this.Listen(EventTypes.SHOP_FULLSCREEN_OPENED, OnPageShown);
        this.Listen(EventTypes.SHOP_FULLSCREEN_CLOSED, OnShopFullScreenClosed);
        this.Listen(EventTypes.BUYBOOSTERCANVAS_OPENED, OnBuyBoosterCanvasOpened);
        this.Listen(EventTypes.BUYBOOSTERCANVAS_CLOSED, OnBuyBoosterCanvasClosed);
        this.Listen(EventTypes.RESTART_UI_OPENED, OnPageCovered);
        this.Listen(EventTypes.RESTART_UI_CLOSED, OnPageShown);
    }

    protected override void WhenStarted() => SyncResources();

    protected override void WhenInactive() => MoneyManager.Instance?.MoneyShown -= ShowMoney;

    void OnGameStateChanged(object? parameter)
    {
        if ((parameter as GameStateChangedEParams)?.GameState == GameStates.PLAYING)
            SyncResources();

        FollowState();
    }

    void OnShopFullScreenClosed(object? parameter)
    {
        if (isBuyBoosterPanelActive)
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

    void ShowMoney(float value)
    {
        if (flight is not { IsAlive: true })
            SetMoneyText(value);
    }

    void OnPageCovered(object? parameter) => ShowAbove(true);

    void OnPageShown(object? parameter) => ShowAbove(false);

    /// <summary>The other states leave it as it is.</summary>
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
        moneyUI.Object.SetActive(isShown);
        subCanvas.Order = isShown ? CanvasLayers.ResourceBarOverPopups : CanvasLayers.ResourceBar;
    }

    static long Rounded(float money) => (long)MathF.Round(money, MidpointRounding.AwayFromZero);
}
