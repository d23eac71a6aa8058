namespace Quenmarsh.Vellacor.Endless;

/// <summary>The reward panel of a completed level. The gold is credited at the claim; the flight to the counter is only visual.</summary>
public sealed partial class CheckPointPanel : QueuedPanel, IMonetizationUITrackable, IBlocksInterstitials
{
    /// <summary>Delays the next popup until play has resumed.</summary>
    const float NextPopupDelaySeconds = 1.5f;

    const int HomeFlightPieces = 10;

    int reward;
    RewardPanelParts parts = null!;
    bool isClaimed;
    Tween? closing;

    public static CheckPointPanel? Instance => The<CheckPointPanel>();

    /// <summary>The number of the level.</summary>
    public int completedRealCheckPointStage { get; set; }

    public override bool IsFullScreen => true;

    public string MonetizationLocation => "level_end";

    static int LevelRewardMultiplier => GlobalVariables.RemoteConfigRecord.AdsSetupRemote.GetEffectiveLevelRewardMultiplier();

    public void SetBadgeText(int number) => levelNumber.Text = $"{number}";

    public void SetRewardValue(float value) => reward = (int)value;

    public void OnClickClaimButton() => Claim(1, PendingRewards.PurchaseName);

    /// <summary>Called when the rewarded ad completes.</summary>
    public void GiveMultipliedReward() => Claim(LevelRewardMultiplier, "check_point_multiplied");

    protected override void WhenCreated() => parts = new RewardPanelParts(tiles, strips);

    protected override void WhenActive()
    {
        closing?.Kill();
        isClaimed = false;
        Refresh();
        AudioEnum.LevelCompleted.Raise();
        coins.CountUp(reward);

        // The panel covers the board by then, so the deferred coin removals can be shown.
        OpenPopUpSequence().OnComplete(static () => GamePlayManager.Instance?.CompleteCheckpointTrimPresentation());
        base.WhenActive();
    }

    /// <summary>Stays in the popup queue a little longer, so that no popup interrupts the first move of the next level.</summary>
    protected override void OnClosed()
    {
        popUpOpenTween?.Kill();
        parts.Hide();
        StageCompleteEventPipelineManager.Instance?.RemoveAsyncActionFromQueue();
        closing = Tweens.Later(this, GetTutorialCloseDelay(GetSetPlayerDataValues.GetCheckPointRealStage()), base.OnClosed);
    }

    /// <summary>At home, PLAY and the events' buttons ignore taps while a popup is in front.</summary>
    void LeaveQueueNow()
    {
        closing?.Kill();
        base.OnClosed();
    }

    /// <summary>No delay before a level that introduces an element, so that its tutorial follows at once.</summary>
    static float GetTutorialCloseDelay(int realStage) =>
        GlobalVariables.RemoteConfigRecord is { IngameElementDeal: true } && InGameElementTutorialSchedule.IntroducesElement(realStage)
            ? 0
            : NextPopupDelaySeconds;

    static void CreditWithHomeFlight(float gold) =>
        MoneyVirtualController.Instance!.SpawnMoneyVirtualOnHomepage(MoneyVirtualController.ScreenCenter, HomeFlightPieces, null, gold, duration: 1);

    /// <summary>Pays once: a second press or a late ad callback is ignored.</summary>
    void Claim(int multiplier, string purchaseName)
    {
        if (isClaimed)
            return;

        isClaimed = true;
        var before = GetSetPlayerDataValues.GetMoney();
        var fliesAtHome = GetSetPlayerDataValues.GetCheckPointRealStage() >= GlobalVariables.RemoteConfigRecord.ForceToMainMenuAfterCheckPoint;
        var paid = PendingRewards.Pay(reward, multiplier, fliesAtHome ? CreditWithHomeFlight : null);
        parts.NotifyClaimed(multiplier);
        reward = 0;

        OnClickCloseButton();
        EventTypes.LEVELUP_PANEL_CLOSED.Raise();
        if (GameStateManager.IsAtHome)
            LeaveQueueNow();

        // The next level's gold counter is active by now.
        if (!fliesAtHome)
            MoneyVirtualController.Instance?.SpawnMoneyAndCountUp(coins.Icon, CoinIcons, before);

        EventManager.Instance?.SendMoneyEvent(purchaseName, ProcessType.Earned, (int)paid, completedRealCheckPointStage);

        // The last save holds only the plain reward as pending.
        if (multiplier > 1)
            SaveLoadController.Instance?.SaveGameData();
    }
}
