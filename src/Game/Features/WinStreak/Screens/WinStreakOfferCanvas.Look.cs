/*
 * Builds the streak's offer popup and opens its rules. BuildLook fills the popup with the scene,
 * the timer, a sentence and the start button, whose tap goes to ContinueClicked. ShowRules is
 * static and uses only InfoPopup, so the ladder screen can call it without an offer canvas.
 */
namespace Quenmarsh.Vellacor.Endless.WinStreak;

partial class WinStreakOfferCanvas
{
    /// <summary>
    /// The callback may be null, as it is when the ladder's info button opens the rules.
    /// </summary>
    public static void ShowRules(Action? onClosed) => InfoPopup.Instance!.Show(Texts.Get("LiveOps_HowItWorks"), StreakColors.Flame,
    [
        new(new Sign(static (length, _) => new FlameClimberArt(1.15f * length)), Texts.Get("WinStreak_RuleWin")),
        new(Sign.Chest(ChestTier.Royal), Texts.Get("WinStreak_RuleGifts")),
        new(new Sign(static (length, _) => new StepPlateArt(0.85f * length, IsShield: true, IsReached: true)), Texts.Get("WinStreak_RuleShield")),
    ], onClosed, backdrop: new DawnSkyArt(Screen.Width, Screen.Height));

    protected override void BuildLook()
    {
        var popup = AddPopup(Texts.Get("WinStreak_Title"), StreakColors.Flame);
        popup.Title.Case = LetterCase.Upper;
        var scene = Kit.Picture(popup.Content, new StreakSceneArt());
        // Placed relative to the scene art's TowerX, so the flame keeps its distance of 190 if the
        // tower moves.
        Kit.Picture(scene, new FlameClimberArt(280)).CentredAt(StreakSceneArt.TowerX - 190, 420)
            .ScaleTo(1.05f, 0.7f).With(Ease.InOutSine).Forever(toAndFro: true);
        WinStreakTimer.Add(popup.Content, Palette.EventPill, height: 60);
        Kit.Sentence(popup.Content, Texts.Get("WinStreak_OfferText"), 40);
        Kit.Button(popup.Content, Texts.Get("WinStreak_Start"), width: 480, height: 142, textSize: 68).Clicked = ContinueClicked;
    }
}
