namespace Quenmarsh.Vellacor.Endless;

partial class SplashSceneLoadingBarController
{
    static readonly (int Value, float X, float Y, float Size)[] coins =
        [(6, 300, 640, 260), (4, 780, 640, 260), (5, 420, 560, 320), (1, 660, 560, 320), (7, 540, 690, 420)];

    ProgressBar loadingBar;
    Label loadingText;

    protected override void BuildLook()
    {
        var page = Canvas.Add("Splash", parent: Object).Object;
        Kit.Picture(page, new BackdropArt(Screen.Width, Screen.Height));
        foreach (var (value, x, y, size) in coins)
            Kit.Picture(page, new CoinArt(value, size / 2)).CentredAt(x, y);

        Kit.Title(page, "VELLACOR", 168, Palette.Orange).At(540, 1080);
        loadingBar = Kit.BackdropBar(page, 640).At(220, 1560);
        loadingText = Kit.Heading(page, "", 44).At(540, 1660);
    }
}
