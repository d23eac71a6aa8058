/*
 * Builds the widgets that the controller's other part drives: it moves the bar's share, writes the
 * loading text and shows the explanation during a long wait for the save.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class SplashSceneLoadingBarController
{
    ProgressBar loadingBar;
    Label loadingText;
    SceneObject explanation;

    protected override void BuildLook()
    {
        loadingBar = Kit.BackdropBar(this, 640, height: 52).At(220, 1500);
        loadingText = Kit.Heading(this, "", 46).At(540, 1606);
        explanation = Kit.Picture(this, new PanelArt(860, 190)).At(110, 1670);
        Kit.Sentence(explanation, Texts.Get("Save_WaitsForHeld"), 36).At(40, 20, 780, 150);
        explanation.SetActive(false);
    }
}
