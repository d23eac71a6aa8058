/*
 * Shows the result of a week and passes the claim on to a callback. BuildLook creates the
 * controls, and Setup fills them and keeps the callback, so Setup needs the look to be built. A
 * click on the button goes to OnClaimClicked, which runs the callback and closes the popup or
 * stays open by its answer.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Leaderboard;

/// <summary>The player's rank and prize in a finished week, and the button that claims it. <see cref="WeeklyResultUI"/> opens it.</summary>
public sealed class RewardPopup : QueuedPanel
{
    const int Medals = 3;
    const float SceneWidth = 812;
    const float SceneHeight = 380;
    const float AvatarLength = 220;

    Func<bool>? claim;
    RankMedal medal = null!;
    Label rankText = null!;
    RewardRow rewardsContainer = null!;
    CandyButton claimButton = null!;

    public static RewardPopup? Instance => The<RewardPopup>();

    /// <param name="rank">Below 1 if the player isn't on the board.</param>
    /// <param name="onClaim">Returns false if the prize can't be paid now; then the popup stays open.</param>
    public void Setup(int rank, List<ItemReward> rewards, Func<bool> onClaim)
    {
        claim = onClaim;
        var isOnPodium = rank is >= 1 and <= Medals;
        // Without rewards the title is the week's end, even for rank 1. With rewards, ranks 1 to 3
        // are congratulated and others get the plainer praise.
        Popup!.Title.Text = Texts.Get(rewards.Count == 0 ? "Leaderboard_WeekEnded" : isOnPodium ? "Reward_CongratulationsTitle" : "Leaderboard_GoodJob");
        medal.Object.SetActive(isOnPodium);
        medal.Rank = rank;
        rankText.Text = rank < 1 ? Texts.Get("Leaderboard_NotRanked") : Texts.Get("Leaderboard_RankFormat", rank);
        rewardsContainer.Object.SetActive(rewards.Count > 0);
        rewardsContainer.Show(rewards);
        claimButton.Text = Texts.Get(rewards.Count > 0 ? "Leaderboard_Claim_Capitalized" : "Leaderboard_Continue");
    }

    public void OnClaimClicked()
    {
        // Only an explicit false keeps the popup open. If no callback has been set the result is
        // null, which isn't equal to false, so the popup closes.
        if (claim?.Invoke() == false)
            claimButton.Refuse();
        else
            ChangeActivation(false);
    }

    protected override void BuildLook()
    {
        var popup = AddPopup(Texts.Get("Leaderboard_WeekEnded"), Palette.Orange);
        var scene = Kit.Picture(popup.Content, new IconSceneArt(SceneWidth, SceneHeight, Palette.Purple, null));
        ProfileAvatarViewer.Add(scene, AvatarLength, isPlayer: true).CentredAt(SceneWidth / 2, SceneHeight / 2 - 10);
        // Lies near the avatar's upper left corner, at x (812 - 220) / 2 = 296 and y (380 - 220) /
        // 2 = 80. It is added after the avatar.
        medal = Kit.Medal(scene, 1, 120).CentredAt((SceneWidth - AvatarLength) / 2, (SceneHeight - AvatarLength) / 2);
        rankText = Kit.Number(popup.Content, size: 64);
        rankText.Style = new("display", 64, Palette.Ink);
        rewardsContainer = RewardRow.Add(popup.Content);
        claimButton = Kit.Button(popup.Content, Texts.Get("Leaderboard_Claim_Capitalized"));
        claimButton.Label.Case = LetterCase.Upper;
        claimButton.Clicked = OnClaimClicked;
    }
}
