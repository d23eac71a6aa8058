using Quenmarsh.Vellacor.Endless.CloudSave;
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Writes the chosen progress to the disk, and has the account confirm it.</summary>
public sealed partial class CloudRestoreRuntime
{
    /// <summary>
    /// Replaces the files and preferences, once the store has closed an order that only the old save knows as delivered. The journal holds the
    /// old and the new content before the first file is written, and until the account has confirmed the new one, a failure or a restart
    /// brings the old one back.
    /// </summary>
    void Install(Candidates candidates, RestoreSelection selection, RestoreProjection projection, AccountRestoreToken token)
    {
        if (!candidates.IsRecovery)
            IAPManager.FinishDelivered(ReadLocalRoot());

        // They remind of the old progress. First, so that none is left if the program ends in between.
        if (!projection.Target.IsOwnProgress)
            PushNotificationManager.Instance?.CancelAllNotifications();

        var userId = candidates.Session.UserId;
        (projection.Root.OwnerId, projection.Root.VerifiedOwnerId) = (userId, userId);
        var plan = RestoreLocalPlan.Create(
            DataFolder, projection, selection, candidates.Request.Local?.OwnerUserId, BackupPreferences.Inventory(), accounts!.AcceptedBindingImage(token));
        RequireCurrent();
        var transaction = new RestoreTransaction(files.JournalPath, plan.Storage);
        transaction.Stage(plan.Before, plan.After);
        files.Delete();
        var installed = transaction.Recover(userId);
        Require(
            installed is { Outcome: RestoreOutcome.Applied, Image: { } image } && image.UserId == userId && image.GenerationId == token.GenerationId && token.IsCurrent,
            "Installed generation differs from its authorization.");
        Confirm(token);
        transaction.Complete(installed.TransactionId!, userId);
        RestoreTransaction.DeleteCompleted(files.JournalPath);
        Runtime.Current.Part<UnwrittenSave>().Forget();
    }

    /// <summary>Makes the account the owner of what was installed. It asks <see cref="IsRestoredOnStartup"/> about that.</summary>
    void Confirm(AccountRestoreToken token)
    {
        restored = (token.TargetSession.UserId, token.GenerationId);
        var isConfirmed = token.IsAccountSwitch ? accounts!.ConfirmSelectedOnStartup(token) : accounts!.ConfirmSameAccountRestoreOnStartup(token);
        if (!isConfirmed)
            throw new InvalidOperationException("Account acceptance is incomplete.");
    }

    /// <summary>The new progress stays from here on. Ends a local recovery, and lets the game load what was installed.</summary>
    void Finish(Candidates candidates, RestoreSelection selection)
    {
        if (candidates.IsRecovery && (selection.SelectedCloud || candidates.AcceptsRecovered || candidates.BeginsAnew))
            CloudAccountService.CompleteLocalRecovery();

        homeMessage = !candidates.IsLocal(selection) ? "CloudAccount_PlaysAccount"
            : candidates.Cloud is not null ? "CloudAccount_PlaysDevice"
            : "CloudAccount_NowSaved";
        CloudEventClock.LoadAtStart();
        FinishBoundary();
    }
}
