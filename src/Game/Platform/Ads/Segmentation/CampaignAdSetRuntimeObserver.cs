/*
 * Keeps the applied ad set in step with what is known about the player. Lifecycle hooks, game
 * events, the heartbeat and the debug panel all end in TryReevaluate, which needs a remote config
 * record and gives up with a reason if there is none. It binds an assignment service to the
 * current profile, resolves the inputs and notes them in RuntimeDebugState. Then a pinned set is
 * applied if there is one, and otherwise the service decides by its rules. Either way the rewarded
 * caps are checked again if the live setup changed.
 */
using Quenmarsh.Vellacor.Endless.Ads;
using Quenmarsh.Vellacor.Endless.RVCap;

namespace Quenmarsh.Vellacor.Endless.Segmentation;

/// <summary>Re-evaluates the player's ad set at the start, after levels, purchases and attribution, on resume, and once a minute.</summary>
public sealed partial class CampaignAdSetRuntimeObserver : Component
{
    const string Tag = "[CampaignAdSetRuntimeObserver]";
    const string SourceDebugPanel = "debug_panel";
    const string LockedSet = "debug_locked_set";
    const float MinHeartbeatSeconds = 5;

    RemoteAdSettingsProfileSO? localProfile;
    /// <summary>
    /// Built by BindService and kept while the profile stays the same; a new profile object brings
    /// a new service.
    /// </summary>
    CampaignAdSetAssignmentService? service;

    public static CampaignAdSetRuntimeObserver? Instance => The<CampaignAdSetRuntimeObserver>();

    public CampaignRuntimeDebugState RuntimeDebugState { get; } = new();

    /// <summary>The set that testers have pinned; empty if the rules decide.</summary>
    public string DebugLockedAdSetKey { get; private set; } = "";

    public bool HasDebugLockedAdSet => DebugLockedAdSetKey != "";

    /// <summary>
    /// Null and blank input both become the empty string, which HasDebugLockedAdSet reads as "no
    /// lock".
    /// </summary>
    public void SetDebugLockedAdSet(string? setKey) => DebugLockedAdSetKey = setKey?.Trim() ?? "";

    public void ClearDebugLockedAdSet() => DebugLockedAdSetKey = "";

    /// <summary>
    /// The floor keeps a zero or tiny setting from turning the heartbeat into a busy loop: 0 gives
    /// 5 seconds, 60 stays 60.
    /// </summary>
    public float GetSafeHeartbeatIntervalSeconds() => Math.Max(MinHeartbeatSeconds, AdsSettings.Current.heartbeatIntervalSeconds);

    public bool TryReevaluateFromDebug(string? forcedSegment, out string reason) => TryReevaluate(SourceDebugPanel, forcedSegment, out reason);

    public void ReevaluateAndApply(string source, string? forcedSegment = null) => TryReevaluate(source, forcedSegment, out _);

    protected override void WhenCreated()
    {
        // With the QA flag on, the set already applied in the config becomes the pinned one, so
        // later evaluations hold it instead of following the rules. A blank key pins nothing.
        if (GlobalVariables.RemoteConfigRecord is { RuntimeRVAttemptQA: true } config)
            SetDebugLockedAdSet(config.RuntimeAppliedAdSetKey);
    }

    protected override void WhenActive()
    {
        this.Listen(EventTypes.LEVEL_UP, OnLevelUp);
        this.Listen(EventTypes.AttributionCampaignReaded, OnAttribution);
        this.Listen([IAPResultType.PURCHASE_SUCCEED, IAPResultType.RESTORED_ON_IOS], OnPurchaseResult);
    }

    protected override void WhenStarted()
    {
        // The scenario rewrites the player's stored data, so it has to come before the "start"
        // evaluation, which reads that data.
        ApplyMigrationTestScenario(AdsSettings.Current.migrationTestScenario);
        StartSequence(Heartbeat());
        ReevaluateAndApply("start");
    }

    protected override void WhenPaused(bool paused)
    {
        if (!paused)
            ReevaluateAndApply("resume");
    }

    IEnumerator<Wait> Heartbeat()
    {
        while (true)
        {
            // Waiting first leaves the initial evaluation to WhenStarted. The interval is read
            // anew each round, so a changed setting counts from the next wait on.
            yield return Wait.Unscaled(GetSafeHeartbeatIntervalSeconds());
            ReevaluateAndApply("heartbeat");
        }
    }

    void OnLevelUp(object? parameter)
    {
        if (parameter is LevelUpEParams { IsRealCheckPoint: true })
            ReevaluateAndApply("level_up");
    }

    /// <summary>
    /// The campaign status comes straight from the event, so the evaluation does not depend on the
    /// cached segment being up to date. Any other payload passes null and falls back to the cached
    /// segment.
    /// </summary>
    void OnAttribution(object? parameter) =>
        ReevaluateAndApply("attribution", parameter is AttributionData data ? CampaignSegmenter.GetCampaignStatus(data.Campaign).ToString() : null);

    void OnPurchaseResult(object? parameter)
    {
        // The origin must be captured before the evaluation below, because it is classified by the
        // ad set in force and the evaluation may replace that set. A restore skips the capture but
        // is still evaluated.
        if (parameter is IAPPurchaseEventParameters { IAPResultType: IAPResultType.PURCHASE_SUCCEED }
            && IapOriginStateResolver.TryCaptureOnPurchase(out var reason))
        {
            AdsLog.Outcome(true, $"{Tag} IAP origin purchase aninda capture edildi",
                $"reason={reason} | {IapOriginStateResolver.Description} | sonraki_adim=campaign_reevaluate");
        }

        ReevaluateAndApply("iap");
    }

    bool TryReevaluate(string source, string? forcedSegment, out string reason)
    {
        if (GlobalVariables.RemoteConfigRecord is not { } config)
        {
            reason = "remote_config_null";
            AdsLog.Failure($"{Tag} Reevaluate atlandi | durum=basarisiz | neden={reason} | source={source} | sonraki_adim=bir_sonraki_eventte_tekrar_dene");
            return false;
        }

        var assignment = BindService(config);
        // A copy, because applying a set may alter the live setup; SyncCaps needs the earlier
        // values to see a difference.
        var before = config.AdsSetupRemote?.Clone();
        var inputs = CampaignInputs.Resolve(forcedSegment);
        RuntimeDebugState.SetInputs(inputs);
        var forced = string.IsNullOrWhiteSpace(forcedSegment) ? "none" : forcedSegment;
        AdsLog.Success($"{Tag} Reevaluation başlatıldı | source={source} | forcedSegment={forced}"
            + $" | resolvedCampaignSegment={inputs.Segment} | playMinutesA={inputs.PlayMinutesA} | levelB={inputs.LevelB} | iapState={inputs.IAPState}");

        // A pinned set bypasses the rules. If it cannot be applied, control falls through to the
        // normal decision, and the pin stays for the next attempt.
        if (HasDebugLockedAdSet && TryApplyLockedSet(config, assignment.Profile, $"source={source} | segment={inputs.Segment}"))
        {
            SyncCaps(before);
            reason = "debug_lock_applied:" + DebugLockedAdSetKey;
            return true;
        }

        var isApplied = assignment.TryReevaluateAndApply(config, inputs.Segment, RuntimeDebugState, out reason);
        SyncCaps(before);
        // Evaluations from the debug panel are left out, so that testers' choices are not reported
        // as assignments.
        if (isApplied && source != SourceDebugPanel)
            ReportAssignment(config, assignment.Profile, source);

        AdsLog.Outcome(isApplied, $"{Tag} Reevaluate tamamlandi",
            $"source={source} | segment={inputs.Segment} | applied={isApplied} | reason={reason} | sonraki_adim=akisa_devam");
        return isApplied;
    }

    CampaignAdSetAssignmentService BindService(RemoteConfigData config)
    {
        // The profile in the config wins. The local one is loaded on first need and then reused,
        // which also keeps the comparison below stable between calls.
        var profile = config.RuntimeAdSettingsProfile ?? (localProfile ??= RemoteAdSettingsProfileSO.LoadLocal());
        if (service?.Profile == profile)
            return service;

        // Reached only when the service is rebuilt, so the fallback is not logged again on each
        // heartbeat.
        if (config.RuntimeAdSettingsProfile is null)
            AdsLog.Outcome(false, $"{Tag} Runtime profile bulunamadi", "neden=runtime_profile_null | sonraki_adim=local_profile_ile_devam");

        return service = new CampaignAdSetAssignmentService(profile);
    }

    bool TryApplyLockedSet(RemoteConfigData config, RemoteAdSettingsProfileSO? profile, string context)
    {
        if (!RemoteAdSettingsSetApplier.TryApply(config, profile, DebugLockedAdSetKey, out var result))
        {
            AdsLog.Outcome(false, $"{Tag} Debug kilitli set apply basarisiz", $"{context} | lockedSetKey={DebugLockedAdSetKey}"
                + $" | errorCode={result.ErrorCode} | hata={result.ErrorMessage} | sonraki_adim=normal_campaign_reevaluate");
            return false;
        }

        // The pin takes over the key that the applier reports, so the debug state, the logs and
        // the next attempt use the same spelling.
        DebugLockedAdSetKey = result.SetKey;
        RuntimeDebugState.RuleGroupSource = RuntimeDebugState.RuleGroupKey = LockedSet;
        RuntimeDebugState.SetDecision(LockedSet, "debug_locked_set_active", result.SetKey, mode: LockedSet);
        AdsLog.Outcome(true, $"{Tag} Debug kilitli set korundu", $"{context} | lockedSetKey={result.SetKey} | sonraki_adim=kilitli_set_ile_devam");
        return true;
    }

    static void SyncCaps(AdsSetupRemote? before)
    {
        // Without a live setup the comparison yields null, not false, and the cap check is
        // skipped.
        if (AdsSetupRemote.Live?.IsEquivalentTo(before) == false)
            RVCapAdaptiveController.Instance?.CheckCanAdaptiveRVCaps();
    }

    static void ApplyMigrationTestScenario(CampaignMigrationTestScenario scenario)
    {
        if (scenario == CampaignMigrationTestScenario.Release)
            return;

        var isApplied = CampaignMigrationTestScenarioApplier.TryApply(scenario, out var reason);
        AdsLog.Outcome(isApplied, $"{Tag} Migration test scenario {(isApplied ? "uygulandi" : "uygulanamadi")}",
            $"scenario={scenario} | reason={reason} | sonraki_adim={(isApplied ? "ilk_campaign_reevaluate" : "normal_runtime_akisi")}");
    }
}
