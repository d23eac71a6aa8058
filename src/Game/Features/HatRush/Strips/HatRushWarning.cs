/*
 * Builds a card with a worried rabbit, two tumbling hats and the draining multiplier, and a
 * sentence below it. The multiplier strip starts its own loop when it becomes active, so
 * WhenActive here only fills in the sentence and punches the title.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>Warns that giving up loses the multiplier.</summary>
public sealed class HatRushWarning : WarningContent
{
    const float CardHeight = 430;

    Label sentence = null!;

    public override bool CanShow => HatRushController.Instance?.CanShowHatRushAreYouSureForExit() == true;

    public override SKColor Color => HatRushColors.Violet;

    protected override void BuildLook()
    {
        Kit.Picture(Object, new OfferArt(Width, CardHeight, HatRushColors.Violet)).At(0, 0);
        Kit.Glow(Object, 170, Palette.Glow.Fade(0.5f)).CentredAt(Width / 2, 170);
        Kit.Picture(Object, new MagicRabbitArt(350, IsWorried: true)).CentredAt(Width / 2, 146);
        Kit.Picture(Object, new HatArt(120, Palette.Red, Palette.Gold, Turn: -50)).CentredAt(150, 130);
        Kit.Picture(Object, new HatArt(110, Palette.Green, Palette.Gold, Turn: 125)).CentredAt(Width - 146, 180);
        Object.AddChild("Multiplier").Add<HatRushMultiplierOnFail>().CentredAt(Width / 2, CardHeight - 66);
        // Takes the room left under the card after a gap of 16, so it starts at 446 and ends at
        // the content's lower edge.
        sentence = Kit.Sentence(Object, size: 40).At(0, CardHeight + 16, Width, Height - CardHeight - 16);
    }

    protected override void WhenActive()
    {
        sentence.Text = Texts.Get("HatRush_LoseMultiplierFormat", HatRushController.Instance!.GetMultiplierValue());
        PunchRestartTitle();
    }
}
