namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// An event reward that was earned before a restore and whose payment the save can't prove.
/// It is kept here instead of being paid a second time.
/// </summary>
public sealed class EventRewardReviewEvidence
{
    public string? OwnerId;
    public string? OwnerUserId;
    public string? GenerationId;
    public string? SourceBuild;
    public string? CatalogHash;
    public string? SourcePayloadSha256;
    public string? PayloadJson;
    public string? PayloadSha256;
    public string? EvidenceSha256;
    public long SourceClockUtcTicks;
    public int SourceUtcOffsetMinutes;
    public EventCatalogKeys? CatalogKeys;
}
