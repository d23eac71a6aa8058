/*
 * Describes one rule and decides whether it accepts a player. The mode text is parsed first, and
 * the parsed mode is then passed to FindFault and Matches, which don't read the text themselves.
 * FindFault belongs before Matches, because Matches uses the bounds as they stand.
 */
using Quenmarsh.Vellacor.Endless.Ads;

namespace Quenmarsh.Vellacor.Endless.Segmentation;

/// <summary>Selects an ad set by play minutes (A), level (B) and purchase state. Bounds are inclusive; a negative maximum is open.</summary>
public sealed class CampaignAdSetRule
{
    public const int AnyIapState = -1;

    /// <summary>
    /// The initial values form a catch-all rule: else, any purchase state, the Mid set. The presets
    /// rely on this when they end a group with a plain new().
    /// </summary>
    public string? mode = "else";
    public int playtime_min;
    public int playtime_max = -1;
    public int level_min;
    public int level_max = -1;
    public int IAPState = AnyIapState;
    public string? set = AdSetKeys.Mid;

    /// <summary>Null unless <see cref="mode"/> is one of the five tokens.</summary>
    public AdSetConditionMode? ParseModeToken() => mode?.Trim().ToLowerInvariant() switch
    {
        "a" => AdSetConditionMode.A,
        "b" => AdSetConditionMode.B,
        "a_or_b" => AdSetConditionMode.AOrB,
        "a_and_b" => AdSetConditionMode.AAndB,
        "else" => AdSetConditionMode.Else,
        _ => null,
    };

    /// <summary>The first thing wrong with the rule, as a reason code and as a sentence.</summary>
    public (string Code, string Message)? FindFault(AdSetConditionMode conditionMode)
    {
        if (string.IsNullOrWhiteSpace(set))
            return ("set_empty", "set is empty.");

        if (IAPState is < AnyIapState or > (int)CampaignIAPState.IapFromRv)
            return ("invalid_iap_state", "IAPState must be -1, 0, 1 or 2.");

        // Only bounds that the mode uses are checked, so a "b" rule with playtime_min = -5 passes,
        // as its match does not depend on play time.
        if (conditionMode is not (AdSetConditionMode.B or AdSetConditionMode.Else) && FindBoundsFault(playtime_min, playtime_max) is { } playtime)
            return ("invalid_playtime_bounds", "playtime bounds invalid: " + playtime);

        if (conditionMode is not (AdSetConditionMode.A or AdSetConditionMode.Else) && FindBoundsFault(level_min, level_max) is { } level)
            return ("invalid_level_bounds", "level bounds invalid: " + level);

        return null;
    }

    public bool Matches(AdSetConditionMode conditionMode, int playMinutes, int level, int iapState)
    {
        var a = IsInRange(playMinutes, playtime_min, playtime_max);
        var b = IsInRange(level, level_min, level_max);
        // Purchase state filters in every mode, so an else rule with IAPState 1 still refuses a
        // player in state 0. An a_or_b rule with minimums of 0 and open maximums accepts any
        // non-negative values, which leaves purchase state as its only real condition.
        return (IAPState == AnyIapState || IAPState == iapState) && conditionMode switch
        {
            AdSetConditionMode.A => a,
            AdSetConditionMode.B => b,
            AdSetConditionMode.AOrB => a || b,
            AdSetConditionMode.AAndB => a && b,
            _ => true,
        };
    }

    static bool IsInRange(int value, int min, int max) => value >= min && (max < 0 || value <= max);

    /// <summary>
    /// Zero is a real maximum: min 5 with max 0 is a fault, while min 600 with max -1 is an open
    /// range.
    /// </summary>
    static string? FindBoundsFault(int min, int max) =>
        min < 0 ? "min cannot be negative." : max >= 0 && max < min ? "min cannot be greater than max." : null;
}

public enum AdSetConditionMode { A, B, AOrB, AAndB, Else }
