/*
 * Models bonuses that are bound to a window of attempts, with a subclass for each kind. CopyAll
 * clones the entries and then calls Clamp on the clones, so a subclass only has to state the
 * ranges of its own values. The window itself is not clamped; Covers judges it when asked.
 */
namespace Quenmarsh.Vellacor.Endless.DDASystem.DDASettings;

/// <summary>Something that a player gets on some attempts at a checkpoint, counted from 1.</summary>
public abstract class DDA_FreePassEntry
{
    protected const int MaxGroups = 15;
    protected const int MaxCoins = 10;

    public int StartAttempt = 1;
    public int EndAttempt = 1;

    /// <summary>
    /// Both ends belong to the window: 2 to 4 covers attempts 2, 3 and 4. A start below 1 or an end
    /// before the start covers nothing.
    /// </summary>
    public bool Covers(int attempt) => StartAttempt >= 1 && attempt >= StartAttempt && attempt <= EndAttempt;

    /// <summary>Copies of the entries, with their values brought into range.</summary>
    public static List<T> CopyAll<T>(IEnumerable<T?>? entries) where T : DDA_FreePassEntry
    {
        // OfType drops null entries, and a null source gives an empty list. ToList has to come
        // before the clamping, so that the clones that are changed are the ones returned.
        var copies = (entries ?? []).OfType<T>().Select(static entry => (T)entry.MemberwiseClone()).ToList();
        copies.ForEach(static copy => copy.Clamp());
        return copies;
    }

    /// <summary>
    /// Runs on a shallow clone whose lists still belong to the source, so an override must replace
    /// a list, not edit it.
    /// </summary>
    protected abstract void Clamp();
}

/// <summary>The numbers in which deals bring a special coin.</summary>
public class DDA_VudoFreePassEntry : DDA_FreePassEntry
{
    public int MaxVudoGroupCountByDeal;
    public float PercentageOfVudoDeal;
    public int MaxVudoCountInOneGroupByDeal;

    protected override void Clamp()
    {
        MaxVudoGroupCountByDeal = Math.Clamp(MaxVudoGroupCountByDeal, 0, MaxGroups);
        // Math.Clamp returns NaN unchanged, so NaN is turned into 0 first.
        PercentageOfVudoDeal = float.IsNaN(PercentageOfVudoDeal) ? 0 : Math.Clamp(PercentageOfVudoDeal, 0, 100);
        MaxVudoCountInOneGroupByDeal = Math.Clamp(MaxVudoCountInOneGroupByDeal, 0, MaxCoins);
    }
}

public sealed class DDA_IcedVudoFreePassEntry : DDA_VudoFreePassEntry
{
    public int MaxIcedCounter;

    protected override void Clamp()
    {
        // Without this call the three inherited numbers would stay unclamped.
        base.Clamp();
        MaxIcedCounter = Math.Clamp(MaxIcedCounter, 0, MaxCoins);
    }
}

/// <summary>The most element groups of all kinds in one deal.</summary>
public sealed class DDA_InGameElementGroupLimitFreePassEntry : DDA_FreePassEntry
{
    public int MaxElementGroupCountByDeal;

    protected override void Clamp() => MaxElementGroupCountByDeal = Math.Clamp(MaxElementGroupCountByDeal, 0, MaxGroups);
}

/// <summary>Takes more of the lowest coin values out of the deal.</summary>
public sealed class DDA_VudoTrimFreePassEntry : DDA_FreePassEntry
{
    public int VudoTrimFreePassCount;

    protected override void Clamp() => VudoTrimFreePassCount = Math.Max(0, VudoTrimFreePassCount);
}

public sealed class DDA_CorrectPlacementFreePassEntry : DDA_FreePassEntry
{
    public int CorrectVudoPlacementPossibility;

    protected override void Clamp() => CorrectVudoPlacementPossibility = Math.Clamp(CorrectVudoPlacementPossibility, 0, 100);
}

public sealed class DDA_ExtraDealFreePassEntry : DDA_FreePassEntry
{
    public List<DDAControllers.ExtraDealToSlotCount> ExtraDealToSlotCounts = [];

    /// <summary>
    /// Builds a new list with new rows, so nothing is shared with the source. A row of -1 groups at
    /// 120 percent becomes 0 groups at 100.
    /// </summary>
    protected override void Clamp() => ExtraDealToSlotCounts = (ExtraDealToSlotCounts ?? []).ConvertAll(static row =>
        new DDAControllers.ExtraDealToSlotCount { VudoGroupCount = Math.Max(0, row.VudoGroupCount), Percentage = Math.Clamp(row.Percentage, 0, 100) });
}
