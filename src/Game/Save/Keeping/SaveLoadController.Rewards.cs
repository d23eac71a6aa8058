using Quenmarsh.SaveLoadManager;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Quenmarsh.Vellacor.Migration;
using Races.RaceCommon.Scripts.Core;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Verified saves for reward claims and cloud captures.</summary>
partial class SaveLoadController
{
    bool cloudPriorityRequested;

    /// <summary>The revision that the main save has on the disk.</summary>
    public long CloudCommittedRevision { get; private set; }

    /// <summary>Increases with every main save that the cloud backup should upload soon.</summary>
    public long CloudPrioritySequence { get; private set; }

    /// <summary>
    /// Writes and verifies the preferences, the save and its backup. Throws on any failure; the caller must then keep its claim.
    /// </summary>
    /// <param name="operation">The name of the step in the reports.</param>
    public void SaveRewardData(string operation)
    {
        CompleteScheduledSave(wait: true);
        RequireRewardPersistence();
        LandMoves();
        var started = SaveHealthTelemetry.Start();
        try
        {
            lastWriteReport = null;
            FlushPreferences();
            Write(WriteMode.Paired);
            RecordSaveCompletion();
            TakeCloudPriority();
            RecordCloudCommit(gameData!.SaveRevision, hasPriority: true);
            Observe(operation, "BothCopiesVerified", started, lastWriteReport);
        }
        catch (Exception error)
        {
            Observe(operation, "Pending", started, lastWriteReport, error: error);
            RetrySoon();
            throw;
        }
    }

    /// <summary>
    /// Saves a reward that has just been paid. If the disk refuses, play goes on: no other reward is paid until the save is written, and then
    /// each feature finishes its claim.
    /// </summary>
    /// <param name="operation">See <see cref="SaveRewardData"/>.</param>
    /// <returns>False if the save is not written yet.</returns>
    public bool TrySavePaidReward(string operation)
    {
        try
        {
            SaveRewardData(operation);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Unwritten.HasReward = true;
            PutOffClaim();
            return false;
        }
    }

    /// <summary>The disk refuses what belongs to a paid claim. The player is told, and the claim is finished once the disk takes it.</summary>
    public void PutOffClaim()
    {
        RetrySoon();
        ClaimRecovery.RetryAll();
        UnsavedNotice.Explain();
    }

    public GameData ReadRewardBackup() => Facade.Load(BackupFile, prepare);

    /// <summary>Saves, and returns exactly what is on the disk now.</summary>
    /// <param name="recoveredUserId">Set to capture recovered progress for an account that has none in the cloud.</param>
    public GameData CaptureCloudRoot(string? recoveredUserId = null)
    {
        RequireCloudCapture(recoveredUserId);
        SaveRewardData("CloudBackupSave");
        var root = Facade.Load<GameData>(MainFile);
        GameDataValidation.ValidateForSave(root);
        if (Facade.LastReport?.Source != "Main" || root.SaveRevision != gameData!.SaveRevision || root.SaveRevision != CloudCommittedRevision)
            throw new InvalidDataException("Cloud capture root readback differs from its commit.");

        return root;
    }

    /// <summary>
    /// Background form of <see cref="CaptureCloudRoot"/>: the result returns the snapshot, and <paramref name="startCommit"/> writes it.
    /// </summary>
    public Func<GameData> PrepareCloudRoot(out Func<Task> startCommit, string? recoveredUserId = null)
    {
        CompleteScheduledSave(wait: false);
        if (scheduled is not null)
            throw new InvalidOperationException("A local checkpoint is still being written.");

        RequireCloudCapture(recoveredUserId);
        Func<GameData> captured = null!;
        Func<SaveFileReport?>? write = null;
        var owner = gameData!;
        WithCurrentLevel(root => write = Facade.PrepareBackgroundPair(root, MainFile, BackupFile, validate, prepare, out captured));
        var revision = owner.SaveRevision;
        startCommit = () =>
        {
            if (write is null || scheduled is not null || gameData != owner || !IsReady || owner.SaveRevision != revision)
                throw new InvalidOperationException("Cloud checkpoint owner changed before commit.");

            scheduled = new BackgroundSave(MainFile, revision, SaveHealthTelemetry.Start()) { HasPriority = TakeCloudPriority() };
            var work = scheduled.Begin(write);
            write = null;
            requestedSave = null;
            return work;
        };
        return captured;
    }

    /// <summary>The save is ready and no reward is half applied.</summary>
    bool IsConsistent => IsReady && GrantInProgress.Claim is null && !NativePurchasePersistence.DefersRootSave
        && !RaceRewardPersistence.HasInterruptedGrant(gameData);

    void RequireRewardPersistence()
    {
        if (!IsConsistent)
            throw new InvalidOperationException("Reward persistence requires a ready, completely applied root.");
    }

    /// <summary>The cloud only gets a consistent save that is known to be this player's.</summary>
    /// <param name="recoveredUserId">See <see cref="CaptureCloudRoot"/>.</param>
    /// <exception cref="InvalidOperationException">A reward is being paid, or nobody knows whose progress this is.</exception>
    public void RequireCloudCapture(string? recoveredUserId = null)
    {
        var isOwnerKnown = recoveredUserId is null
            ? !localRecovery && !CloudAccountService.IsLocalRecovery
            : CloudAccountService.CanCaptureRecoveredProgressAfterMissing(recoveredUserId);
        if (!IsConsistent || IsTemporaryRecovery || !isOwnerKnown || LegacyDDASourceStore.HasPendingRecord || RewardClaimGuard.BlocksOtherGrants
            || NativePurchasePersistence.HasInterruptedGrant(gameData) || !CloudRestoreBoundary.IsReady)
            throw new InvalidOperationException("Local progress is not ready for a cloud checkpoint.");
    }

    void RecordCloudCommit(long revision, bool hasPriority)
    {
        CloudCommittedRevision = revision;
        if (hasPriority)
            CloudPrioritySequence++;

        EndFinishedRecovery();
    }

    bool TakeCloudPriority()
    {
        var wasRequested = cloudPriorityRequested;
        cloudPriorityRequested = false;
        return wasRequested;
    }
}
