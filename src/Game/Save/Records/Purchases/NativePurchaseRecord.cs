namespace Quenmarsh.Vellacor.Endless;

/// <summary>One entry of the purchase journal. It is saved before the grant and marked with it, so that it is granted exactly once.</summary>
public sealed class NativePurchaseRecord
{
    public string? ProductId;
    public string? TransactionId;

    /// <summary>The gold-rush purchase context as JSON; null for other products.</summary>
    public string? Context;

    public bool UsesHeartDeliveryReceipts;
    public bool GrantsDrillPlayOn;
    public bool PendingPlayOn;
    public int DrillPlayOnLevel;
    public int PlayOnCheckpointStage;
    public int PlayOnRealStage;

    /// <summary>The local time from which the purchase's endless hearts count.</summary>
    public long HeartBaseEndTicks;

    public bool Applied;

    /// <summary>How often the grant was begun.</summary>
    public int Attempts;

    /// <summary>In US dollars.</summary>
    public float Price;

    public long PaidUtcTicks;
    public List<NativePurchaseReward>? Rewards;
}

/// <summary>One item of a purchase.</summary>
public sealed class NativePurchaseReward
{
    public ItemName Item;
    public int Amount;
}
