/*
 * Turns each step of an offer into one event under a shared name, told apart by its Type. The
 * public methods start from BuildBaseData, add their own fields and hand the data to Send. Day and
 * ID are read from the state during the call, so what the caller registers there beforehand shows
 * in the report.
 */
using System.Globalization;

namespace Quenmarsh.Vellacor.Endless.LoginReward;

/// <summary>The reports of the login reward: boxes shown, closed, picked and claimed.</summary>
public static class LoginRewardAnalytics
{
    const string EventName = "LoginReward_ES";
    const string EconomyEventName = "login_reward";
    const string TriggerType = "AutoPopUp";

    public static void SendTrigger(LoginRewardState state, CycleRuleTypes rule, DateTime today) => Send(BuildBaseData("Trigger", state, rule, today));

    public static void SendSkip(LoginRewardState state, CycleRuleTypes rule, DateTime today) => Send(BuildBaseData("Skip", state, rule, today));

    /// <param name="selectedBoxIndex">From 1, in the order of the grid.</param>
    public static void SendBoxSelect(
        LoginRewardState state, CycleRuleTypes rule, DateTime today, int selectedBoxIndex, IReadOnlyList<LoginRewardEntry> visibleRewards)
    {
        var data = BuildBaseData("BoxSelect", state, rule, today);
        // Pads a short list with nulls up to the grid size, so that positions in both joined texts
        // match the boxes. An empty box gives "" as its type and 0 as its amount, as in "heart, ,
        // free_move" and "1, 0, 2".
        var boxes = Enumerable.Range(0, LoginRewardSelector.RewardGridSize).Select(visibleRewards.ElementAtOrDefault).ToList();
        data["LoginRewardSelectedBoxIndex"] = selectedBoxIndex;
        data["LoginRewardItemTypes"] = string.Join(", ", boxes.Select(static entry => entry is null ? "" : FormatRewardType(entry.RewardType)));
        data["LoginRewardItemAmounts"] = string.Join(", ", boxes.Select(static entry => (entry?.Reward.Amount ?? 0).ToString(CultureInfo.InvariantCulture)));
        Send(data);
    }

    /// <summary>Also reports the reward as earned.</summary>
    public static void SendClaim(LoginRewardState state, CycleRuleTypes rule, DateTime claimDate, LoginRewardEntry entry)
    {
        // The date can lie before today, as a recovered or restored claim is reported for its own
        // day.
        var data = BuildBaseData("Claim", state, rule, claimDate);
        data["LoginRewardType"] = FormatRewardType(entry.RewardType);
        data["LoginRewardAmount"] = entry.Reward.Amount;
        data["LoginRewardTier"] = FormatRewardTier(entry.Tier);
        Send(data, sendToPublisher: true);
        EventMission.SendEarned(EconomyEventName, [entry.Reward]);
    }

    /// <summary>
    /// The rule goes out as its number, so the order of CycleRuleTypes is part of the report.
    /// </summary>
    static EventData BuildBaseData(string type, LoginRewardState state, CycleRuleTypes rule, DateTime today) => new()
    {
        ["Type"] = type,
        ["TriggerType"] = TriggerType,
        ["LoginRewardDay"] = state.GetDailyRewardDay(today),
        ["LoginRewardID"] = state.GetDailyRewardID(),
        ["CycleRule"] = (int)rule,
    };

    /// <summary>
    /// Without an EventManager nothing is sent, and the fixed fields aren't even added. Without
    /// EventFunctions the data goes out as it is.
    /// </summary>
    static void Send(EventData data, bool sendToPublisher = false) =>
        EventManager.Instance?.SendCustomEvent(EventName, EventFunctions.Instance?.AddFixedEvents(data) ?? data, sendToPublisher);

    /// <summary>
    /// A type that isn't listed goes out as its lower-case name, so VUDO becomes "vudo".
    /// </summary>
    static string FormatRewardType(LoginRewardType type) => type switch
    {
        LoginRewardType.HEARTH => "heart",
        LoginRewardType.HEARTH_WITH_SECONDS => "heart_with_second",
        LoginRewardType.FREEMOVE => "free_move",
        LoginRewardType.PACK_BROWN => "brown_pack",
        LoginRewardType.PACK_GREEN => "green_pack",
        LoginRewardType.PACK_BLUE => "blue_pack",
        LoginRewardType.PACK_PURPLE => "purple_pack",
        LoginRewardType.PACK_LEGEND => "legend_pack",
        _ => type.ToString().ToLowerInvariant(),
    };

    /// <summary>
    /// A tier that isn't listed keeps its spelling, so LOSS_ONLY stays in capitals.
    /// </summary>
    static string FormatRewardTier(LoginRewardTier tier) => tier switch
    {
        LoginRewardTier.LOW => "low_tier",
        LoginRewardTier.MID => "mid_tier",
        LoginRewardTier.HIGH => "high_tier",
        _ => tier.ToString(),
    };
}
