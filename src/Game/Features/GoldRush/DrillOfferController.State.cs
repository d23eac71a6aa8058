using LiveOpCalendar;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>What the gold rush is doing now. These members only read.</summary>
partial class DrillOfferController
{
    public bool IsInitializing { get; private set; }

    public bool HasLoadedSaveData => isInitialized && record is { Data: not null, IsCurrent: true };

    public bool HasUnlocked => IsFeatureEnabled && record.Data is { HasUnlocked: true };

    public bool HasStartedOrShownOffer =>
        record.Data is { HasUnlocked: true } or { HasShownCycleOffer: true } or { IsCycleActive: true } or { PendingExpiredClaimRecovery: true };

    public bool IsCycleActive => IsFeatureEnabled && record.Data is { IsCycleActive: true } && !IsCycleExpired;

    public bool IsCycleExpired =>
        record.Data is { IsCycleActive: true, CycleEndUtcTicks: > 0, HolidayPauseStartUtcTicks: 0 } save && Time.UtcNow.Ticks >= save.CycleEndUtcTicks;

    /// <summary>The running cycle's tier is bought.</summary>
    public bool IsPremiumUnlocked => record.Data is { PremiumUnlocked: true } && IsCycleActive;

    /// <summary>Also true while the rest of an ended cycle is being paid.</summary>
    public bool IsPremiumUnlockedForPopup => IsPremiumUnlocked || IsExpiredClaimRecoveryPresentationActive;

    /// <summary>True until the next cycle starts, too.</summary>
    public bool WasPurchasedInActiveCycle => record.Data is { WasPurchasedInCycle: true };

    public bool HasPendingMilestoneNotification => IsFeatureEnabled && record.Data is { HasPendingMilestoneNotification: true };

    public int Progress => Math.Clamp(record.Data?.Progress ?? 0, 0, Track.TotalLevelRequirement);

    /// <summary>The progress up to which the popup has filled its rows.</summary>
    public int LastSeenProgress => Math.Clamp(record.Data?.LastSeenProgress ?? 0, 0, Track.TotalLevelRequirement);

    public bool CanShowOffer =>
        HasUnlocked && IsCycleActive && !IsHolidayOverrideActive && IsOnCalendar && PassesInitialPresentationTimeGate;

    public bool CanShowMainEntry => CanShowOffer && !IsHomepageClutterLimitReached;

    /// <summary>A cycle that the player hasn't seen yet is no longer presented in its last hours.</summary>
    public bool PassesInitialPresentationTimeGate =>
        record.Data is not { IsCycleActive: true, HasShownCycleOffer: false, LastChanceWindowActive: false, PendingExpiredClaimRecovery: false }
        || GetRemainingTime() > TimeSpan.FromHours(LateEntryCutoffHours);

    /// <summary>A calendar without the gold rush leaves it to its own schedule. What is bought stays, whatever the calendar says.</summary>
    bool IsOnCalendar =>
        ForceActiveForTesting
        || record.Data is { PremiumUnlocked: true }
        || !LiveOpsCalendarBasicRegistry.DtoHasEntry(LiveOpKey.DrillOffer)
        || LiveOpsCalendarBasicRegistry.IsLiveOpActiveToday(LiveOpKey.DrillOffer);

    /// <summary>Zero when no cycle runs; it stands still during a holiday pause. A cycle that begins after now has its whole length left.</summary>
    public TimeSpan GetRemainingTime()
    {
        if (!IsCycleActive)
            return TimeSpan.Zero;

        var now = record.Data!.HolidayPauseStartUtcTicks > 0 ? record.Data.HolidayPauseStartUtcTicks : Time.UtcNow.Ticks;
        return TimeSpan.FromTicks(Math.Max(0, record.Data.CycleEndUtcTicks - Math.Max(now, record.Data.CycleStartUtcTicks)));
    }
}
