namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Decides how a device and the cloud come together after another device has written. Whatever is damaged answers "no".</summary>
public static class CloudReconciliationPolicy
{
    const long MaxRevision = 1L << 53;

    /// <summary>True if the journal and the progress of this device can be relied on.</summary>
    public static bool CanReadForReconciliation(BackupRecord? record, ProgressSnapshot? local)
    {
        if (record is not { Version: BackupRecord.CurrentVersion, Attempt: null, UserId: { } userId }
            || record.AcknowledgedRevision is < 0 or >= MaxRevision || record.ExpectedRevision is < 0 or >= MaxRevision
            || !HasSoundAcknowledgement(record) || !IsValid(local, userId))
            return false;

        return Try(() =>
        {
            ReadCampaign(local!);
            return record.Pending is not { } pending
                || (pending.OperationEpoch >= 0 && IsValid(pending.Snapshot, userId) && pending.ContentHash == BackupContent.Hash(pending.Snapshot!)
                    && CampaignSnapshot.CompareProgress(pending.Snapshot, local) <= 0);
        });
    }

    /// <summary>True if the cloud copy may take the place of the progress on this device.</summary>
    public static bool CanReconcile(BackupRecord? record, ProgressSnapshot? local, ProgressSnapshot? cloud)
    {
        if (!CanReadForReconciliation(record, local) || !IsValid(cloud, record!.UserId!) || cloud!.CloudRevision < Math.Max(1, record.AcknowledgedRevision))
            return false;

        return Try(() =>
        {
            ReadCampaign(cloud);
            if (cloud.CloudRevision > record.AcknowledgedRevision)
                return cloud.GenerationId != record.AcknowledgedGeneration;

            return cloud.GenerationId == record.AcknowledgedGeneration && BackupContent.Hash(cloud) == record.AcknowledgedHash
                && (CampaignSnapshot.CompareProgress(local, cloud) < 0
                    || (record.Pending is { } pending && CampaignSnapshot.CompareProgress(pending.Snapshot, cloud) < 0));
        });
    }

    /// <summary>
    /// True if the progress on this device may replace the cloud's: it is further on, and nothing was bought on the other device. Boosters,
    /// hearts and packs that were opened there are no conflict.
    /// </summary>
    /// <param name="record">This device's journal.</param>
    /// <param name="catalog">This release's content.</param>
    public static bool CanRebaseUpload(BackupRecord? record, ProgressSnapshot? local, ProgressSnapshot? cloud, BackupCatalog catalog) =>
        CanReconcile(record, local, cloud) && cloud!.CloudRevision < MaxRevision - 1 && Try(() =>
        {
            var (own, other) = (ReadCampaign(local!).Player, ReadCampaign(cloud).Player);
            if (other.CheckPointRealStage >= own.CheckPointRealStage)
                return false;

            RestoreProjection.RequireCompatiblePaidProgress(local!, cloud, catalog);
            return own.IAP_Count >= other.IAP_Count && HasAllOf(Read(local!), Read(cloud));

            ProgressSide Read(ProgressSnapshot snapshot) => ProgressSide.Read(new(snapshot), SideKind.Copy, catalog, Time.UtcNow);
        });

    /// <summary>Joining the second side with this one would change nothing, apart from hearts.</summary>
    static bool HasAllOf(ProgressSide own, ProgressSide other) => SignInRule.Join(own, other with { HeartsEndTicks = 0 }, Time.UtcNow) == own;

    static bool HasSoundAcknowledgement(BackupRecord record) => record.AcknowledgedRevision == 0
        ? record is { AcknowledgedGeneration: null, AcknowledgedHash: null }
        : ProgressStorageProtocol.ValidId(record.AcknowledgedGeneration) && ProgressStorageProtocol.ValidHash(record.AcknowledgedHash);

    static bool IsValid([NotNullWhen(true)] ProgressSnapshot? snapshot, string userId) =>
        snapshot is { CloudRevision: < MaxRevision } && ProgressStorageProtocol.ValidId(snapshot.GenerationId) && snapshot.IsCompleteFor(userId);

    static CampaignSnapshot ReadCampaign(ProgressSnapshot snapshot) => CampaignSnapshot.Read(snapshot);

    static bool Try(Func<bool> check)
    {
        try
        {
            return check();
        }
        catch (Exception error)
        {
            Log.Warning($"The progress of the device and the cloud can't be compared: {error.Message}");
            return false;
        }
    }
}
