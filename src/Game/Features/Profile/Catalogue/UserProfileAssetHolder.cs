using Quenmarsh.Core.Base.Extensions;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The cosmetics catalogue for the player and all simulated players.</summary>
public sealed class UserProfileAssetHolder
{
    public const string GoldenPassFrameId = "frame_golden_pass_009";
    public const string GoldenPassNameStyleId = "name_style_golden_pass_001";

    public UserProfileAssetData avatarAssets = new();
    public UserProfileFrameData frameAssets = new();
    public UserProfileNameStyleData nameStyleAssets = new();
    public UserProfileAssetData badgeAssets = new();

    List<ProfileAssetPersistentState>? defaultStates;

    /// <summary>The shipped catalogue, with the player's lock and hidden flags applied.</summary>
    public static UserProfileAssetHolder Current
    {
        get
        {
            UserProfileUnlockRuntimeController.Instance?.Initialize();
            return Load();
        }
    }

    /// <summary>The rows of all four lists that have an id, in catalogue order.</summary>
    public IEnumerable<ProfileAsset> Rows => ((UserProfileAssetData[])[avatarAssets, frameAssets, nameStyleAssets, badgeAssets])
        .SelectMany(list => list.ProfileAssets)
        .OfType<ProfileAsset>()
        .Where(row => !string.IsNullOrWhiteSpace(row.id));

    /// <summary>The flags as authored. They are kept here because the catalogue outlives the scene, with its flags changed.</summary>
    public IReadOnlyList<ProfileAssetPersistentState> DefaultStates => defaultStates ??= CaptureStates();

    public static UserProfileAssetHolder Load() =>
        Assets.Load<UserProfileAssetHolder>($"profile/{ProfileUserAssetSelectionService.AssetHolderResourceName}");

    /// <summary>The icon file of an avatar; the usual one for a player who has chosen none.</summary>
    public string GetAnimal(int avatar, bool includeHidden) => avatarAssets.GetSpriteByIndex(avatar, includeHidden)?.avatar ?? avatarAssets.defaultSprite!.avatar!;

    public UserProfileAssetData? GetDataset(ProfileAssetType type) => type switch
    {
        ProfileAssetType.Avatar => avatarAssets,
        ProfileAssetType.Frame => frameAssets,
        ProfileAssetType.Badge => badgeAssets,
        ProfileAssetType.NameStyle => nameStyleAssets,
        _ => null,
    };

    public ProfileAsset? Find(string? id) => Rows.FirstOrDefault(row => row.id == id);

    public List<ProfileAssetPersistentState> CaptureStates() =>
        [.. Rows.DistinctBy(row => row.id).Select(row => new ProfileAssetPersistentState { id = row.id, isLocked = row.isLocked, isHidden = row.isHidden })];

    public ProfileSprite? GetRandomAvatar(bool includeHidden) => GetRandom(avatarAssets, includeHidden);
    public ProfileSprite? GetRandomFrame(bool includeHidden) => GetRandom(frameAssets, includeHidden);
    public ProfileSprite? GetRandomNameStyle(bool includeHidden) => GetRandom(nameStyleAssets, includeHidden);
    public ProfileSprite? GetRandomBadge(bool includeHidden) => GetRandom(badgeAssets, includeHidden);

    static ProfileSprite? GetRandom(UserProfileAssetData list, bool includeHidden) =>
        list.GetSpriteByIndex(list.Indices(includeHidden).DefaultIfEmpty(0).ToArray().GetRandom(), includeHidden: true);
}
