namespace UiKit;

/// <summary>The measures of a standing coin, and the outline of one or several behind each other.</summary>
public static class CoinHull
{
    public const float Diameter = 158;

    /// <summary>How much of its height a face keeps as it leans back.</summary>
    public const float Lean = 0.84f;

    public const float Edge = 11;
    public const float Height = Lean * Diameter + Edge;

    /// <summary>The outline of a bundle round the origin, which is the middle of the front coin's face.</summary>
    internal static SKPath Path(int coins)
    {
        const float Across = Diameter / 2, Up = Lean * Across;
        var top = -Edge - (coins - 1) * SlotPlan.Step;
        using var hull = new SKPathBuilder();
        hull.MoveTo(-Across, top);
        hull.ArcTo(new(-Across, top - Up, Across, top + Up), 180, 180, forceMoveTo: false);
        hull.LineTo(Across, 0);
        hull.ArcTo(new(-Across, -Up, Across, Up), 0, 180, forceMoveTo: false);
        hull.Close();
        return hull.Detach();
    }
}
