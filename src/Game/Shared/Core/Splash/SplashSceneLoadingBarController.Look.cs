/*
 * BuildLook creates the loading bar and its text, which starts empty, and keeps both in fields.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class SplashSceneLoadingBarController
{
    ProgressBar loadingBar;
    Label loadingText;

    protected override void BuildLook()
    {
        loadingBar = Kit.BackdropBar(this, 640, height: 52).At(220, 1500);
        loadingText = Kit.Heading(this, "", 46).At(540, 1606);
    }
}
