namespace UiKit;

/// <summary>Flies icons along arcs between two screen positions.</summary>
static class RewardFlight
{
    const float Seconds = 0.6f;
    const float StaggerSeconds = 0.05f;
    const float Spread = 70;

    /// <summary>Payments fly in half the time of rewards.</summary>
    const float PaymentTimeScale = 0.5f;

    /// <summary>Above every page and popup.</summary>
    const int Order = 32000;

    /// <param name="length">The starting icon size. Icons land at the size of the target.</param>
    /// <param name="arrived">Called for each arriving icon.</param>
    public static Tween Start(Sign sign, Vector2 start, float length, IPlaced to, int count, Action arrived) =>
        Start(sign, start, length, to.MiddleOnScreen(), to.ScreenArea().Height / length, count, pace: 1, arrived);

    public static Tween Pay(Sign sign, IPlaced from, Vector2 to, int count) =>
        Start(sign, from.MiddleOnScreen(), from.ScreenArea().Height, to, landed: 0.8f, count, PaymentTimeScale, static () => { });

    static Tween Start(Sign sign, Vector2 start, float length, Vector2 aim, float landed, int count, float pace, Action arrived)
    {
        var sky = Canvas.Add("Flying rewards", Order).Object;
        var row = new TweenRow(sky);
        for (var i = 0; i < count; i++)
        {
            var icon = Kit.Picture(sky, sign.At(length, SKColors.White));
            icon.Object.Transform.Scale = Vector3.Zero;
            row.Insert(i * StaggerSeconds * pace, Fly(icon, start, SpreadOffset(i, count) * pace, aim, landed, Seconds * pace).OnComplete(() =>
            {
                icon.Object.SetActive(false);
                arrived();
            }));
        }

        return row.UntilTap().OnKill(sky.Destroy);
    }

    /// <summary>The icon moves outwards first, then curves to the target.</summary>
    static Tween Fly(Picture icon, Vector2 start, Vector2 aside, Vector2 aim, float landed, float seconds)
    {
        var at = icon.Object.Transform;
        var bend = start + aside * 5 + new Vector2(0, 0.15f * Vector2.Distance(start, aim));
        return Tweens.Value(icon, 0, 1, seconds, share =>
        {
            var way = Easing.At(Ease.InOutSine, share);
            at.Position = new Vector3(Vector2.Lerp(Vector2.Lerp(start + aside, bend, way), Vector2.Lerp(bend, aim, way), way), 0);
            at.Scale = new Vector3(Math.Min(1, share * 8) * float.Lerp(1, landed, way * way));
        }).With(Ease.Linear);
    }

    /// <summary>Spreads the icons evenly around the start, on a golden-angle spiral.</summary>
    static Vector2 SpreadOffset(int index, int count)
    {
        var (sin, cos) = MathF.SinCos(index * 2.4f);
        return Spread * MathF.Sqrt((index + 0.5f) / count) * new Vector2(cos, sin);
    }
}
