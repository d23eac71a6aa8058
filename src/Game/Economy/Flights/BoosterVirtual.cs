/*
 * Flies one booster picture to its target in one of three ways, each of which ends in Land. Land
 * raises the reward sound and calls Finish. As Pool isn't overridden here, Finish destroys the
 * item.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>A flying booster. It is created for one flight.</summary>
public sealed class BoosterVirtual : ConsumableVirtualBase
{
    const int PunchFrames = 5;

    public override void MoveTo(Vector2 spreadPosition, IPlaced? target, float delay, float duration)
    {
        // Both axes take equally long, but y starts later by the delay, which bends the path. With
        // 0.5 s and a delay of 0.2 s, x runs from 0.35 to 0.85 s and y from 0.55 to 1.05 s.
        var seconds = Chance.Range(0.35f, 0.6f) * duration;
        FlyOnTwoAxes(spreadPosition, SpreadMoveDuration, target, (0, seconds), (delay, seconds)).OnComplete(() =>
        {
            if (target is { Object.IsDestroyed: false })
            {
                // Boosters landing in quick succession punch the same target, so each starts from
                // full size instead of adding to a punch in progress.
                target.Object.Transform.Scale = Vector3.One;
                target.Punch(0.1f, PunchFrames * Time.Delta).OnComplete(() => target.Object.Transform.Scale = Vector3.One);
            }

            Land();
        });
    }

    /// <summary>The home page's flight. Its time is fixed, whatever the duration.</summary>
    public void MoveToSmooth(Vector2 spreadPosition, IPlaced? target, float delay, float duration) =>
        Dive(spreadPosition, scale: 1.2f, target, delay, seconds: 0.6f).OnComplete(() =>
        {
            PunchIfIdle(target);
            Land();
        });

    public override void MoveToPremium(Vector2 startPosition, IPlaced? target, float delay, float duration)
    {
        var seconds = duration * Chance.Range(0.9f, 1.1f);
        // PopIn has to come first: it places the item at the start position, from which SideBend
        // and Curve then work out the path.
        PopIn(startPosition, delay + Chance.Range(0, 0.06f), scale: 1.5f, popSeconds: 0.12f, fadeSeconds: 0.08f, settleSeconds: 0.08f)
            .Append(Curve(target, SideBend(target, 50, 90), 0.6f * seconds, Ease.InOutQuad))
            .Join(this.ScaleTo(0.4f, 0.4f * seconds).With(Ease.InQuad).After(0.25f * seconds))
            .OnComplete(() =>
            {
                PunchIfIdle(target, 0.2f, 0.3f, vibrations: 12, elasticity: 0.8f);
                Land();
            });
    }

    void Land()
    {
        AudioEnum.RewardClaim.Raise();
        Finish();
    }
}
