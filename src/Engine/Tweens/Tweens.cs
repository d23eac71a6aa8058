namespace Engine;

/// <summary>Number tweens, delayed calls and killing tweens.</summary>
public static class Tweens
{
    static TweenList List => Runtime.Current.Tweens;

    public static Tween Value(IPlaced? owner, float from, float to, float seconds, Action<float> step) =>
        new ValueTween<float>(owner, seconds, () => from, step, to, float.Lerp);

    /// <summary>Calls once after some game time. "Kill all" ends it, too.</summary>
    public static Tween Later(IPlaced? owner, float seconds, Action call) => new DelayTween(owner, seconds).OnComplete(call);

    /// <summary>Calls again and again, until it is killed or its owner is destroyed.</summary>
    public static Tween Every(IPlaced? owner, float seconds, Action call)
    {
        var row = new TweenRow(owner).Interval(seconds).Call(call);
        return row.Forever();
    }

    /// <summary>Ends all tweens of an object.</summary>
    public static void KillOf(IPlaced target, bool complete = false)
    {
        var owner = target.Object;
        List.Kill(tween => tween.Target == owner, complete);
    }

    public static void KillTagged(object tag, bool complete = false) => List.Kill(tween => Equals(tween.Label, tag), complete);

    public static void KillAll(bool complete = false) => List.Kill(static _ => true, complete);

    public static bool AnyOn(IPlaced target)
    {
        var owner = target.Object;
        return List.Any(tween => tween.Target == owner);
    }
}
