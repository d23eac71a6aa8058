/*
 * Sets the current win count against the last checkpoint on a card, with the step bar and a
 * sentence below. BuildLook creates the labels without numbers, and WhenActive fills them from the
 * save, so it needs the look to be built first and brings the numbers up to date each time the
 * page becomes active.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>The warning before giving up: the streak falls back to its last shield.</summary>
public sealed class WinstreakSubSectionUIController : WarningContent
{
    const float CardHeight = 430;
    const float PunchStrength = 0.1f;
    const float PunchSeconds = 0.5f;
    const int PunchVibrations = 3;

    Picture flame = null!;
    Label winsText = null!;
    Label checkpointText = null!;
    Label sentence = null!;

    public override bool CanShow => WinStreakEndlessAdapter.Instance!.CanShowWinstreakForLevelEnd();

    public override SKColor Color => StreakColors.Ember;

    protected override void BuildLook()
    {
        var card = Kit.Picture(Object, new StripArt(Width, CardHeight, StreakColors.Ember, HeroX: 160)).At(0, 0);
        flame = Kit.Picture(card, new FlameClimberArt(270, IsWorried: true)).CentredAt(160, 146);
        var now = Kit.Picture(card, new IconArt(Icon.Flame, 190)).CentredAt(410, 130);
        winsText = Kit.Number(now, size: 80, on: StreakColors.OnFlame).At(95, 134, 150);
        Kit.Picture(card, GlyphArt.OnButton(Glyph.Next, 84, StreakColors.Ember)).CentredAt(546, 152);
        var shield = Kit.Picture(card, new StepPlateArt(150, IsShield: true, IsReached: true)).CentredAt(682, 148);
        checkpointText = Kit.Title(shield, size: 66, on: Palette.Green);
        // No CountShown is passed here, since the card takes its count from the save.
        card.Object.AddChild("Steps").At(96, 346, Width - 2 * 96, 0).Add<WinStreakLevelEndUI>();
        sentence = Kit.Sentence(Object, size: 40).At(Width / 2, CardHeight + 76, Width);
    }

    protected override void WhenActive()
    {
        var save = SaveLoadController.Instance!;
        var (wins, checkpoint) = (save.GetWinCount(), save.GetLastCheckpoint());
        (winsText.Text, checkpointText.Text) = ($"{wins}", $"{checkpoint}");
        // Only wins above the checkpoint are at stake: 17 wins with a checkpoint at 16 give the
        // warning with both numbers, 16 with 16 the safe text.
        sentence.Text = wins > checkpoint ? Texts.Get("WinStreak_WarningFormat", wins, checkpoint) : Texts.Get("WinStreak_WarningSafe");
        // Hiding the page can cut a punch off midway, so the flame returns to full size before the
        // next one.
        flame.Object.Transform.Scale = Vector3.One;
        flame.Punch(PunchStrength, PunchSeconds, PunchVibrations).UntilHidden();
        PunchRestartTitle();
    }
}
