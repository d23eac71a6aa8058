namespace Quenmarsh.Vellacor.Endless;

/// <summary>Gives the reward of a completed level several times for watching a short film, so many times a day.</summary>
public sealed class CheckPointRewardMultiplierRewardedButton : RewardedAdButtonBase
{
    /// <summary>The film was watched.</summary>
    public Action? OnRewardedCompleteAction { get; set; }

    /// <summary>The film is over, whatever came of it.</summary>
    public Action? OnRewardedClosedAction { get; set; }

    public override string RewardedPlacementName => "LevelCompleteMultiplier";

    protected override AdsRewardType RequestRewardType => AdsRewardType.COINOPEN3XREWARD;

    /// <summary>Are there films, and has the player one left for today?</summary>
    public static bool CanShowByRVCap() => IAds.Current.IsAvailable && RVCapControllerForLevelCompleteReward.Instance?.IsEmpty() == false;

    protected override void OnRewardedButtonClicked()
    {
        if (GameStateManager.Instance?.CheckGameState(GameStates.TABLE_CHANGING) == false)
            base.OnRewardedButtonClicked();
    }

    protected override void OnRewardedCompleted()
    {
        RVCapControllerForLevelCompleteReward.Instance?.ClaimReward();
        base.OnRewardedCompleted();
        OnRewardedCompleteAction?.Invoke();
        GlobalVariables.GameData.Player.LevelEnd2xCount++;
    }

    protected override void OnRewardedClosed() => OnRewardedClosedAction?.Invoke();
}
