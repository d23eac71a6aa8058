namespace Engine;

/// <summary>
/// Gives the back button to what lies on top. The visible handlers are asked from front to back, until one handles it or something
/// covers the whole screen. Nothing behind that reacts: if the cover offers a single button, that one is clicked, and nothing happens
/// where the player has a choice. Buttons that do the same count as one.
/// </summary>
sealed class BackButton
{
    /// <summary>What may remain uncovered at the edges, in units of the screen.</summary>
    const float Tolerance = 4;

    /// <summary>The buttons in front of the cover, on the same canvas.</summary>
    readonly List<Button> buttons = [];

    enum Answer { Passed, Covered, Handled }

    public static void Press(World world) => new BackButton().PressOn(world);

    static bool IsHandled(Component component)
    {
        if (!component.enabled || component is not IBackPressed handler)
            return false;

        try
        {
            return handler.BackPressed();
        }
        catch (Exception error)
        {
            Log.Error($"{component.GetType().Name} of {component.Object.Path} failed to handle the back button", error);
            return true;
        }
    }

    static bool CoversScreen(SceneObject at)
    {
        var area = at.ScreenArea();
        return area.Left <= Tolerance && area.Top <= Tolerance && area.Right >= Screen.Width - Tolerance && area.Bottom >= Screen.Height - Tolerance;
    }

    /// <summary>A part may open on a canvas of its own, such as the list of a drop-down.</summary>
    static bool IsHandledAround(SceneObject at)
    {
        for (var above = at.Parent; above is not null; above = above.Parent)
        {
            foreach (var component in above.components.ToArray())
            {
                if (IsHandled(component))
                    return true;
            }
        }

        return false;
    }

    void PressOn(World world)
    {
        var canvases = new CanvasOrder().Of(world).ToArray();
        for (var i = canvases.Length - 1; i >= 0; i--)
        {
            buttons.Clear();
            switch (Ask(canvases[i].Object, catches: !canvases[i].IsInWorld, isTop: true))
            {
                case Answer.Handled:
                    return;
                case Answer.Covered:
                    if (!IsHandledAround(canvases[i].Object) && buttons is [var only, .. var others] && others.TrueForAll(other => other.Clicked == only.Clicked))
                        World.Guard(only, _ => only.PointerClick(new PointerEvent()));

                    return;
            }
        }

        // Components outside any canvas come last.
        foreach (var component in world.Instances.AllOf(typeof(IBackPressed)).ToArray())
        {
            if (component.Object.IsActive && component.Object.GetInParents<Canvas>() is null && IsHandled(component))
                return;
        }
    }

    /// <param name="at">The object to ask, after its children.</param>
    /// <param name="catches">Whether its parents let it take touches.</param>
    /// <param name="isTop">True for the canvas itself.</param>
    Answer Ask(SceneObject at, bool catches, bool isTop = false)
    {
        if (!at.IsActive || (!isTop && at.Get<Canvas>() is { } canvas && (canvas.OverridesOrder || !canvas.IsDrawn)))
            return Answer.Passed;

        if (at.Get<Group>() is { Enabled: true } group)
            catches = group.CatchesTouches && (catches || group.IgnoresParents);

        var answer = Answer.Passed;
        for (var i = at.children.Count - 1; i >= 0 && answer == Answer.Passed; i--)
        {
            if (i < at.children.Count)
                answer = Ask(at.children[i], catches);
        }

        if (answer == Answer.Handled)
            return answer;

        foreach (var component in at.components.ToArray())
        {
            if (IsHandled(component))
                return Answer.Handled;
        }

        if (answer == Answer.Covered || !catches)
            return answer;

        var isCover = at.components.Exists(static component => component is Visual { Enabled: true, CatchesTouches: true }) && CoversScreen(at);

        // A cover that is a button itself, to continue with a tap anywhere, only counts if there is no other.
        if (at.Get<Button>() is { IsInteractable: true, Clicked: not null } button && (!isCover || buttons.Count == 0))
            buttons.Add(button);

        return isCover ? Answer.Covered : Answer.Passed;
    }
}
