/*
 * Animates the row's coin, count and tick. Appear, React and Complete each return a row of tweens
 * timed in seconds from its start, with callbacks for changes that can't be tweened, such as new
 * text or switching an object on. ResetLook brings all three parts back to rest, with the count
 * shown and the tick hidden.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>A goal on the plaque. When it is reached, its count becomes a tick.</summary>
public sealed partial class ObjectiveTargetRowBar : ObjectiveTargetRowUI
{
    const float AppearScale = 0.55f;
    const float AppearSeconds = 0.32f;
    const float AppearOvershoot = 1.8f;
    const float CountDelaySeconds = 0.07f;
    const float TickExitSeconds = 0.16f;
    const float FinalCountSeconds = 0.55f;
    const float CountExitScale = 0.65f;
    const float CountExitSeconds = 0.16f;
    /// <summary>
    /// At 0.64 s, while the count is still leaving (0.55 to 0.71 s), so that the two overlap.
    /// </summary>
    const float TickAtSecond = FinalCountSeconds + 0.09f;
    const float TickSeconds = 0.38f;
    const float TickStartAngle = 14;
    const int Vibrations = 8;
    const float Elasticity = 0.7f;

    /// <summary>
    /// Read from the object itself, so it turns true only when ShowTick has run.
    /// </summary>
    protected override bool ShowsTick => tick.Object.ActiveSelf;

    public override IPlaced GetVudoImageTransform() => vudoImage;

    protected override void ResetLook()
    {
        vudoImage.Object.Transform.Scale = countText.Object.Transform.Scale = tick.Object.Transform.Scale = Vector3.One;
        tick.Object.Transform.LocalRotation = Quaternion.Identity;
        tick.Object.SetActive(false);
        countText.Object.SetActive(true);
        // Also restores the opacity that a fade may have taken away.
        countText.Color = Palette.Ink;
    }

    protected override Tween Appear(bool hadTick)
    {
        var row = new TweenRow(this);
        // The new goal starts at 0.096 s, before the old tick has finished shrinking at 0.16 s.
        var start = hadTick ? 0.6f * TickExitSeconds : 0;
        if (hadTick)
        {
            // Switched on again because ResetLook hides it, and its exit has to be seen.
            tick.Object.SetActive(true);
            row.Insert(0, tick.ScaleTo(0, TickExitSeconds).With(Ease.InBack)).CallAt(TickExitSeconds, () => tick.Object.SetActive(false));
        }

        // Set at once rather than by the tweens, so nothing shows at full size before its own
        // tween begins.
        vudoImage.Object.Transform.Scale = countText.Object.Transform.Scale = new Vector3(AppearScale);
        countText.Color = Palette.Ink.WithAlpha(0);
        return row
            .Insert(start, vudoImage.ScaleTo(1, AppearSeconds).With(Ease.OutBack, AppearOvershoot))
            .Insert(start + CountDelaySeconds, countText.ScaleTo(1, AppearSeconds).With(Ease.OutBack, AppearOvershoot))
            .Insert(start + CountDelaySeconds, countText.FadeTo(1, 0.7f * AppearSeconds));
    }

    /// <summary>
    /// The number changes 0.07 s after the coin lands, together with its own punch, so that the
    /// count seems to answer the coin.
    /// </summary>
    protected override Tween React(bool hasRisen)
    {
        Particles.PlayOnce(vudoImage, Effects.Landing);
        return new TweenRow(this)
            .Insert(0, PunchCoin())
            .CallAt(CountDelaySeconds, ShowCount)
            .Insert(CountDelaySeconds, PunchCount());
    }

    protected override Tween Complete()
    {
        // The tick is made ready while still hidden: it starts from nothing, turned by 14 degrees,
        // and then grows and straightens.
        tick.Object.Transform.Scale = Vector3.Zero;
        tick.Object.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(TickStartAngle));
        return new TweenRow(this)
            .Insert(0, PunchCount())
            .Insert(0, PunchCoin())
            .Insert(FinalCountSeconds, countText.ScaleTo(CountExitScale, CountExitSeconds).With(Ease.InQuad))
            .Insert(FinalCountSeconds, countText.FadeTo(0, CountExitSeconds))
            .CallAt(FinalCountSeconds + CountExitSeconds, () => countText.Object.SetActive(false))
            .CallAt(TickAtSecond, ShowTick)
            .Insert(TickAtSecond, tick.ScaleTo(1, TickSeconds).With(Ease.OutBack, 2))
            .Insert(TickAtSecond, tick.TurnTo(Vector3.Zero, TickSeconds).With(Ease.OutBack))
            .Insert(TickAtSecond + 0.05f, vudoImage.Punch(0.14f, 0.35f, Vibrations, Elasticity));
    }

    /// <summary>
    /// Called as the tick starts to grow, so that sparkles and sound go with it and not with the
    /// last coin's landing.
    /// </summary>
    void ShowTick()
    {
        tick.Object.SetActive(true);
        Particles.PlayOnce(vudoImage, Effects.Sparkles);
        AudioEnum.TargetVudoCompleted.Raise();
    }

    Tween PunchCoin() => vudoImage.Punch(0.18f, 0.28f, Vibrations, Elasticity);

    Tween PunchCount() => countText.Punch(0.25f, 0.3f, Vibrations, Elasticity);
}
