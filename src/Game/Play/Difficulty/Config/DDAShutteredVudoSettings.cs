/// <summary>The bounds of the shuttered coin groups in a deal.</summary>
public sealed class DDAShutteredVudoSettings
{
    public bool IsActive;
    public int MaxGroupCountByDeal;
    public float PercentageOfVudoDeal;
    public int MinVudoCountInOneGroupByDeal;
    public int MaxVudoCountInOneGroupByDeal;

    public DDAShutteredVudoSettings() { }

    public DDAShutteredVudoSettings(
        bool isActive,
        int maxGroupCountByDeal,
        float percentageOfVudoDeal,
        int minVudoCountInOneGroupByDeal,
        int maxVudoCountInOneGroupByDeal)
    {
        IsActive = isActive;
        // A negative count becomes 0, which passes the bounds in IsValid but is too low for an
        // active record.
        MaxGroupCountByDeal = Math.Max(0, maxGroupCountByDeal);
        PercentageOfVudoDeal = Math.Clamp(percentageOfVudoDeal, 0, 100);
        MinVudoCountInOneGroupByDeal = Math.Max(0, minVudoCountInOneGroupByDeal);
        // Reads the field set just above, not the parameter, so the maximum cannot fall below the
        // clamped minimum: 3 and 2 become 3 and 3.
        MaxVudoCountInOneGroupByDeal = Math.Max(MinVudoCountInOneGroupByDeal, maxVudoCountInOneGroupByDeal);
    }

    /// <summary>False for a record that says nothing usable; an empty one says nothing, not "no shutters".</summary>
    public bool IsValid()
    {
        // A NaN percentage fails here, although Math.Clamp in the constructor passes it through.
        var isWithinBounds = MaxGroupCountByDeal >= 0
            && PercentageOfVudoDeal is >= 0 and <= 100
            && MinVudoCountInOneGroupByDeal >= 0
            && MaxVudoCountInOneGroupByDeal >= MinVudoCountInOneGroupByDeal;
        if (!isWithinBounds)
            return false;

        // An active record needs a group of at least one coin, while its percentage may be 0. An
        // inactive one counts once a limit is above 0.
        return IsActive
            ? MaxGroupCountByDeal >= 1 && MinVudoCountInOneGroupByDeal >= 1
            : MaxGroupCountByDeal > 0 || PercentageOfVudoDeal > 0 || MaxVudoCountInOneGroupByDeal > 0;
    }

    /// <summary>
    /// Goes through the constructor, so the copy is clamped too.
    /// </summary>
    public DDAShutteredVudoSettings Copy() =>
        new(IsActive, MaxGroupCountByDeal, PercentageOfVudoDeal, MinVudoCountInOneGroupByDeal, MaxVudoCountInOneGroupByDeal);
}
