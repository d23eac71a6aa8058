/*
 * Flies a heart to its counter and hands it back to the heart pool. The two home page flights
 * share DiveTo, while the premium flight pops in and follows a curve. These flights end in Land,
 * which raises the arrival sound only for an active target and then calls Finish.
 */
using Quenmarsh.PoolingSystem;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A flying heart.</summary>
public sealed class HeartVirtual : ConsumableVirtualBase
{
    const float DiveSeconds = 0.6f;

    protected override PoolingItemTypes? Pool => PoolingItemTypes.UI_HEART;

    /// <summary>The home page's flight. Its time is fixed, whatever the duration.</summary>
    public void MoveToSmooth(Vector2 spreadPosition, IPlaced? target, float delay, float duration) => DiveTo(spreadPosition, target, delay, DiveSeconds);

    public void MoveToDailyRewardHomepage(Vector2 spreadPosition, IPlaced? target, float delay, float duration)
    {
        // Without a target, the dive would fade the heart in and end on the spot, so the heart is
        // given back unseen.
        if (target is { Object.IsDestroyed: false })
            DiveTo(spreadPosition, target, delay, duration);
        else
            Finish();
    }

    public override void MoveToPremium(Vector2 startPosition, IPlaced? target, float delay, float duration)
    {
        var seconds = duration * Chance.Range(0.9f, 1.1f);
        // The bend has only a y part, so hearts arch upwards instead of to a random side. The
        // shrink to half size is appended, so it waits for the curve and the pulse, and Land
        // follows 0.15 s later.
        PopIn(startPosition, delay + Chance.Range(0, 0.05f), scale: 1.4f, popSeconds: 0.2f, fadeSeconds: 0.15f, settleSeconds: 0.1f)
            .Append(Curve(target, new Vector2(0, Chance.Range(60f, 100f)), 0.75f * seconds, Ease.InOutSine))
            .Join(this.ScaleTo(1.15f, 0.15f).With(Ease.InOutSine).Loop(3, toAndFro: true))
            .Append(this.ScaleTo(0.5f, 0.15f).With(Ease.InQuad))
            .OnComplete(() =>
            {
                PunchIfIdle(target, 0.12f, vibrations: 8);
                Land(target);
            });
    }

    /// <summary>
    /// Raised whenever the heart becomes active, which includes PullFromPool, and so before the
    /// delay of its flight has passed.
    /// </summary>
    protected override void WhenActive() => AudioEnum.BoosterPopInCreated.Raise();

    void DiveTo(Vector2 spreadPosition, IPlaced? target, float delay, float seconds) =>
        Dive(spreadPosition, scale: 1, target, delay, seconds).OnComplete(() =>
        {
            PunchIfIdle(target);
            Land(target);
        });

    void Land(IPlaced? target)
    {
        if (IsShown(target))
            AudioEnum.BoosterPopInAdded.Raise();

        Finish();
    }
}
