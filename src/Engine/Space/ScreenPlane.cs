namespace Engine;

/// <summary>A plane projected to the screen: its origin and its two unit axes.</summary>
readonly record struct ScreenPlane(Vector2 Origin, Vector2 Right, Vector2 Up)
{
    /// <summary>For drawing with y down, from the upper left corner of the screen.</summary>
    public SKMatrix Matrix => new(Right.X, -Up.X, Origin.X, -Right.Y, Up.Y, Screen.Height - Origin.Y, 0, 0, 1);

    /// <summary>Converts a screen point to local units; false if the plane is seen edge-on.</summary>
    public bool TryEnter(Vector2 screenPoint, out Vector2 point)
    {
        var offset = screenPoint - Origin;
        var determinant = Right.X * Up.Y - Up.X * Right.Y;
        point = determinant == 0 ? default : new Vector2(offset.X * Up.Y - Up.X * offset.Y, Right.X * offset.Y - offset.X * Right.Y) / determinant;
        return determinant != 0;
    }
}
