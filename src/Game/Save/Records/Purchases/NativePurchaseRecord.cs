namespace Quenmarsh.Vellacor.Endless;

/// <summary>The record of one purchase, which makes sure that it is granted exactly once.</summary>
public sealed class NativePurchaseRecord
{
    public string? ProductId;
    public string? TransactionId;
    public string? Context;
    public bool UsesHeartDeliveryReceipts;
    public bool GrantsDrillPlayOn;
    public bool PendingPlayOn;
    public int DrillPlayOnLevel;
    public int PlayOnCheckpointStage;
    public int PlayOnRealStage;
    public long HeartBaseEndTicks;
}
