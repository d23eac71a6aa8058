namespace VrelStudios.Ruvar.RemoteStorage;

/// <summary>Takes over the user's cloud copy if it is the better one.</summary>
static class CloudPullMerger
{
    /// <summary>False if the cloud copy isn't known. Then nothing may be pushed over it.</summary>
    public static async Task<bool> PullAndMergeAsync(SyncTarget target, LocalStorage local)
    {
        if (!target.IsCurrent)
            return false;

        var (outcome, remote) = await target.Repository.LoadWithOutcomeAsync(target.UserId);
        if (!target.IsCurrent)
            return false;

        if (outcome == LoadOutcome.Failed)
        {
            StorageLog.Warn("Pull failed; skipping push to protect the remote save.");
            return false;
        }

        if (remote is not null)
            local.Data = local.Choose(remote, target.UserId);

        local.SetMerged(target.UserId);
        local.Persist();
        if (local.Data == remote)
            RemoteStorage.RaiseRemoteDataUpdated();

        return true;
    }
}
