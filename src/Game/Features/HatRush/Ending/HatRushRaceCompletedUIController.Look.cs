/*
 * Builds the widgets of the result page and fills in what depends on the outcome. BuildLook has to
 * run before OnOpened, which fills the standings and the prize and then calls ShowResult with the
 * rank and whether the prize is visible. The continue button raises the event on which the race is
 * paid or closed.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.HatRush;

partial class HatRushRaceCompletedUIController
{
    /// <summary>
    /// Leaves 25 units above the continue button, whose top edge is at 1816 - 142 / 2 = 1745.
    /// </summary>
    const float ListBottom = 1720;
    const float TextWidth = 600;

    HatRushPlayPanelOrderUI standings;
    RankPrize prize;
    Picture consolationHat;
    Label rankText;
    Label headline;
    Label description;
    CandyButton continueButton;
    FireworkController firework;

    protected override void BuildLook()
    {
        base.BuildLook();
        TimeChip.Text = Texts.Get("HatRush_Finished");
        var badge = Kit.Picture(Board, new ButtonArt(156, 150, Palette.Gold)).CentredAt(114, BoardHeight / 2);
        rankText = Kit.Number(badge, size: 92, on: Palette.Gold.Dark(0.62f)).At(78, 68);
        headline = Kit.Heading(Board, size: 58, on: Palette.Purple).At(BoardWidth / 2, 58, TextWidth);
        headline.Case = LetterCase.Upper;
        description = Kit.Sentence(Board, size: 36, color: SKColors.White).At((BoardWidth - TextWidth) / 2, 96, TextWidth, 100);
        Kit.Glow(Board, 104, Palette.Glow).CentredAt(BoardWidth - 114, BoardHeight / 2);
        prize = RankPrize.Add(Board, 150, HatRushPlayPanelOrderUI.RewardsOf).CentredAt(BoardWidth - 114, BoardHeight / 2);
        // Shares its place with the prize, so ShowResult must show it only when there is no prize.
        consolationHat = Kit.Picture(Board, new HatArt(140, Palette.Pink, Palette.Gold, Turn: 14)).CentredAt(BoardWidth - 114, BoardHeight / 2);
        standings = HatRushPlayPanelOrderUI.Add(Body, SheetTop, ListBottom);
        continueButton = Kit.Button(Body, default(Phrase), width: 560, height: 142, textSize: 72).CentredAt(Screen.Width / 2, 1816);
        continueButton.Clicked = OnClickContinueButton;
        firework = Object.AddChild("Fireworks").Add<FireworkController>();
        firework.Object.SiblingIndex = Show.Object.SiblingIndex + 1;
    }

    /// <summary>
    /// The caller takes isRewarded from the prize's visibility, not from LastWinningRank, so a
    /// consolation prize below rank 10 also gets the congratulations and the claim button.
    /// </summary>
    void ShowResult(int rank, bool isRewarded)
    {
        Show.IsWorried = !isRewarded;
        consolationHat.Object.SetActive(!isRewarded);
        rankText.Text = $"{rank}";
        headline.Text = Texts.Get(isRewarded ? "LiveOps_Congratulations" : "HatRush_RaceOver");
        description.Text = Texts.Get(isRewarded ? "HatRush_ResultWonFormat" : "HatRush_ResultLostFormat", rank.ToLocalizedOrdinal());
        continueButton.Text = Texts.Get(isRewarded ? "Race_Claim" : "Race_Continue");
    }
}
