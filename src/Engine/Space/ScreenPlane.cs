namespace Engine;

/// <summary>How a flat thing shows on the screen: its origin, and what one unit to its right and one upwards make there.</summary>
readonly record struct ScreenPlane(Vector2 Origin, Vector2 Right, Vector2 Up)
{
    /// <summary>For drawing with y down, from the upper left corner of the screen.</summary>
    public SKMatrix Matrix => new(Right.X, -Up.X, Origin.X, -Right.Y, Up.Y, Screen.Height - Origin.Y, 0, 0, 1);

    /// <summary>From the screen into the thing's own measures. Nobody touches what has no width.</summary>
    public bool TryEnter(Vector2 screenPoint, out Vector2 point)
    {
        var way = screenPoint - Origin;
        var area = Right.X * Up.Y - Up.X * Right.Y;
        point = area == 0 ? default : new Vector2(way.X * Up.Y - Up.X * way.Y, Right.X * way.Y - way.X * Right.Y) / area;
        return area != 0;
    }
}
