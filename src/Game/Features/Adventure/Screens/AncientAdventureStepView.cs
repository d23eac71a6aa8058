/*
 * Draws one stone of the way, with a ripple that takes its place once it has sunk. Number and
 * Scale have to be set before BuildLook, which draws with them. PlaySink animates the sinking, and
 * SetSunkenInstant sets either state at once, undoing whatever an earlier sinking left behind.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.AncientAdventure;

/// <summary>A stone on the way to the gate. It sinks when the player leaves it.</summary>
public sealed class AncientAdventureStepView : Component
{
    const float SinkSeconds = 0.4f;
    const float SinkDepth = 60;
    const float SinkTilt = 8;
    const float SinkScale = 0.9f;

    Picture stone = null!;
    Picture ripple = null!;

    public int Number { get; set; }

    public float Scale { get; set; } = 1;

    /// <summary>
    /// Turns the transform's upward y back into the page's downward y.
    /// </summary>
    public Vector2 Place => new(Object.Transform.AnchoredPosition.X, -Object.Transform.AnchoredPosition.Y);

    public void SetSunkenInstant(bool isSunken)
    {
        // A sinking stone may still be moving, tilted, smaller and faded; without stopping and
        // resetting it, it would come back that way.
        Tweens.KillOf(stone);
        ResetStone();
        stone.Object.SetActive(!isSunken);
        ripple.Object.SetActive(isSunken);
    }

    /// <summary>The stone on which the player stands is golden.</summary>
    public void SetCurrent(bool isCurrent) => stone.Art = new StepStoneArt(Number, Scale, isCurrent);

    /// <summary>Another number than its own, for a way that shows only the last stones.</summary>
    public void ShowNumber(int number) => stone.Art = new StepStoneArt(number, Scale);

    public void PlaySink()
    {
        AudioEnum.AncientBaseSink.Raise();
        ripple.Object.SetActive(true);
        ripple.Pop(0.5f);
        var tilt = Chance.Range(0, 2) == 0 ? SinkTilt : -SinkTilt;
        // The four tweens run together for 0.4 seconds, and the stone is switched off only after
        // it has faded out.
        stone.SlideYTo(stone.Object.Transform.AnchoredPosition.Y - SinkDepth, SinkSeconds).With(Ease.InQuad);
        stone.TurnTo(new Vector3(0, 0, tilt), SinkSeconds).With(Ease.InOutSine);
        stone.ScaleTo(SinkScale, SinkSeconds).With(Ease.InQuad);
        stone.FadeTo(0, SinkSeconds).With(Ease.InQuad).OnComplete(() => stone.Object.SetActive(false));
    }

    protected override void BuildLook()
    {
        // Lies beneath the stone, as it is added first. Nothing here hides it; SetSunkenInstant
        // does.
        ripple = Kit.Picture(Object, new RippleArt(Scale));
        stone = Kit.Picture(Object, new StepStoneArt(Number, Scale));
        ResetStone();
    }

    void ResetStone()
    {
        stone.Color = SKColors.White;
        stone.Object.Transform.Angles = Vector3.Zero;
        stone.Object.Transform.Scale = Vector3.One;
        // Puts the art's Centre, rather than the picture's middle, on the object's position. With
        // an unscaled height of 200, a Centre.Y of 120 and a scale of 0.5, the picture moves up by
        // (120 - 100) * 0.5 = 10.
        stone.Object.Transform.AnchoredPosition = new Vector2(0, (StepStoneArt.Centre.Y - stone.PreferredSize.Y / Scale / 2) * Scale);
    }
}
