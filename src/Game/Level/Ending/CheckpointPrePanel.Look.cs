/*
 * Lays out the panel's effects around a prize coin: dimming, light, fireworks, coin, curved praise
 * and confetti, with the parts needed later kept in fields.
 */
using Scripts.Utility;

namespace Quenmarsh.Vellacor.Endless;

partial class CheckpointPrePanel
{
    /// <summary>Where the panel with the reward shows the coin, too.</summary>
    const float PrizePlace = 440;

    SceneObject light;
    Picture coin;
    Particles fireworks;
    CurvedTypewriterText praise;

    protected override void BuildLook()
    {
        popUpCanvasGroup = Kit.Fade(this, outSeconds: 0.06f);
        Picture.Add(Object, new DimmingArt(DimmingArt.UnderRays), "Dimming").Object.Transform.Fill();
        light = Object.AddChild("Light");
        // The same place as the coin's, so that the light stays centred on it; move both together.
        light.Transform.AnchoredPosition = new Vector2(0, PrizePlace);
        Kit.Glory(light);
        fireworks = Fireworks.Add(Object);
        fireworks.Object.Add<Spilling>();
        foreach (var star in fireworks.Object.AllInChildren<Particles>())
            star.PlaysWhenShown = true;

        coin = Kit.Picture(Object, RingedCoinArt.Prize(1));
        coin.Object.Transform.AnchoredPosition = new Vector2(0, PrizePlace);
        // The label is styled first, then the typewriter joins it on the same object; the field
        // holds the typewriter.
        praise = Object.AddChild("Praise").Add<Label>(label => (label.Style, label.Wraps) = (ButtonArt.Text(170, Palette.Orange), false)).Object.Add<CurvedTypewriterText>();
        // Starts half a screen height above the panel's origin, 960 for a height of 1920.
        var confetti = Particles.Add(Object, Effects.ConfettiRain with { Duration = 1 }, new Vector3(0, Screen.Height / 2, 0));
        confetti.PlaysWhenShown = true;
        confetti.Object.Add<Spilling>();
    }
}
