using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Deletes the player's account with everything on this device, and finishes deletions that were interrupted or began on another device.
/// What must survive a kill is in the account's binding.
/// </summary>
public sealed partial class CloudDeletionRuntime : Component, IAccountDeletionBoundary
{
    const int SplashSceneIndex = 1;
    const double ProbeSeconds = 60;

    static readonly TimeSpan waitLimit = TimeSpan.FromSeconds(15);
    static CloudDeletionRuntime? instance;

    Task<string>? probe;
    string? probeOwner;

    /// <summary>The account session that has asked last. Each new one asks at once.</summary>
    AccountSession? probeSession;

    double nextProbeAt;
    bool isWorking;

    /// <summary>The player goes on without waiting for the service. The next start asks again.</summary>
    bool isPutOff;

    /// <summary>A deletion runs, or must end before anything else.</summary>
    public static bool IsBusy =>
        instance is { isWorking: true } or { isRestartReady: true } || (CloudAccountService.IsDeletionRestricted && instance is not { isPutOff: true });

    /// <summary>False once the progress on this device is in pieces.</summary>
    public static bool CanPutOff => instance is not { isWorking: true } and not { isRestartReady: true } && !CloudAccountService.HasStartedDeletionCleanup;

    static CloudDeletionRuntime Ensured => instance ?? new SceneObject("Account deletion").Add<CloudDeletionRuntime>();

    static string? Owner => CloudAccountService.LocalOwnerUserId;

    /// <summary>Finishes a deletion before the game loads. Without one it takes no frame.</summary>
    public static IEnumerator<Wait> BeforeGameScene()
    {
        while (instance is { isWorking: true })
            yield return Wait.NextFrame;

        if (CloudAccountService.IsDeletionRestricted)
        {
            Ensured.isPutOff = false;
            AccountSyncFence.Shared.Block();

            // The service may want to know whether the account is the player's.
            SignInSheet.Install(Scenes.Current!);
            var recovery = CloudAccountDeletionPanel.Recover();
            while (!recovery.IsCompleted)
                yield return Wait.NextFrame;
        }

        while (IsBusy)
        {
            if (instance is { isRestartReady: true, isRestartRequested: true } runtime)
                runtime.FinishRestart();
            else
                yield return Wait.NextFrame;
        }

        if (Owner is not null)
            Ensured.StartProbe();
    }

    /// <param name="resume">Only goes on with a deletion that is recorded, without asking the player for anything.</param>
    public static Task<AccountDeletionStatus> DeleteAsync(bool resume, CancellationToken cancellation) =>
        cancellation.IsCancellationRequested ? Task.FromResult(AccountDeletionStatus.Cancelled)
        : instance is { isWorking: true } or { isRestartReady: true } || CloudRestoreRuntime.IsBusy || CloudAccountService.Current is { IsBusy: true }
            ? Task.FromResult(AccountDeletionStatus.Busy)
            : Ensured.Run(resume, cancellation);

    /// <summary>Lets the player go on with the progress on this device until the next start.</summary>
    public static void PutOff()
    {
        var runtime = Ensured;
        runtime.isPutOff = true;
        if (runtime.isPaused)
            runtime.ResumeGame();
    }

    /// <summary>The player wants to start a new game.</summary>
    public static void RestartAfterDeletion()
    {
        if (instance is { isWorking: false, isRestartReady: true } runtime)
            runtime.isRestartRequested = true;
    }

    protected override void WhenCreated()
    {
        Object.Survive();
        instance = this;
    }

    protected override void WhenFocused(bool focused)
    {
        if (focused)
            StartProbe();
    }

    protected override void EachFrame()
    {
        if (probe is { IsCompleted: true })
            ApplyProbe(probe);

        if (resumesPurchases && SaveLoadController.IsGameDataReady)
        {
            resumesPurchases = false;
            IAPManager.ResumeAfterCloudRestore();
        }
    }

    protected override void WhenDestroyed()
    {
        if (instance == this)
            instance = null;
    }

    /// <summary>Asks whether another device has deleted the account.</summary>
    void StartProbe()
    {
        if (probe is not null || IsBusy || CloudAccountService.IsDeletionRestricted || Owner is not { } owner
            || CloudAccountService.Current is not { IsBusy: false } service
            || (owner == probeOwner && IsProbeSession(service) && Time.Unscaled < nextProbeAt))
            return;

        (probeOwner, probeSession, nextProbeAt) = (owner, service.Session, Time.Unscaled + ProbeSeconds);
        probe = new CloudAccountDeletion().ProbeAsync(owner);
    }

    /// <summary>The session that has asked goes on, or still nobody is signed in.</summary>
    bool IsProbeSession(CloudAccountService service) => probeSession is null ? service.Session is null : service.IsCurrentSession(probeSession);

    /// <summary>
    /// A failed answer is dropped; the next one comes soon. A good one waits until the game can be stopped. It tells of the owner, so it also
    /// holds after a new sign-in.
    /// </summary>
    void ApplyProbe(Task<string> answered)
    {
        var service = CloudAccountService.Current;
        if (answered.Exception is not null || answered.IsCanceled || service is null || Owner != probeOwner)
        {
            probe = null;
            return;
        }

        if (isWorking || CloudRestoreRuntime.IsBusy || service.IsBusy || !SaveLoadController.IsGameDataReady || !IAPManager.CanPauseForCloudRestore)
            return;

        probe = null;
        if (answered.Result != CloudAccountDeletion.None)
            _ = CloudAccountDeletionPanel.Recover(() => RecoverRemote(answered.Result));
    }
}
