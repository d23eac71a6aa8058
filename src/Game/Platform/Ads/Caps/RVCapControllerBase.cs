using Quenmarsh.Vellacor.Endless.RVCap;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Counts today's rewarded ads of one placement. Count and maximum are read afresh at each call.</summary>
/// <param name="isBooster">The placement also counts against the total booster cap.</param>
public abstract class RVCapControllerBase(string usedCountKey, RVCapEventTypes countChangedEvent, bool isBooster = false) : Component
{
    public RVCapEventTypes CountChangedEvent => countChangedEvent;

    protected static RVCapRemoteData? Caps => AdsSetupRemote.Live?.RVCapRemoteData;

    protected abstract int? DailyMaximum { get; }

    protected virtual bool IsCounting => true;

    bool IsTotalCapReached => isBooster && RVCapTotalBoosterUsageController.IsTotalCapReached();

    public virtual int GetMaxCharges() => Math.Max(0, DailyMaximum ?? 0);

    public int GetUsedCount() => Preferences.GetInt(usedCountKey);

    public int GetCurrentCharges() =>
        Math.Clamp(GetMaxCharges() - GetUsedCount(), 0, isBooster ? RVCapTotalBoosterUsageController.GetRemainingUsage() : int.MaxValue);

    /// <summary>No charge was used yet.</summary>
    public bool IsFull() => GetUsedCount() == 0 && !IsTotalCapReached;

    /// <summary>No charge is left.</summary>
    public bool IsEmpty() => GetUsedCount() >= GetMaxCharges() || IsTotalCapReached;

    /// <summary>Counts one use if a charge is left, and announces the charges either way.</summary>
    public void ClaimReward()
    {
        if (!IsCounting)
            return;

        if (GetUsedCount() < GetMaxCharges() && (!isBooster || RVCapTotalBoosterUsageController.TryConsume()))
            SetUsedCount(GetUsedCount() + 1);

        AdaptiveRVCap();
    }

    /// <summary>Announces the maximum and the charges left.</summary>
    public void AdaptiveRVCap() => countChangedEvent.Raise(new RVCapEParams(GetMaxCharges(), GetCurrentCharges()));

    protected virtual void OnRVCapAdapted() => AdaptiveRVCap();

    protected override void WhenActive()
    {
        this.Listen(RVCapEventTypes.RVCAP_ADAPTED, OnRVCapAdapted);
        this.Listen(RVCapEventTypes.CHECK_USED_COUNT, OnCheckUsedCount);
    }

    void OnCheckUsedCount()
    {
        if (IsCounting)
            SetUsedCount(0);
    }

    void SetUsedCount(int usedCount)
    {
        Preferences.SetInt(usedCountKey, usedCount);
        Preferences.Flush();
    }
}
