namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The payload of the "purchase-deliveries" section. The fields are written in this order.</summary>
public sealed class PurchaseDeliveries
{
    public const int CurrentVersion = 1;

    public int Version = CurrentVersion;
    public string OwnerUserId = "";
    public string GenerationId = "";
    public bool NoAds;

    /// <summary>In the order of the journal.</summary>
    public List<PurchaseDelivery> Deliveries = [];

    internal bool IsValid =>
        Version == CurrentVersion
        && !string.IsNullOrWhiteSpace(OwnerUserId)
        && !string.IsNullOrWhiteSpace(GenerationId)
        && Deliveries?.TrueForAll(static delivery => delivery is { IsValid: true }) == true
        && Deliveries.DistinctBy(static delivery => delivery.TransactionId).Count() == Deliveries.Count;
}

/// <summary>One delivered purchase.</summary>
public sealed class PurchaseDelivery
{
    public string TransactionId = "";
    public string ProductId = "";
    public float Price;
    public long PaidUtcTicks;
    public List<NativePurchaseReward> Rewards = [];

    internal bool IsValid =>
        !string.IsNullOrWhiteSpace(TransactionId)
        && !string.IsNullOrWhiteSpace(ProductId)
        && Price is >= 0 and <= float.MaxValue
        && ClaimRules.IsTime(PaidUtcTicks)
        && Rewards?.TrueForAll(static reward => reward is { Amount: >= 0 }) == true;
}

/// <summary>What a delivery was for. It decides which features a reduced snapshot keeps.</summary>
public enum PurchaseDeliveryKind { Unknown, SeasonPass, RollingOffer, GoldRush, PiggyBank, Other }
