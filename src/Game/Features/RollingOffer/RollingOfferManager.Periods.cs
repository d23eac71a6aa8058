using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.RollingOffer;

/// <summary>
/// The periods. Layout and segment are stored with the period, so that neither a new setup nor a purchase changes a running chain.
/// </summary>
partial class RollingOfferManager
{
    /// <summary>After this many periods without a purchase, the player gets the low chain again.</summary>
    const int HighSegmentNoPurchaseCycleLimit = 3;

    static bool HasActiveLockedPeriod => Player is { } player
        && player.RollingOfferLockedPeriodStartUtcTicks is > 0 and var start && start <= Time.UtcNow.Ticks
        && Time.UtcNow.Ticks < player.RollingOfferLockedPeriodEndUtcTicks && player.RollingOfferLockedPeriodEndUtcTicks < DateTime.MaxValue.Ticks;

    /// <summary>Names the running period among the player's claims.</summary>
    static string RunId => Player is { } player
        ? FormattableString.Invariant(
            $"{player.RollingOfferEventPeriodIndex}:{player.RollingOfferLockedPeriodStartUtcTicks}:{player.RollingOfferLockedPeriodEndUtcTicks}")
        : "";

    /// <summary>Begins a new period if the stored one is over, and activates the period's chain.</summary>
    public void RefreshPeriod()
    {
        if (Player is not { } player)
            return;

        if (SaveLoadController.IsGameDataReady && MeetsUnlockLevel() && IsInsideSchedule())
            SyncPeriod(player);

        // In the last hour of a period its lock is over, but the chain goes on.
        var period = HasActiveLockedPeriod ? player.RollingOfferLockedPeriodIndex : Config.ComputeCurrentEventPeriodIndex(Time.UtcNow);
        var isLocked = period == player.RollingOfferLockedPeriodIndex;
        Config.SetActive(
            isLocked && IsLocked(player.RollingOfferLockedLayoutType) ? (RollingOfferLayoutType)player.RollingOfferLockedLayoutType : LayoutOf(player, period),
            isLocked && IsLocked(player.RollingOfferLockedSegmentType) ? (RollingOfferSegmentType)player.RollingOfferLockedSegmentType : SegmentOf(player));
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
        if (HasActiveLockedPeriod)
            RepairPeriod(player);
        else
            LockCurrentPeriod(player);

        if (PeriodFields(player) != before)
            SavePlayerData();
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

    void LockCurrentPeriod(PlayerData player)
    {
        var now = Time.UtcNow;
        var current = Config.ComputeCurrentEventPeriodIndex(now);
        var previous = player is { RollingOfferLockedPeriodIndex: >= 0, RollingOfferLockedPeriodEndUtcTicks: > 0 }
            ? player.RollingOfferLockedPeriodIndex
            : player.RollingOfferEventPeriodIndex;
        var hasHistory = HasPeriodHistory(player);
        var isNew = hasHistory && previous >= 0 && previous != current;
        if (isNew && current > previous && IsLocked(player.RollingOfferLockedSegmentType))
            CompletePeriod(player, (RollingOfferSegmentType)player.RollingOfferLockedSegmentType);

        SetAnchor(player, current);
        player.RollingOfferLockedLayoutType = (int)LayoutOf(player, current);

        // In the last hour of a period the same one is locked again; its chain must stay.
        if (previous != current || !IsLocked(player.RollingOfferLockedSegmentType))
            player.RollingOfferLockedSegmentType = (int)SegmentOf(player);

        player.RollingOfferLockedPeriodIndex = player.RollingOfferEventPeriodIndex = current;
        player.RollingOfferLockedPeriodStartUtcTicks = Config.ComputeCurrentEventPeriodStartUtc(now).Ticks;
        player.RollingOfferLockedPeriodEndUtcTicks = Config.ComputeCurrentEventPeriodEndUtc(now).Ticks;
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
