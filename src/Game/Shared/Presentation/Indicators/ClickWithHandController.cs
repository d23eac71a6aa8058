/*
 * Follows the pointer with two pictures, a hand and a ring of light under its fingertip, which
 * both stay hidden until the first press. EachFrame moves them and starts the press and release
 * animations through Scale. After a release the ring hides, while the hand stays visible.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Draws a hand at the pointer and animates its presses, for recording videos.</summary>
public sealed class ClickWithHandController : Component
{
    const float PressSeconds = 0.075f;
    const float ReleaseSeconds = 0.0625f;

    SceneObject handPoint = null!;
    SceneObject hand = null!;
    Tween? motion;

    protected override void BuildLook()
    {
        handPoint = Kit.Picture(this, new LightRingArt(60));
        hand = Kit.Picture(this, new IconArt(Icon.PointingFinger, 170));
        // Position and scaling refer to this point of the picture, so it stays on the pointer
        // while the hand shrinks.
        hand.Transform.Pivot = new Vector2(0.42f, 0.94f);
        handPoint.SetActive(false);
        hand.SetActive(false);
    }

    protected override void EachFrame()
    {
        var position = new Vector3(Pointer.Place, 0);
        if (hand.Transform.Position != position)
            handPoint.Transform.Position = hand.Transform.Position = position;

        if (Pointer.WasPressed)
        {
            hand.SetActive(true);
            handPoint.SetActive(true);
            Scale(0.9f, 0.65f, PressSeconds);
        }

        if (Pointer.WasReleased)
            Scale(1, 1, ReleaseSeconds).OnComplete(() => handPoint.SetActive(false));
    }

    Tween Scale(float handScale, float pointScale, float seconds)
    {
        // Press and release share one tween, so a quick click can't leave two animations pulling
        // at the same scales.
        motion?.Kill();
        return motion = new TweenRow(this).Join(hand.ScaleTo(handScale, seconds)).Join(handPoint.ScaleTo(pointScale, seconds));
    }
}
