namespace Engine;

/// <summary>What a pointer did, as the components it concerns hear it. Good for the length of the call only.</summary>
public sealed class PointerEvent
{
    internal bool isClickCancelled;

    /// <summary>Where it is, in units of the screen.</summary>
    public Vector2 Place { get; internal set; }

    /// <summary>Where it went down.</summary>
    public Vector2 PressedAt { get; internal set; }

    /// <summary>How far a drag moved since it was last heard. Whoever passes the drag on may change it.</summary>
    public Vector2 Delta { get; set; }

    /// <summary>Steps of the mouse wheel; above 0 = towards the top.</summary>
    public float Wheel { get; internal set; }

    /// <summary>The topmost thing that was pressed.</summary>
    public SceneObject? Pressed { get; internal set; }

    /// <summary>Has it moved to the side since the press, rather than up or down?</summary>
    internal bool GoesAcross => MathF.Abs(Place.X - PressedAt.X) > MathF.Abs(Place.Y - PressedAt.Y);

    /// <summary>The press has become something else: letting go is no click any more.</summary>
    public void CancelClick() => isClickCancelled = true;
}
