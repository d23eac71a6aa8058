/*
 * Builds and sends the start, step, completion or failure of one live event mission.
 * SetAdditionalData fills the additionalData field, and each send then creates the mission
 * arguments through CreateMission, attaches a copy of that field and logs the result. The field
 * isn't cleared by a send, so a further send on the same object repeats the same data unless
 * SetAdditionalData is called again. Each send builds and logs inside AnalyticsGuard, which keeps
 * the report's work apart from the feature that calls it.
 */
using VrelStudios;
using PublisherProduct = VrelStudios.Product;
using PublisherReward = VrelStudios.Reward;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// One mission report of a timed live event to the publisher SDK: create it, call <see cref="SetAdditionalData"/>, then one of the sends.
/// </summary>
public sealed partial class LiveOpMissionEvents
{
    /// <summary>
    /// Preference key of the rank in the last race report; it outlives this object, so the next
    /// report can measure its change against it.
    /// </summary>
    const string RaceRankBeforeKey = "MissionBigRaceRankBefore";
    const int LastRewardedRank = 3;

    EventData additionalData = [];

    /// <summary>The last one is any event that brings its own name.</summary>
    public enum LiveOpTypes { LAVAQUEST, WINSTREAK, HATRUSH, COMBORUSH, RACE, ANCIENTADVENTURE, NAMED }

    /// <summary>The mission name of a race, if set, and of an event without a type of its own.</summary>
    public string? MissionNameOverride { get; set; }

    /// <summary>
    /// Score and rank are used for hat rush, combo rush, races and ranked NAMED events; for the
    /// other types they are ignored.
    /// </summary>
    public void SetAdditionalData(LiveOpTypes liveOpType, int step_count, int score = 0, int rank = 0, string? fail_reason = null)
    {
        // Starts from an empty set, so that the league data of an earlier race call can't leak
        // into another event's report.
        additionalData = [];
        var extra = new EventData();
        // Rank defaults to 0, which for a NAMED event means that it has no ranking, so neither
        // value is sent.
        if (liveOpType is LiveOpTypes.HATRUSH or LiveOpTypes.COMBORUSH || (liveOpType == LiveOpTypes.NAMED && rank > 0))
            (extra["score"], extra["rank"]) = (score, rank);

        if (liveOpType == LiveOpTypes.RACE)
        {
            // The delta must be read before the new rank is stored below. With 5 stored and a rank
            // of 2 it is 3, and the zone is "reward"; a second call with rank 2 gives 0. The sign
            // is lost, so a fall from 2 to 5 is also 3. Rank 3 still counts as rewarded, rank 4
            // doesn't.
            additionalData["league_data"] = new EventData
            {
                ["score"] = score,
                ["rank"] = rank,
                ["rank_delta"] = Math.Abs(rank - Preferences.GetInt(RaceRankBeforeKey)),
                ["zone"] = rank > LastRewardedRank ? "no_reward" : "reward",
            };
            Preferences.SetInt(RaceRankBeforeKey, rank);
        }

        if (!string.IsNullOrEmpty(fail_reason))
            extra["fail_reason"] = fail_reason;

        additionalData["additional_data"] = extra;
        // A negative count is sent as 1, but 0 stays 0.
        additionalData["mission_data"] = new EventData { ["step_count"] = step_count < 0 ? 1 : step_count };
    }

    public void SendMissionStarted(LiveOpTypes liveOpType, int mission_id, int mission_attempt) => AnalyticsGuard.Run(() =>
    {
        var mission = CreateMission<MissionEventArgs>(liveOpType, mission_id, mission_attempt);
        VrelAnalytics.MissionStarted(mission, CaptureAdditionalData());
        LogEvent("MissionStarted", mission, "");
    });

    public void SendMissionStep(
        LiveOpTypes liveOpType, int mission_id, int mission_attempt, string step_name, IReadOnlyList<LiveOpReward>? rewards) => AnalyticsGuard.Run(() =>
    {
        var step = CreateMission<MissionStepEventArgs>(liveOpType, mission_id, mission_attempt);
        (step.StepName, step.Reward) = (step_name, GetRewards(rewards));
        VrelAnalytics.MissionStep(step, CaptureAdditionalData());
        // The logged count is that of the list passed in, including items that GetRewards leaves
        // out.
        LogEvent("MissionStep", step, $"  mission_step{step_name}  rewardCount{rewards?.Count ?? 0}");
    });

    public void SendMissionCompleted(
        LiveOpTypes liveOpType, int mission_id, int mission_attempt, IReadOnlyList<LiveOpReward>? rewards) => AnalyticsGuard.Run(() =>
    {
        var mission = CreateMission<MissionCompletedEventArgs>(liveOpType, mission_id, mission_attempt);
        mission.Reward = GetRewards(rewards);
        VrelAnalytics.MissionCompleted(mission, CaptureAdditionalData());
        LogEvent("MissionCompleted", mission, $"  rewardCount{rewards?.Count ?? 0}");
    });

    /// <summary>
    /// This reason goes into the mission's own FailReason; the one given to SetAdditionalData
    /// travels separately in the "additional_data" group, so a caller that wants both must pass it
    /// twice.
    /// </summary>
    public void SendMissionFailed(LiveOpTypes liveOpType, int mission_id, int mission_attempt, string? fail_reason) => AnalyticsGuard.Run(() =>
    {
        var mission = CreateMission<MissionFailedEventArgs>(liveOpType, mission_id, mission_attempt);
        mission.FailReason = fail_reason;
        VrelAnalytics.MissionFailed(mission, CaptureAdditionalData());
        LogEvent("MissionFailed", mission, $" fail_reason{fail_reason}");
    });

    /// <returns>Null for an empty list.</returns>
    static PublisherReward? GetRewards(IReadOnlyList<LiveOpReward>? rewards)
    {
        if (rewards is null or { Count: 0 })
            return null;

        var product = new PublisherProduct();
        foreach (var (item, amount) in rewards)
        {
            // An unsupported item is logged and skipped, and the others are still sent. If no item
            // is supported, the result is a reward with an empty product, not null.
            if (!IsSupportedReward(item))
            {
                CustomLogger.Log($"Unsupported LiveOps analytics reward: {item}", CustomLogger.Color.Red);
                continue;
            }

            var (name, type) = (VrelCustomEvent.GetEconomyObjectName(item), VrelCustomEvent.GetEconomyObjectItemType(item));
            // Money is the one item sent as a virtual currency; all others are added as plain
            // items.
            if (item == ItemName.money)
                product.AddVirtualCurrency(new VirtualCurrency(name, type, amount));
            else
                product.AddItem(name, type, amount);
        }

        return new PublisherReward(product);
    }

    /// <summary>
    /// Accepts what ClaimRules can pay out, plus four items named here. A new reward item outside
    /// both would be missing from the reports.
    /// </summary>
    static bool IsSupportedReward(ItemName item) =>
        ClaimRules.IsPayable(item) || item is ItemName.skipit or ItemName.energy or ItemName.play_calendar or ItemName.time_freeze;

    /// <summary>Races have no attempts; one without an id of its own is numbered by the attempt argument.</summary>
    T CreateMission<T>(LiveOpTypes type, int id, int attempt) where T : MissionEventArgs, new()
    {
        var isRace = type == LiveOpTypes.RACE;
        // A race with id 0 and attempt 4 gets MissionID 4 and MissionAttempt 0; with id 7 it keeps
        // 7. A live_ops mission with id 0 and attempt 4 is sent with just those numbers.
        return new T
        {
            MissionType = isRace ? "race" : "live_ops",
            MissionName = MissionNameOf(type),
            MissionID = isRace && attempt > 0 && id < 1 ? attempt : id,
            MissionAttempt = isRace ? 0 : attempt,
            IsGamePlay = false,
        };
    }

    /// <summary>
    /// The sign-in data is added to a new set, so the field stays as SetAdditionalData left it for
    /// the log line and for further sends.
    /// </summary>
    EventData CaptureAdditionalData()
    {
        var copy = new EventData(additionalData);
        SaveSyncAnalytics.AppendSignedIn(copy);
        return copy;
    }

    void LogEvent(string operation, MissionEventArgs mission, string details)
    {
        // Flattens each group to text such as " [mission_data]: step_count=2 | ". It reads the
        // field and not the sent copy, so the sign-in data doesn't show up in the log.
        var groups = additionalData.Select(static group => $" [{group.Key}]: " + (group.Value is EventData entries
            ? string.Concat(entries.Select(static entry => $"{entry.Key}={entry.Value} | "))
            : $"{group.Value} | "));
        Log.Info(
            $"{operation} mission_type{mission.MissionType} mission_name{mission.MissionName}  mission_id{mission.MissionID}"
            + $" mission_attempt{mission.MissionAttempt}{details}{string.Concat(groups)} \n LiveOpMissionEvent");
    }

    public readonly record struct LiveOpReward(ItemName ItemName, int Amount);
}
