namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>Base of the multiplier strips: one label per step, a fill, and a gold plate with a hat on the selected step.</summary>
public abstract partial class HatRushMultiplierTrack : Component
{
    protected const float SlideSeconds = 1.25f;
    protected const float SlideDelaySeconds = 0.5f;

    const float SquashSeconds = 0.2f;
    const float RecoverSeconds = 0.25f;

    static readonly Vector3 squashed = new(1.2f, 0.8f, 1);

    public int SelectedStep { get; private set; }

    protected static int LastStep => HatRushController.HatRushMultiplierValues.Length - 1;

    protected static HatRushController Race => HatRushController.Instance!;

    /// <summary>Stops all animations and selects a step.</summary>
    protected void ResetTo(int step)
    {
        Tweens.KillTagged(this);
        hat.Object.Transform.Scale = plate.Object.Transform.Scale = Vector3.One;
        ShowPosition(step);
        PlaceHat(step, lift: 0);
    }

    /// <summary>Slides from one step to another after a pause; the selection follows.</summary>
    /// <param name="hops">The hat crouches and hops along.</param>
    protected void Slide(int from, int to, bool hops)
    {
        ResetTo(from);
        Own(Tweens.Value(this, 0, 1, SlideSeconds, share =>
        {
            var position = float.Lerp(from, to, Easing.At(Ease.OutQuad, share));
            ShowPosition(position);
            PlaceHat(position, hops ? MathF.Sin(share * MathF.PI) : 0);
        }).With(Ease.Linear).After(SlideDelaySeconds));
        if (hops)
            Own(new TweenRow(this).Interval(SlideDelaySeconds - SquashSeconds).Append(hat.ScaleTo(squashed, SquashSeconds)).Append(hat.ScaleTo(1, RecoverSeconds)));
    }

    /// <summary>Makes an animation end with the next reset, or when the strip is hidden.</summary>
    protected void Own(Tween tween) => tween.Tagged(this).UntilHidden();
}
