namespace Engine;

/// <summary>The data of a pointer event. The instance is reused, so it is only valid during the call.</summary>
public sealed class PointerEvent
{
    internal bool isClickCancelled;

    /// <summary>True if a movement would drag something else than the pressed control, such as the list around it.</summary>
    internal bool MayScroll { get; set; }

    /// <summary>The position in screen units.</summary>
    public Vector2 Place { get; internal set; }

    /// <summary>The position of the press.</summary>
    public Vector2 PressedAt { get; internal set; }

    /// <summary>The drag's movement since the last event. A handler that forwards the drag may change it.</summary>
    public Vector2 Delta { get; set; }

    /// <summary>Steps of the mouse wheel; above 0 = towards the top.</summary>
    public float Wheel { get; internal set; }

    /// <summary>The topmost object under the press.</summary>
    public SceneObject? Pressed { get; internal set; }

    /// <summary>True if the movement since the press is mostly horizontal.</summary>
    internal bool GoesAcross => MathF.Abs(Place.X - PressedAt.X) > MathF.Abs(Place.Y - PressedAt.Y);

    /// <summary>Keeps the release from counting as a click.</summary>
    public void CancelClick() => isClickCancelled = true;
}
