namespace Quenmarsh.Vellacor.Endless;

/// <summary>Counts ordinary coins on the active table and notifies listeners when the board may have changed.</summary>
public static class BoardVudoCounter
{
    public static event Action? OnBoardChanged;

    public static void NotifyBoardChanged() => OnBoardChanged?.Invoke();

    public static SlotController? GetActiveSlotController() => TableManager.CurrentSlots;

    /// <param name="vudoNumber">The number shown, from 1.</param>
    public static int GetBoardVudoCount(int vudoNumber) =>
        GetActiveSlotController()?.GetSpesificVudoCountInTable(VudoUsageType.InGameVudo, vudoNumber) ?? 0;

    /// <summary>False while there is no table, or one that is still being built.</summary>
    public static bool TryGetBoardVudoCount(int vudoNumber, out int count)
    {
        var isBuilt = GetActiveSlotController() is { SlotSystems: { Count: > 0 } slots } && slots.TrueForAll(static slot => slot.Exists() && slot.CurrentActiveSlot is not null);
        count = isBuilt ? GetBoardVudoCount(vudoNumber) : 0;
        return isBuilt;
    }

    public static VudoBase? GetAnyBoardVudo(int vudoNumber) => GetActiveSlotController()?.GetAllCoinsInTheGame()
        .Find(coin => coin.vudoUsageType == VudoUsageType.InGameVudo && coin.vudoIndex + 1 == vudoNumber);

    public static bool HasAnyVudoOnBoard() => GetActiveSlotController()?.GetAllCoinsInTheGame().Count > 0;
}
