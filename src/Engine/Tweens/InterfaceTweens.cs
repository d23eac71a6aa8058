/*
 * Builds tweens that read a property of an interface element for the start value and write the
 * blended value back at each step. ScrollTo also watches for drags, as the user and the tween
 * would otherwise both move the view.
 */
namespace Engine;

/// <summary>Tweens of interface properties: <c>page.FadeTo(0, 0.15f)</c></summary>
public static class InterfaceTweens
{
    /// <param name="alpha">From 0 to 1.</param>
    public static Tween FadeTo(this Visual visual, float alpha, float seconds) =>
        new ValueTween<float>(visual, seconds, () => visual.Color.Alpha / 255f, value => visual.Color = Tints.Faded(visual.Color, value), alpha, float.Lerp);

    /// <summary>
    /// The group's alpha is already a share, so it needs no conversion from bytes.
    /// </summary>
    public static Tween FadeTo(this Group group, float alpha, float seconds) =>
        new ValueTween<float>(group, seconds, () => group.Alpha, value => group.Alpha = value, alpha, float.Lerp);

    public static Tween FillTo(this Picture picture, float amount, float seconds) =>
        new ValueTween<float>(picture, seconds, () => picture.FillAmount, value => picture.FillAmount = value, amount, float.Lerp);

    /// <summary>A drag on the view kills the tween.</summary>
    /// <param name="position">As <see cref="ScrollView.Position"/>.</param>
    public static Tween ScrollTo(this ScrollView view, Vector2 position, float seconds)
    {
        var motion = new ValueTween<Vector2>(view, seconds, () => view.Position, value => view.Position = value, position, Vector2.Lerp);
        // Stop is passed as a callback, so it runs when the tween starts, not when ScrollTo is
        // called.
        return motion.OnStart(view.Stop).OnStep(() =>
        {
            if (view.IsDragged)
                motion.Kill();
        });
    }
}
