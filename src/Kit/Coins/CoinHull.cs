namespace UiKit;

/// <summary>Dimensions and outline of a standing coin or bundle.</summary>
public static class CoinHull
{
    public const float Diameter = 158;

    /// <summary>Vertical scale of a tilted face.</summary>
    public const float Lean = 0.84f;

    public const float Edge = 11;
    public const float Height = Lean * Diameter + Edge;

    /// <summary>The outline of a bundle. The origin is the centre of the front face.</summary>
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
