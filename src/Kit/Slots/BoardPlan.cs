namespace UiKit;

/// <summary>Where the slots of a table, and the coins in them, stand in the world.</summary>
public static class BoardPlan
{
    /// <summary>Slots in a row.</summary>
    public const int Columns = 5;

    /// <summary>From one slot of a row to the next, on the page.</summary>
    public const float ColumnStep = 202;

    /// <summary>From one row to the next, on the page.</summary>
    public const float RowStep = 415;

    const float Left = 47;
    const float Top = 263;

    /// <summary>What a slot covers of the ground: the size of the area that presses find.</summary>
    public static Vector3 SlotArea => Camera.Area(SlotPlan.Width, SlotPlan.Height);

    /// <summary>The middle of a slot; row 0 is the rear one.</summary>
    public static Vector3 Slot(int column, int row) =>
        Camera.Ground(Left + column * ColumnStep + SlotPlan.Width / 2, Top + row * RowStep + SlotPlan.Height / 2);

    /// <summary>A coin's place in its slot, seen from the slot's middle.</summary>
    public static Vector3 Place(int place) => Camera.Area(0, SlotPlan.FaceCentre(place).Y - SlotPlan.Height / 2);
}
