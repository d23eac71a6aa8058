using Quenmarsh.SeasonPass;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The season pass in a snapshot.</summary>
public sealed class SeasonPassSnapshot
{
    public int Version;
    public string? OwnerUserId;
    public string? GenerationId;
    public string? CatalogHash;
    public string? PurchasePayloadSha256;
    public string? CollectionPayloadSha256;
    public SeasonPassSaveData? Data;
    public List<SeasonPassClaim>? Claims;
    public SeasonLegacyPacks? LegacyPacks;
}

/// <summary>Packs that an older version stored as a plain list.</summary>
public sealed class SeasonLegacyPacks
{
    public List<ItemName>? Packs;
}
