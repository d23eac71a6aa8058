/*
 * Halts play and purchases for an account deletion, wipes the local data from within the splash
 * scene, and opens the way to a new game. PauseAsync comes first and remembers the time scale.
 * After it, either ResumeGame undoes the pause, or CleanLocalAsync wipes the data and
 * isRestartReady is set. BeforeGameScene then calls FinishRestart once the player has asked for
 * the restart. The restore boundary stays open from the clean-up until that moment.
 */
using Quenmarsh.Vellacor.Endless.CloudSave;
using VrelStudios.Ruvar.RemoteStorage;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Stops the game for a deletion, removes the player's data, and starts a new game.</summary>
partial class CloudDeletionRuntime
{
    bool isPaused;
    /// <summary>
    /// Keeps IsBusy true, so no other deletion or probe starts and BeforeGameScene waits until
    /// FinishRestart clears it.
    /// </summary>
    bool isRestartReady;
    bool isRestartRequested;

    /// <summary>The purchases go on as soon as the game is loaded.</summary>
    bool resumesPurchases;

    float timeScale = 1;

    /// <summary>The open generation of <see cref="CloudRestoreBoundary"/>.</summary>
    string? boundaryId;

    public async Task PauseAsync(AccountSession session, CancellationToken cancellation)
    {
        cancellation.ThrowIfCancellationRequested();
        // A second pause keeps the first scale. RecoverRemote can pause again after a pending
        // answer, when Time.Scale is already 0, and ResumeGame would then leave the game frozen.
        if (!isPaused)
            (isPaused, timeScale) = (true, Time.Scale);

        Time.Scale = 0;
        // Otherwise EachFrame could resume the purchases that are paused below.
        resumesPurchases = false;
        CloudBackupRuntime.SuspendForRestore();
        await IAPManager.PauseForCloudRestoreAsync();
        cancellation.ThrowIfCancellationRequested();
        // An open paid delivery only stops a deletion that isn't binding yet; a restricted one
        // goes on.
        if (!CloudAccountService.IsDeletionRestricted && GoldRushDelivery.HasUnfinishedDelivery)
            throw new InvalidOperationException("A paid delivery must finish before account deletion.");

        SaveLoadController.Instance?.PauseCloudWrites(true);
    }

    public void ResumeLocalProgress()
    {
        if (!CloudAccountService.HasPendingDeletionOnStartup)
            ResumeGame();
    }

    public async Task CleanLocalAsync(string deletedUserId)
    {
        // Taken before the wait for the splash, so that the second RequireOwner notices a change
        // that came during the scene load.
        var epoch = AccountSyncFence.Shared.Epoch;
        RequireOwner();
        CloudAccountService.PrepareDeletionCleanup();
        // A clean-up that is tried again in the same run of the game keeps the boundary that it
        // opened before.
        if (boundaryId is null)
        {
            var id = $"{Guid.NewGuid():N}";
            CloudRestoreBoundary.Begin(id);
            boundaryId = id;
        }

        if (!IsInSplash)
        {
            InGameElementStage.CancelPendingDDASetup();
            Scenes.Load(SplashSceneIndex);
            while (!IsInSplash)
                await Task.Yield();
        }

        RequireOwner();
        if (SaveLoadController.Instance is not null)
            throw new InvalidOperationException("Old gameplay must unload before account cleanup.");

        Time.Scale = 1;
        // Must come before the files are wiped, as it reads the save to learn which orders were
        // delivered.
        FinishPurchases();
        PushNotificationManager.Instance?.CancelAllNotifications();
        RemoteStorage.ClearDeletedAccountMetadata();
        AccountDeletionLocal.Clean(Runtime.Current.Host.DataFolder, deletedUserId);
        Runtime.Current.Part<UnwrittenSave>().Discard();
        // Throws if the disk refuses, so the caller gets an exception instead of a finished
        // clean-up.
        CloudDeletionPreferences.Clean();
        ICloudAccounts.Current.Forget(deletedUserId);
        (GlobalVariables.GameData, GlobalVariables.ChallengeGameData, GlobalVariables.CurrentLevelData) = (null!, null!, null!);

        void RequireOwner()
        {
            var fence = AccountSyncFence.Shared;
            // The wipe needs the given user to be the local owner, nobody signed in, and a fence
            // that is blocked, idle and still in the same epoch.
            if (string.IsNullOrEmpty(deletedUserId) || Owner != deletedUserId || ICloudAuthentication.Current.CurrentUser is not null
                || fence.Epoch != epoch || !fence.IsBlocked || !fence.WhenIdle().IsCompletedSuccessfully)
                throw new InvalidOperationException("Account deletion cleanup ownership changed.");
        }
    }

    public void RequireRestart() => isRestartReady = true;

    /// <summary>Only the save knows what was delivered.</summary>
    static void FinishPurchases()
    {
        GameData save;
        try
        {
            save = CloudRestoreRuntime.ReadLocalRoot();
        }
        catch (Exception error) when (error is FileNotFoundException or InvalidDataException)
        {
            // Deleted by a clean-up that was interrupted, or damaged. An order that is still open then goes to the new game.
            return;
        }

        IAPManager.FinishDelivered(save);
    }

    static bool IsInSplash => Scenes.Current?.Name == SplashScene.Name;

    void ResumeGame()
    {
        SaveLoadController.Instance?.PauseCloudWrites(false);
        (Time.Scale, isPaused, resumesPurchases) = (timeScale, false, true);
        CloudBackupRuntime.ResumeAfterRestore();
    }

    void FinishRestart()
    {
        CloudAccountService.ResetAfterDeletion();
        if (boundaryId is { } id)
            CloudRestoreBoundary.Complete(id);

        // A scale of 0 would start the new game frozen, so it becomes 1; a scale of 0.5 stays 0.5.
        Time.Scale = timeScale > 0 ? timeScale : 1;
        (boundaryId, isPaused, isRestartReady, isRestartRequested, resumesPurchases) = (null, false, false, false, true);
        AccountSyncFence.Shared.Resume();
        CloudBackupRuntime.ResumeAfterRestore();
    }
}
