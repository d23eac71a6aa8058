using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Timer;

namespace Quenmarsh.RollingOffer;

/// <summary>
/// The periods. Layout and segment are stored with the period, so that neither a new setup nor a purchase changes a running chain.
/// </summary>
partial class RollingOfferManager
{
    /// <summary>After this many periods without a purchase, the player gets the low chain again.</summary>
    const int HighSegmentNoPurchaseCycleLimit = 3;

    /// <summary>Keeps the periods that the player has left, so that a wrong clock restarts no chain.</summary>
    readonly KeptRuns runs = new("RollingOffer");

    static EventRun? LockedPeriod => PeriodOf(Player);

    static bool HasActiveLockedPeriod => LockedPeriod is { IsOn: true };

    static string RunId => RunIdOf(Player);

    /// <summary>The time of a player's period, which also names the chain; null before the first one.</summary>
    internal static EventRun? PeriodOf(PlayerData? player) => player is { RollingOfferLockedPeriodStartUtcTicks: > 0 and var start, RollingOfferLockedPeriodEndUtcTicks: var end }
        && start < end && end < DateTime.MaxValue.Ticks
            ? new(new(start, DateTimeKind.Utc), new(end, DateTimeKind.Utc))
            : null;

    /// <summary>Names a player's period among their claims.</summary>
    internal static string RunIdOf(PlayerData? player) => FormattableString.Invariant(
        $"{player?.RollingOfferEventPeriodIndex}:{player?.RollingOfferLockedPeriodStartUtcTicks}:{player?.RollingOfferLockedPeriodEndUtcTicks}");

    /// <summary>Begins a new period if the stored one is over, and activates the period's chain.</summary>
    public void RefreshPeriod()
    {
        if (Player is not { } player)
            return;

        if (SaveLoadController.IsGameDataReady && MeetsUnlockLevel() && IsInsideSchedule())
            SyncPeriod(player);

        Config.SetActive(
            IsLocked(player.RollingOfferLockedLayoutType)
                ? (RollingOfferLayoutType)player.RollingOfferLockedLayoutType
                : LayoutOf(player, Config.ComputeCurrentEventPeriodIndex(Time.UtcNow)),
            IsLocked(player.RollingOfferLockedSegmentType) ? (RollingOfferSegmentType)player.RollingOfferLockedSegmentType : SegmentOf(player));
    }

    static bool IsLocked(int layoutOrSegment) => layoutOrSegment is 0 or 1;

    static RollingOfferSegmentType SegmentOf(PlayerData player) =>
        player.RollingOfferHighSegmentUnlocked ? RollingOfferSegmentType.High : RollingOfferSegmentType.Low;

    static bool HasPeriodHistory(PlayerData player) =>
        player.RollingOfferEventPeriodIndex >= 0 || player.RollingOfferLockedPeriodEndUtcTicks > 0 || player.RollingOfferCurrentStep > 0
        || player.RollingOfferPremiumUnlocked || player.RollingOfferUnlockPanelShown || player.RollingOfferLastShownActivationStartUtcTicks > 0;

    static void SavePlayerData()
    {
        if (GlobalVariables.CurrentLevelData is not null)
            SaveLoadController.Instance?.SaveGameData();
    }

    /// <summary>Runs every second and saves only when it has changed something.</summary>
    void SyncPeriod(PlayerData player)
    {
        var before = PeriodFields(player);
        player.RollingOfferCurrentStep = Math.Max(0, player.RollingOfferCurrentStep);
        var scheduled = Config.ComputeCurrentEventPeriod(Time.UtcNow);

        // In the last hour of a period, and after a flight, its time can be over before the next one begins. Its chain goes on.
        if (LockedPeriod is { } period && (period.IsOn || period.IsSameAs(scheduled)))
            RepairPeriod(player);
        else
            EnterPeriod(player, scheduled);

        if (PeriodFields(player) != before)
            SavePlayerData();
    }

    /// <summary>Goes on with a period that the player has left before its end, or begins it. A period that begins after now comes back in its time.</summary>
    void EnterPeriod(PlayerData player, EventRun scheduled)
    {
        var waiting = LockedPeriod is { IsAhead: true } period ? period : (EventRun?)null;
        var isReturn = runs.TryReturn(waiting, scheduled, out RollingOfferPeriod? left);
        if (!isReturn && !runs.CanBegin(waiting, scheduled))
            return;

        KeepPeriod(player);
        if (isReturn)
            left!.PutBack(player);
        else
            BeginPeriod(player, scheduled);
    }

    void KeepPeriod(PlayerData player)
    {
        if (LockedPeriod is not { } period)
            return;

        runs.Keep(period, RollingOfferPeriod.Of(player));
        if (!Preferences.Flush())
            Log.Warning("A period of the rolling offer could not be kept; the next flush will write it");
    }

    static (int, int, long, long, int, int, int, int, bool, bool, int) PeriodFields(PlayerData player) => (
        player.RollingOfferEventPeriodIndex, player.RollingOfferLockedPeriodIndex,
        player.RollingOfferLockedPeriodStartUtcTicks, player.RollingOfferLockedPeriodEndUtcTicks,
        player.RollingOfferLockedLayoutType, player.RollingOfferLockedSegmentType, player.RollingOfferLayoutSequenceAnchorPeriodIndex,
        player.RollingOfferCurrentStep, player.RollingOfferCurrentPeriodHadPurchase, player.RollingOfferHighSegmentUnlocked,
        player.RollingOfferHighSegmentNoPurchaseCycleCount);

    void RepairPeriod(PlayerData player)
    {
        SetAnchor(player, player.RollingOfferLockedPeriodIndex);
        if (!IsLocked(player.RollingOfferLockedLayoutType))
            player.RollingOfferLockedLayoutType = (int)LayoutOf(player, player.RollingOfferLockedPeriodIndex);
        if (!IsLocked(player.RollingOfferLockedSegmentType))
            player.RollingOfferLockedSegmentType = (int)RollingOfferSegmentType.Low;
    }

    void BeginPeriod(PlayerData player, EventRun scheduled)
    {
        var current = Config.ComputeCurrentEventPeriodIndex(Time.UtcNow);
        var previous = player is { RollingOfferLockedPeriodIndex: >= 0, RollingOfferLockedPeriodEndUtcTicks: > 0 }
            ? player.RollingOfferLockedPeriodIndex
            : player.RollingOfferEventPeriodIndex;
        var hasHistory = HasPeriodHistory(player);
        var isNew = hasHistory && previous >= 0 && previous != current;
        if (isNew && current > previous && IsLocked(player.RollingOfferLockedSegmentType))
            CompletePeriod(player, (RollingOfferSegmentType)player.RollingOfferLockedSegmentType);

        SetAnchor(player, current);
        player.RollingOfferLockedLayoutType = (int)LayoutOf(player, current);
        player.RollingOfferLockedSegmentType = (int)SegmentOf(player);
        player.RollingOfferLockedPeriodIndex = player.RollingOfferEventPeriodIndex = current;
        (player.RollingOfferLockedPeriodStartUtcTicks, player.RollingOfferLockedPeriodEndUtcTicks) = (scheduled.Start.Ticks, scheduled.End.Ticks);
        if (!hasHistory || isNew)
            player.RollingOfferCurrentPeriodHadPurchase = false;
        if (isNew)
            player.RollingOfferCurrentStep = 0;
    }

    /// <summary>A purchase leads to the high chain; three high periods in a row without one lead back.</summary>
    static void CompletePeriod(PlayerData player, RollingOfferSegmentType segment)
    {
        if (player.RollingOfferCurrentPeriodHadPurchase)
        {
            (player.RollingOfferHighSegmentUnlocked, player.RollingOfferHighSegmentNoPurchaseCycleCount) = (true, 0);
        }
        else if (segment == RollingOfferSegmentType.High)
        {
            var count = Math.Clamp(player.RollingOfferHighSegmentNoPurchaseCycleCount + 1, 0, HighSegmentNoPurchaseCycleLimit);
            player.RollingOfferHighSegmentUnlocked = count < HighSegmentNoPurchaseCycleLimit;
            player.RollingOfferHighSegmentNoPurchaseCycleCount = count % HighSegmentNoPurchaseCycleLimit;
        }
    }

    /// <summary>A new player begins with the sequence's first layout; older players keep their place in it.</summary>
    static void SetAnchor(PlayerData player, int period)
    {
        if (period >= 0 && player.RollingOfferLayoutSequenceAnchorPeriodIndex < 0)
            player.RollingOfferLayoutSequenceAnchorPeriodIndex = HasPeriodHistory(player) ? 0 : period;
    }

    RollingOfferLayoutType LayoutOf(PlayerData player, int period)
    {
        var anchor = player.RollingOfferLayoutSequenceAnchorPeriodIndex;
        return Config.GetLayoutTypeForSequenceIndex(anchor < 0 ? 0 : period - anchor);
    }
}
