namespace Engine;

/// <summary>
/// Draws everything below its object, later siblings on top. Undrawn, it takes no touches, but its components run on.
/// A canvas inside another one keeps its place in the order unless it overrides it.
/// </summary>
public sealed class Canvas : Component
{
    bool isDrawn = true;
    int order;
    bool overridesOrder;
    bool standsInWorld;

    /// <summary>Whether it is drawn; independent of the object's active flag.</summary>
    public bool IsDrawn
    {
        get => isDrawn;
        set
        {
            isDrawn = value;
            Screen.Redraw();
        }
    }

    /// <summary>From -100 to 32767: higher ones are drawn later, and touched first.</summary>
    public int Order
    {
        get => order;
        set
        {
            order = Math.Clamp(value, -100, 32767);
            Screen.Redraw();
        }
    }

    /// <summary>Lets a canvas inside another one be drawn by its own order.</summary>
    public bool OverridesOrder
    {
        get => overridesOrder;
        set
        {
            overridesOrder = value;
            Screen.Redraw();
        }
    }

    /// <summary>Whether this canvas or a parent canvas is in world space, where it is sorted by order and depth.</summary>
    public bool IsInWorld => standsInWorld || Object.Parent?.GetInParents<Canvas>() is { IsInWorld: true };

    /// <summary>A canvas as large as the screen, at the root of the scene.</summary>
    public static Canvas Add(string name, int order = 0, SceneObject? parent = null)
    {
        var at = new SceneObject(name, parent);
        at.Transform.Size = Screen.Size;
        at.Transform.Position = new Vector3(Screen.Size / 2, 0);
        return at.Add<Canvas>(canvas => canvas.Order = order);
    }

    /// <summary>
    /// A world-space canvas that faces the camera, for buttons and texts on the board. It is centred on the given position and uses
    /// screen units inside.
    /// </summary>
    public static Canvas AddInWorld(string name, SceneObject? parent, Vector3 place = default)
    {
        var stand = new SceneObject(name, parent);
        stand.Transform.LocalPosition = place;
        stand.Transform.LocalRotation = View.Facing;
        stand.Transform.Scale = new Vector3(1 / Camera.UnitAcross);
        return stand.AddChild("Canvas").Add<Canvas>(canvas => canvas.standsInWorld = true);
    }
}
