/*
 * Builds a warning card with a rocket scene, two chips for stage and score, and a sentence below.
 * CanShow decides from the live race whether there is something to lose; BuildLook creates the
 * labels, which WhenActive then fills, so the labels must exist first.
 */
using Races.RaceCommon.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Warns that giving up loses all points of the stage, when the space race is in streak mode.</summary>
public sealed class SpaceRaceWarning : WarningContent
{
    const float CardHeight = 430;
    const float ChipHeight = 64;

    static readonly SKColor sky = new(0x5B, 0x3F, 0xA8);

    Label stage = null!;
    Label score = null!;
    Label sentence = null!;

    /// <summary>
    /// Needs streak mode, an active run and a player with points; a missing manager, engine or
    /// player gives false.
    /// </summary>
    public override bool CanShow =>
        SpaceRaceManager.Instance is { IsStreakModeActive: true, Engine: { CurrentState: RaceEngineState.Active } race }
        && race.GetPlayer() is { score: > 0 };

    public override SKColor Color => sky;

    protected override void BuildLook()
    {
        Kit.Picture(Object, new IconSceneArt(Width, CardHeight, sky, "rocket")).At(0, 0);
        stage = AddChip(240, 26);
        // Ends 26 from the right edge (196 - 170), matching the left chip's margin.
        score = AddChip(170, Width - 196);
        sentence = Kit.Sentence(Object, size: 44).At(0, CardHeight + 16, Width, Height - CardHeight - 16);
    }

    protected override void WhenActive()
    {
        PunchRestartTitle();
        if (SpaceRaceManager.Instance?.Engine is not { } race)
            return;

        // The index starts at 0, the shown number at 1.
        stage.Text = Texts.Get("Race_Stage_TitleFormat", race.CurrentStageIndex + 1);
        score.Text = $"{MathF.Round(race.GetPlayer()?.score ?? 0)}/{MathF.Round(race.CurrentStageTarget)}";
        sentence.Text = Texts.Get("Race_Space_LoseProgressFormat", Texts.Get("Race_Space_Title"));
    }

    Label AddChip(float width, float x) => Kit.Number(Kit.Chip(Object, width: width, height: ChipHeight).At(x, 24), size: 40);
}
