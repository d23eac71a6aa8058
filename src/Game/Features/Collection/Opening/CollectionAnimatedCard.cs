/*
 * Runs one card through its opening as tweens that the caller plays in order: Setup,
 * MoveAnimation, GetRotateSequence, then GetClaimSequence. Setup stores the drop and resets what
 * an earlier run has turned, scaled or shown. New cards and duplicates part ways in the flip and
 * the claim: a new card swells, shines and later shrinks away, while a duplicate sends a star to
 * the counter and reports its stars on arrival.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>One card of a pack opening: it rises face down, flips, and leaves for the album or turns into stars.</summary>
public sealed partial class CollectionAnimatedCard : Component
{
    /// <summary>From the start of a duplicate's claim until its star arrives.</summary>
    public const float FlightSeconds = 1;

    /// <summary>
    /// Two half turns of 0.25 seconds make 0.5. A new card's flip takes 0.75, because it settles
    /// back from its swell afterwards.
    /// </summary>
    public const float DuplicateFlipSeconds = 2 * HalfFlipSeconds;

    const float HalfFlipSeconds = 0.25f;
    const float InPackScale = 0.3f;

    /// <summary>
    /// Turned by 90 degrees a side can't be seen, so back and front can be swapped there without a
    /// visible jump.
    /// </summary>
    static readonly Vector3 edgeOn = new(0, 90, 0);

    public CardDropResult Result { get; private set; } = null!;

    public bool IsNew => Result.IsNew;

    /// <summary>Makes it a hidden, face-down card.</summary>
    public void Setup(CardDropResult result, CollectionSetData set)
    {
        Result = result;
        Object.SetActive(true);
        Object.SetAsLastSibling();
        ShowCard(result, set);
        (Object.Transform.Scale, Object.Transform.Angles) = (Vector3.Zero, Vector3.Zero);
        (back.Object.Transform.Scale, back.Object.Transform.Angles) = (Vector3.One, Vector3.Zero);
        (front.Transform.Scale, front.Transform.Angles) = (Vector3.One, edgeOn);
        back.Object.SetActive(true);
        front.SetActive(false);
        light.SetActive(false);
        flyingStar.SetActive(false);
    }

    /// <param name="tilt">In degrees.</param>
    public Tween MoveAnimation(Vector3 from, Vector2 to, float tilt, float seconds, float delay)
    {
        Object.Transform.Position = from;
        // The sound is raised at once and carries the delay, while the card itself stays at scale
        // zero until the delay has passed.
        AudioEnum.CollectionCardMovement.Raise(new CollectionCardMovementAudioEventData(delay));
        return new TweenRow(this)
            .Interval(delay)
            .Call(() => Object.Transform.Scale = new Vector3(InPackScale))
            .Append(this.SlideTo(to, seconds).With(Ease.OutBack, 0.7f))
            .Join(Tweens.Value(this, InPackScale, 1, seconds, scale => Object.Transform.Scale = new Vector3(scale)))
            .Join(this.TurnTo(new Vector3(0, 0, tilt), seconds));
    }

    public Tween GetRotateSequence()
    {
        AudioEnum.CollectionCardRotation.Raise();
        // The back turns from 0 to 90 degrees, ShowFront swaps the sides, and the front turns from
        // 90 to 0. For a new card the front also grows to 1.2; Shine fires at that peak, before it
        // shrinks to 1.
        var flip = new TweenRow(this).Append(back.TurnTo(edgeOn, HalfFlipSeconds).With(Ease.InQuad));
        if (IsNew)
            flip.Join(back.ScaleTo(1.07f, HalfFlipSeconds));

        flip.Call(ShowFront).Append(front.TurnTo(Vector3.Zero, HalfFlipSeconds));
        if (IsNew)
            flip.Join(front.ScaleTo(1.2f, HalfFlipSeconds)).Call(Shine).Append(front.ScaleTo(1, HalfFlipSeconds));

        return flip.Call(static () => AudioEnum.CollectionCardOpen.Raise());
    }

    /// <param name="counter">The world position that a duplicate's star flies to.</param>
    public Tween GetClaimSequence(Vector3 counter, Action<int> onStarsArrived)
    {
        // A new card earns no star flight, so onStarsArrived isn't called on this path.
        if (IsNew)
            return new TweenRow(this).Append(front.ScaleTo(0, 0.3f).With(Ease.InBack)).Join(light.ScaleTo(0, 0.3f).With(Ease.InBack));

        // The star is a child of the card, so the card moves to the end of its siblings to keep
        // the star above the other cards on its way.
        Object.SetAsLastSibling();
        (flyingStar.Transform.AnchoredPosition, flyingStar.Transform.Scale) = (Vector2.Zero, Vector3.Zero);
        // The last flight shrank the amount to zero.
        flyingAmount.Object.Transform.Scale = Vector3.One;
        // The appended steps last 0.2, 0.3 and 0.5 seconds, which add up to FlightSeconds; change
        // them together. Joined steps run alongside and add nothing.
        return new TweenRow(this)
            .Append(front.ScaleTo(0, 0.2f).With(Ease.InBack))
            .Call(() => flyingStar.SetActive(true))
            .Append(flyingStar.ScaleTo(1, 0.3f).With(Ease.OutBack))
            .Append(flyingStar.MoveTo(counter, 0.5f).With(Ease.InQuad))
            .Join(flyingStar.ScaleTo(0.5f, 0.5f).With(Ease.InQuad))
            .Join(flyingAmount.ScaleTo(0, 0.1f).With(Ease.Linear))
            .Call(() =>
            {
                flyingStar.SetActive(false);
                AudioEnum.CollectionRewardReached.Raise();
                onStarsArrived(Result.EarnedStars);
            });
    }

    void ShowFront()
    {
        back.Object.SetActive(false);
        front.SetActive(true);
    }
}
