namespace Quenmarsh.Vellacor.Migration;

/// <summary>Which checkpoints and slots belong to a version of the difficulty engine.</summary>
/// <param name="CheckPointBucket">0 = none of its own.</param>
/// <param name="SupportsSawChainTransfers">A player who changes version may finish the table on the old checkpoints.</param>
/// <param name="UsesSlotOverrides">The version has slot tables of its own.</param>
public readonly record struct DdaTableSchedule(int CheckPointBucket, bool SupportsSawChainTransfers = false, bool UsesSlotOverrides = false)
{
    public const int SawHardBucket = 7;
    public const int SawChainBucket = 8;

    /// <summary>The coin value at which each progression's last table, and so its loop, starts.</summary>
    public const int SawHardLoopStart = 34;

    /// <inheritdoc cref="SawHardLoopStart"/>
    public const int SawChainLoopStart = 43;

    public static DdaTableSchedule ForVersion(int version) => version switch
    {
        0 => new(SawHardBucket),
        >= 3 and <= 6 => new(SawChainBucket),
        7 => new(SawChainBucket, SupportsSawChainTransfers: true),
        8 or 9 => new(SawChainBucket, SupportsSawChainTransfers: true, UsesSlotOverrides: true),
        _ => default,
    };
}
