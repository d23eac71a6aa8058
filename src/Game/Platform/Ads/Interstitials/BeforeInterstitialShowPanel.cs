namespace Quenmarsh.Vellacor.Endless;

/// <summary>Announces an interstitial. The ads controller opens and closes it.</summary>
public sealed partial class BeforeInterstitialShowPanel : QueuedPanel
{
    const int FlyingGoldIcons = 15;
    const float RewardDelaySeconds = 0.8f;

    public static BeforeInterstitialShowPanel? Instance => The<BeforeInterstitialShowPanel>();

    public override bool IsFullScreen => true;

    static int Reward => GlobalVariables.RemoteConfigRecord?.AdbreakReward ?? 0;

    /// <summary>Shows or hides the button that pays a little gold for the break.</summary>
    public void ActivationMoneyArea(bool value)
    {
        goldButton.Text = $"+{Reward}";
        goldButton.Object.SetActive(value);
    }

    public void CollectMoney()
    {
        MoneyVirtualController.Instance?.SpawnMoneyVirtualAndSetForCanvas(goldButton, FlyingGoldIcons);
        ActivationMoneyArea(false);
        Tweens.Later(this, RewardDelaySeconds, static () =>
        {
            EventManager.Instance?.SendMoneyEvent("ad_break_reward", ProcessType.Earned, Reward);
            MoneyManager.Instance?.ChangeMoneyAmount(Reward);
        });
    }
}
