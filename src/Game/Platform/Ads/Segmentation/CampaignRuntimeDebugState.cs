/*
 * Holds the inputs and the outcome of one evaluation for display. The observer calls SetInputs
 * first, and whoever decides then calls SetDecision, so both halves describe the same run.
 */
namespace Quenmarsh.Vellacor.Endless.Segmentation;

/// <summary>How the last ad set decision was made. Unknown numbers are -1.</summary>
public sealed class CampaignRuntimeDebugState
{
    public string CampaignSegment = "";
    public int PlayMinutesA = -1;
    public int LevelB = -1;
    public int IAPState = -1;
    public string RuleGroupSource = "";
    public string RuleGroupKey = "";

    /// <summary>"rule_match", the name of a fallback, or "debug_locked_set".</summary>
    public string ResolutionSource = "";

    public string Reason = "";
    public int MatchedRuleIndex = -1;
    public string MatchedMode = "";
    public int MatchedRuleIAPState = -1;
    public string FinalSetKey = "";

    public string AppliedSetKey => FinalSetKey;

    public void SetInputs(CampaignInputs inputs) => (CampaignSegment, PlayMinutesA, LevelB, IAPState) = inputs;

    /// <summary>
    /// The defaults wipe the rule details of an earlier match when the new decision comes from no
    /// rule. The rule group fields are not touched here, so the caller sets them itself.
    /// </summary>
    public void SetDecision(string source, string reason, string? setKey, int ruleIndex = -1, string mode = "", int ruleIapState = -1)
    {
        (ResolutionSource, Reason, FinalSetKey) = (source, reason, setKey ?? "");
        (MatchedRuleIndex, MatchedMode, MatchedRuleIAPState) = (ruleIndex, mode, ruleIapState);
    }
}
