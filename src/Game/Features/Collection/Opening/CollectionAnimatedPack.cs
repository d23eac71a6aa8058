/*
 * Moves the pack through its opening: Enter brings it in closed and starts the rocking, TearOpen
 * shakes it, tears it and sinks it to its open place, and Leave shrinks it away. The moves animate
 * the component's own object, while Rock and Shake animate the body inside it, so both can run at
 * once. The rocking tween is kept in a field because it loops until it is killed or hidden.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>The pack on the opening screen: it arrives, rocks, tears open and settles on the hill.</summary>
public sealed partial class CollectionAnimatedPack : Component
{
    const float EnterSeconds = 0.25f;
    const float ShakeSeconds = 0.4f;
    const float SettleSeconds = 0.35f;

    /// <summary>
    /// A following pack slides in from one screen width to the right and 500 units lower; the first
    /// one grows from nothing on the spot.
    /// </summary>
    static readonly Vector2 nextPackOffset = new(Screen.Width, -500);

    Tween? rocking;

    /// <summary>The world position that the cards rise from.</summary>
    public Vector3 Mouth => Object.Transform.ToWorld(new Vector3(0, 0.5f * PackWidth, 0));

    public Tween Enter(ItemName pack, bool isNextPack)
    {
        Tweens.KillOf(this);
        ShowClosed(pack);
        Object.Transform.AnchoredPosition = closedPosition + (isNextPack ? nextPackOffset : Vector2.Zero);
        Object.Transform.Scale = new Vector3(isNextPack ? 0.75f : 0);
        rocking?.Kill();
        // The phase runs through one full turn, so the end of a loop meets its start without a
        // jump.
        rocking = Tweens.Value(body, 0, MathF.Tau, 2.4f, Rock).With(Ease.Linear).Forever().UntilHidden();
        return new TweenRow(this)
            .Append(this.ScaleTo(1, EnterSeconds).With(isNextPack ? Ease.OutQuad : Ease.OutBack))
            .Join(this.SlideTo(closedPosition, EnterSeconds));
    }

    /// <summary>Ends when the cards can come out.</summary>
    public Tween TearOpen()
    {
        // Rock writes the same angles and position as Shake, so it has to stop first.
        rocking?.Kill();
        // The steps take 0.4, 0.08, 0.17 and 0.35 seconds, one second in all.
        return new TweenRow(this)
            .Append(Tweens.Value(body, 0, 1, ShakeSeconds, Shake).With(Ease.Linear))
            .Call(Tear)
            .Append(body.ScaleTo(new Vector3(0.92f, 1.12f, 1), 0.08f))
            .Append(body.ScaleTo(1, 0.17f).With(Ease.OutBack))
            .Append(this.SlideTo(openPosition, SettleSeconds).With(Ease.InOutCubic))
            .Join(this.ScaleTo(OpenScale, SettleSeconds).With(Ease.InOutCubic))
            .Join(light.ScaleTo(0, SettleSeconds));
    }

    public Tween Leave(float seconds) => this.ScaleTo(0, seconds).With(Ease.InBack);

    void Rock(float phase)
    {
        body.Object.Transform.Angles = new Vector3(0, 0, 4 * MathF.Sin(phase));
        // The bob has twice the tilt's frequency, so the pack rises and falls twice during one
        // swing to both sides.
        body.Object.Transform.AnchoredPosition = new Vector2(0, 10 * MathF.Sin(2 * phase));
    }

    /// <summary>The pack swells and trembles ever faster.</summary>
    void Shake(float share)
    {
        var at = body.Object.Transform;
        // The sine's argument reaches 9 pi at share 1, where the sine is zero, so the pack ends
        // upright after four and a half swings.
        at.Angles = new Vector3(0, 0, 7 * share * MathF.Sin(7 * MathF.PI * share * share + 2 * MathF.PI * share));
        at.Scale = new Vector3(1 + 0.16f * share, 1 - 0.08f * share, 1);
        // Fades out the offset that the rocking left; at share 1 the factor is zero and the body
        // is centred.
        at.AnchoredPosition *= 1 - share;
    }
}
