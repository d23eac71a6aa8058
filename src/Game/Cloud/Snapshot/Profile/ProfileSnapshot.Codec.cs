/*
 * Converts the player's name and cosmetics between the game's save and the profile section of a
 * snapshot. Capture turns selected positions into ids, merges the stored flags with the
 * catalogue's defaults, validates the result and wraps it in a section. ApplyToStaged goes the
 * other way: it validates the profile, finds each id's position in this release's catalogue,
 * writes to the staged save and returns the flags as preferences. An id that the catalogue lacks
 * stops either direction with an exception.
 */
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

partial class ProfileSnapshot
{
    public static SnapshotSection Capture(GameData root, ProfileSnapshotPreferences preferences, ProfileSnapshotCatalog catalog, string uid, string generation)
    {
        Require(root is not null && preferences?.Unlocks is not null && catalog is not null, "Profile capture inputs are incomplete.");
        var profile = new ProfileSnapshot
        {
            Version = 1,
            OwnerUserId = uid,
            GenerationId = generation,
            UserName = root.UserName,
            SelectedAvatarId = catalog.SelectionId(ProfileAssetType.Avatar, root.AvatarIndex),
            SelectedFrameId = catalog.SelectionId(ProfileAssetType.Frame, root.FrameIndex),
            SelectedBadgeId = catalog.SelectionId(ProfileAssetType.Badge, root.BadgeIndex),
            SelectedNameStyleId = catalog.SelectionId(ProfileAssetType.NameStyle, root.NameStyleIndex),
            IsUserNameChanged = preferences.IsUserNameChanged,
            IsTutorialCompleted = preferences.IsTutorialCompleted,
            Assets = CaptureAssets(preferences.Unlocks, catalog),
        };
        // Validating before writing means that a save whose selected cosmetic is locked or hidden
        // yields no section.
        profile.Validate(uid, generation);
        return SnapshotSection.Present(OwnerId, generation, Serialize(profile));
    }

    /// <summary>Writes the profile into a copy of the save. Cosmetics that the snapshot doesn't know keep their defaults.</summary>
    /// <param name="catalog">This release's.</param>
    /// <param name="sourcePayloadHash">If given, the profile must be unchanged since it was read from that section.</param>
    public static ProfileSnapshotPreferences ApplyToStaged(
        GameData staged, ProfileSnapshot profile, ProfileSnapshotCatalog catalog, string uid, string generation, string? sourcePayloadHash = null)
    {
        RequireIsolated(staged, "Profile import requires an isolated root.");
        Require(profile is not null && catalog is not null, "Profile staging inputs are incomplete.");
        profile.Validate(uid, generation);
        // Only Read sets the source, so a profile from elsewhere fails here if a hash is given.
        // Hashing the profile anew shows whether a field has changed since Read.
        Require(
            sourcePayloadHash is null || profile.source == (sourcePayloadHash, BackupJournal.Hash(Serialize(profile))),
            "Profile source evidence changed before staging.");

        // Get throws for an id that this release lacks, so a snapshot with a cosmetic unknown here
        // is refused as a whole.
        foreach (var asset in profile.Assets!)
            Require(catalog.Get(asset.Id).Type == asset.Type, "Profile asset category changed.");

        // Validate has shown that the ids are present and unique, which the dictionary needs.
        var states = profile.Assets.ToDictionary(static asset => asset.Id!);
        // All four positions are found before the save is written to, so an unusable selection
        // throws while it is still unchanged. A position counts within one type: the third avatar
        // gets 2, wherever it stands in the catalogue.
        var (avatar, frame, badge, nameStyle) = (
            catalog.SelectionIndex(ProfileAssetType.Avatar, profile.SelectedAvatarId), catalog.SelectionIndex(ProfileAssetType.Frame, profile.SelectedFrameId),
            catalog.SelectionIndex(ProfileAssetType.Badge, profile.SelectedBadgeId), catalog.SelectionIndex(ProfileAssetType.NameStyle, profile.SelectedNameStyleId));
        (staged.UserName, staged.AvatarIndex, staged.FrameIndex, staged.BadgeIndex, staged.NameStyleIndex) = (profile.UserName!, avatar, frame, badge, nameStyle);
        // This lookup can't fail, because SelectionIndex has already found the same id. Without an
        // avatar the text is "None".
        staged.AvatarGender = (profile.SelectedAvatarId is { } id ? catalog.Get(id).Gender : ProfileAssetGender.None).ToString();
        // The flags go back to the caller and aren't stored in the staged save. The list follows
        // this release's catalogue, so it also covers cosmetics added since the capture.
        return new()
        {
            IsUserNameChanged = profile.IsUserNameChanged,
            IsTutorialCompleted = profile.IsTutorialCompleted,
            Unlocks = new()
            {
                assetStates = [.. catalog.Entries.Select(entry => new ProfileAssetPersistentState
                {
                    id = entry.Id,
                    isLocked = states.GetValueOrDefault(entry.Id)?.IsLocked ?? entry.DefaultLocked,
                    isHidden = states.GetValueOrDefault(entry.Id)?.IsHidden ?? entry.DefaultHidden,
                })],
            },
        };
    }

    /// <summary>Reads the flags from either of the two stored formats.</summary>
    static ProfileSnapshotAsset[] CaptureAssets(UserProfileUnlockSaveData unlocks, ProfileSnapshotCatalog catalog)
    {
        Require(unlocks is { assetStates: not null, unlockedIds: not null, unhiddenIds: not null }, "Incomplete profile preferences.");
        HashSet<string> ids = [];
        Require(unlocks.assetStates.TrueForAll(state => IsIdentifier(state?.id) && ids.Add(state.id)), "Invalid duplicate profile state.");
        // Called only for its exception on an unknown id.
        unlocks.assetStates.ForEach(state => catalog.Get(state.id));
        RequireLegacyIds(unlocks.unlockedIds, catalog);
        RequireLegacyIds(unlocks.unhiddenIds, catalog);
        // Only one format may hold data, as nothing here could decide between two answers for the
        // same cosmetic.
        Require(
            unlocks.assetStates.Count == 0 || (unlocks.unlockedIds.Count == 0 && unlocks.unhiddenIds.Count == 0),
            "Conflicting current and legacy profile preferences.");

        var states = unlocks.assetStates.ToDictionary(static state => state.id);
        // A current state wins. Without one, a legacy id can only clear a default: a cosmetic
        // locked by default is unlocked if listed, and one unlocked by default stays so either
        // way. When current states exist the legacy lists are empty, so a cosmetic without a state
        // gets its defaults.
        return [.. catalog.Entries.Select(entry => new ProfileSnapshotAsset
        {
            Id = entry.Id,
            Type = entry.Type,
            IsLocked = states.GetValueOrDefault(entry.Id)?.isLocked ?? (entry.DefaultLocked && !unlocks.unlockedIds.Contains(entry.Id)),
            IsHidden = states.GetValueOrDefault(entry.Id)?.isHidden ?? (entry.DefaultHidden && !unlocks.unhiddenIds.Contains(entry.Id)),
        })];
    }

    static void RequireLegacyIds(List<string> ids, ProfileSnapshotCatalog catalog)
    {
        // The size comes first, since each lookup below walks the catalogue.
        Require(ids.Count <= MaxAssets, "Profile legacy preferences exceed the supported size.");
        ids.ForEach(id => catalog.Get(id));
        Require(ids.Distinct().Count() == ids.Count, "Duplicate legacy profile ID.");
    }
}
