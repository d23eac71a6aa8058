namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The reward for a completed level. The coins are the player's as soon as he claims them; only their pictures are still on the way to the
/// purse when play goes on.
/// </summary>
public sealed partial class CheckPointPanel : QueuedPanel, IMonetizationUITrackable
{
    /// <summary>The next popup comes when play has begun again.</summary>
    const float BeforeNextPopup = 1.5f;

    int reward;
    int piggyBankReward;
    bool isClaimed;
    Tween? closing;

    public static CheckPointPanel? Instance => The<CheckPointPanel>();

    /// <summary>The number of the level.</summary>
    public int completedRealCheckPointStage { get; set; }

    public override bool IsFullScreen => true;

    public string MonetizationLocation => "level_end";

    static int LevelRewardMultiplier => GlobalVariables.RemoteConfigRecord.AdsSetupRemote.GetEffectiveLevelRewardMultiplier();

    public void SetBadgeText(int number) => Popup!.Title.Text = Texts.Get("Gameplay_LevelFormat", number);

    public void SetRewardValue(float value) => reward = (int)value;

    /// <summary>Goes into the piggy bank, not into the purse.</summary>
    public void SetPiggyBankRewardValue(float value) => piggyBankReward = (int)value;

    public void OnClickClaimButton() => Claim(1, "check_point");

    /// <summary>The player has watched a film for it.</summary>
    public void GiveMultipliedReward() => Claim(LevelRewardMultiplier, "check_point_multiplied");

    protected override void WhenActive()
    {
        closing?.Kill();
        isClaimed = false;
        Refresh();
        AudioEnum.LevelCompleted.Raise();
        coins.CountUp(reward);
        if (GetSetPlayerDataValues.IsPiggyBankFull())
            piggyBank.Amount = Texts.Get("Shop_PiggyBankFull");
        else
            piggyBank.CountUp(piggyBankReward);

        // The panel hides the board by then: what was kept back there may happen.
        OpenPopUpSequence().OnComplete(static () => GamePlayManager.Instance?.CompleteCheckpointTrimPresentation());
        base.WhenActive();
    }

    /// <summary>It counts as open for a moment longer, so that no other popup falls into the new level's first move.</summary>
    protected override void OnClosed()
    {
        popUpOpenTween?.Kill();
        StageCompleteEventPipelineManager.Instance?.RemoveAsyncActionFromQueue();
        closing = Tweens.Later(this, BeforeNextPopup, base.OnClosed);
    }

    /// <summary>A second press, or a film that ends late, gives nothing more.</summary>
    void Claim(int multiplier, string purchaseName)
    {
        if (isClaimed)
            return;

        isClaimed = true;
        var before = GetSetPlayerDataValues.GetMoney();
        var paid = PendingRewards.Pay(reward, multiplier);
        PendingRewards.PayIntoPiggyBank(piggyBankReward, multiplier);
        (reward, piggyBankReward) = (0, 0);

        OnClickCloseButton();
        EventTypes.LEVELUP_PANEL_CLOSED.Raise();

        // By now the page stands on which the coins are counted: the next level's or the home page.
        ResourcePanelUI.Instance?.CollectMoney(coins.Icon, before, CoinIcons);
        EventManager.Instance?.SendMoneyEvent(purchaseName, ProcessType.Earned, (int)paid);
    }
}
