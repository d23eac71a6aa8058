/*
 * Title and colour follow the level: its stage number fills the title, and a known difficulty
 * other than Normal replaces the base colour.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The level is lost.</summary>
public sealed class FailedSubSectionUIController : RestartFailedSectionUI
{
    public override Phrase Title => Texts.Get("NoMoreMoves_LevelFailedFormat", GetSetPlayerDataValues.GetCheckPointRealStage());

    public override SKColor Color => DDAController.Instance is { } difficulty && difficulty.TryGetCurrentLevelDifficultyType(out var type)
        && type != DDA_LevelDifficultyType.Normal ? type.Color() : base.Color;

    protected override void WhenActive()
    {
        base.WhenActive();
        // The soft event came when the board got stuck; the hard one waits until this section is
        // shown.
        EventTypes.LEVEL_FAIL_HARD.Raise(LevelFailEParams.Now);
    }
}
