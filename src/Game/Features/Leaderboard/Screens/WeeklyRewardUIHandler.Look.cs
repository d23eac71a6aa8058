/*
 * Builds the labels, prize icon and claim button of the week result page, then fills them for a
 * finished week. BuildLook creates the controls, and ShowResult, which RefreshRewardStatus calls,
 * only writes into them, so the look must be built first. A tap on the button goes to ClaimReward.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

partial class WeeklyRewardUIHandler
{
    const string EmptyRankText = "---";

    Group group;
    WeeklyRewardFakeRankingUI standings;
    Label rankText;
    Picture rewardIcon;
    Label rewardAmountText;

    public CandyButton ClaimButton { get; private set; }

    protected override void BuildLook()
    {
        group = Object.Add<Group>();
        Kit.Number(this, Texts.Get("Leaderboard_WeeklyEnded"), 54).At(540, 994, 940).Style = new("display", 54, Palette.Ink);
        standings = Object.AddChild("Standings").At(0, 1042, Screen.Width, 0).Add<WeeklyRewardFakeRankingUI>();

        var rankCell = AddCell(Texts.Get("Leaderboard_YourRank"), 56);
        rankText = Kit.Number(rankCell, size: 58, on: ArenaArt.Night).At(370, 44, 170);
        var rewardCell = AddCell(Texts.Get("Leaderboard_Reward"), 552);
        rewardIcon = Kit.Picture(rewardCell, new IconArt(Icon.Coin, 60)).CentredAt(264, 44);
        rewardAmountText = Kit.Number(rewardCell, size: 52, on: ArenaArt.Night).At(374, 44, 150);

        ClaimButton = Kit.Button(this, Texts.Get("Leaderboard_Continue"), width: 480).CentredAt(540, 1626);
        ClaimButton.Label.Case = LetterCase.Upper;
        ClaimButton.Clicked = ClaimReward;
    }

    Picture AddCell(Phrase title, float x)
    {
        var cell = Kit.Chip(this, SKColor.Parse("#6A45B8"), 472, 88).At(x, 1448);
        Kit.Number(cell, title, 38).Aligned(TextAlign.Left).At(36, 44, 190);
        return cell;
    }

    void ShowResult(int rank, List<ItemReward> rewards)
    {
        // Adds up the money rewards, so entries of 100 and 50 show as 150. Without gold the first
        // reward is shown, and an empty list falls back to this zero item, which reads "0".
        var gold = new ItemReward(ItemName.money, rewards.Where(static reward => reward.Item == ItemName.money).Sum(static reward => reward.Amount));
        var shown = gold.Amount > 0 ? gold : rewards.FirstOrDefault(gold);
        rankText.Text = rank < 1 ? EmptyRankText : $"#{rank}";
        rewardIcon.Art = shown.Icon.At(60, Palette.Purple);
        rewardAmountText.Text = shown.Amount > 0 ? shown.AmountText : "0";
        // Depends on the number of rewards, not on the amount shown, so a week without a prize
        // offers Continue.
        ClaimButton.Text = Texts.Get(rewards.Count > 0 ? "Leaderboard_Claim_Capitalized" : "Leaderboard_Continue");
    }
}
