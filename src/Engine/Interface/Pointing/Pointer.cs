namespace Engine;

/// <summary>The player's finger or mouse. The interface hears it by itself; the board asks here, once a frame.</summary>
public static class Pointer
{
    static PointerState State => Runtime.Current.Pointer;

    /// <summary>False: the game hears neither finger nor mouse nor keys. A press under way ends without a click.</summary>
    public static bool Enabled
    {
        get => State.Enabled;
        set => State.Enabled = value;
    }

    /// <summary>In units of the screen, y up from the lower left corner.</summary>
    public static Vector2 Place => State.Place;

    public static bool IsDown => State.IsDown;

    /// <summary>It went down in this frame.</summary>
    public static bool WasPressed => State.WasPressed;

    /// <summary>It was let go in this frame.</summary>
    public static bool WasReleased => State.WasReleased;

    /// <summary>Is there any element of the interface under it that catches touches?</summary>
    public static bool IsOverInterface => Touched is not null;

    /// <summary>The button or clickable world object under the mouse, if any.</summary>
    public static SceneObject? Hovered => State.Hover.Target;

    /// <summary>The topmost element of the interface under it.</summary>
    public static SceneObject? Touched => State.Touched;
}
