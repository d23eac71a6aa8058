/*
 * Moves the player's portrait over the stage with tweens, in page coordinates whose y runs down,
 * while the transforms' y runs up. The component's own object stands at the foot and does the
 * hopping; the portrait is a child, so that a fall can sink and tilt it while the splash around it
 * stays at the surface. JumpTo and FallInto are sequences that the caller must run to their end.
 * FallInto leaves the portrait sunk and the splash visible, until PlaceAt puts everything back to
 * rest.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.AncientAdventure;

/// <summary>The player's portrait, which hops from stone to stone, or falls into the water.</summary>
public sealed class AncientAdventureStageAvatar : Component
{
    const float Length = 144;
    const float Squash = 0.2f;
    const float CrouchSeconds = 0.08f;
    const float FlightSeconds = 0.45f;
    const float LandingSeconds = 0.12f;
    const float JumpHeight = 100;
    const float Tilt = 6;
    const float FallDepth = 40;
    const float FallSeconds = 0.5f;

    SceneObject portrait = null!;
    Picture splashBack = null!;
    Picture splashFront = null!;

    /// <param name="place">The middle of its foot, on the page, y down.</param>
    public void PlaceAt(Vector2 place)
    {
        // Hops tween this component and falls tween the portrait, so both are stopped; a leftover
        // tween would overwrite the values set below.
        Tweens.KillOf(this);
        Tweens.KillOf(portrait);
        Object.Transform.AnchoredPosition = new Vector2(place.X, -place.Y);
        Object.Transform.Scale = Vector3.One;
        Object.Transform.Angles = Vector3.Zero;
        portrait.Transform.AnchoredPosition = new Vector2(0, Length / 2);
        portrait.Transform.Angles = Vector3.Zero;
        ShowSplash(false);
    }

    public IEnumerator<Wait> JumpTo(Vector2 place)
    {
        var at = Object.Transform;
        var (from, to) = (at.AnchoredPosition, new Vector2(place.X, -place.Y));
        // Crouches to 1.2 by 0.8, then stretches to 0.8 by 1.2 for the take-off.
        yield return this.ScaleTo(new Vector3(1 + Squash, 1 - Squash, 1), CrouchSeconds);
        yield return this.ScaleTo(new Vector3(1 - Squash, 1 + Squash, 1), CrouchSeconds);

        AudioEnum.LavaQuestUserJump.Raise();
        // The scaling and the turn aren't awaited: they run during the flight and end before it,
        // after 0.27 and 0.225 seconds of 0.45.
        this.ScaleTo(1, 0.6f * FlightSeconds);
        this.TurnTo(new Vector3(0, 0, Chance.Range(0, 2) == 0 ? Tilt : -Tilt), FlightSeconds / 2);
        // The added height is a parabola: 0 at both ends and 4 * 100 * 0.5 * 0.5 = 100 halfway.
        // Linear easing keeps the sideways speed even, so the arc isn't distorted.
        yield return Tweens.Value(this, 0, 1, FlightSeconds, way =>
            at.AnchoredPosition = Vector2.Lerp(from, to, way) + new Vector2(0, 4 * JumpHeight * way * (1 - way))).With(Ease.Linear);

        this.TurnTo(Vector3.Zero, LandingSeconds / 2);
        yield return this.ScaleTo(new Vector3(1 + 0.6f * Squash, 1 - 0.6f * Squash, 1), LandingSeconds / 2);
        yield return this.ScaleTo(1, LandingSeconds).With(Ease.OutBack);
    }

    /// <summary>Ends in a swimming ring.</summary>
    public IEnumerator<Wait> FallInto(Vector2 place)
    {
        // The splash has to wait until the hop has ended over the water.
        yield return StartSequence(JumpTo(place));

        AudioEnum.LavaQuestUserFall.Raise();
        ShowSplash(true);
        splashBack.Pop(0.3f);
        splashFront.Pop(0.3f);
        portrait.TurnTo(new Vector3(0, 0, 9), FallSeconds).With(Ease.InOutSine);
        // Slides from 72 to 32 above the foot; only the portrait moves, so the splash stays where
        // it is.
        yield return portrait.SlideTo(new Vector2(0, Length / 2 - FallDepth), FallSeconds).With(Ease.InQuad);
    }

    protected override void BuildLook()
    {
        // Added before the portrait, and the front after it, so that the portrait stands between
        // the two halves.
        splashBack = Kit.Picture(Object, new SplashArt(IsFront: false, 1.2f));
        var viewer = ProfileAvatarViewer.Add(Object, Length, isPlayer: true);
        portrait = viewer.Object;
        portrait.Transform.AnchoredPosition = new Vector2(0, Length / 2);
        splashFront = Kit.Picture(Object, new SplashArt(IsFront: true, 1.2f));
        splashBack.Object.Transform.AnchoredPosition = splashFront.Object.Transform.AnchoredPosition = new Vector2(0, 30);
        ShowSplash(false);
    }

    void ShowSplash(bool isShown)
    {
        splashBack.Object.SetActive(isShown);
        splashFront.Object.SetActive(isShown);
    }
}
