/*
 * Builds the splash page: the backdrop, the arched name, the loading bar and an empty text line.
 * The other half of the class fills the bar and the text, so BuildLook has to run before
 * WhenStarted.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class SplashSceneLoadingBarController
{
    const int CoinOnKeep = 7;

    /// <summary>How far the outer letters of the name hang below the middle ones, for each unit of distance squared.</summary>
    const float Bend = 0.00022f;

    const float Turn = 0.022f;

    static readonly TextStyle nameStyle = new("display", 196, SKColor.Parse("#FFF6B8"))
    {
        LowerColor = SKColor.Parse("#F5A31C"),
        Outline = SKColor.Parse("#6A2A7C"),
        OutlineWidth = 15,
        Depth = 16,
        Spacing = 4,
    };

    ProgressBar loadingBar;
    Label loadingText;

    protected override void BuildLook()
    {
        var page = Canvas.Add("Splash", parent: Object).Object;
        Kit.Castle(page, CoinOnKeep);

        var name = Label.Add(page, "VELLACOR", nameStyle).At(540, 230);
        name.Pose = letter =>
        {
            // Signed distance from the middle of the name. At 300 to the right a letter moves down
            // by 0.00022 * 90000 = 19.8 and turns by 6.6 degrees; at -300 it moves down as far but
            // turns the other way.
            var aside = letter.Bounds.MidX - name.Layout.Width / 2;
            return LetterPose.Around(new SKPoint(letter.Bounds.MidX, letter.Baseline), new SKPoint(0, Bend * aside * aside), degrees: Turn * aside);
        };

        loadingBar = Kit.BackdropBar(page, 640, height: 52).At(220, 1500);
        loadingText = Kit.Heading(page, "", 46).At(540, 1606);
    }
}
