/*
 * Draws a goal as a two-faced card and builds the tweens that ObjectiveTargetRowUI asks for. The
 * base class decides when each one runs and can kill or finish it. ResetLook undoes what Appear
 * and Complete leave behind, so a card that has vanished can carry another goal.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>A goal on a card of its own. When it is reached, the card flips and vanishes.</summary>
public sealed partial class ObjectiveTargetRowFlipCard : ObjectiveTargetRowUI
{
    const float AppearScale = 0.6f;
    const float AppearSeconds = 0.35f;
    const float HoldSeconds = 0.35f;
    const float CheckmarkSeconds = 0.3f;
    const float SwellScale = 1.25f;
    const float SwellSeconds = 0.35f;
    const float WobbleAngle = 15;
    const int HalfTurns = 3;
    const float HalfTurnSeconds = 0.22f;
    const float ShrinkSeconds = 0.3f;

    public override IPlaced GetVudoImageTransform() => vudoImage;

    /// <summary>
    /// A finished card is left at scale 0, turned and ticked, and a killed tween may stop at any
    /// value, so scale, tick, count and angle are all set again.
    /// </summary>
    protected override void ResetLook()
    {
        background.Object.Transform.Scale = checkmark.Object.Transform.Scale = Vector3.One;
        checkmark.Object.SetActive(false);
        countText.Object.SetActive(true);
        Flip(0);
    }

    protected override Tween Appear(bool hadTick)
    {
        background.Object.Transform.Scale = new Vector3(AppearScale);
        return background.ScaleTo(1, AppearSeconds).With(Ease.OutBack, 1.7f);
    }

    protected override Tween React(bool hasRisen)
    {
        ShowCount();
        if (hasRisen)
            Particles.PlayOnce(vudoImage, Effects.Landing);

        return background.Punch(0.2f, 0.25f, vibrations: 6, elasticity: 0.75f);
    }

    protected override Tween Complete()
    {
        // ShowCheckmark activates the tick just before its scale tween begins; at full size it
        // would flash up first.
        checkmark.Object.Transform.Scale = Vector3.Zero;
        return new TweenRow(this)
            .Interval(HoldSeconds)
            .Call(ShowCheckmark)
            .Append(checkmark.ScaleTo(1, CheckmarkSeconds).With(Ease.OutBack, 2.5f))
            .Call(() => Particles.PlayOnce(Object, Effects.Sparkles))
            .Append(background.ScaleTo(SwellScale, SwellSeconds).With(Ease.OutBack))
            .Join(background.PunchAngles(new Vector3(0, 0, WobbleAngle), SwellSeconds, vibrations: 8, elasticity: 0.6f))
            .Append(Tweens.Value(this, 0, 180 * HalfTurns, HalfTurns * HalfTurnSeconds, Flip).With(Ease.InOutSine))
            .Interval(HoldSeconds)
            .Append(background.ScaleTo(0, ShrinkSeconds).With(Ease.InBack));
    }

    protected override void WhenCompleted() => Object.SetActive(false);

    void ShowCheckmark()
    {
        countText.Object.SetActive(false);
        checkmark.Object.SetActive(true);
        Particles.PlayOnce(checkmark, Effects.Landing);
        AudioEnum.TargetVudoCompleted.Raise();
    }

    void Flip(float degrees)
    {
        background.Object.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(degrees));
        // The three half turns run from 0 to 540 degrees: the front shows up to 90, the back until
        // 270, the front again up to 450 (450 % 360 = 90), and the back at the end (540 % 360 =
        // 180).
        var showsFront = degrees % 360 is <= 90 or >= 270;
        frontFace.SetActive(showsFront);
        backFace.SetActive(!showsFront);
    }
}
