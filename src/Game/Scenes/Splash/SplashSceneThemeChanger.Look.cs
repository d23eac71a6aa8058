/*
 * Defines the splash picture's look: a castle, an arched title and the colour profiles for the
 * default and Halloween themes. BuildLook creates both pieces in the default style;
 * ApplyThemeVisuals later restyles the title and tints the castle's pictures, so both fields must
 * be set by then.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class SplashSceneThemeChanger
{
    const int CastleCoinValue = 7;

    /// <summary>How far the title's letters drop, per squared distance from its centre.</summary>
    const float LetterDrop = 0.00022f;

    /// <summary>
    /// Degrees per unit from the centre, close to the slope of the drop curve (about 0.025), so
    /// letters lean along the arch.
    /// </summary>
    const float LetterTiltDegrees = 0.022f;

    static readonly SplashThemeProfile defaultProfile = new(SKColors.White, new("logo", 196, SKColor.Parse("#FFF6B8"))
    {
        LowerColor = SKColor.Parse("#F5A31C"),
        Outline = SKColor.Parse("#6A2A7C"),
        OutlineWidth = 15,
        Depth = 16,
        Spacing = 4,
    });

    /// <summary>
    /// Copies the default title style and replaces three colours; size, outline width, depth and
    /// spacing carry over. Static fields initialise in textual order, so this must stay below
    /// defaultProfile and above themes.
    /// </summary>
    static readonly SplashThemeProfile halloween = new(SKColor.Parse("#9A78C8"), defaultProfile.Name with
    {
        Color = SKColor.Parse("#FFD27A"),
        LowerColor = SKColor.Parse("#FF6A1F"),
        Outline = SKColor.Parse("#2C1245"),
    });

    static readonly (string?, SplashThemeProfile?)[] themes = [("halloween", halloween)];

    SceneObject castle;
    Label name;

    protected override SplashThemeProfile ThemeProfile => defaultProfile;

    protected override IReadOnlyList<(string? ThemeId, SplashThemeProfile? Profile)> ThemeProfiles => themes;

    protected override void BuildLook()
    {
        castle = Kit.Castle(this, CastleCoinValue);
        name = Label.Add(this, "VELLACOR", defaultProfile.Name).At(540, 230);
        name.Pose = letter =>
        {
            // Measured from the title's middle: a letter 300 to the right drops 0.00022 × 90000 =
            // 19.8 and tilts 6.6 degrees, while one 300 to the left drops equally and tilts −6.6.
            var offset = letter.Bounds.MidX - name.Layout.Width / 2;
            return LetterPose.Around(new SKPoint(letter.Bounds.MidX, letter.Baseline), new SKPoint(0, LetterDrop * offset * offset), degrees: LetterTiltDegrees * offset);
        };
    }
}
