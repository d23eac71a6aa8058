/*
 * Covers the screen with a backdrop that catches touches meant for the level beneath, and creates
 * the text and bar that EachFrame updates.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class GameSceneLoadingCanvas
{
    ProgressBar loadingBar;

    public Label LoadingText { get; private set; }

    protected override void BuildLook()
    {
        Kit.Picture(Object, new BackdropArt(Screen.Width, Screen.Height)).CatchesTouches = true;
        Kit.Picture(Object, new CoinFanArt(4, 2, 3, 320)).CentredAt(540, 780);
        LoadingText = Kit.Heading(Object, size: 60).At(540, 1050);
        loadingBar = Kit.BackdropBar(Object, 640).CentredAt(540, 1140);
    }
}
