/*
 * Walks one rule group from top to bottom and reports the first rule that accepts the player's
 * play minutes, level and purchase state. Evaluate asks the settings for the group that fits the
 * segment, then parses, checks and tests each rule in that order. The result separates three
 * outcomes: matched, valid but unmatched, and invalid with a reason code. Malformed rules are
 * reported through that result, and no state is kept between calls.
 */
using Result = Quenmarsh.Vellacor.Endless.Segmentation.CampaignAdSetEvaluationResult;

namespace Quenmarsh.Vellacor.Endless.Segmentation;

/// <summary>Finds the first rule that matches a player. A malformed rule before it makes the result invalid.</summary>
public static class CampaignAdSetAssignmentEngine
{
    public static Result Evaluate(CampaignAdSetAssignmentSettings? settings, string? segment, int playMinutesA, int levelB, int iapState)
    {
        // The local Invalid reads source and key, which have no value until the group is resolved,
        // so this exit passes empty strings itself.
        if (settings is null)
            return Result.Invalid("settings_null", "CampaignAdSetAssignmentSettings is null.", iapState, "", "");

        if (!settings.TryResolveRuleGroup(segment, out var rules, out var source, out var key, out var reason))
            return Invalid("rule_group_resolve_failed", $"Rule group could not be resolved for segment: {segment}. reason={reason}");

        if (rules is null or [])
            return Invalid("rules_empty", "Rules are empty for resolved group: " + key);

        // Rules behind the match are not examined: a null at index 3 goes unnoticed when index 1
        // matches, but ends the evaluation when nothing before it does.
        foreach (var (index, rule) in rules.Index())
        {
            if (rule is null)
                return Invalid("rule_null", $"Rule is null at index: {index}");

            // "a_or_b" is known only to the token parser and "AOrB" only to the enum parser, so
            // both spellings work here, while TryValidate accepts tokens alone.
            if ((rule.ParseModeToken() ?? ParseModeName(rule.mode)) is not { } mode)
                return Invalid("invalid_mode", $"Invalid mode '{rule.mode}' at index: {index}");

            if (rule.FindFault(mode) is { } fault)
                return Invalid("invalid_rule", $"Rule index {index} invalid: {fault.Message}");

            if (rule.Matches(mode, playMinutesA, levelB, iapState))
                return Result.Match(rule.set!, index, mode.ToString(), iapState, rule.IAPState, source, key);
        }

        return Result.NoMatch("no_rule_match", "No rule matched for segment: " + segment, iapState, source, key);

        Result Invalid(string code, string message) => Result.Invalid(code, message, iapState, source, key);
    }

    /// <summary>
    /// Enum.TryParse also takes numbers and comma lists, so "3" would become AAndB; the
    /// letters-only test turns those into null.
    /// </summary>
    static AdSetConditionMode? ParseModeName(string? name) =>
        Enum.TryParse<AdSetConditionMode>(name, ignoreCase: true, out var mode) && name.Trim().All(char.IsLetter) ? mode : null;
}

/// <summary>
/// Without a match the index and the rule's purchase state are both -1. A matched rule for any
/// purchase state also carries -1 there, so test IsMatched instead of that field.
/// </summary>
public readonly record struct CampaignAdSetEvaluationResult(
    bool IsValid, bool IsMatched, string SelectedSetKey, int MatchedRuleIndex, string MatchedMode, int CurrentIAPState, int MatchedRuleIAPState,
    string ResolvedRuleGroupSource, string ResolvedRuleGroupKey, string ReasonCode, string ReasonMessage)
{
    public static Result Match(string setKey, int ruleIndex, string mode, int iapState, int ruleIapState, string groupSource, string groupKey) =>
        new(true, true, setKey, ruleIndex, mode, iapState, ruleIapState, groupSource, groupKey, "match", "Rule matched.");

    public static Result NoMatch(string code, string message, int iapState, string groupSource, string groupKey) =>
        new(true, false, "", -1, "", iapState, -1, groupSource, groupKey, code, message);

    public static Result Invalid(string code, string message, int iapState, string groupSource, string groupKey) =>
        NoMatch(code, message, iapState, groupSource, groupKey) with { IsValid = false };
}
