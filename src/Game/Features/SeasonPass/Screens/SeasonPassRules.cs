using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.SeasonPass;

/// <summary>How the season pass works. The first start leads through it, later the "i" of the track.</summary>
public static class SeasonPassRules
{
    public static void Show(Action? onClosed = null) => InfoPopup.Instance!.Show(Texts.Get("LiveOps_HowItWorks"), TreasuryColors.Violet,
    [
        Step(SeasonScene.Keys, Texts.Get("SeasonPass_RuleKeys")),
        Step(SeasonScene.Stairs, Texts.Get("SeasonPass_RuleSteps")),
        Step(SeasonScene.Pass, Texts.Get("SeasonPass_ActivateFormat", SeasonPassManager.ThemeName)),
        Step(SeasonScene.Bank, Texts.Get("SeasonPass_RuleBank")),
    ], onClosed, backdrop: new TreasuryArt(TreasuryView.Rules, SeasonPassManager.CurrentTheme));

    static InfoStep Step(SeasonScene scene, Phrase sentence) => new(new SeasonSceneArt(scene, SeasonPassManager.CurrentTheme), sentence);
}
