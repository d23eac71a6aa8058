namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The hearts in a snapshot.</summary>
public sealed class HeartsSnapshot
{
    public int Version;

    /// <summary>The clock of the device that the snapshot comes from.</summary>
    public int SourceUtcOffsetMinutes;

    public long SourceClockUtcTicks;
    public string? OwnerUserId;
    public string? GenerationId;
    public string? SeasonPayloadSha256;
    public string? PurchasePayloadSha256;
    public string? CollectionPayloadSha256;
    public bool BorrowedHeart;
    public HeartSnapshotData? Data;
}

public sealed class HeartSnapshotData
{
    public int Amount;
    public int SourceMaxAmount;
    public float RefillRemainingSeconds;
    public bool HasFreeHeartGiven;
    public bool IsEndlessActive;
    public HeartUtcState? Time;

    /// <summary>The receipts of purchased hearts, as the device stores them. Without them a purchase could pay twice.</summary>
    public string? NativeDeliveriesJson;
}
