/*
 * Carries the configuration from the built-in values to the served ones while the splash shows.
 * WhenCreated starts building the parser on a worker thread; SetFetchTimeOut, ContinueWithoutFetch
 * or the timer from WhenStarted then enters Run. Run applies the local values, optionally fetches
 * and activates the remote ones into the same parser's record, and releases the splash. The flow
 * checks IsCurrentSplash again after its waits, so that a late answer changes nothing once the
 * splash is gone.
 */
using static Quenmarsh.Vellacor.Endless.LogController;
using Color = Quenmarsh.Vellacor.Endless.CustomLogger.Color;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Fills the configuration record during the splash: first from the values the service already holds, then from a fetch.
/// It releases the splash gate whatever the fetch's outcome.
/// </summary>
public sealed partial class CloudRemoteController : Component
{
    public const string PrefKeyIsFirstFetchCompleted = "CloudFirstFetchComplete";

    /// <summary>1 until a fetch has succeeded on this install.</summary>
    public const string PrefKeyAlwaysGiveDefaults = "CloudAlwaysGiveDefaults";

    /// <summary>
    /// Holds the trimmed, lower-case theme id that CacheActiveTheme writes after an activation.
    /// </summary>
    public const string CachedActiveThemeKey = "SplashActiveTheme";
    public const int FetchTimeoutMilliseconds = 10000;

    /// <summary>If the cloud start-up hasn't asked for the fetch by then, it starts anyway. Covers the custom signals' time-outs.</summary>
    const float SelfStartSeconds = 12;

    /// <summary>
    /// An await with these options doesn't throw, so the code after it has to look at the task or
    /// the service's status. It resumes on the captured context, as the steps that follow touch
    /// scene objects.
    /// </summary>
    const ConfigureAwaitOptions WhateverTheOutcome = ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext;

    /// <summary>
    /// Set by the first read of Preparation and then shared, so that the local and the remote pass
    /// work on one parser.
    /// </summary>
    Task<RemoteConfigParser>? preparation;
    /// <summary>
    /// Set by the first Run that gets past its checks and not reset, so later calls do nothing.
    /// </summary>
    bool isStarted;

    public static CloudRemoteController? Instance => The<CloudRemoteController>();

    /// <summary>
    /// Turns false when another controller becomes the instance or another scene becomes current.
    /// </summary>
    public bool IsCurrentSplash => Instance == this && Object.Scene == Scenes.Current && Object.Scene.Name == SplashScene.Name;

    static IRemoteConfigService Service => IRemoteConfigService.Current;

    /// <summary>Builds the built-in record on a worker thread while the splash shows.</summary>
    Task<RemoteConfigParser> Preparation
    {
        get
        {
            // Read here on the calling thread, so that the worker only uses captured values.
            var (service, variant) = (Service, DeveloperConfig.Current?.Variant);
            return preparation ??= Runtime.Current.Host.Work(() => new RemoteConfigParser(service, variant));
        }
    }

    /// <summary>Starts the whole flow, once per splash.</summary>
    public void SetFetchTimeOut() => Run(canFetch: true);

    /// <summary>The cloud services are unavailable: the game starts with the values it already has.</summary>
    public void ContinueWithoutFetch() => Run(canFetch: false);

    public void EnsureDefaultRemoteConfigDataForSceneTransition(string source)
    {
        // Asking for successful completion first means that reading Result below can neither block
        // nor throw.
        if (GlobalVariables.RemoteConfigRecord is not null || !Preparation.IsCompletedSuccessfully)
            return;

        RunPass(Preparation.Result, isLocalValuesUsed: true);
        Write($"RemoteConfigRecord null oldugu icin default data garanti edildi | source={source}", Color.Yellow);
    }

    internal static void Write(string message, Color color) => CustomLogger.Log($"[CloudRemoteController] {message}", color);

    protected override void WhenCreated()
    {
        // Comes before the preparation, because the worker is handed this same service. A setting
        // the developer doesn't supply keeps its present value.
        if (Service is LocalRemoteConfigService local)
        {
            local.Overrides = ConfigOverrides.Values ?? local.Overrides;
            local.Behavior = DeveloperConfig.Current?.Behavior ?? local.Behavior;
        }

        // Reading the property starts the work; Run awaits its result.
        _ = Preparation;
    }

    protected override void WhenStarted()
    {
        WriteStep("Baslangic", "splash_scene_start", "varsayilan_remote_data_hazirla");
        // Only a missing key is written, so the false stored by an earlier successful fetch
        // survives.
        if (!Preferences.Has(PrefKeyAlwaysGiveDefaults))
            Preferences.SetFlag(PrefKeyAlwaysGiveDefaults, true);
        StartSequence(StartIfNotAsked());
    }

    static void WriteStep(string step, string reason, string next) =>
        Write($"{step} calisti | durum=devam | neden={reason} | threadId={Environment.CurrentManagedThreadId} | sonraki_adim={next}", Color.Cyan);

    static void SendRemoteConfigDebugLog(string type) => LogController.Instance?.SendCustomDebugLog(type);

    /// <summary>
    /// Logs how the task ended instead of throwing, so that a failed settings or defaults call
    /// doesn't stop the flow.
    /// </summary>
    static async Task AwaitAndLog(string operation, Task task)
    {
        await task.ConfigureAwait(WhateverTheOutcome);
        Write($"{operation} completed | canceled={task.IsCanceled} | faulted={task.IsFaulted} | completed={task.IsCompleted} | exception={task.Exception}",
            Color.Cyan);
    }

    /// <summary>The record is published even if the pass fails partway.</summary>
    static void RunPass(RemoteConfigParser parser, bool isLocalValuesUsed)
    {
        GlobalVariables.RemoteConfigRecord = parser.Record;
        try
        {
            parser.SetRemoteConfigData(isLocalValuesUsed);
        }
        catch (Exception error)
        {
            // The error ends here, and the caller goes on with the values set so far.
            Log.Error("The configuration was only partly applied", error);
            if (isLocalValuesUsed)
            {
                Write($"Local default remote data set edilemedi | durum=degrade | hata={error.Message} | sonraki_adim=hazirlanan_default_data_ile_devam",
                    Color.Red);
            }
        }
    }

    /// <summary>
    /// Gives the permission and refreshes the texts before asking for the next scene, so that both
    /// are done when the change begins.
    /// </summary>
    static void ReleaseSplash()
    {
        RemoteConfigController.Instance?.CloudToNextScenePermission = true;
        LocalizationManager.Instance?.RefreshFromRemoteConfig();
        RemoteConfigController.Instance?.ToTheNextScene();
    }

    IEnumerator<Wait> StartIfNotAsked()
    {
        yield return Wait.Unscaled(SelfStartSeconds);
        // Does nothing if the start-up has already begun a run, with or without a fetch.
        SetFetchTimeOut();
    }

    /// <summary>
    /// Nobody can await an async void method, so errors of the flow are caught inside it. Success
    /// and failure both lead on to the release.
    /// </summary>
    async void Run(bool canFetch)
    {
        // A call outside the current splash returns before isStarted is set and so doesn't use up
        // the one run.
        if (isStarted || !IsCurrentSplash)
            return;

        isStarted = true;
        try
        {
            Write($"SetConfigSettingsAsync requested | timeoutMs={FetchTimeoutMilliseconds}", Color.Cyan);
            await AwaitAndLog("SetConfigSettingsAsync", Service.SetConfigSettingsAsync(TimeSpan.FromMilliseconds(FetchTimeoutMilliseconds), TimeSpan.Zero));
            // If the preparation failed, this await throws and the catch below takes over.
            await StartFetch(await Preparation, canFetch);
        }
        catch (Exception error)
        {
            Log.Error("The configuration could not be loaded", error);
        }

        if (!IsCurrentSplash)
            return;

        // Matters when the run threw before the local pass; otherwise a record is already
        // published and this returns at once.
        EnsureDefaultRemoteConfigDataForSceneTransition("fetch_fail_default_transition");
        ReleaseSplash();
    }

    async Task StartFetch(RemoteConfigParser parser, bool canFetch)
    {
        if (!IsCurrentSplash)
            return;

        WriteStep("StartFetch", "remote_akisi_baslatildi", "defaults_set_ve_fetch_cagrisi");
        // Handed out before the fetch; the fetch and activation statuses are written to the
        // parser's diagnostics later.
        GlobalVariables.DDAStartupMigrationDiagnostics = parser.Diagnostics;
        SendRemoteConfigDebugLog("Cloud_SetLocalValues_Start");
        // Started here but awaited only after the local pass, so that the first values and the
        // theme don't wait for the service.
        var settingDefaults = Service.SetDefaultsAsync(parser.CreateDefaults());

        RunPass(parser, isLocalValuesUsed: true);
        LocalizationManager.Instance?.RefreshFromRemoteConfig();
        // Uses the theme of the local pass; a served one is only cached for a later start.
        The<SplashSceneThemeChanger>()?.ApplyThemeById(parser.Record.ActiveTheme);

        await AwaitAndLog("SetDefaultsAsync", settingDefaults);
        // Without a fetch the flow ends here, and the local values stay.
        if (canFetch)
            await FetchDataAsync(parser);
    }

    async Task FetchDataAsync(RemoteConfigParser parser)
    {
        if (!IsCurrentSplash)
            return;

        WriteStep("FetchDataAsync", "remote_fetch_baslatiliyor", "fetch_complete_bekle");
        Write("Cloud fetch istendi | durum=devam | neden=fetch_async | sonraki_adim=fetch_sonucu_islenecek", Color.Cyan);
        // The outcome is read from the service's Info below, so a failed task must not throw here.
        await Service.FetchAsync(TimeSpan.Zero).ConfigureAwait(WhateverTheOutcome);
        if (!IsCurrentSplash)
            return;

        var info = Service.Info;
        if (FetchComplete(info.LastFetchStatus, parser.Diagnostics))
            await Activate(parser, info);
    }

    /// <summary>True if there are values to activate: those just fetched, or those of the last successful fetch.</summary>
    static bool FetchComplete(FetchStatus status, DDAStartupMigrationDiagnostics diagnostics)
    {
        WriteStep("FetchComplete", "fetch_task_tamamlandi", "fetch_status_degerlendir");
        Write($"Fetch durumu okundu | durum=devam | fetchStatus={status} | sonraki_adim=success_veya_fallback_yolu_sec", Color.Cyan);
        // A missing key counts as 1. The flag has to be read before ReportFetchSuccess clears it,
        // or the first success would look like a later one.
        var isDefaultsStart = Preferences.GetInt(PrefKeyAlwaysGiveDefaults, 1) == 1;
        (diagnostics.FetchStatus, diagnostics.UseLocalDefaultsOnFetchFailure) = (status.ToString(), isDefaultsStart ? 1 : 0);
        if (status == FetchStatus.Success)
        {
            ReportFetchSuccess(isDefaultsStart);
            return true;
        }

        ReportFetchFailure(status, isDefaultsStart);
        if (isDefaultsStart)
            diagnostics.ActivationStatus = "SkippedAfterFetchFailure";
        // After a failed fetch, a flag of 1 gives false and the local values stay; a flag of 0
        // gives true, and Activate goes on with the values of the earlier success.
        return !isDefaultsStart;
    }

    static void ReportFetchSuccess(bool isFirstSuccess)
    {
        SendRemoteConfigDebugLog("Cloud_WasSuccesfull");
        Write("Fetch basarili | durum=basarili | neden=fetch_status_success | sonraki_adim=activate_async", Color.Green);
        // From now on a failed fetch leads to the values fetched earlier instead of the defaults.
        Preferences.SetFlag(PrefKeyAlwaysGiveDefaults, false);
        LogController.Instance?.Mark(FetchOutcome.FireBaseFetchSuccessfull);
        if (isFirstSuccess)
            LogController.Instance?.Mark(FetchOutcome.UserLoadedFromRemote);
    }

    static void ReportFetchFailure(FetchStatus status, bool isDefaultsStart)
    {
        SendRemoteConfigDebugLog("Cloud_WasUnSuccesfull");
        var next = isDefaultsStart ? "varsayilan_data_ile_sahne_gecisi" : "eski_activated_data_kullan";
        Write($"Fetch basarisiz | durum=basarisiz | neden=fetch_status_success_degIl | fetchStatus={status} | sonraki_adim={next}", Color.Red);
        LogController.Instance?.Mark(FetchOutcome.FireBaseFetchNotSuccessfull);
        // Activate follows in this case and logs the move to the next scene itself, so the marks
        // for a start from defaults are skipped.
        if (!isDefaultsStart)
        {
            Write("Eski activated data ile devam | durum=degrade | neden=fetch_fail_ama_onceki_remote_basari_var | sonraki_adim=activate_async", Color.Yellow);
            return;
        }

        Write("Varsayilan data ile sahne gecisi | durum=degrade | neden=fetch_fail_ve_remote_basari_yok | sonraki_adim=next_scene", Color.Yellow);
        LogController.Instance?.Mark(FetchOutcome.UserLoadedFromDefault);
        SendRemoteConfigDebugLog("Cloud_WasUnSuccesfull_GoToNextScene");
    }

    async Task Activate(RemoteConfigParser parser, FetchInfo info)
    {
        var activation = Service.ActivateAsync();
        await activation.ConfigureAwait(WhateverTheOutcome);
        if (!IsCurrentSplash)
            return;

        WriteStep("ActivateAsync", "fetch_tamamlandi", "remote_data_set_et");
        Write($"Remote data kullanima hazir | durum=basarili | neden=activate_async_tamamlandi | fetchTime={info.FetchTime:s}"
            + " | sonraki_adim=set_remote_config_data_false", Color.Green);
        // Only a successful activation may change the theme stored for the next start.
        if (activation.IsCompletedSuccessfully)
            CacheActiveTheme();

        // Writes the service's values over the local pass in the same record. It runs even if the
        // activation failed; the status stored next tells which it was.
        RunPass(parser, isLocalValuesUsed: false);
        parser.Diagnostics.ActivationStatus = activation.Status.ToString();

        // False when the activation followed a failed fetch and uses the values of an earlier one.
        var isSuccess = info.LastFetchStatus == FetchStatus.Success;
        if (isSuccess)
            Write("AlwaysGiveDefaults kapatildi | durum=basarili | neden=fetch_success | sonraki_adim=remote_data_ile_devam", Color.Green);
        SendRemoteConfigDebugLog(isSuccess ? "Cloud_WasSuccesfull_GoToNextScene" : "Cloud_WasUnSuccesfull_GoToNextScene");
        Write("Cloud datasi ile sahne gecisi | durum=basarili | neden=remote_akisi_tamamlandi | sonraki_adim=next_scene", Color.Green);
    }

    /// <summary>A served theme shows from the next start on, so that it never changes under the player's eyes.</summary>
    static void CacheActiveTheme()
    {
        // Normalized so that " Winter " and "winter" count as the same theme; a blank value
        // selects the default.
        var served = Service.GetValue(nameof(RemoteConfigData.ActiveTheme)).Text.Trim().ToLowerInvariant();
        var theme = served == "" ? RemoteConfigData.DefaultActiveTheme : served;
        // An unchanged theme needs neither a write nor a save.
        if (theme == Preferences.GetText(CachedActiveThemeKey))
            return;

        Preferences.SetText(CachedActiveThemeKey, theme);
        SplashPreferences.Save();
    }
}
