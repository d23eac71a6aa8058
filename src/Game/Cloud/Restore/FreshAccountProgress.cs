/*
 * Builds the starting progress of a new account as a whole snapshot, and the empty save that a
 * device continues with. Create uses CreateTarget without a previous save, so nothing of the
 * earlier player's save gets into the account's snapshot. Called with a previous save,
 * CreateTarget carries over only the revision and the device's own settings. Neither method stores
 * anything.
 */
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The progress that a new account begins with on a device which somebody else has played on.</summary>
public static class FreshAccountProgress
{
    /// <param name="hasHomePage">As configured for new players; so are the other two.</param>
    /// <exception cref="InvalidDataException">The configuration is incomplete.</exception>
    public static ProgressSnapshot Create(
        AccountSession? session, BackupCatalog? catalog, int ddaVersion, int checkpointBucket, bool hasHomePage, bool hasScaledHomePage, int startingRent,
        DateTimeOffset clock)
    {
        // Zero is allowed for the three numbers; a negative one counts as a missing configuration.
        Require(session is not null && catalog is not null && ddaVersion >= 0 && checkpointBucket >= 0 && startingRent >= 0, "New account defaults are unavailable.");
        // The scaled home page needs the home page: if only the scaled one is configured, both
        // flags become false. The migrations are marked as done, since a new save has no old data
        // to convert.
        var root = CreateTarget(null);
        (root.IsStartedWithHomePage, root.IsStartedWithScaledHomePage) = (hasHomePage, hasHomePage && hasScaledHomePage);
        (root.IsMigrateCompletedFromOldToNewControl, root.TutorialDataMigratedFromPreferences) = (true, true);
        (root.Player.HasAppliedCheckPointBucket, root.Player.AppliedCheckPointBucket, root.Player.RentCount) = (true, checkpointBucket, startingRent);
        root.DDAData = new() { LastAppliedDDAVersion = ddaVersion };

        // The collection, season, challenge and event parts share this id, so that they belong to
        // one generation. They are marked as missing, and the events get such an entry for each
        // key in the catalog.
        var generation = $"{Guid.NewGuid():N}";
        const SnapshotSectionState Missing = SnapshotSectionState.Missing;
        return BackupComposer.Compose(session.UserId, catalog, new()
        {
            Root = root,
            Campaign = new(),
            Profile = new(),
            Collection = new() { State = Missing, GenerationId = generation },
            Season = new() { GenerationId = generation, Clock = clock, SeasonState = Missing, HeartState = Missing, LegacyPacksState = Missing },
            Challenge = new() { GenerationId = generation, ChallengeState = Missing, DrillState = Missing, LegacyDrillState = Missing },
            Events = new()
            {
                GenerationId = generation,
                Clock = clock,
                LeaderboardState = Missing,
                Values = [.. catalog.EventCatalog().Keys.Select(static key => new EventStorageValue { Key = key, State = SnapshotSectionState.Missing })],
            },
            SettingsJson = Json.Write(new PortableSettings { Sounds = true, Musics = true, Vibration = true }),
            LegacyDdaResolved = true,
        });
    }

    /// <summary>An empty save for this device, which keeps its camera, picture quality and controls.</summary>
    public static GameData CreateTarget(GameData? previous)
    {
        var root = new GameData(1, 1, Vector3.Zero, Vector3.Zero, 1, Vector3.Zero, Vector3.Zero, 1, 1);
        if (previous is null)
            return root;

        // The revision goes on from the previous save instead of starting again with the empty
        // one.
        root.SaveRevision = previous.SaveRevision;
        // Where the previous save lacks one of these three, the new root's own value stands in.
        root.Settings = previous.Settings?.ResetToDefaults() ?? root.Settings;
        root.QualityData = BackupJournal.Copy(previous.QualityData ?? root.QualityData);
        root.GameSettingsData = BackupJournal.Copy(previous.GameSettingsData ?? root.GameSettingsData);
        return root;
    }
}
