namespace Quenmarsh.Vellacor.Endless;

/// <summary>An optional panel that shows a paid daily reward before it flies. It is off unless <see cref="onlyWhenHomepageActive"/> is cleared.</summary>
public sealed class DailyBonusRewardPanelHandler : Component
{
    const string PipelineActionId = "DailyReward";
    const float CallbackDelaySeconds = 1;
    const float OpenSeconds = 0.4f;
    const float RewardPunchScale = 0.15f;
    const int GoldFlyCount = 8;

    public bool onlyWhenHomepageActive = true;

    /// <summary>False skips the panel and only flies the reward.</summary>
    public bool showRewardCompletedPanel = true;

    PopupSheet? rewardCompletedPanel;
    RewardTile tile = null!;
    ItemReward pendingReward;
    Action? pendingRewardCallback;

    public bool IsHandlerActive => !onlyWhenHomepageActive;

    /// <summary>Returns true if the handler took the reward; it then calls back a second after the flight starts.</summary>
    public bool TryShowRewardPanel(ItemReward reward, Action callback)
    {
        if (!IsHandlerActive)
            return false;

        (pendingReward, pendingRewardCallback) = (reward, callback);
        TheCreated<MainPageUIController>()?.ActivateRewardCanvasSortingOrder();
        if (showRewardCompletedPanel)
            OpenPanel();
        else
            PlayDirectly();

        return true;
    }

    public void OnClickContinueButton()
    {
        if (rewardCompletedPanel is not { Object.ActiveSelf: true })
            return;

        PlayRewardAnimation(tile);
        rewardCompletedPanel.Object.SetActive(false);
    }

    /// <summary>Closing the screen must not swallow the reports of a paid reward.</summary>
    protected override void WhenInactive()
    {
        rewardCompletedPanel?.Object.SetActive(false);
        pendingRewardCallback?.Invoke();
        pendingRewardCallback = null;
        if (IsHandlerActive)
            TheCreated<MainPageUIController>()?.DeactivateRewardCanvasSortingOrder();
    }

    void OpenPanel()
    {
        rewardCompletedPanel ??= BuildPanel();
        rewardCompletedPanel.Object.SetActive(true);
        tile.Sign = pendingReward.Icon;
        tile.Amount = pendingReward.IsHeart ? Texts.Get("DailyBonus_MinutesFormat", pendingReward.Amount / 60) : $"{pendingReward.Amount}";
        tile.Icon.Punch(RewardPunchScale, 0.3f, vibrations: 5, elasticity: 0.5f).After(OpenSeconds);
    }

    PopupSheet BuildPanel()
    {
        var panel = Kit.Popup(Object, Texts.Get("LiveOps_Congratulations"), Palette.Orange, closes: false);
        panel.Celebrate();
        Kit.Picture(panel.Prize, new CuckooArt(420));
        tile = Kit.RewardTile(panel.Content, Icon.Coin, "", width: 300);
        Kit.Button(panel.Content, Texts.Get("System_Continue"), width: 480, height: 142).Clicked = OnClickContinueButton;
        return panel;
    }

    /// <summary>Holds the home pipeline while the reward flies.</summary>
    void PlayDirectly()
    {
        var hold = new MainPageEventPipelineAction(null, OfferPriorities.DailyRewardPriority, PipelineActionId, forced: true);
        MainPageEventPipelineManager.Instance?.AddAsyncActionToQueue(hold);
        Tweens.Later(this, CallbackDelaySeconds, () => MainPageEventPipelineManager.Instance?.RemoveOwnedAsyncAction(hold)).Unscaled();
        PlayRewardAnimation(this);
    }

    void PlayRewardAnimation(IPlaced from)
    {
        DailyBonusUIController.FlyReward(pendingReward, from, GoldFlyCount, playsGoldSound: true);
        var callback = pendingRewardCallback;
        pendingRewardCallback = null;
        Tweens.Later(this, CallbackDelaySeconds, () => callback?.Invoke()).Unscaled();
    }
}
