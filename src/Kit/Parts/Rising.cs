namespace UiKit;

/// <summary>Drives the rise animation. It uses its own group, so that other groups on the object are unaffected.</summary>
sealed class Rising : Component
{
    const float Way = 20;

    Group group = null!;

    /// <summary>0 is invisible, 1 is in place.</summary>
    public float Share
    {
        set
        {
            group.Alpha = value;
            group.Shift = new Vector2(0, (value - 1) * Way);
        }
    }

    public static Rising On(SceneObject target) => target.Get<Rising>() ?? target.Add<Rising>();

    protected override void BuildLook() => group = Object.Add<Group>();
}
