namespace Engine;

/// <summary>Tweens of interface properties: <c>page.FadeTo(0, 0.15f)</c></summary>
public static class InterfaceTweens
{
    /// <param name="alpha">From 0 to 1.</param>
    public static Tween FadeTo(this Visual visual, float alpha, float seconds) =>
        new ValueTween<float>(visual, seconds, () => visual.Color.Alpha / 255f, value => visual.Color = Tints.Faded(visual.Color, value), alpha, float.Lerp);

    public static Tween FadeTo(this Group group, float alpha, float seconds) =>
        new ValueTween<float>(group, seconds, () => group.Alpha, value => group.Alpha = value, alpha, float.Lerp);

    public static Tween TintTo(this Visual visual, SKColor color, float seconds) =>
        new ValueTween<SKColor>(visual, seconds, () => visual.Color, value => visual.Color = value, color, Mix);

    public static Tween FillTo(this Picture picture, float amount, float seconds) =>
        new ValueTween<float>(picture, seconds, () => picture.FillAmount, value => picture.FillAmount = value, amount, float.Lerp);

    public static Tween SlideValueTo(this Slider slider, float value, float seconds) =>
        new ValueTween<float>(slider, seconds, () => slider.Value, step => slider.Value = step, value, float.Lerp);

    /// <summary>A drag on the view kills the tween.</summary>
    /// <param name="position">As <see cref="ScrollView.Position"/>.</param>
    public static Tween ScrollTo(this ScrollView view, Vector2 position, float seconds)
    {
        var motion = new ValueTween<Vector2>(view, seconds, () => view.Position, value => view.Position = value, position, Vector2.Lerp);
        return motion.OnStart(view.Stop).OnStep(() =>
        {
            if (view.IsDragged)
                motion.Kill();
        });
    }

    /// <summary>Scrolls a content item to the centre of the viewport.</summary>
    public static Tween ScrollTo(this ScrollView view, IPlaced thing, float seconds) => view.ScrollTo(view.PositionOf(thing), seconds);

    static SKColor Mix(SKColor from, SKColor to, float progress)
    {
        byte Part(byte start, byte end) => (byte)Math.Clamp(MathF.Round(float.Lerp(start, end, progress)), 0, 255);

        return new SKColor(Part(from.Red, to.Red), Part(from.Green, to.Green), Part(from.Blue, to.Blue), Part(from.Alpha, to.Alpha));
    }
}
