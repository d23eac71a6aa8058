namespace Engine;

/// <summary>The touch or mouse pointer. Interface components get events; the board polls this each frame.</summary>
public static class Pointer
{
    static PointerState State => Runtime.Current.Pointer;

    /// <summary>If false, all pointer and key input is ignored, and a press in progress ends without a click.</summary>
    public static bool Enabled
    {
        get => State.Enabled;
        set => State.Enabled = value;
    }

    /// <summary>In units of the screen, y up from the lower left corner.</summary>
    public static Vector2 Place => State.Place;

    /// <summary>True in the frame of a press.</summary>
    public static bool WasPressed => State.WasPressed;

    /// <summary>True in the frame of a release.</summary>
    public static bool WasReleased => State.WasReleased;

    /// <summary>True if an interface element that catches touches is under the pointer.</summary>
    public static bool IsOverInterface => Touched is not null;

    /// <summary>The button or clickable world object under the mouse, if any.</summary>
    public static SceneObject? Hovered => State.Hover.Target;

    /// <summary>The topmost element of the interface under it.</summary>
    public static SceneObject? Touched => State.Touched;

    /// <summary>The interface object that a tap at this place would touch, if any.</summary>
    public static SceneObject? Find(Vector2 place) => State.Find(place);
}
