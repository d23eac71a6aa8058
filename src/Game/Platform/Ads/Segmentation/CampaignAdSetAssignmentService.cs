/*
 * Decides which ad set the config carries by trying sources from the most to the least specific.
 * TryReevaluateAndApply resolves the player inputs, stores them in the state and hands them to
 * TryApplyRules; if that fails, ApplyFallback works down to a minimum setup. The step that ends
 * the search records its source, reason and set key through SetDecision. The target's setup and
 * applied key link one run to the next, because a later failure preserves what they hold.
 */
using Quenmarsh.Vellacor.Endless.Ads;

namespace Quenmarsh.Vellacor.Endless.Segmentation;

/// <summary>
/// Applies the ad set that the rules choose. If they give none it falls back, in order, to the current set, the default set for the
/// purchase state, the setup in force, and a minimum setup.
/// </summary>
public sealed class CampaignAdSetAssignmentService(RemoteAdSettingsProfileSO? profile)
{
    const string Tag = "[CampaignAdSetAssignmentService]";

    /// <summary>
    /// Remembers the last failure text, so repeated evaluations that fail in the same way warn
    /// once. The text includes the reason and its details, so a different failure warns again.
    /// </summary>
    string? lastEngineFailure;

    public RemoteAdSettingsProfileSO? Profile => profile;

    /// <summary>True whenever there is a target, even if only a fallback held: the state's <c>ResolutionSource</c> tells which.</summary>
    public bool TryReevaluateAndApply(RemoteConfigData? target, string? segment, CampaignRuntimeDebugState? state, out string reason)
    {
        reason = "target_config_null";
        if (target is null)
            return false;

        // Keep this ahead of CampaignInputs.Resolve; otherwise the inputs would be resolved before
        // the bootstrap has run.
        if (IapOriginStateResolver.TryBootstrapFromLegacyState(out var origin))
        {
            AdsLog.Outcome(true, $"{Tag} IAP origin bootstrap uygulandi",
                $"reason={origin} | {IapOriginStateResolver.Description} | sonraki_adim=campaign_reevaluate");
        }

        var inputs = CampaignInputs.Resolve(segment);
        // If the caller passes no state, the decision goes into a temporary object and reaches the
        // caller only through the reason and the changes to the target.
        state ??= new CampaignRuntimeDebugState();
        state.SetInputs(inputs);
        if (TryApplyRules(target, inputs, state, out var engine))
        {
            reason = "engine_applied:" + engine;
            return true;
        }

        // The developer log is silent in the shipped game, and broken rules must still be found.
        if (engine != lastEngineFailure)
            Log.Warning($"The ad set rules gave no usable set: {engine}");

        lastEngineFailure = engine;
        reason = ApplyFallback(target, inputs, state, engine);
        return true;
    }

    bool TryApplyRules(RemoteConfigData target, CampaignInputs inputs, CampaignRuntimeDebugState state, out string reason)
    {
        // When both are missing, "settings_null" is the reason reported.
        if (target.CampaignAdSetAssignmentSettings is null || profile is null)
        {
            reason = target.CampaignAdSetAssignmentSettings is null ? "settings_null" : "profile_null";
            return false;
        }

        var (segment, a, b, iapState) = inputs;
        // The group's source and key are stored before the match is examined, so a fallback
        // decision still shows which group was tried.
        var match = CampaignAdSetAssignmentEngine.Evaluate(target.CampaignAdSetAssignmentSettings, segment, a, b, iapState);
        (state.RuleGroupSource, state.RuleGroupKey) = (match.ResolvedRuleGroupSource, match.ResolvedRuleGroupKey);
        var key = match.SelectedSetKey;
        // The branches run in order and stop at the first failure, so TryApply, the step that acts
        // on the target, is reached only for a matched rule whose key the profile can resolve. An
        // unmapped key "x" gives "set_mapping_not_found:x" and leaves the target to the fallback.
        reason = !match.IsMatched ? $"{match.ReasonCode}:{match.ReasonMessage}"
            : !profile.TryResolveSetKey(key, out _) ? "set_mapping_not_found:" + key
            : !RemoteAdSettingsSetApplier.TryApply(target, profile, key, out var result) ? $"apply_failed:{result.ErrorCode}:{result.ErrorMessage}"
            : "";
        if (reason != "")
            return false;

        // The base key is the key named by the rule. The decision below reads
        // RuntimeAppliedAdSetKey instead, so it has to follow TryApply.
        target.RuntimeAppliedAdSetBaseKey = key;
        reason = $"match_rule_index={match.MatchedRuleIndex}";
        state.SetDecision("rule_match", reason, target.RuntimeAppliedAdSetKey, match.MatchedRuleIndex, match.MatchedMode, match.MatchedRuleIAPState);
        AdsLog.Outcome(true, $"{Tag} Engine set uygulandi",
            $"neden=rule_match | segment={segment} | ruleGroupSource={state.RuleGroupSource} | ruleGroupKey={state.RuleGroupKey} | A={a} | B={b}"
            + $" | IAPState={iapState} | ruleIAPState={match.MatchedRuleIAPState} | ruleIndex={match.MatchedRuleIndex} | mode={match.MatchedMode}"
            + $" | selectedSet={key} | effectiveBaseSet={key} | finalSet={key} | sonraki_adim=akisa_devam");
        return true;
    }

    string ApplyFallback(RemoteConfigData target, CampaignInputs inputs, CampaignRuntimeDebugState state, string engine)
    {
        const string NoMatch = "engine_match_yok_veya_apply_fail";
        var player = $"A={inputs.PlayMinutesA};B={inputs.LevelB};segment={inputs.Segment}";
        // Preserving needs both a setup and its key. A setup without a key can't be reported as a
        // set, so the default is tried first and the setup is kept further down only if that
        // fails.
        if (target.AdsSetupRemote is not null && !string.IsNullOrWhiteSpace(target.RuntimeAppliedAdSetKey))
        {
            var preserve = "current_set_preserved:set=" + target.RuntimeAppliedAdSetKey;
            Record("current_set_preserved", preserve, "Engine fail sonrasi mevcut set korundu", NoMatch,
                $"reason={engine} | preserveReason={preserve} | sonraki_adim=mevcut_set_ile_devam");
            return $"engine_failed_current_set_preserved:engine={engine};preserve={preserve};{player}";
        }

        if (TryApplyDefaultSet(target, inputs.IAPState, out var fallback))
        {
            Record("default_fallback", fallback, "Engine fallback ile Default uygulandi", NoMatch,
                $"reason={engine} | defaultReason={fallback} | sonraki_adim=akisa_default_set_ile_devam");
            return $"engine_failed_default_applied:engine={engine};default={fallback};{player}";
        }

        var disaster = target.AdsSetupRemote is null ? "ads_setup_null" : "effective_ads_setup_preserved_as_disaster_fallback";
        var failures = $"engineReason={engine} | defaultReason={fallback} | disasterReason={disaster}";
        if (target.AdsSetupRemote is not null)
        {
            Record("disaster_fallback", disaster, "Engine ve Default apply basarisiz", "disaster_fallback",
                $"{failures} | sonraki_adim=mevcut_ads_setup_ile_devam");
            return $"engine_failed_default_failed_effective_setup_preserved:engine={engine};default={fallback};disaster={disaster};{player}";
        }

        // With no setup on the target and no default applied, this step makes sure that the target
        // leaves with a setup object.
        var minimum = ApplyMinimumSetup(target);
        Record("minimum_fallback", minimum, "Engine, Default ve disaster fallback basarisiz", "coklu_fail",
            $"{failures} | minimumReason={minimum} | sonraki_adim=minimum_setup_ile_devam");
        return $"engine_failed_default_failed_minimum_applied:engine={engine};default={fallback};disaster={disaster};minimum={minimum};{player}";

        // Call this after the target has been changed, because it records the applied key as it is
        // at that moment. Fallbacks are logged as failed outcomes although the caller still
        // returns true.
        void Record(string source, string reason, string what, string cause, string details)
        {
            state.SetDecision(source, reason, target.RuntimeAppliedAdSetKey);
            AdsLog.Outcome(false, $"{Tag} {what}", $"neden={cause} | segment={inputs.Segment} | A={inputs.PlayMinutesA} | B={inputs.LevelB} | {details}");
        }
    }

    bool TryApplyDefaultSet(RemoteConfigData target, int iapState, out string reason)
    {
        reason = "profile_null";
        if (profile is null)
            return false;

        // NoIap and any number outside the named states lead to the Mid set.
        var key = (CampaignIAPState)iapState switch
        {
            CampaignIAPState.IapFromNonRv => AdSetKeys.Iap,
            CampaignIAPState.IapFromRv => AdSetKeys.IapFromRewarded,
            _ => AdSetKeys.Mid,
        };
        // The key as the profile stores it replaces the constant; if it can't be resolved, the
        // constant goes on to the steps below.
        if (profile.TryResolveSetKey(key, out var storedKey))
            key = storedKey;

        // If the target already has an equivalent setup, only the keys are updated and the apply
        // step is skipped. A missing set or setup makes the chain null, which is not true, so the
        // normal apply runs and reports any error.
        if (profile.GetSelectedSettings(key)?.AdsSetupRemote?.IsEquivalentTo(target.AdsSetupRemote) == true)
        {
            target.RuntimeAppliedAdSetKey = target.RuntimeAppliedAdSetBaseKey = key;
            reason = $"default_already_applied_skip:set={key};IAPState={iapState}";
            return true;
        }

        var isApplied = RemoteAdSettingsSetApplier.TryApply(target, profile, key, out var result);
        reason = isApplied ? $"default_applied:set={result.SetKey};IAPState={iapState}" : $"default_apply_failed:{result.ErrorCode}:{result.ErrorMessage}";
        return isApplied;
    }

    string ApplyMinimumSetup(RemoteConfigData target)
    {
        // The target's own profile goes before the one given to the service. Without Clone the
        // target would hold the profile's own setup object. The applied key is not changed here.
        var source = target.RuntimeAdSettingsProfile ?? profile;
        target.AdsSetupRemote = source?.GetSelectedSettings(AdSetKeys.Mid)?.AdsSetupRemote?.Clone() ?? new AdsSetupRemote();
        // The reason tells only whether a profile was found: a profile without a Mid setup also
        // reports "ads_setup_created_from_default", although an empty setup was created.
        return source is null ? "ads_setup_created_from_disaster" : "ads_setup_created_from_default";
    }
}
