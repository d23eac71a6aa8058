namespace Engine;

/// <summary>Offers the back button to what is shown, from the top down, until somebody does something about it.</summary>
static class BackButton
{
    public static void Press(World world)
    {
        var canvases = new CanvasOrder().Of(world);
        for (var i = canvases.Count - 1; i >= 0; i--)
        {
            if (IsTaken(canvases[i].Object, isTop: true))
                return;
        }

        // Last come those who stand outside the interface.
        foreach (var component in world.Instances.AllOf(typeof(IBackPressed)).ToArray())
        {
            if (component.Object.IsActive && component.Object.GetInParents<Canvas>() is null && IsTaken(component))
                return;
        }
    }

    static bool IsTaken(SceneObject at, bool isTop = false)
    {
        if (!at.IsActive || (!isTop && at.Get<Canvas>() is { } canvas && (canvas.OverridesOrder || !canvas.IsDrawn)))
            return false;

        for (var i = at.children.Count - 1; i >= 0; i--)
        {
            if (i < at.children.Count && IsTaken(at.children[i]))
                return true;
        }

        foreach (var component in at.components.ToArray())
        {
            if (IsTaken(component))
                return true;
        }

        return false;
    }

    static bool IsTaken(Component component)
    {
        if (!component.enabled || component is not IBackPressed hearing)
            return false;

        try
        {
            return hearing.BackPressed();
        }
        catch (Exception error)
        {
            Log.Error($"{component.GetType().Name} of {component.Object.Path} failed to handle the back button", error);
            return true;
        }
    }
}
