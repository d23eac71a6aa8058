/*
 * Offers a rewarded ad that doubles the prize, then hides itself.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Doubles the drawn prize for a rewarded ad.</summary>
public sealed class Spin2xMultiplierButton : RewardedAdButtonBase
{
    /// <summary>Called once the prize is doubled.</summary>
    public Action? OnGivingReward2 { get; set; }

    public override string RewardedPlacementName => "Spin2x";

    protected override AdsRewardType RequestRewardType => AdsRewardType.SPIN2X;

    protected override void WhenActive()
    {
        base.WhenActive();
        this.Pop(from: 0.8f);
    }

    protected override void OnRewardedButtonClicked()
    {
        // Ignores taps while the table is changing. Without a game state manager the comparison
        // isn't true either, so the tap goes through.
        if (GameStateManager.Instance?.CheckGameState(GameStates.TABLE_CHANGING) != true)
            base.OnRewardedButtonClicked();
    }

    protected override void OnRewardedCompleted()
    {
        // The prize is doubled before the callback, so listeners see the new amount; hiding comes
        // last, after the base class has finished.
        SpinController.Instance?.GiveReward2x();
        OnGivingReward2?.Invoke();
        base.OnRewardedCompleted();
        Object.SetActive(false);
    }

    protected override void OnRewardedClosed() { }
}
