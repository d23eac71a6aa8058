namespace VrelStudios.Ruvar.RemoteStorage;

/// <summary>Chooses between the copy on this device and the one in the cloud.</summary>
public static class MergeConflictResolver
{
    /// <summary>The later purchase wins, then the more experienced player, then the later save. The result is one of the two objects.</summary>
    public static SaveDataContainer? ResolveConflict(SaveDataContainer? local, SaveDataContainer? remote)
    {
        if (local?.mergeConflictData is not { } own)
            return remote;

        if (remote?.mergeConflictData is not { } other)
            return local;

        return RankOf(other).CompareTo(RankOf(own)) > 0 ? remote : local;
    }

    static (long Purchase, int Experience, long Saved) RankOf(MergeConflictData data) => (data.LastPurchaseUtc ?? 0, data.PlayerXP, data.SaveTimeUtc);
}
