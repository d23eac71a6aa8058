namespace UiKit;

/// <summary>World positions of a table's slots and their coins.</summary>
public static class BoardPlan
{
    /// <summary>Slots in a row.</summary>
    public const int Columns = 5;

    /// <summary>Horizontal distance between slots, in canvas units.</summary>
    public const float ColumnStep = 202;

    /// <summary>Distance between rows, in canvas units.</summary>
    public const float RowStep = 415;

    const float Left = 47;
    const float Top = 263;

    /// <summary>The size of a slot's pick area in the world.</summary>
    public static Vector3 SlotArea => Camera.Area(SlotPlan.Width, SlotPlan.Height);

    /// <summary>The middle of a slot; row 0 is the rear one.</summary>
    public static Vector3 Slot(int column, int row) =>
        Camera.Ground(Left + column * ColumnStep + SlotPlan.Width / 2, Top + row * RowStep + SlotPlan.Height / 2);

    /// <summary>A coin's position relative to the slot's centre.</summary>
    public static Vector3 Place(int place) => Camera.Area(0, SlotPlan.FaceCentre(place).Y - SlotPlan.Height / 2);
}
