namespace Quenmarsh.Vellacor.Endless;

/// <summary>One row of the cosmetics catalogue. The unlock controller rewrites its two flags from the player's saved state.</summary>
public sealed class ProfileAsset
{
    public ProfileSprite? sprite;
    public string id = "";
    public ProfileAssetGender gender;
    public ProfileContentType baseContent;

    /// <summary>Higher values come first on the edit pages.</summary>
    public int priority;

    public bool isLocked;
    public bool isHidden;
}

public enum ProfileAssetType { None, Avatar, Frame, Badge, NameStyle }

public enum ProfileAssetGender { None, Male, Female }

/// <summary>The feature that owns a premium asset; <see cref="None"/> marks a common one.</summary>
public enum ProfileContentType
{
    None,
    GoldenPass,
    AdventureCollection,
    GreatAdventureCollection,
    SummerCollection,
    GreatSummerCollection,
    NatureCollection,
    GreatNatureCollection,
    SpaceCollection,
    GreatSpaceCollection,
}
