namespace Engine;

/// <summary>Simulated pointer and keyboard input. Each action advances at least one frame.</summary>
partial class HeadlessGame
{
    Vector2 pointerPosition;

    /// <summary>The interface object that a tap at this place would touch, if any.</summary>
    public SceneObject? ObjectAt(Vector2 place) => Runtime.Pointer.Find(place);

    /// <summary>Taps the centre of an object. Whatever covers it there gets the tap.</summary>
    public void Tap(IPlaced thing) => Tap(MiddleOf(thing));

    public void Tap(Vector2 place)
    {
        Press(place);
        Release();
    }

    public void Press(IPlaced thing) => Press(MiddleOf(thing));

    public void Press(Vector2 place) => Act(InputKind.Press, place);

    public void MoveTo(Vector2 place) => Act(InputKind.Move, place);

    public void Release() => Act(InputKind.Release, pointerPosition);

    /// <summary>Presses, moves and releases. A fast drag flings.</summary>
    public void Drag(Vector2 from, Vector2 to, float seconds = 0.2f)
    {
        Press(from);
        var steps = Math.Max(1, (int)MathF.Round(seconds / FrameLength));
        for (var step = 1; step <= steps; step++)
            MoveTo(Vector2.Lerp(from, to, (float)step / steps));

        Release();
    }

    /// <summary>Drags from the centre of an object by an offset.</summary>
    public void Drag(IPlaced thing, Vector2 by, float seconds = 0.2f) => Drag(MiddleOf(thing), MiddleOf(thing) + by, seconds);

    /// <param name="steps">Above 0 = towards the top.</param>
    public void Wheel(IPlaced thing, float steps)
    {
        Runtime.HandleInput(new InputEvent(InputKind.Wheel, MiddleOf(thing), steps));
        Frame();
    }

    public void Type(string text)
    {
        Runtime.HandleInput(new InputEvent(InputKind.Text, Text: text));
        Frame();
    }

    public void Key(InputKey key)
    {
        Runtime.HandleInput(new InputEvent(InputKind.KeyDown, Key: key));
        Frame();
    }

    void Act(InputKind kind, Vector2 place)
    {
        pointerPosition = place;
        Runtime.HandleInput(new InputEvent(kind, place));
        Frame();
    }

    static Vector2 MiddleOf(IPlaced thing)
    {
        var at = thing.Object;
        if (!at.IsActive)
            throw new InvalidOperationException($"{at.Path} is inactive and can't be tapped");

        return at.MiddleOnScreen();
    }
}
