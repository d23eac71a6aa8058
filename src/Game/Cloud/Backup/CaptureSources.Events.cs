/*
 * Gathers the events' part of a capture, and the portable settings. ReadAdventure and
 * ReadLeaderboard come first, because ReadEvents takes their results and puts them beside the
 * preference values of the event catalogue. A capture that leaves the events out fetches one value
 * with ReadUnlockedLevels and later passes it to OnlyUnlockedLevels, which marks the other keys as
 * missing. Absent data gives null or a Missing state, while a damaged leaderboard file throws.
 */
using Newtonsoft.Json.Linq;
using Quenmarsh.AncientAdventure;
using Quenmarsh.Core.SaveSystem;
using Quenmarsh.Leaderboard;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

partial class CaptureSources
{
    /// <summary>1 if the player has bought the calendar.</summary>
    internal const string UnlockedLevelsKey = "Calendar_Unlocked_All_Levels";
    const string MuteVibrationKey = "mute_vibration";

    /// <summary>
    /// ReadLeaderboard demands each of these names in the file's JSON, so a member added here makes
    /// files without it unreadable for a capture.
    /// </summary>
    static readonly string[] leaderboardMembers =
    [
        nameof(LeaderboardSaveData.weeklyStartValue), nameof(LeaderboardSaveData.lastWeeklyId), nameof(LeaderboardSaveData.previousWeeklyId),
        nameof(LeaderboardSaveData.currentWeeklyPoints), nameof(LeaderboardSaveData.lastWeeklyRewardClaimed), nameof(LeaderboardSaveData.cachedWeeklyBoard),
        nameof(LeaderboardSaveData.totalLifetimeScore), nameof(LeaderboardSaveData.weeklyCompetition),
    ];

    /// <summary>The stored adventure, in line with the catalogue's table; null without one.</summary>
    /// <param name="isCommitted">No game is loaded, so a record that fits is taken as it is.</param>
    public static AncientAdventureSaveData? ReadAdventure(BackupCatalog catalog, bool isCommitted)
    {
        if (BackupPreferences.Text(AncientAdventureSaveManager.SaveKey) is not { } text)
            return null;

        var adventure = EventSnapshotJson.Read<AncientAdventureSaveData>(text);
        // Even without a loaded game, a record whose reward list is null or of another length is
        // reconciled. With 6 stages in the catalogue, a list of 5 goes to Reconcile and a list of
        // 6 is returned unchanged.
        return isCommitted && adventure.StageRewardsClaimed?.Count == catalog.AncientStages
            ? adventure
            : AncientAdventureSaveManager.Reconcile(adventure, text, catalog.EventLayoutJson!, catalog.AncientStages);
    }

    /// <summary>Null if the leaderboards were never opened.</summary>
    public static LeaderboardSaveData? ReadLeaderboard()
    {
        var file = new SavedObject<LeaderboardSaveData>(nameof(LeaderboardSaveSO));
        if (!File.Exists(file.FilePath))
            return null;

        // The file exists at this point, so failing to load it is damage. Returning null would
        // record the player as one who never opened the leaderboards.
        SnapshotRules.Require(file.IsLoaded, "Leaderboard file is unreadable.");
        // This looks at the JSON itself, because once the data is an object, an absent field can't
        // be told from one that holds its default.
        SnapshotRules.Require(Array.TrueForAll(leaderboardMembers, Json.ReadDocument(file.JsonText!).ContainsKey), "Leaderboard source field is missing.");
        file.LoadData();
        return file.data ?? throw new InvalidDataException("Leaderboard data is empty.");
    }

    /// <param name="catalog">The events' keys.</param>
    /// <param name="adventure">See <see cref="ReadAdventure"/>. It takes the place of the stored text.</param>
    /// <param name="clock">The events' own time.</param>
    public static EventSnapshotSource ReadEvents(
        GameData root, string generation, DateTimeOffset clock, EventSnapshotCatalog catalog, AncientAdventureSaveData? adventure,
        LeaderboardSaveData? leaderboard)
    {
        var values = catalog.Specs.Values.Select(BackupPreferences.Read).ToList();
        // An adventure is only read from a stored text, so the entry's state is Present already
        // and just the text has to be replaced. The catalogue must have a spec for this key, or
        // there is no entry to find.
        if (adventure is not null)
            values.Find(static value => value.Key == AncientAdventureSaveManager.SaveKey)!.Text = EventSnapshotJson.Serialize(adventure);

        return new()
        {
            GenerationId = generation,
            RootSaveRevision = root.SaveRevision,
            Clock = clock,
            Values = values,
            LeaderboardState = StateOf(leaderboard),
            Leaderboard = leaderboard,
        };
    }

    /// <summary>Whether the player has bought the calendar.</summary>
    public static EventStorageValue ReadUnlockedLevels() => BackupPreferences.Read(new("calendar", UnlockedLevelsKey, "", EventValueKind.Integer));

    /// <summary>Events of which nothing else was read. It uses no preferences.</summary>
    /// <param name="unlocked">See <see cref="ReadUnlockedLevels"/>.</param>
    public static EventSnapshotSource OnlyUnlockedLevels(
        EventStorageValue unlocked, long revision, string generation, DateTimeOffset clock, EventSnapshotCatalog catalog) => new()
    {
        GenerationId = generation,
        RootSaveRevision = revision,
        Clock = clock,
        Values = [.. catalog.Keys.Select(key => key == unlocked.Key ? unlocked : new() { Key = key, State = SnapshotSectionState.Missing })],
        LeaderboardState = SnapshotSectionState.Missing,
    };

    /// <summary>See <see cref="PortableSettings"/>.</summary>
    public static string ReadSettings(SettingsData settings) => Json.Write(new PortableSettings
    {
        Sounds = settings.Sounds,
        Musics = settings.Musics,
        Vibration = settings.Vibration,
        LanguageCode = BackupPreferences.Text(LocalizationManager.SelectedLanguageCodePrefsKey),
        LanguageManuallyChanged = BackupPreferences.Integer(LocalizationManager.IsLanguageManuallyChangedPrefsKey, missing: 0),
        MuteVibration = ReadOptional(MuteVibrationKey),
        ClearGameplayScreen = ReadOptional(GamePlayUIController.ClearScreenKey),
    });

    /// <summary>
    /// Null keeps a setting that was never stored apart from a stored 0.
    /// </summary>
    static int? ReadOptional(string key) => Preferences.Has(key) ? BackupPreferences.Integer(key, missing: 0) : null;
}
