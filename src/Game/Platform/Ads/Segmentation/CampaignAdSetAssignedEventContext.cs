/*
 * Carries one ad set assignment from the runtime state to analytics. From copies the state,
 * IsSameAssignment compares two copies through Identity, and ToPayload lists the fields of the
 * assignment event. ApplyFixedFields adds the shared fields to an event, taking them from the
 * assignment where it has them and from the current state otherwise.
 */
using Quenmarsh.Vellacor.Endless.Ads;

namespace Quenmarsh.Vellacor.Endless.Segmentation;

/// <summary>One ad set assignment as analytics see it, and the campaign fields that every analytics event carries.</summary>
public sealed record CampaignAdSetAssignedEventContext(
    string CampaignSegment, string AppliedAdSetKey, string FinalSetKey, string RuleGroupSource, string RuleGroupKey, string ResolutionSource,
    int RuleIndex, string RuleMode, int CurrentIAPState, int RuleIAPState, int PlayMinutesA, int LevelB, string ReevaluateSource,
    bool IsRVBased, bool IsRVBasedResolved)
{
    /// <summary>
    /// The state must already hold the decision to report, since its values are copied here. The
    /// applied key comes separately because the caller may take it from the config instead of the
    /// state.
    /// </summary>
    public static CampaignAdSetAssignedEventContext From(CampaignRuntimeDebugState state, string appliedKey, string source, bool isRvBased, bool isResolved) =>
        new(state.CampaignSegment, appliedKey, state.FinalSetKey, state.RuleGroupSource, state.RuleGroupKey, state.ResolutionSource,
            state.MatchedRuleIndex, state.MatchedMode, state.IAPState, state.MatchedRuleIAPState, state.PlayMinutesA, state.LevelB, source,
            isRvBased, isResolved);

    /// <param name="context">The assignment being reported, if any; otherwise the current state is used.</param>
    public static void ApplyFixedFields(EventData payload, CampaignAdSetAssignedEventContext? context = null)
    {
        // The two text values fall back to current data when blank, even if a context was given.
        // Purchase state and IsRVBased fall back only when there is no context, so a context's 0
        // or false is kept.
        var (segment, setKey) = (context?.CampaignSegment, context?.FinalSetKey);
        payload.TryAdd("CampaignSegment", string.IsNullOrWhiteSpace(segment) ? CampaignInputs.StoredSegment : segment);
        payload.TryAdd("FinalSetKey", string.IsNullOrWhiteSpace(setKey) ? AdSetKeys.Tracked(GlobalVariables.RemoteConfigRecord) : setKey.Trim());
        payload.TryAdd("CurrentIAPState", context?.CurrentIAPState ?? CampaignInputs.CurrentIapState);
        payload.TryAdd("IsRVBased", context?.IsRVBased ?? CurrentAdSetRvClassificationResolver.IsRvBased);
        // These fields use the indexer, so they replace values already in the payload, and they
        // come from current player data even when a context is given.
        payload["RVSegmentation"] = payload["LegacyRVSegmentedUser"] = GlobalVariables.GameData.Player.RVSegmentedUser;
        payload["CurrentHasRvTierAccess"] = GetSetPlayerDataValues.GetCurrentHasRvTierAccess();
    }

    /// <summary>Play time, level and the trigger don't make an assignment new.</summary>
    public bool IsSameAssignment(CampaignAdSetAssignedEventContext? other) => other is not null && Identity().Equals(other.Identity());

    /// <summary>
    /// CampaignSegment, FinalSetKey, CurrentIAPState and IsRVBased are also keys of
    /// ApplyFixedFields, which adds them with TryAdd, so the values set here stay when this payload
    /// is passed to it.
    /// </summary>
    public EventData ToPayload() => new()
    {
        ["EventType"] = "CampaignAdSetAssigned",
        ["AppliedAdSetKey"] = AppliedAdSetKey,
        ["CampaignSegment"] = CampaignSegment,
        ["FinalSetKey"] = FinalSetKey,
        ["CurrentIAPState"] = CurrentIAPState,
        ["IsRVBased"] = IsRVBased,
        ["RuleGroupSource"] = RuleGroupSource,
        ["RuleGroupKey"] = RuleGroupKey,
        ["ResolutionSource"] = ResolutionSource,
        ["RuleIndex"] = RuleIndex,
        ["RuleMode"] = RuleMode,
        ["RuleIAPState"] = RuleIAPState,
        ["PlayMinutesA"] = PlayMinutesA,
        ["LevelB"] = LevelB,
        ["ReevaluateSource"] = ReevaluateSource,
        ["IsRVBasedResolved"] = IsRVBasedResolved,
    };

    /// <summary>
    /// The tuple compares by value, even when boxed as object. The same set reached at 10 and at 12
    /// minutes is one assignment, but a move from rule 2 to rule 3 is a new one. Rule mode, the
    /// rule's purchase state and the two RV flags are left out as well.
    /// </summary>
    object Identity() => (CampaignSegment, AppliedAdSetKey, FinalSetKey, RuleGroupSource, RuleGroupKey, ResolutionSource, RuleIndex, CurrentIAPState);
}
