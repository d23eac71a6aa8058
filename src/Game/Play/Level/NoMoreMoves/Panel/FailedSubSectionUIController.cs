/*
 * Titles and colours the section of a lost level, and on each activation updates the difficulty
 * badge before it raises the fail event.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The level is lost.</summary>
public sealed partial class FailedSubSectionUIController : RestartFailedSectionUI
{
    public override Phrase Title => Texts.Get("NoMoreMoves_LevelFailedFormat", GetSetPlayerDataValues.GetCheckPointRealStage());

    /// <summary>
    /// Normal keeps the base section's colour; the other difficulties bring their own.
    /// </summary>
    public override SKColor Color => LevelType == DDA_LevelDifficultyType.Normal ? base.Color : LevelType.Color();

    static DDA_LevelDifficultyType LevelType => MainPagePlayButtonUIController.GetCurrentLevelDifficultyType();

    protected override void WhenActive()
    {
        base.WhenActive();
        ShowDifficultyTag(LevelType);
        EventTypes.LEVEL_FAIL_HARD.Raise(LevelFailEParams.Now);
    }
}
