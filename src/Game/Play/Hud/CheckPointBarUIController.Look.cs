/*
 * Creates the bar and empties it through Show, so that its share and percentage agree from the
 * start; badgeText may be null.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class CheckPointBarUIController
{
    ProgressBar bar;

    /// <summary>The level title shown above the bar.</summary>
    public Label? badgeText { get; set; }

    static SKColor ColorOf(DDA_LevelDifficultyType type) => type.ColorOr(Palette.Green);

    protected override void BuildLook()
    {
        bar = Kit.BackdropBar(Object, 400, height: 30);
        Show(0);
    }
}
