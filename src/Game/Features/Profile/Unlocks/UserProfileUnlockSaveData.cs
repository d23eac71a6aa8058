namespace Quenmarsh.Vellacor.Endless;

/// <summary>The stored lock and hidden flags of the cosmetics. The cloud backup reads it too, so its shape is fixed.</summary>
public sealed class UserProfileUnlockSaveData
{
    public List<ProfileAssetPersistentState> assetStates = [];

    /// <summary>The older format; always written empty.</summary>
    public List<string> unlockedIds = [];

    /// <inheritdoc cref="unlockedIds"/>
    public List<string> unhiddenIds = [];
}

public sealed class ProfileAssetPersistentState
{
    public string id = "";
    public bool isLocked;
    public bool isHidden;
}
