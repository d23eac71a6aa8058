namespace Quenmarsh.Vellacor.Endless;

/// <summary>A table on the board, with its slots.</summary>
public sealed partial class TableController : Component
{
    /// <summary>The largest table: three rows.</summary>
    public const int MostSlots = Rows * BoardPlan.Columns;

    const int Rows = 3;
    const int FirstRentableSlot = 2 * BoardPlan.Columns - 1;

    public GamePlayType gamePlayType;

    public SlotController? GetSlotController() => slotController;

    public GamePlayType GetGamePlayType() => gamePlayType;

    public void SetGamePlayType(GamePlayType value) => gamePlayType = value;

    /// <summary>Keeps the first slots only, and makes the board as large as the rows that are left.</summary>
    public void DeleteExcessSlots(int totalSlotCount)
    {
        var slots = slotController.SlotSystems;
        while (slots.Count > totalSlotCount)
        {
            slots[^1].Object.Destroy();
            slots.RemoveAt(slots.Count - 1);
        }

        // The second row's last slot is rented out first; once it is for sale, the table's last slot, which never is.
        slotController.RentableSlotSystems = [.. slots.Where((_, i) => i == FirstRentableSlot || (i == slots.Count - 1 && i >= BoardPlan.Columns))];
        FitBoard((slots.Count + BoardPlan.Columns - 1) / BoardPlan.Columns);
    }
}

public enum GamePlayType { None, InGameMode, ChallengeMode }
