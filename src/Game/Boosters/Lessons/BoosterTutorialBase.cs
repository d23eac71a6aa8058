namespace Quenmarsh.Vellacor.Endless;

/// <summary>A panel on which a hand shows, again and again, how a booster is used.</summary>
public abstract class BoosterTutorialBase : CanvasPanelBase
{
    const float BeforeAnimation = 0.3f;

    Tween? opening;

    protected Picture HandUi { get; set; } = null!;

    /// <summary>Where the hand rests, where it points, and where it presses.</summary>
    protected Vector2[] HandMovePositions { get; set; } = [];

    protected Tween? AllAnimSequence { get; set; }

    protected override void WhenActive()
    {
        OpenPopUpSequence();
        opening = Tweens.Later(this, BeforeAnimation, StartAnimation).Unscaled();
    }

    protected override void WhenInactive()
    {
        opening?.Kill();
        KillAllAnimations();
    }

    protected virtual void StartAnimation() { }

    protected virtual void KillAllAnimations() => AllAnimSequence?.Kill();

    protected Tween MoveHand(int position, float seconds) => HandUi.SlideTo(HandMovePositions[position], seconds);
}
