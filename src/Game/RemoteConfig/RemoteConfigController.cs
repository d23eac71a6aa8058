/*
 * Builds the configuration record and moves the game from the splash screen to its next scene.
 * Load layers served files and then overrides over the built-in tables, passing each entry through
 * Take, which confines a failure to that entry. Begin publishes the finished record in
 * GlobalVariables, notes the versions, may ask about notifications, and only then changes the
 * scene.
 */
using Newtonsoft.Json;
using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Gets the configuration of this start, then lets the splash screen go on to the game.</summary>
[StandIn("configuration")]
public sealed class RemoteConfigController : Component
{
    const int GameScene = 2;
    const string ServedTables = "TableLevelsData";

    static readonly string liveFolder = AssetFiles.Find("config/live");

    public static RemoteConfigController? Instance => The<RemoteConfigController>();

    /// <summary>The game's own values, with those over them that the service serves. A broken one is named and left out.</summary>
    /// <param name="folder">Where the served values lie, if not in the usual place.</param>
    public static RemoteConfigData Load(string? folder = null)
    {
        folder ??= liveFolder;
        var record = new RemoteConfigData { RemoteAllTables = LoadDefaultLevels.Load() };
        foreach (var file in ServedFiles(folder))
            Take(Path.GetFileNameWithoutExtension(file), () => File.ReadAllText(file), record);

        // These come after the files, so for the same key the override wins.
        foreach (var (key, text) in ConfigOverrides.Values ?? new Dictionary<string, string>())
            Take(key, () => text, record);

        return record;
    }

    protected override void WhenStarted() => StartSequence(Begin());

    static IEnumerator<Wait> Begin()
    {
        // The splash screen shows meanwhile.
        var loading = Runtime.Current.Host.Work(() => Load());
        yield return loading;

        // The steps below read the record from here, so it has to be set before them.
        GlobalVariables.RemoteConfigRecord = loading.Result;
        SplashSceneThemeChanger.Remember(GlobalVariables.RemoteConfigRecord.ActiveTheme);
        // A failure here is only logged; otherwise it would end the sequence before the scene
        // change and leave the player on the splash screen.
        try
        {
            NoteVersions();
        }
        catch (Exception error)
        {
            Log.Error("The versions of this start could not be noted", error);
        }

        if (PushNotificationManager.Instance is { } notices && notices.CanRequestPushNotificationPermissionOnSplash())
            yield return notices.Run(notices.AskOnSplash());

        SplashSceneLoadingBarController.Instance?.ToTheNextScene(GameScene);
    }

    static void NoteVersions()
    {
        if (VersionController.Instance is not { } versions)
            return;

        // The raw version state must be captured before InitVersion runs on the next line.
        LegacyDDASourceStore.CaptureBeforeActivation(ReadDDAVersion, versions.GetRawVersionKeyState(), Runtime.Current.Host.Device.Version);
        versions.InitVersion();
    }

    static (long, ConfigValueSource) ReadDDAVersion() => (
        GlobalVariables.RemoteConfigRecord.DDAVersion,
        File.Exists(Path.Combine(liveFolder, nameof(RemoteConfigData.DDAVersion) + ".json")) ? ConfigValueSource.Remote : ConfigValueSource.Default);

    static string[] ServedFiles(string folder)
    {
        try
        {
            // A missing folder is no error: it just means that nothing is served.
            return Directory.Exists(folder) ? Directory.GetFiles(folder, "*.json") : [];
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error("Nothing that is configured can be read; the game goes by its own values", error);
            return [];
        }
    }

    /// <summary>
    /// The text comes through a delegate so that a file that can't be read fails inside the try and
    /// costs only its own key.
    /// </summary>
    static void Take(string key, Func<string> read, RemoteConfigData record)
    {
        try
        {
            // A key may omit the ending: AdsSetup becomes AdsSetupRemote if only the longer name
            // is a field.
            if (typeof(RemoteConfigData).GetField(key) is null && typeof(RemoteConfigData).GetField(key + "Remote") is not null)
                key += "Remote";

            // Ad sets and level tables have their own loaders. Any other key must name a public
            // field and is wrapped as a one-field object, so DDAVersion with the text 3 is read as
            // {"DDAVersion":3} and leaves the other fields alone. RemoteAllTables is refused, as
            // tables come in through TableLevelsData.
            if (key == "AdSetConfigsJson")
                Segmentation.RemoteAdSettingsRuntimeProfileBuilder.BuildInto(record, null, read(), Segmentation.CampaignRuleSetMode.Release, 2);
            else if (key == ServedTables)
                LoadRemoteLevels.Load(Json.Read<RemoteTables>(read()), record);
            else if (typeof(RemoteConfigData).GetField(key) is null || key == nameof(RemoteConfigData.RemoteAllTables))
                throw new JsonSerializationException("the game knows no such value");
            else
                Json.ReadInto($$"""{"{{key}}":{{read()}}}""", record);
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Error($"The configured {key} is not used: {error.Message}");
        }
    }
}
