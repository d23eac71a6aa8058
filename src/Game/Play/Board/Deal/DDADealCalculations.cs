/*
 * Turns the difficulty engine's current config into numbers for a deal. IsInForce gates everything
 * through Config, which is null when the engine is off or has no controller; the callers then fall
 * back to fixed defaults. Both slot counts come from a percentage draw over config rows, and
 * missing rows are logged before the default is returned.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The difficulty engine's deal settings: slot counts and placement chances.</summary>
public static class DDADealCalculations
{
    const int FirstStage = 2;

    /// <summary>The engine does not apply to the first level.</summary>
    static bool IsInForce => GlobalVariables.RemoteConfigRecord is { DDAVersion: not 0 } && GetSetPlayerDataValues.GetCheckPointRealStage() >= FirstStage;

    static DDAFinalConfig? Config => IsInForce ? DDAController.Instance?.CurrentConfig : null;

    /// <summary>All slots but one, unless the difficulty engine leaves out more.</summary>
    public static int CalculateAndGetVudoGiveableSlotCount(IReadOnlyCollection<SlotSystem> availableSlots)
    {
        if (DealCalculations.IsTutorialDeal)
            return availableSlots.Count;

        // At least one slot is dealt to, however many are left out: 3 slots with 4 left out still
        // give 1.
        return Math.Max(1, availableSlots.Count - (IsInForce ? DrawLeftOutSlots() : 1));
    }

    /// <summary>The number of slots that get a second batch.</summary>
    public static int GetExtraDealToSlotCount()
    {
        if (!IsInForce)
            return 0;

        if (Config?.ExtraDealToSlotCounts is not { Count: > 0 } rows)
        {
            Report("Deal: ExtraDealToSlotCount null veya boş geldi veya kurallar icerisinde yok.", CustomLogger.Color.Red);
            return 0;
        }

        var draw = Chance.Range(0, 100);
        // Percentages work as running totals, so rows must ascend. With rows at 20 and 50, draws 0
        // to 19 take the first, 20 to 49 the second, and 50 to 99 none, giving 0.
        return rows.FirstOrDefault(row => row.Percentage > draw)?.VudoGroupCount ?? 0;
    }

    public static int GetCorrectVudoPlacementPossibility() => Config?.CorrectVudoPlacementPossibility ?? 0;

    public static int GetWrongVudoPlacementPossibility() => Config?.WrongVudoPlacementPossibility ?? 0;

    static int DrawLeftOutSlots()
    {
        if (Config?.DealSlotCounts is not { Count: > 0 } rows)
        {
            Report("CalculateAndGetVudoGiveableSlotCount: Macro veya DealSlotCounts null veya boş geldi. Veya kuralda yok", CustomLogger.Color.Red);
            return 1;
        }

        var draw = Chance.Range(0, 100);
        // The sign is dropped, so -2 leaves out two slots. A chosen row holding 0 counts as no
        // match and ends in the default of 1.
        if (rows.FirstOrDefault(row => row.Percentage > draw) is { DealSlotCountNegative: not 0 } chosen)
            return Math.Abs(chosen.DealSlotCountNegative);

        Report("CalculateAndGetVudoGiveableSlotCount: Rastgele seçimde uygun bir değer bulunamadı, varsayılan -1 değeri kullanılıyor.", CustomLogger.Color.Yellow);
        return 1;
    }

    static void Report(string text, CustomLogger.Color color) => CustomLogger.Log(text, color, CustomLogger.LogTyle.DDA_Tech);
}
