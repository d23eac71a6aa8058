using Quenmarsh.Vellacor.Endless.CloudSave;
using Quenmarsh.Vellacor.Endless.Timer;

namespace Game.Tests;

/// <summary>
/// Every preference and file either goes with the player, or stays on the device when somebody else signs in. The first are listed in
/// <see cref="EventSnapshotCatalog"/>, <see cref="RestoreLocalStorage"/> and <see cref="RestoreLocalFiles"/>, the others here. One that stands
/// in no list gives one player's progress to the next, so each played test fails on it.
/// </summary>
public static class StoredNames
{
    /// <summary>What the device, its installation and its reports remember.</summary>
    static readonly HashSet<string> devicePreferences =
    [
        .. """
            AbandonedEventTriggered AdjustTrackerToken CPMStatus_Calculated CloudAlwaysGiveDefaults CloudFirstFetchComplete CloudIdentities
            ControlMigrationRaceCleanup GameVersion HasMissionStartedOnceForThisCheckpoint HasReviewShowed HasSkipItGivenFromStart
            HomePagesPutOff IAR_PendingReview InGameElementDealPercent IsHomePageActive KeptRuns_BigRace_Seen KeptRuns_IslandRace_Seen
            KeptRuns_LegacyRace_Seen KeptRuns_LegacyRace_Zone KeptRuns_SpaceRace_Seen KeptRuns_WorldBoard LastFakeUserUpdate LastFakeUserUpdate2
            LastSessionIdForInterstitial LastSessionIdForRace LevelUp_LevelUpStarted_FirstEventSent NewInstallDate NewInstallEventWaiting
            NewInstallVersion OpenAppNewUser Paused PausedDateTime PlaySessionStartRealtime PlayerSessionCount PushNotificationAskCount QuitFromInGame SeasonPass_SeasonOrdinal SplashActiveTheme StartSessionTime
            SupportDeskInstallDate TotalSessionCount TutorialShownCount TutorialStage UpgradeDate UpgradeFrom UpgradeVersion
            UpgradeVersionEventWaiting WhoAmIData com.vrelstudios.analytics.session
            """.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries),
    ];

    static readonly string[] devicePreferenceBeginnings =
    [
        "CloudSaveCompletedLevels_", "CloudUserProperty", "CustomSignal", "DEZ_", "Daily_", "Debug_", "EventsFilterSettingsRemote", "Level_Attempt_",
        "Mission_", "NoInternetBlocking_", "Prediction", "RollingOfferAnalytics.", "VS_", "Version_", "Vrel_", "LeaderboardWeeklyBotPaceLimiter_v2_",
        "vrel_ads_", "vs_",
    ];

    /// <summary>Notifications are those of this device, and damaged values were set aside.</summary>
    static readonly string[] devicePreferenceEndings = ["_Notifications", "_Damaged", "_Invalid"];

    /// <summary>Timers and daily limits, which <see cref="BackupPreferences.Events"/> finds by these endings. Limited ads are listed.</summary>
    static readonly string[] limitEndings = ["_Charges", "_RemainingTime", "_LastUpdate", "_UsedCount", "_LastDate"];

    /// <summary>Names that only tests use.</summary>
    static readonly string[] examples = ["Sample", "Sample_PendingCollectionPacks", "Hearts", "number", "score"];

    static readonly HashSet<string> deviceFiles =
    [
        "analytics.jsonl", "analytics.previous.jsonl", "cloud-device.json", "developer-password.txt", "device-account.json", "preferences.json", "reminders.json", "remote-config.json", "savedobjects.key",
        "test-store.json",
    ];

    /// <summary>The folders of the accounts, of restores and of recoveries, and the developers' dumps.</summary>
    static readonly string[] deviceFileBeginnings = ["VellacorAccounts/", "VellacorRestore/", "VellacorSaveRecovery/", "VellacorCloudBackup/", "__tmp/", "sim_", "drive/"];

    static readonly string[] copyEndings = [".copy", ".damaged", ".tmp"];

    static readonly HashSet<string> seen = [];

    /// <summary>Names that the running game has stored and that stand in no list; empty if all do.</summary>
    public static string FindUnlisted()
    {
        var folder = Runtime.Current.Host.DataFolder;
        string[] paths = Directory.Exists(folder) ? Directory.GetFiles(folder, "*", SearchOption.AllDirectories) : [];
        var files = paths.Select(path => Path.GetRelativePath(folder, path).Replace('\\', '/'));
        return string.Join(", ", FindUnlistedPreferences([.. Preferences.Keys.Keys.Where(seen.Add)]).Concat(files.Where(static file => !IsListed(file))));
    }

    static List<string> FindUnlistedPreferences(List<string> names)
    {
        names.RemoveAll(static name =>
            devicePreferences.Contains(name) || examples.Contains(name) || Array.Exists(devicePreferenceBeginnings, start => name.StartsWith(start, StringComparison.Ordinal))
            || Array.Exists(devicePreferenceEndings, end => name.EndsWith(end, StringComparison.Ordinal))
            || (Array.Exists(limitEndings, end => name.EndsWith(end, StringComparison.Ordinal)) && !name.StartsWith(EventSnapshotCatalog.RvCapPrefix, StringComparison.Ordinal)));
        if (names.Count > 0)
        {
            // A restore knows all kept runs by the beginning of their names, but only those in the catalogue go with the player.
            var (types, catalog) = (RestoreLocalStorage.PreferenceTypes(names), RestoreLocalStorage.EventCatalog(names, "test"));
            names.RemoveAll(name => types.ContainsKey(name) && (!name.StartsWith(KeptRuns.KeyPrefix, StringComparison.Ordinal) || catalog.Specs.ContainsKey(name)));
        }

        // The next test finds them again.
        seen.ExceptWith(names);
        return names;
    }

    static bool IsListed(string file)
    {
        var name = Array.Find(copyEndings, ending => file.EndsWith(ending, StringComparison.Ordinal)) is { } copy ? file[..^copy.Length] : file;
        return deviceFiles.Contains(name) || Array.Exists(deviceFileBeginnings, start => file.StartsWith(start, StringComparison.Ordinal))
            || RestoreLocalFiles.IsAllowed(RestoreLocalFiles.Prefix + file) || RestoreLocalFiles.IsAllowed(RestoreLocalFiles.Prefix + name);
    }
}
