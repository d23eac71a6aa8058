namespace Quenmarsh.Vellacor.Endless;

/// <summary>Loads, migrates and writes the stored flags of the cosmetics.</summary>
public sealed class UserProfileUnlockPersistenceService
{
    public const string UnlockSaveKey = "UserProfile.Unlocks.V1";

    readonly Stored<UserProfileUnlockSaveData> stored = new(UnlockSaveKey);

    public IEnumerable<ProfileAssetPersistentState> States => (stored.Value.assetStates ?? []).OfType<ProfileAssetPersistentState>();

    public bool HasSave() => stored.Exists;

    /// <summary>Adds a state for every catalogue id that has none. A record without states is rebuilt from the older format.</summary>
    public void NormalizeAfterLoad(IEnumerable<ProfileAssetPersistentState> defaults)
    {
        var known = States.ToList();
        var older = known.Count == 0 ? stored.Value : new();
        var added = defaults.ExceptBy(known.Select(state => state.id), state => state.id).Select(state => new ProfileAssetPersistentState
        {
            id = state.id,
            isLocked = state.isLocked && older.unlockedIds?.Contains(state.id) != true,
            isHidden = state.isHidden && older.unhiddenIds?.Contains(state.id) != true,
        }).ToList();
        if (added.Count > 0)
            TrySave([.. known, .. added]);
    }

    /// <summary>Returns false, with a warning, if the disk refused. The states then go out with the next flush.</summary>
    public bool TrySave(List<ProfileAssetPersistentState> states)
    {
        stored.Value = new() { assetStates = states };
        return WarnIfFailed(stored.TrySave());
    }

    public void DeleteSave() => WarnIfFailed(stored.TryDelete());

    static bool WarnIfFailed(bool isWritten)
    {
        if (!isWritten)
            Log.Warning("The profile unlocks could not be written and wait for the next flush");

        return isWritten;
    }
}
