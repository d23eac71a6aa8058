/*
 * Holds the rule groups, validates them and picks the group for a segment. TryValidate checks the
 * default group, then the overrides, and stops at the first fault, which it returns as a
 * colon-separated code. TryResolveRuleGroup only selects a group and does not check its rules,
 * which is why the engine checks them again while it evaluates. Both compare categories through
 * NormalizeCampaignCategory, so validation and lookup agree on which spellings are equal.
 */
namespace Quenmarsh.Vellacor.Endless.Segmentation;

/// <summary>The rules that choose a player's ad set: a default group, and groups that replace it for single campaign categories.</summary>
public sealed class CampaignAdSetAssignmentSettings
{
    public CampaignAdSetDefaultRuleGroup? defaultRuleGroup = new();
    public List<CampaignAdSetRuleGroupOverride?>? campaignOverrides = [];

    public static CampaignAdSetAssignmentSettings CreateDefault() => CampaignRulePresets.CreateCurrentModeSettings();

    /// <summary>The <see cref="CampaignStatus"/> name that the text spells in any letter case; empty if there is none.</summary>
    public static string NormalizeCampaignCategory(string? raw) =>
        Array.Find(Enum.GetNames<CampaignStatus>(), name => name.Equals(raw?.Trim(), StringComparison.OrdinalIgnoreCase)) ?? "";

    public bool TryValidate(out string reason)
    {
        // Each check gives null when it finds nothing, so ?? moves on to the next one, and an
        // empty reason means valid.
        reason = defaultRuleGroup is null ? "default_rule_group_null" : FindFault(defaultRuleGroup.rules, "defaultRuleGroup") ?? FindOverrideFault() ?? "";
        return reason == "";
    }

    public bool TryResolveRuleGroup(string? segment, out List<CampaignAdSetRule?>? rules, out string source, out string key, out string reason)
    {
        (rules, source, key, reason) = (null, "", "", "default_rule_group_null");
        // The default group is required even when an override would have matched.
        if (defaultRuleGroup is null)
            return false;

        // An unknown or blank segment becomes Empty, so an override for Empty catches it too: "
        // iaproas " gives "IAPRoas", "xyz" gives "Empty". The key reports this category even when
        // the default group supplies the rules.
        var category = NormalizeCampaignCategory(segment) is not "" and var known ? known : nameof(CampaignStatus.Empty);
        // An override with an unknown category normalizes to "" and can't equal the category, so
        // it is passed over. Of two overrides for one category, the first wins.
        var match = campaignOverrides?.Find(group => group is not null && NormalizeCampaignCategory(group.campaign_category) == category);
        (rules, source) = match is null ? (defaultRuleGroup.rules, "default_rule_group") : (match.rules, "campaign_override");
        (key, reason) = (category, "");
        return true;
    }

    string? FindOverrideFault()
    {
        var seen = new HashSet<string>();
        foreach (var (index, group) in (campaignOverrides ?? []).Index())
        {
            var category = NormalizeCampaignCategory(group?.campaign_category);
            // The order matters: a null group is caught before its rules are read, and only a
            // known category enters the set. Names are normalized first, so "cpi" and "CPI" count
            // as duplicates.
            var fault = group is null ? $"campaign_override_null:index={index}"
                : category == "" ? $"campaign_override_category_invalid:index={index}"
                : !seen.Add(category) ? "campaign_override_duplicate:" + category
                : FindFault(group.rules, "campaignOverride:" + category);
            if (fault is not null)
                return fault;
        }

        return null;
    }

    static string? FindFault(List<CampaignAdSetRule?>? rules, string groupName)
    {
        if (rules is null or [])
            return groupName + ":rules_empty";

        foreach (var (index, rule) in rules.Index())
        {
            // Else ends a group because it ignores play time and level. In a group of three, an
            // else at index 1 gives "defaultRuleGroup:else_must_be_last:index=1".
            var fault = rule is null ? "rule_null"
                : rule.ParseModeToken() is not { } mode ? "invalid_mode"
                : rule.FindFault(mode)?.Code ?? (mode == AdSetConditionMode.Else && index < rules.Count - 1 ? "else_must_be_last" : null);
            if (fault is not null)
                return $"{groupName}:{fault}:index={index}";
        }

        // The loop has already ruled out null entries and the list is not empty, so the last rule
        // can be read directly.
        return rules[^1]!.ParseModeToken() == AdSetConditionMode.Else ? null : groupName + ":missing_else";
    }
}

public sealed class CampaignAdSetDefaultRuleGroup
{
    /// <summary>
    /// An empty list does not validate, so a settings object left at its initial values fails with
    /// "defaultRuleGroup:rules_empty".
    /// </summary>
    public List<CampaignAdSetRule?>? rules = [];
}

public sealed class CampaignAdSetRuleGroupOverride
{
    public string? campaign_category = nameof(CampaignStatus.Empty);
    public List<CampaignAdSetRule?>? rules = [];
}
