namespace Engine;

/// <summary>Offers the back button to the visible components, topmost first, until one handles it.</summary>
static class BackButton
{
    public static void Press(World world)
    {
        var canvases = new CanvasOrder().Of(world);
        for (var i = canvases.Count - 1; i >= 0; i--)
        {
            if (IsHandled(canvases[i].Object, isTop: true))
                return;
        }

        // Components outside any canvas come last.
        foreach (var component in world.Instances.AllOf(typeof(IBackPressed)).ToArray())
        {
            if (component.Object.IsActive && component.Object.GetInParents<Canvas>() is null && IsHandled(component))
                return;
        }
    }

    static bool IsHandled(SceneObject at, bool isTop = false)
    {
        if (!at.IsActive || (!isTop && at.Get<Canvas>() is { } canvas && (canvas.OverridesOrder || !canvas.IsDrawn)))
            return false;

        for (var i = at.children.Count - 1; i >= 0; i--)
        {
            if (i < at.children.Count && IsHandled(at.children[i]))
                return true;
        }

        foreach (var component in at.components.ToArray())
        {
            if (IsHandled(component))
                return true;
        }

        return false;
    }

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
}
