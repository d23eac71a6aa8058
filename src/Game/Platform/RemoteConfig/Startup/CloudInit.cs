/*
 * Waits in the splash scene for VrelCore, or starts without it when there is no network, and then
 * checks the cloud dependencies. If they are available, it enables the services, awaits the custom
 * signals and tells CloudRemoteController to start the fetch; if not, the controller goes on
 * without one. The component survives scene changes, and cloudInitializationStarted lets just one
 * of the possible triggers through until the splash is loaded again.
 */
using VrelStudios;
using Color = Quenmarsh.Vellacor.Endless.CustomLogger.Color;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Brings up the cloud services, applies the custom signals and then starts the configuration fetch, once per splash.</summary>
public sealed class CloudInit : Component
{
    const float RetrySeconds = 5;
    const string InstallationTokenPlaceholder = "0000000000000000000000000000000";

    bool cloudInitializationStarted;
    int failedChecks;

    public static CloudInit? Instance => The<CloudInit>();

    /// <summary>
    /// Called by VrelCore's event, directly by BeginSplash or by the offline check, whichever comes
    /// first. Later calls in the same splash return at once.
    /// </summary>
    public void InitializeCloud()
    {
        if (cloudInitializationStarted)
            return;

        cloudInitializationStarted = true;
        // Needed when the offline check got here first, as the subscription is then still open.
        // Removing a handler that was never added does nothing.
        VrelCore.OnInitialized -= InitializeCloud;
        LogController.Instance?.SendCustomDebugLog("Vrel_Initialize");
        GlobalVariables.CloudServicesInitialized = false;
        CloudResursiveControl();
    }

    protected override void WhenCreated() => Object.Survive();

    protected override void WhenStarted() => BeginSplash();

    /// <summary>
    /// A splash whose initialization hasn't started is left alone: its subscription still stands,
    /// and a second BeginSplash would add another.
    /// </summary>
    protected override void WhenSceneLoaded(Scene scene)
    {
        if (cloudInitializationStarted && scene.Name == SplashScene.Name)
        {
            cloudInitializationStarted = false;
            BeginSplash();
        }
    }

    /// <summary>
    /// The event is static, so a subscription left behind would keep this component alive and call
    /// it after its end.
    /// </summary>
    protected override void WhenDestroyed()
    {
        VrelCore.OnInitialized -= InitializeCloud;
        Write("VrelCore initialize event aboneligi kaldirildi", Color.Cyan);
    }

    static void Write(string message, Color color) => CustomLogger.Log($"[CloudInit] {message}", color);

    void BeginSplash()
    {
        // The component outlives the splash, so it may find itself in another scene.
        if (Scenes.Current?.Name != SplashScene.Name)
            return;

        if (VrelCore.IsInitialized)
        {
            Write("VrelCore already initialized, Cloud akisi direkt baslatiliyor", Color.Cyan);
            InitializeCloud();
        }
        else
        {
            Write("VrelCore initialize eventine abone olundu", Color.Cyan);
            VrelCore.OnInitialized += InitializeCloud;
        }

        // Also runs after a direct start, where the guard in InitializeCloud makes its call
        // harmless.
        StartSequence(InitializeCloudOnAndroidOfflineAfterStartup());
    }

    IEnumerator<Wait> InitializeCloudOnAndroidOfflineAfterStartup()
    {
        // With a network, the start is left to VrelCore. Without one, the chain begins a frame
        // later, and TryApplyAsync then meets the missing VrelCore or network with a degraded
        // status.
        yield return Wait.NextFrame;

        var isOnline = Runtime.Current.Host.HasNetwork;
        var reachability = isOnline ? "ReachableViaLocalAreaNetwork" : "NotReachable";
        Write($"Android startup reachability checked | reachability={reachability}", Color.Cyan);
        if (isOnline)
        {
            Write($"Android offline Cloud bypass skipped | reason=network_reachable | reachability={reachability}", Color.Cyan);
            yield break;
        }

        Write("Android offline launch detected, Cloud kontrolu VrelCore beklenmeden basliyor", Color.Yellow);
        InitializeCloud();
    }

    /// <summary>
    /// The catch covers only a check that fails to start, which is tried again after 5 seconds with
    /// a growing count. A check that starts and then fails is handled in CloudCheckDependency and
    /// isn't repeated.
    /// </summary>
    void CloudResursiveControl()
    {
        try
        {
            Write("Cloud dependency check requested", Color.Cyan);
            CloudCheckDependency(ICloudPlatform.Current.CheckAndFixDependenciesAsync());
        }
        catch (Exception error)
        {
            LogController.Instance?.SendCloudCheckDependencyLog("FBaseWaitDependency", error.ToString(), ++failedChecks);
            Tweens.Later(this, RetrySeconds, CloudResursiveControl);
        }
    }

    static async void CloudCheckDependency(Task<DependencyStatus> check)
    {
        // The cast is required, because SuppressThrowing isn't allowed on a Task with a result. As
        // nothing is thrown, the task's state has to be tested before Result is read. The captured
        // context brings the rest back to where the call was made.
        await ((Task)check).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
        if (!check.IsCompletedSuccessfully)
        {
            Write($"Cloud dependency check task failed | canceled={check.IsCanceled} | faulted={check.IsFaulted} | exception={check.Exception}", Color.Red);
        }
        else if (check.Result != DependencyStatus.Available)
        {
            Write($"Cloud dependency cozumlenemedi | durum=basarisiz | dependencyStatus={check.Result} | sonraki_adim=cloud_kullanilamaz", Color.Red);
        }
        else
        {
            EnableCloudServices();
            await StartRemoteConfigAfterCustomSignalsAsync();
            return;
        }

        // Both failures end here, so the game goes on without a fetch instead of waiting for one.
        CloudRemoteController.Instance?.ContinueWithoutFetch();
    }

    static void EnableCloudServices()
    {
        Write($"Cloud dependency hazir | durum=basarili | threadId={Environment.CurrentManagedThreadId} | sonraki_adim=custom_signal_uygulama", Color.Green);
        ICloudAnalytics.Current.IsCollectionEnabled = true;
        CloudRestoreRuntime.CloudReady();
        ICloudPlatform.Current.ReportsUncaughtExceptionsAsFatal = false;
        GlobalVariables.CloudServicesInitialized = true;
        GlobalVariables.CloudInstallationToken = InstallationTokenPlaceholder;
        Write("Cloud hazir | durum=basarili | sonraki_adim=custom_signal_uygulama_ve_remote_config", Color.Green);
    }

    static async Task StartRemoteConfigAfterCustomSignalsAsync()
    {
        // Awaited before the fetch, so that the signals are with the service when it is asked. The
        // fetch starts whatever the result, which only changes the log.
        var applied = await CloudCustomSignalsSetup.TryApplyAsync();
        var (state, color) = CloudCustomSignalsSetup.WasSkippedThisSession ? ("atlandi", Color.Cyan)
            : applied ? ("basarili", Color.Green)
            : ("degrade", Color.Yellow);
        Write($"Custom Signal adimi tamamlandi | durum={state} | cloudSignalsApplied={applied} | sonraki_adim=remote_fetch_baslat", color);

        if (CloudRemoteController.Instance is { } controller)
            controller.SetFetchTimeOut();
        else
            Write("Remote Config baslatilamadi | durum=basarisiz | neden=cloud_remote_controller_null", Color.Red);
    }
}
