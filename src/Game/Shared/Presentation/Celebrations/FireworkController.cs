/*
 * Shows a burst of fireworks with a sound and a fading glow, then hides it by timer. BuildLook
 * prepares everything on a hidden child object, StartFireworks turns that child on, and StopCamera
 * turns it off.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Fireworks over the page, for the result screens of live events.</summary>
public sealed class FireworkController : Component
{
    const float FlashHoldSeconds = 1;
    const float FlashFadeSeconds = 0.5f;
    const float VisibleSeconds = 3.5f;

    SceneObject display = null!;
    Particles fireworks = null!;
    Group flash = null!;
    Tween? stop;

    public bool IsShowing => display.ActiveSelf;

    public void StartFireworks()
    {
        display.SetActive(true);
        AudioEnum.LiveOpsCofettiEffectStarted.Raise();
        fireworks.Restart();
        // A repeated start must drop the old fade, or it would go on dimming the new flash.
        Tweens.KillOf(flash);
        flash.Alpha = 1;
        flash.FadeTo(0, FlashFadeSeconds).After(FlashHoldSeconds).UntilHidden();
        // Likewise, the timer of an earlier start would hide this show too soon.
        stop?.Kill();
        stop = Tweens.Later(this, VisibleSeconds, StopCamera).Unscaled();
    }

    /// <summary>Hides the fireworks at once.</summary>
    public void StopCamera() => display.SetActive(false);

    protected override void BuildLook()
    {
        display = Object.AddChild("Display");
        display.SetActive(false);
        flash = Kit.Glow(display, 620, Palette.Glow.Fade(0.35f), edge: 0.1f).Object.Add<Group>();
        fireworks = Fireworks.Add(display);
    }

    protected override void WhenInactive()
    {
        stop?.Kill();
        // Keeps the display from reappearing when the component's object is activated again.
        StopCamera();
    }
}
