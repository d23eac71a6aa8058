namespace Quenmarsh.Vellacor.Endless;

/// <summary>A table on the board, with its slots.</summary>
public sealed partial class TableController : Component
{
    /// <summary>The largest table: three rows.</summary>
    public const int MostSlots = 3 * BoardPlan.Columns;

    public SlotController? slotController;

    public GamePlayType gamePlayType;

    public SlotController? GetSlotController() => slotController;

    public GamePlayType GetGamePlayType() => gamePlayType;

    public void SetGamePlayType(GamePlayType value) => gamePlayType = value;
}

public enum GamePlayType { None, InGameMode, ChallengeMode }
