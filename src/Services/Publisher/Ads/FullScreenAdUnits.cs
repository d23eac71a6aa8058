/*
 * Keeps one standard ad of a format loaded, plus a bid-optimised one when that is enabled, and
 * prefers the bid-optimised one when showing. Mediation events drive it: a loaded standard ad
 * reports its revenue to the floor walk, which makes the first load of the bid unit possible, and
 * each result of that unit moves the floor for its next load. A show keeps the caller's callbacks
 * until the ad is hidden or fails to display, then reloads the unit that was used.
 */
using Services;

namespace VrelStudios;

/// <summary>The standard and the bid-optimised unit of one ad format: loading, the price floor, and the choice between them.</summary>
sealed class FullScreenAdUnits
{
    readonly IAdMediation mediation;
    readonly AdFormat format;
    readonly string standardUnit;
    readonly string bidUnit;
    readonly BidFloorWalk floor;
    /// <summary>
    /// The last ad loaded for each unit, removed when its show ends. An entry for the bid unit
    /// blocks another load of it.
    /// </summary>
    readonly Dictionary<string, AdInfo> fills = [];
    readonly BidSummary summary = new();
    int failedStandardLoads;
    /// <summary>
    /// Set from the request of a bid ad until its result. Standard loads, config updates, ended
    /// shows and the retry delay can each ask for a load, and this keeps it to one at a time.
    /// </summary>
    bool isBidLoading;
    Action? whenRewarded;
    Action? whenClosed;

    /// <param name="bidUnit">Empty switches bid optimisation off.</param>
    public FullScreenAdUnits(IAdMediation mediation, AdFormat format, string standardUnit, string bidUnit)
    {
        (this.mediation, this.format, this.standardUnit, this.bidUnit) = (mediation, format, standardUnit, bidUnit);
        // Passed as a function, so that coefficients from a later remote config count from the
        // next floor calculation on.
        floor = new(() => Coefficients);

        var callbacks = format == AdFormat.Rewarded ? mediation.Rewarded : mediation.Interstitial;
        callbacks.Loaded += OnLoaded;
        callbacks.LoadFailed += OnLoadFailed;
        callbacks.RewardReceived += (_, _) => VrelLog.Guard(whenRewarded, "[VAD][AdService] onRewarded failed");
        callbacks.Hidden += (unit, _) => OnShowEnded(unit);
        callbacks.DisplayFailed += (unit, _, _) => OnShowEnded(unit);
        VrelAdsRemoteConfigHandler.OnRemoteConfigUpdated += _ => OnConfigUpdated();
        // Only the standard unit is requested here, after the handlers are attached. The bid unit
        // has no floor to start from until this load reports a revenue.
        mediation.Load(format, standardUnit);
    }

    public bool IsReady => SelectUnit() is not null;

    bool IsBidTuningEnabled => bidUnit != "" && VrelAdsRemoteConfigHandler.Config.BidTuning.Enabled;

    BidTuningAdTypeConfig Coefficients =>
        format == AdFormat.Rewarded ? VrelAdsRemoteConfigHandler.Config.BidTuning.Rewarded : VrelAdsRemoteConfigHandler.Config.BidTuning.Interstitial;

    public bool TryShow(string placement, Action? onRewarded, Action? onClosed)
    {
        var name = format.ToString().ToLowerInvariant();
        var selection = format == AdFormat.Rewarded ? "Standard rewarded selection" : "SelectInterstitial";
        VrelLog.Log($"[VAD][AdSelectionStrategy] {selection} - BidTuning Enabled: {IsBidTuningEnabled}, "
            + $"BidTuning Loaded: {mediation.IsLoaded(bidUnit)}, Standard Loaded: {mediation.IsLoaded(standardUnit)}");
        if (SelectUnit() is not { } unit)
        {
            VrelLog.LogWarning($"[VAD][AdSelectionStrategy] No {name} ad available");
            VrelLog.LogWarning($"[VAD][AdService] No {name} ads loaded");
            // The caller gets its closing callback even without an ad, so game flow that waits for
            // it goes on.
            VrelLog.Guard(onClosed, "[VAD][AdService] onClosed failed");
            return false;
        }

        var kind = unit == bidUnit ? "BidTuning" : "Standard";
        VrelLog.Log($"[VAD][AdSelectionStrategy] Selected {kind} {format}: {unit}");
        (whenRewarded, whenClosed) = (onRewarded, onClosed);
        // The callbacks are stored before this call, so they are in place should an ad event
        // arrive before it returns.
        var isShown = mediation.Show(unit, placement);
        VrelLog.Log($"[VAD][AdService] Selected {name}: Shown={isShown} AdUnitId={unit}, Type={kind}, Revenue={fills.GetValueOrDefault(unit)?.Revenue}");
        if (!isShown)
            OnShowEnded(unit);
        return isShown;
    }

    string? SelectUnit() => IsBidTuningEnabled && mediation.IsLoaded(bidUnit) ? bidUnit : mediation.IsLoaded(standardUnit) ? standardUnit : null;

    /// <summary>
    /// Runs for a hidden ad, a failed display and a refused show. The fill is removed before the
    /// reload, because LoadBidUnit does nothing while the bid unit still has one. The closing
    /// callback is taken out first and run last: if it starts another show, the callbacks of that
    /// show are not wiped here.
    /// </summary>
    void OnShowEnded(string unit)
    {
        var closed = whenClosed;
        (whenRewarded, whenClosed) = (null, null);
        fills.Remove(unit);
        if (unit == bidUnit)
            LoadBidUnit();
        else
            mediation.Load(format, standardUnit);
        VrelLog.Guard(closed, "[VAD][AdService] onClosed failed");
    }

    void OnLoaded(string unit, AdInfo ad)
    {
        fills[unit] = ad;
        if (unit == bidUnit)
        {
            floor.RecordFill(ad.Revenue);
            summary.Fills++;
            FinishBidLoad();
            return;
        }

        failedStandardLoads = 0;
        // A positive revenue also ends a pause of the bid unit, so the load is tried right after
        // it.
        floor.RecordStandardRevenue(ad.Revenue);
        LoadBidUnit();
    }

    async void OnLoadFailed(string unit, AdError error)
    {
        if (unit != bidUnit)
        {
            // The count of failures in a row sets the delay and returns to 0 with the next
            // standard fill.
            await TimeUtils.Backoff(++failedStandardLoads);
            mediation.Load(format, standardUnit);
            return;
        }

        // Only no-fill errors lower the floor. With a safety floor of 10 and the default
        // coefficients the floor starts at 30 and falls to about 24.9, 20.7, 17.2, 14.2 and 11.8;
        // the sixth refusal would give 9.8, so it stops at 10 and the unit pauses.
        floor.RecordLoadFailure((int)error);
        summary.Failures++;
        summary.Pauses += floor.IsPaused ? 1 : 0;
        FinishBidLoad();
        // The delay doesn't grow with repeated failures, unlike that of the standard unit. If the
        // floor walk has paused by then, the load request does nothing.
        await TimeUtils.Backoff(attempts: 1);
        LoadBidUnit();
    }

    /// <summary>
    /// An update may switch bid optimisation on after the standard ad has loaded, so a load is
    /// tried here too. Unusual coefficients are only logged; they still apply, within the limits
    /// that the floor walk sets.
    /// </summary>
    void OnConfigUpdated()
    {
        if (IsBidTuningEnabled && Coefficients is not { UpCoef: > 1, DownCoef: > 0 and < 1 })
            VrelLog.LogWarning($"[VAD][BidTuning] Unusual {format} coefficients: UpCoef={Coefficients.UpCoef}, DownCoef={Coefficients.DownCoef}");
        LoadBidUnit();
    }

    void LoadBidUnit()
    {
        if (!IsBidTuningEnabled || !floor.IsActive || isBidLoading || fills.ContainsKey(bidUnit))
            return;

        isBidLoading = true;
        // The floor has to reach the mediation service before the load that it applies to.
        mediation.SetBidFloor(bidUnit, floor.AttemptFloor);
        mediation.Load(format, bidUnit);
    }

    void FinishBidLoad()
    {
        isBidLoading = false;
        mediation.SetBidFloor(bidUnit, floor.AttemptFloor);
        // Overwritten after each bid result, under one key per format.
        Preferences.SetText($"vrel_ads_bid_summary_{format}", Json.Write(summary));
    }

    /// <summary>The bid-optimised unit's results in this run.</summary>
    sealed class BidSummary
    {
        public int Fills;
        public int Failures;
        public int Pauses;
    }
}
