using Scripts.Utility;

namespace Quenmarsh.Vellacor.Endless;

partial class CheckpointPrePanel
{
    Particles fireworks;
    CurvedTypewriterText praise;

    protected override void BuildLook()
    {
        popUpCanvasGroup = Kit.Fade(this);
        Picture.Add(Object, new DimmingArt(), "Dimming").Object.Transform.Fill();
        Kit.Rays(Object, Palette.Purple, 900);
        fireworks = Fireworks.Add(Object);
        foreach (var star in fireworks.Object.AllInChildren<Particles>())
            star.PlaysWhenShown = true;

        praise = Object.AddChild("Praise").Add<Label>(label => (label.Style, label.Wraps) = (ButtonArt.Text(170, Palette.Orange), false)).Object.Add<CurvedTypewriterText>();
        Particles.Add(Object, Effects.ConfettiRain with { Duration = 1 }, new Vector3(0, Screen.Height / 2, 0)).PlaysWhenShown = true;
    }
}
