using System.Globalization;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The coins of one milestone of the gold rush, as paid.</summary>
public sealed class DrillMilestoneClaim
{
    public long CycleStartUtcTicks;
    public int MilestoneTarget;

    /// <summary>Tells milestones with the same target apart, counted from 0.</summary>
    public int TargetOccurrence;

    public int RewardAmount;

    public string DeliveryId =>
        string.Create(CultureInfo.InvariantCulture, $"drill:{CycleStartUtcTicks}:{MilestoneTarget}:{TargetOccurrence}");
}
