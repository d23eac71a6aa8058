/*
 * Fills a warning with the stage, the streak and a sentence on what giving up means. BuildLook
 * creates the card and empty labels, and WhenActive reads the manager's progress into them each
 * time the warning appears. CanShow has to be true first, as WhenActive relies on a manager being
 * there.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.AncientAdventure;

/// <summary>The warning before giving up: the player falls into the water and starts the stage again.</summary>
public sealed class AncientAdventureWarning : WarningContent
{
    const float CardHeight = 430;

    Label stageText = null!;
    Label streakText = null!;
    Label sentence = null!;
    Picture guardian = null!;

    /// <summary>
    /// Without a manager the comparison is with null, which gives false.
    /// </summary>
    public override bool CanShow => AncientAdventureManager.Instance?.IsStageRunning() == true;

    public override SKColor Color => Temple.Jungle;

    protected override void BuildLook()
    {
        var card = Kit.Picture(Object, new StripArt(Width, CardHeight, Temple.Jungle, HeroX: 210)).At(0, 0);
        guardian = Kit.Picture(card, new GuardianArt(0.84f)).CentredAt(210, 216);
        stageText = Kit.Title(card, size: 66, on: Temple.Jungle).At(590, 110, 380);
        var plate = Kit.Picture(card, new GoldRimArt(330, 150)).CentredAt(590, 258);
        streakText = Kit.Title(plate, size: 96, on: Temple.Deep);
        sentence = Kit.Sentence(Object, size: 40).At(Width / 2, CardHeight + 76, Width);
    }

    protected override void WhenActive()
    {
        var progress = AncientAdventureManager.Instance!.Progress;
        var (streak, target) = (progress.CurrentStreakCount, progress.TargetStreakCount);
        stageText.Text = Texts.Get("AncientAdventure_StageFormat", progress.CurrentStageIndex + 1);
        // Caps the streak for display only: 9 wins with a target of 7 read "7 / 7".
        streakText.Text = $"{Math.Min(streak, target)} / {target}";
        // Completion is checked first, since a finished stage would usually match the streak test
        // too. Streaks of 0 and 1 share the sentence without a number.
        sentence.Text = progress.IsCurrentStageComplete ? Texts.Get("AncientAdventure_WarningSafe")
            : streak > 1 ? Texts.Get("AncientAdventure_WarningFormat", streak)
            : Texts.Get("AncientAdventure_Warning");
        // A punch that was cut short may have left another scale, on which the new one would
        // build.
        guardian.Object.Transform.Scale = Vector3.One;
        guardian.Punch(0.08f, 0.5f, vibrations: 3).UntilHidden();
        PunchRestartTitle();
    }
}
