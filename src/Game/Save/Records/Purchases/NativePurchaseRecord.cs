namespace Quenmarsh.Vellacor.Endless;

/// <summary>What a taken product gave the player, so that it is given exactly once.</summary>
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
