namespace UiKit;

/// <summary>Lets a thing come in from a little below. It fades by a group of its own, so the game's groups stay untouched.</summary>
sealed class Rising : Component
{
    const float Way = 20;

    Group group = null!;

    /// <summary>From 0 = not there to 1 = in its place.</summary>
    public float Share
    {
        set
        {
            group.Alpha = value;
            group.Shift = new Vector2(0, (value - 1) * Way);
        }
    }

    public static Rising On(SceneObject thing) => thing.Get<Rising>() ?? thing.Add<Rising>();

    protected override void BuildLook() => group = Object.Add<Group>();
}
