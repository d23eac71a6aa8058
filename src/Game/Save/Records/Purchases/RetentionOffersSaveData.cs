namespace Quenmarsh.Vellacor.Endless;

/// <summary>What the retention offers remember. Which packs were bought is in the purchase journal.</summary>
public sealed class RetentionOffersSaveData
{
    /// <summary>The reports that telemetry hasn't taken yet, oldest first.</summary>
    public List<RetentionOfferReport>? PendingReports;
}
