using GiftBox.Common;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Leaderboard;

namespace Quenmarsh.Leaderboard;

/// <summary>Tells that the weekly contest has ended, and leads to the <see cref="RewardPopup"/>. Only the developer panel opens it.</summary>
public sealed class WeeklyResultUI : QueuedPanel
{
    Label statusText = null!;
    CandyButton claimButton = null!;

    public static WeeklyResultUI? Instance => The<WeeklyResultUI>();

    /// <summary>Shows it if a finished week waits for its claim.</summary>
    public static void Open()
    {
        if (LeaderboardManager.Instance!.HasPendingWeeklyReward)
            UIShowController.Instance?.AddOffer(Instance!, Instance!.Priority, showNow: true);
        else
            DeveloperLog.Skipped("No finished week waits for its claim.");
    }

    /// <summary>Also when it comes back because the reward popup was closed without a claim.</summary>
    public override void ShowOffer()
    {
        base.ShowOffer();
        RefreshState();
    }

    public void RefreshState()
    {
        if (!LeaderboardManager.Instance!.HasPendingWeeklyReward)
        {
            CloseWidget();
            return;
        }

        popUpCanvasGroup.Alpha = 1;
        claimButton.Interactable = true;
        statusText.Text = Texts.Get("Leaderboard_WeeklyEnded");
    }

    public void OnWidgetClicked()
    {
        claimButton.Interactable = false;
        statusText.Text = Texts.Get("Leaderboard_CheckingResults");
        if (LeaderboardManager.Instance!.CheckWeeklyReward() is not { } result)
            return;

        // Two dimmings would be too dark.
        popUpCanvasGroup.Alpha = 0;
        var popup = RewardPopup.Instance!;
        UIShowController.Instance?.AddOffer(popup, popup.Priority, showNow: true);
        popup.Setup(result.Rank, result.Config?.ToItems() ?? [], () => TryClaim(result));
    }

    public void CloseWidget() => ChangeActivation(false);

    protected override void BuildLook()
    {
        var popup = AddPopup(Texts.Get("Leaderboard_WeeklyTitle"), Palette.Orange);
        Kit.Picture(popup.Content, new IconSceneArt(812, 380, Palette.Purple, "trophy"));
        statusText = Kit.Sentence(popup.Content, size: 46);
        claimButton = Kit.Button(popup.Content, Texts.Get("Leaderboard_Claim_Capitalized"));
        claimButton.Clicked = OnWidgetClicked;
    }

    /// <summary>Returns false if the week still waits, as it can't be paid now.</summary>
    bool TryClaim(WeeklyResult result)
    {
        var isPaid = WeeklyRewardClaim.Instance!.TryClaim(result);
        if (!isPaid && LeaderboardManager.Instance!.HasPendingWeeklyReward)
            return false;

        CloseWidget();
        if (isPaid && result.Config?.ToItems() is { Count: > 0 } rewards)
            GiveRewardPopup.FlyGranted(rewards);

        return true;
    }
}
