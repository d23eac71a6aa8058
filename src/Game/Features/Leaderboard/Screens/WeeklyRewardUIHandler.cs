using Scripts.Popups;
using Quenmarsh.Leaderboard;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>The result of a finished week: the final standings around the player, their rank and prize, and the button that claims it.</summary>
public sealed partial class WeeklyRewardUIHandler : Component
{
    const float IntroSeconds = 0.24f;
    const float IntroScale = 0.96f;
    const float PulseScale = 1.045f;
    const float PulseSeconds = 0.62f;

    WeeklyResult? result;

    /// <summary>True from the tap until the reward popup is done.</summary>
    public bool IsClaimInProgress { get; private set; }

    /// <summary>Called when the new week can be shown.</summary>
    public Action? ClaimEnded { get; set; }

    public void RefreshRewardStatus()
    {
        if (IsClaimInProgress || LeaderboardManager.Instance!.CheckWeeklyReward() is not { } finished)
            return;

        result = finished;
        ShowResult(finished.Rank, finished.Config?.ToItems() ?? []);
        standings.PopulateFakeRanking(finished.Board);
        if (finished.Rank >= 1)
            LeaderboardAnalytics.TrySendWeeklyCompletedEventWithResolvedRank(finished.Rank, "WeeklyRewardUI");
    }

    public void ClaimReward()
    {
        if (IsClaimInProgress || result is null)
            return;

        IsClaimInProgress = true;
        if (!WeeklyRewardClaim.Instance!.TryClaim(result))
        {
            IsClaimInProgress = false;
            if (LeaderboardManager.Instance!.HasPendingWeeklyReward)
                ClaimButton.Refuse();
            else
                ClaimEnded?.Invoke();
        }
        else if (result.Config?.ToItems() is { Count: > 0 } rewards)
        {
            ShowPaid(rewards);
        }
        else
        {
            EndClaim();
        }
    }

    protected override void WhenActive()
    {
        RefreshRewardStatus();
        (group.Alpha, Object.Transform.Scale, ClaimButton.Object.Transform.Scale) = (0, new Vector3(IntroScale), Vector3.One);
        group.FadeTo(1, IntroSeconds).Unscaled();
        this.ScaleTo(1, IntroSeconds).With(Ease.OutBack).Unscaled();
        ClaimButton.ScaleTo(PulseScale, PulseSeconds).With(Ease.InOutSine).After(IntroSeconds).Forever(toAndFro: true).Unscaled().UntilHidden();
    }

    protected override void WhenInactive() => (IsClaimInProgress, result) = (false, null);

    /// <summary>The page has shown the prize beside CLAIM, so the popup asks for no second tap. Nothing flies, as the page covers the counters. The page owns no action in the home pipeline, so none is released.</summary>
    void ShowPaid(List<ItemReward> rewards)
    {
        GiveRewardPopUpRegistry.SetRewardPopUp(new GiveRewardPopupRewardsSO
        {
            Rewards = [.. rewards],
            OnCompleted = EndClaim,
            IsClaimed = true,
            ChangeMoneyAmount = false,
            SuppressFlyAnimation = true,
            ClaimSavedRewardsOnDraw = false,
            DisableRewardPersistence = true,
            ShouldRemovePipelineAction = false,
        });
        PopupActionController.ShowGiveRewardPopup();
    }

    void EndClaim()
    {
        if (!IsClaimInProgress)
            return;

        IsClaimInProgress = false;
        ClaimEnded?.Invoke();
    }
}
