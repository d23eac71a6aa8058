using Quenmarsh.Vellacor.Endless.CloudSave;
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Chooses which progress a restore installs. These members use only what they are given, so they can run on any thread.</summary>
public sealed partial class CloudRestoreRuntime
{
    /// <summary>
    /// The candidates of a sign-in: the highest level wins. At equal levels the account's own progress on this device does, unless another
    /// device has written the cloud copy since.
    /// </summary>
    /// <param name="canAdoptLocal">Whether the account may take over the progress on this device.</param>
    /// <param name="targetArchive">What the account has left on this device earlier; null for nothing.</param>
    /// <param name="record">The account's backup journal on this device; null without one.</param>
    /// <exception cref="InvalidDataException">There is no candidate, or one is damaged or belongs to somebody else.</exception>
    public static RestoreSelection SelectForAccountLogin(
        ProgressSnapshot? local, ProgressSnapshot? cloud, bool canAdoptLocal, string? targetUid, ProgressSnapshot? targetArchive, BackupRecord? record = null)
    {
        const string NoCandidate = "No authorized login save is available.";

        Require(
            local is not null && !string.IsNullOrWhiteSpace(targetUid) && IsOwnedOrNone(cloud) && IsOwnedOrNone(targetArchive),
            "Login candidates do not match the authenticated account.");
        var own = canAdoptLocal && local.OwnerUserId == targetUid ? local : targetArchive;
        var adopted = canAdoptLocal && own != local ? local : null;

        // A journal that was damaged knows no revision.
        var isUnknown = cloud is not null && (record is not { AcknowledgedRevision: > 0 } || cloud.CloudRevision < record.AcknowledgedRevision);
        var isEarlierCopy = isUnknown && own is not null && EarlierCopy.IsIn(own, cloud!);
        ProgressSnapshot?[] order = isEarlierCopy || IsWrittenHere(cloud, record) ? [adopted, own, cloud, targetArchive] : [adopted, cloud, own, targetArchive];
        ProgressSnapshot[] candidates = [.. order.OfType<ProgressSnapshot>().Distinct()];
        Require(candidates.Length > 0, NoCandidate);
        var generations = candidates.GroupBy(static candidate => (candidate.OwnerUserId, candidate.GenerationId));
        Require(generations.All(static group => group.Select(BackupContent.Hash).Distinct().Count() == 1), "One save generation has conflicting contents.");

        var chosen = candidates.MaxBy(LevelOf)!;
        Require(LevelOf(chosen) >= 0, NoCandidate);

        // What this device has uploaded or archived itself holds nothing that its progress lacks, but may hold what that has finished since.
        ProgressSnapshot?[] outdated = [chosen == own && IsWrittenHere(cloud, record) ? cloud : null, own == local ? targetArchive : null];
        return new()
        {
            TargetUid = targetUid,
            Selected = chosen,
            Other = chosen == local ? cloud ?? targetArchive : local,
            CloudHead = cloud,
            SelectedCloud = chosen == cloud,
            LoginSources = Array.FindAll(candidates, candidate => candidate == chosen || !outdated.Contains(candidate)),
            Kept = chosen == cloud ? own : null,
        };

        bool IsOwnedOrNone(ProgressSnapshot? snapshot) => snapshot is null || snapshot.OwnerUserId == targetUid;
    }

    /// <summary>Without a sign-in, the cloud copy wins unless the account's own progress on this device is further on. Nothing uses it.</summary>
    /// <param name="missingAccountSource">What an account without a cloud copy begins with.</param>
    /// <inheritdoc cref="SelectForAccountLogin"/>
    public static RestoreSelection SelectAutomatically(
        ProgressSnapshot? local, ProgressSnapshot? cloud, bool canAdoptLocal, string? targetUid, ProgressSnapshot? missingAccountSource)
    {
        if (cloud is null)
        {
            if (missingAccountSource is null || canAdoptLocal)
                return SelectForAccount(local, cloud: null, selectedCloud: false, canAdoptLocal, targetUid);

            Require(
                local is not null && !string.IsNullOrWhiteSpace(targetUid) && missingAccountSource.OwnerUserId == targetUid,
                "The missing account's local source belongs to another owner.");
            return new() { TargetUid = targetUid, Selected = missingAccountSource, Other = local };
        }

        var selection = SelectForAccount(local, cloud, selectedCloud: true, canAdoptLocal, targetUid);
        var candidate = canAdoptLocal ? local : missingAccountSource;
        return candidate?.OwnerUserId == targetUid && CampaignSnapshot.CompareProgress(candidate, cloud) > 0
            ? new() { TargetUid = targetUid, Selected = candidate, Other = cloud, CloudHead = cloud }
            : selection;
    }

    /// <summary>For <see cref="SelectAutomatically"/>.</summary>
    public static RestoreSelection SelectForAccount(ProgressSnapshot? local, ProgressSnapshot? cloud, bool selectedCloud, bool canAdoptLocal, string? targetUid)
    {
        Require(
            local is not null && !string.IsNullOrWhiteSpace(targetUid) && (cloud is null || cloud.OwnerUserId == targetUid),
            "Restore candidates do not match the signed-in account.");
        Require(selectedCloud ? cloud is not null : canAdoptLocal, "The selected save cannot be used by this account.");
        return new()
        {
            TargetUid = targetUid,
            SelectedCloud = selectedCloud,
            Selected = selectedCloud ? cloud : local,
            Other = selectedCloud ? local : cloud,
            CloudHead = cloud,
        };
    }

    /// <summary>During a local recovery the cloud copy wins. Without one, the repaired progress can be kept if the account allows that.</summary>
    public static RestoreSelection SelectRecovery(
        ProgressSnapshot? cloud, CloudReadStatus status, ProgressSnapshot? recovered, bool approvedMissing, string? targetUid)
    {
        Require(!string.IsNullOrWhiteSpace(targetUid) && (cloud is null || cloud.OwnerUserId == targetUid), "Recovery cloud owner is not authenticated.");
        if (cloud is not null)
            return new() { TargetUid = targetUid, Selected = cloud, CloudHead = cloud, SelectedCloud = true };

        return status == CloudReadStatus.Missing && approvedMissing && recovered?.OwnerUserId == targetUid
            ? new() { TargetUid = targetUid, Selected = recovered }
            : throw new InvalidOperationException("No authenticated recovery source is available.");
    }

    /// <summary>Reduces a chosen cloud copy to what the cloud keeps for the player: level, gold and what was paid for.</summary>
    public static RestoreSelection ApplyCloudScope(RestoreSelection selection, CloudSaveMode mode, ProgressSnapshot? alternate)
    {
        if (mode != CloudSaveMode.LevelCoinsAndPurchases || !selection.SelectedCloud)
            return selection;

        return new()
        {
            TargetUid = selection.TargetUid,
            Selected = selection.LoginSources is { } sources
                ? CloudSnapshotScope.ForAccountLoginRestore(selection.Selected!, [.. sources.OfType<ProgressSnapshot>()])
                : CloudSnapshotScope.ForRestore(selection.Selected!, alternate ?? selection.Other),
            Other = selection.Other,
            CloudHead = selection.CloudHead,
            SelectedCloud = true,
            LoginSources = selection.LoginSources,
            Kept = selection.Kept,
        };
    }

    /// <summary>The progress whose paid features are kept beside the chosen one.</summary>
    public static ProgressSnapshot? AlternateForSelection(RestoreSelection selection, ProgressSnapshot? local, ProgressSnapshot? targetArchive) =>
        !selection.SelectedCloud ? selection.CloudHead
        : local?.OwnerUserId == selection.TargetUid ? local
        : targetArchive;

    /// <summary>True if progress that a sign-in has brought here still waits for its upload, and the cloud copy may replace it.</summary>
    public static bool CanRetryAccountImport(BackupRecord? record, ProgressSnapshot? local, ProgressSnapshot? cloud) =>
        record is { ImportUploadPending: true } && CloudReconciliationPolicy.CanReconcile(record, local, cloud);

    /// <summary>No other device has written since. An upload counts too if only its answer was lost.</summary>
    static bool IsWrittenHere(ProgressSnapshot? cloud, BackupRecord? record) =>
        cloud is null || cloud.GenerationId == record?.AcknowledgedGeneration || cloud.GenerationId == record?.Attempt?.Snapshot?.GenerationId;

    static int LevelOf(ProgressSnapshot snapshot) => CampaignSnapshot.Read(snapshot).Player.CheckPointRealStage;
}
