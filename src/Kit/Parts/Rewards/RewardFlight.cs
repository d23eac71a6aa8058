namespace UiKit;

/// <summary>Icons that fly in arcs from where something was won to where it is counted, or from there to what is paid for.</summary>
static class RewardFlight
{
    const float Seconds = 0.6f;
    const float Apart = 0.05f;
    const float Spread = 70;

    /// <summary>Nobody likes to look after coins that go: they take half the time.</summary>
    const float PaceOfPayment = 0.5f;

    const float Largest = 110;

    /// <summary>Above every page and popup.</summary>
    const int Order = 32000;

    /// <param name="arrived">Told with every icon that arrives, and whether it is the first.</param>
    public static Tween Start(Sign sign, IPlaced from, IPlaced to, int count, Action<bool> arrived) =>
        Start(sign, from.MiddleOnScreen(), Math.Min(from.ScreenArea().Height, Largest), to, count, arrived);

    /// <param name="length">Of an icon at its start; it lands as large as its aim.</param>
    /// <inheritdoc cref="Start(Sign, IPlaced, IPlaced, int, Action{bool})"/>
    public static Tween Start(Sign sign, Vector2 start, float length, IPlaced to, int count, Action<bool> arrived) =>
        Start(sign, start, length, to.MiddleOnScreen(), to.ScreenArea().Height / length, count, pace: 1, arrived);

    public static Tween Pay(Sign sign, IPlaced from, Vector2 to, int count) =>
        Start(sign, from.MiddleOnScreen(), from.ScreenArea().Height, to, landed: 0.8f, count, PaceOfPayment, static _ => { });

    static Tween Start(Sign sign, Vector2 start, float length, Vector2 aim, float landed, int count, float pace, Action<bool> arrived)
    {
        var sky = Canvas.Add("Flying rewards", Order).Object;
        var row = new TweenRow(sky);
        for (var i = 0; i < count; i++)
        {
            var icon = Kit.Picture(sky, sign.At(length, SKColors.White));
            icon.Object.Transform.Scale = Vector3.Zero;
            var isFirst = i == 0;
            row.Insert(i * Apart * pace, Fly(icon, start, Aside(i, count) * pace, aim, landed, Seconds * pace).OnComplete(() =>
            {
                icon.Object.SetActive(false);
                arrived(isFirst);
            }));
        }

        return row.UntilTap().OnKill(sky.Destroy);
    }

    /// <summary>They burst apart, then each swings over to its aim.</summary>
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

    /// <summary>Evenly round the start, like the seeds of a sunflower.</summary>
    static Vector2 Aside(int index, int count)
    {
        var (sin, cos) = MathF.SinCos(index * 2.4f);
        return Spread * MathF.Sqrt((index + 0.5f) / count) * new Vector2(cos, sin);
    }
}
