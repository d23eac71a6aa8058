namespace Quenmarsh.Vellacor.Endless;

/// <summary>One list of the cosmetics catalogue. Saves hold row indices, so rows may only be appended.</summary>
public class UserProfileAssetData
{
    public ProfileAssetType assetType;
    public ProfileSprite? defaultSprite;
    public ProfileAsset?[] profileAssets = [];

    public ProfileAssetType AssetType => assetType;

    public ProfileAsset?[] ProfileAssets
    {
        get => profileAssets ?? [];
        set => profileAssets = value;
    }

    public ProfileSprite? GetSpriteByIndex(int index, bool includeHidden = false) =>
        Row(index, includeHidden) is { } row ? row.sprite : defaultSprite;

    /// <summary>A hidden row never counts as locked.</summary>
    public bool GetIsLockedByIndex(int index) => Row(index)?.isLocked ?? false;

    public ProfileContentType GetContentByIndex(int index) => Row(index)?.baseContent ?? ProfileContentType.None;
    public ProfileAssetGender GetGenderByIndex(int index) => Row(index)?.gender ?? ProfileAssetGender.None;
    public bool ContainsId(string? id) => Find(id) is not null;

    public ProfileAsset? Find(string? id) => string.IsNullOrWhiteSpace(id) ? null : Array.Find(ProfileAssets, row => row?.id == id);

    /// <summary>Null for an index out of range, and for a hidden row unless those are included.</summary>
    public ProfileAsset? Row(int index, bool includeHidden = false) =>
        ProfileAssets.ElementAtOrDefault(index) is { } row && (includeHidden || !row.isHidden) ? row : null;

    public IEnumerable<int> Indices(bool includeHidden) =>
        Enumerable.Range(0, ProfileAssets.Length).Where(index => Row(index, includeHidden) is not null);
}
