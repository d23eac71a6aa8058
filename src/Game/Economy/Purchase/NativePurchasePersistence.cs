namespace Quenmarsh.Vellacor.Endless;

/// <summary>The purchase that is being granted right now, and the play-on that a purchase is running.</summary>
public static class NativePurchasePersistence
{
    static long resolvedHeartSeconds;

    public static NativePurchaseRecord? Current => GrantInProgress.Claim as NativePurchaseRecord;

    public static bool IsApplying => Current is not null;

    /// <summary>The purchase whose play-on is shuffling the board.</summary>
    public static NativePurchaseRecord? ActivePlayOn { get; internal set; }

    /// <summary>While true, the save is not written.</summary>
    public static bool DefersRootSave => IsApplying || ActivePlayOn is not null;

    public static bool HasInterruptedGrant(GameData? root) => root?.NativePurchases?.Exists(static record => record is { Applied: false }) == true;

    /// <summary>Paid hearts are in the preferences, which must reach the disk before the save that holds their delivery or their price.</summary>
    public static void FlushPreferencesBeforeSave(GameData? root, Action flush)
    {
        if (root is { NativePurchases.Count: > 0 } || HeartController.HasUnsavedTrade || SaveLoadController.HasUnwrittenReward)
            flush();
    }

    /// <summary>Marks the current grant as owing a play-on. False outside a grant.</summary>
    public static bool TryQueuePlayOn()
    {
        Current?.PendingPlayOn = true;
        return IsApplying;
    }

    /// <summary>The end of endless hearts after adding seconds. In a grant it counts from the recorded base, so a replay gives the same end.</summary>
    public static DateTime ResolveHeartEndTime(DateTime currentEnd, int seconds)
    {
        if (Current is not { } grant)
            return new DateTime(Math.Max(currentEnd.Ticks, Time.LocalNow.Ticks)).AddSeconds(seconds);

        resolvedHeartSeconds = checked(resolvedHeartSeconds + seconds);
        var end = new DateTime(grant.HeartBaseEndTicks).AddSeconds(resolvedHeartSeconds);
        return end > currentEnd ? end : currentEnd;
    }

    internal static void AddToHistories(GameData root, NativePurchaseRecord record)
    {
        root.IAPPlayerDataList.Add(new() { price = record.Price });
        root.IAPPlayerWithDateTimeDataList.Add(new() { price = record.Price, PurchaseDateTime = Time.ToLocal(new DateTime(record.PaidUtcTicks)) });
    }

    internal static void Apply(NativePurchaseRecord record, Action grant)
    {
        resolvedHeartSeconds = 0;
        GrantInProgress.Run(record, grant);
    }
}
