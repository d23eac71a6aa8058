namespace Engine;

/// <summary>Tracks the clickable object under the mouse. It is drawn brighter, and the window shows a hand over it.</summary>
sealed class Hover(World world, PointerState pointer)
{
    /// <summary>Screens also change under a resting mouse, so the search is repeated this often.</summary>
    const int FramesBetweenSearches = 8;

    /// <summary>Anything larger is a "tap anywhere" area or a dimmed background, not a button.</summary>
    const float LargestArea = Screen.Width * Screen.Height / 4f;

    int framesUntilSearch;
    bool hasMouse;

    public SceneObject? Target { get; private set; }

    /// <summary>A finger never moves without pressing, so touch screens get no hover.</summary>
    public void MouseMoved() => (hasMouse, framesUntilSearch) = (true, 0);

    public void MouseLeft() => (hasMouse, framesUntilSearch) = (false, 0);

    public void Step()
    {
        if (--framesUntilSearch > 0)
            return;

        framesUntilSearch = FramesBetweenSearches;
        var target = hasMouse && pointer.Enabled ? Find(pointer.Place) : null;
        if (target == Target)
            return;

        Target = target;
        world.Runtime.Screen.NeedsDrawing = true;
    }

    SceneObject? Find(Vector2 place)
    {
        if (pointer.Find(place) is not { } touched)
            return Picking.ClickableAt(place);

        for (var at = touched; at is not null; at = at.Parent)
        {
            foreach (var component in at.components)
            {
                if (component is Control or IPointerClick && component.Enabled)
                    return component is Control { IsInteractable: false } || at.Transform.Width * at.Transform.Height > LargestArea ? null : at;
            }
        }

        return null;
    }
}
