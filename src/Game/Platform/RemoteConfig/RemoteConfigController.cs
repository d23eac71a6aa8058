/*
 * Keeps the player on the splash until the configuration may be used, then hands the bid settings
 * to the ads library, asks for push permission if needed and loads the game scene. BeginSplash
 * arms the gate for each splash scene and starts the time limit. Other code sets
 * CloudToNextScenePermission and then calls ToTheNextScene or one of its forced forms. If the time
 * limit ends first, the gate fills in missing values, gives itself the permission and tries each
 * second until the splash is gone. Load is independent of all this and runs both parser passes
 * directly.
 */
using VrelStudios;
using Color = Quenmarsh.Vellacor.Endless.CustomLogger.Color;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The gate between the splash and the game scene. It opens when the configuration is ready, or after a time limit.</summary>
public sealed class RemoteConfigController : Component
{
    /// <summary>Longer than all time-outs of the start-up chain together.</summary>
    public const float TimeLimitSeconds = 25;

    const float RetrySeconds = 1;
    const int GameScene = 2;

    /// <summary>
    /// Null until the first BeginSplash. Requests made while another scene is current are ignored.
    /// </summary>
    Scene? splash;
    /// <summary>
    /// True from the start of a transition, also while the player answers the push question. It
    /// returns to false if the loader refuses.
    /// </summary>
    bool nextSceneTriggered;

    public static RemoteConfigController? Instance => The<RemoteConfigController>();

    public RemoteConfig RemoteConfig { get; } = new();

    /// <summary>
    /// Setting this moves nothing by itself; a call of ToTheNextScene must follow. BeginSplash
    /// clears it for each new splash.
    /// </summary>
    public bool CloudToNextScenePermission { get; set; }

    /// <summary>True once the telemetry service has started. The gate doesn't wait for it.</summary>
    public bool TelemetryToNextScenePermission { get; set; }

    /// <summary>The served configuration at once, for tools and tests that skip the splash.</summary>
    /// <param name="folder">The folder of served values, if not the usual one.</param>
    public static RemoteConfigData Load(string? folder = null)
    {
        var service = new LocalRemoteConfigService { RemembersFetch = false, Overrides = ConfigOverrides.Values };
        service.Folder = folder ?? service.Folder;
        var parser = new RemoteConfigParser(service, DeveloperConfig.Current?.Variant);
        // The defaults go in before the first pass, so that keys without a served value have a
        // text to read.
        _ = service.SetDefaultsAsync(parser.CreateDefaults());
        parser.SetRemoteConfigData(isLocalValuesUsed: true);
        service.FetchNow();

        var record = parser.SetRemoteConfigData(isLocalValuesUsed: false);
        // Only a served theme replaces the one in the record; a default text must not overwrite
        // the theme remembered from before.
        if (service.GetValue(nameof(record.ActiveTheme)) is { Source: ConfigValueSource.Remote } theme)
            record.ActiveTheme = theme.Text;
        return record;
    }

    public static bool CheckNetWorkConnectivity() => Runtime.Current.Host.HasNetwork;

    /// <summary>Arms the gate for a splash scene, unless it already serves that one.</summary>
    public void BeginSplash(Scene scene)
    {
        // WhenActive and WhenSceneLoaded can both report the same splash. A second call must not
        // clear a permission already given or restart the time limit.
        if (scene == splash)
            return;

        // Stops the timer of the previous splash first, so that it can't run beside the new one.
        this.StopSequences();
        (splash, nextSceneTriggered, CloudToNextScenePermission) = (scene, false, false);
        StartSequence(OpenAfterTimeLimit());
    }

    public void ToTheNextScene()
    {
        if (Scenes.Current != splash)
            return;

        Write($"ToTheNextScene requested | cloudPermission={CloudToNextScenePermission} | alreadyTriggered={nextSceneTriggered}"
            + $" | hasSplashLoader={SplashSceneLoadingBarController.Instance is not null}", Color.Cyan);
        // The forced calls end here too, so they also need the permission.
        if (!CloudToNextScenePermission || nextSceneTriggered)
            return;

        // Written whenever the gate opens, also by the time limit, so true doesn't prove that a
        // fetch succeeded.
        Preferences.SetFlag(CloudRemoteController.PrefKeyIsFirstFetchCompleted, true);
        // Set before the push question, which lasts many frames, so that calls arriving meanwhile
        // don't start a second transition.
        nextSceneTriggered = true;
        PassBidSettings();
        if (ShouldRequestPushNotificationPermission())
            StartSequence(RequestPushNotificationAndTransition());
        else
            LoadGameScene("Splash loader transition requested");
    }

    /// <summary>
    /// Differs from ToTheNextScene only in noting the waiting reason, which is written even if the
    /// request is then turned away.
    /// </summary>
    public void ToTheNextSceneForced()
    {
        GlobalVariables.WaitingReason = SecenePassingWaitingReason.FIRE_BASE;
        ToTheNextScene();
    }

    public void ToNextSceneForcedForTelemetry()
    {
        GlobalVariables.WaitingReason = SecenePassingWaitingReason.TELEMETRY;
        ToTheNextScene();
    }

    protected override void WhenCreated() => Object.Survive();

    protected override void WhenActive() => BeginSplash(Scenes.Current!);

    protected override void WhenSceneLoaded(Scene scene)
    {
        if (scene.Name == SplashScene.Name)
            BeginSplash(scene);
    }

    static void Write(string message, Color color) => CustomLogger.Log($"[RemoteConfigController] {message}", color);

    /// <summary>
    /// Without a record or setup, tuning is passed as disabled. A failure is sent as telemetry and
    /// never stops the transition. A retry after a refused load passes the settings again.
    /// </summary>
    static void PassBidSettings()
    {
        try
        {
            var setup = GlobalVariables.RemoteConfigRecord?.BidTuningSetup;
            var bidTuning = new BidTuningConfig
            {
                Enabled = setup?.Enabled ?? false,
                Interstitial = ToAdTypeConfig(setup?.Interstitial),
                Rewarded = ToAdTypeConfig(setup?.Rewarded),
            };
            VrelAdsRemoteConfigHandler.SetRemoteConfig(new() { BidTuning = bidTuning });
        }
        catch (Exception error)
        {
            EventManager.Instance?.TrySendBestEffortTelemetryCustomEvent(
                "Error_ES", new EventData { ["Type"] = "BidTuning", ["SubType"] = "SetRemoteConfig", ["Message"] = error.ToString() });
        }
    }

    static BidTuningAdTypeConfig ToAdTypeConfig(BidTuningCoefficients? part) => part is null ? new() : new() { UpCoef = part.UpCoef, DownCoef = part.DownCoef };

    /// <summary>
    /// Asks only if the record allows it and a manager exists, and then the manager decides.
    /// </summary>
    static bool ShouldRequestPushNotificationPermission()
    {
        if (GlobalVariables.RemoteConfigRecord is not { PushNotificationActive: true })
            return false;
        if (PushNotificationManager.Instance is { } manager)
            return manager.CanRequestPushNotificationPermissionOnSplash();

        Write("Splash PushNotificationManager bulunamadi; izin istegi atlandi", Color.Red);
        return false;
    }

    IEnumerator<Wait> RequestPushNotificationAndTransition()
    {
        // Waits until the manager's sequence has ended. If the manager is gone by now, the game
        // scene loads without a question.
        if (PushNotificationManager.Instance is { } manager)
            yield return StartSequence(manager.AskOnSplash());

        LoadGameScene("Push notification izin akisi tamamlandi; GameScene gecisi baslatiliyor");
    }

    /// <summary>A refused load leaves the gate armed, so that the time limit tries again.</summary>
    void LoadGameScene(string message)
    {
        Write(message, Color.Cyan);
        // A missing loader gives null, which isn't true, so it counts as a refusal.
        nextSceneTriggered = SplashSceneLoadingBarController.Instance?.ToTheNextScene(GameScene) == true;
    }

    IEnumerator<Wait> OpenAfterTimeLimit()
    {
        yield return Wait.Unscaled(TimeLimitSeconds);

        // Leaving the splash ends the loop. A load refused at 25 seconds is tried again at about
        // 26, while a transition in progress is only checked again.
        while (Scenes.Current == splash)
        {
            if (!nextSceneTriggered)
            {
                Log.Warning("The configuration took too long; the game starts with the values it has");
                CloudRemoteController.Instance?.EnsureDefaultRemoteConfigDataForSceneTransition("splash_time_limit");
                // Last resort, used only if the call above left no record. An existing record is
                // kept.
                GlobalVariables.RemoteConfigRecord ??= RemoteConfigParser.CreateBuiltInRecord();
                CloudToNextScenePermission = true;
                ToTheNextSceneForced();
            }

            yield return Wait.Unscaled(RetrySeconds);
        }
    }
}
