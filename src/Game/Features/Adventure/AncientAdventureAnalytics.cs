/*
 * Reports the adventure in two ways: SendRow writes rows of one custom event with a fixed set of
 * columns, and CreateReport makes the live-op mission messages for starts, steps, wins and
 * failures. The mission id and the attempt counters live in the save data, and are stored before
 * the reports that carry them go out. Stage and streak are mostly read from the save at the moment
 * of the call, so it matters whether a caller reports before or after it changes them.
 */
using Quenmarsh.Vellacor.Endless;
using static Quenmarsh.Vellacor.Endless.LiveOpMissionEvents;

namespace Quenmarsh.AncientAdventure;

/// <summary>The adventure's reports: rows of one custom event, and a live-op mission for each attempt at a stage.</summary>
public sealed class AncientAdventureAnalytics(AncientAdventureSaveManager save)
{
    const string EventName = "AncientAdventure_ES";
    const string EconomyEventName = "ancient_adventure";
    const string NullToken = "null";
    const string StreakBroken = "streak_broken";
    const string TimeOver = "time_over";

    AncientAdventureSaveData Data => save.CurrentData;

    /// <summary>
    /// Wins that the current stage needs; 0 instead of an exception when the index lies outside the
    /// targets.
    /// </summary>
    int StageStepCount => AncientAdventureSetup.Current.StageLevelTargets.ElementAtOrDefault(Data.CurrentStageIndex);

    int StageId => Data.CurrentStageIndex + 1;

    public void OnEventJoined()
    {
        // The id goes up once for each join, and all attempts after it share that id. The gold and
        // the counters are reset before SendStageStarted, which reads the stage attempt.
        Data.AnalyticsMissionID++;
        (Data.AnalyticsTotalGainedCurrency, Data.AnalyticsDailyAttempt, Data.AnalyticsStageAttempt) = (0, 1, 1);
        save.SaveData();
        SendRow("EventStarted", new() { ["DailyAttempt"] = 1 });
        SendStageStarted();
    }

    /// <summary>The player tries again after a lost level.</summary>
    public void OnStageRestarted()
    {
        // Runs on across stages, while the stage attempt begins again at 1 with each new stage:
        // two retries in the first stage and one in the second give a daily attempt of 4 and a
        // stage attempt of 2.
        Data.AnalyticsDailyAttempt++;
        Data.AnalyticsStageAttempt++;
        save.SaveData();
        SendStageStarted();
    }

    /// <summary>
    /// Takes the stage from the save, so the index must have moved on before this call, or the old
    /// stage is reported again.
    /// </summary>
    public void OnNextStageStarted()
    {
        Data.AnalyticsStageAttempt = 1;
        save.SaveData();
        SendStageStarted();
    }

    /// <summary>Called before the win is counted.</summary>
    public void OnStageStep() =>
        CreateReport(Data.CurrentStreakCount + 1).SendMissionStep(LiveOpTypes.ANCIENTADVENTURE, Data.AnalyticsMissionID, Data.AnalyticsStageAttempt, "win", []);

    public void OnStageResult(bool won, int stepReached)
    {
        SendRow("StageResult", new()
        {
            ["StageAttempt"] = Data.AnalyticsStageAttempt, ["StageStepCount"] = StageStepCount, ["StageID"] = StageId,
            ["StepID"] = stepReached, ["Result"] = won ? "Win" : "Lose",
        });
        if (!won)
        {
            SendFailed(stepReached, StreakBroken);
            return;
        }

        // Only the last stage lists the gold gained so far as a reward, and only if there is any.
        // With three stages, StageId 3 can qualify, while 1 and 2 complete with an empty list.
        var isLast = StageId >= AncientAdventureSetup.Current.StageCount && Data.AnalyticsTotalGainedCurrency > 0;
        CreateReport(stepReached).SendMissionCompleted(
            LiveOpTypes.ANCIENTADVENTURE, Data.AnalyticsMissionID, Data.AnalyticsStageAttempt,
            isLast ? [new LiveOpReward(ItemName.money, Data.AnalyticsTotalGainedCurrency)] : []);
    }

    /// <summary>Also reports the gold as earned.</summary>
    public void SendMiniGameReward(AncientAdventureClaim claim)
    {
        // The stage comes from the claim, since the save may already stand at the next one when
        // the payment is reported.
        SendRow("MiniGameResult", new()
        {
            ["StageID"] = claim.StageIndex + 1, ["RewardTier"] = RewardTierOf(claim.TileType), ["GainedCurrency"] = claim.Amount,
        });
        EventMission.SendEarned(EconomyEventName, [new ItemReward(ItemName.money, claim.Amount)]);
    }

    public void OnEventCompletedWin() => SendEventEnded("Win", dayType: null);

    /// <summary>Reports the end of a joined day that the player hasn't finished.</summary>
    public void FlushPreviousDayEventEnded()
    {
        // A day that was not joined, is already finished or has no key leaves nothing to end. The
        // call must come before the save is replaced by the new day, because all values are read
        // from the old one.
        if (Data is not { IsOfferShown: true, IsEventCompleted: false } || Data.LastEventDay == "")
            return;

        SendEventEnded("Lose", AncientAdventureDayWindow.TryParseDate(Data.LastEventDay, out var day) ? DayTypeOf(day.DayOfWeek) : null);
        // A streak that has reached its target is no failure; only a shorter one, such as 3 of 5,
        // also fails the mission.
        if (Data.CurrentStreakCount < StageStepCount)
            SendFailed(Data.CurrentStreakCount, TimeOver);
    }

    /// <summary>
    /// A tile type without a case of its own counts as Low.
    /// </summary>
    static string RewardTierOf(AncientAdventureTileTypes type) => type switch
    {
        AncientAdventureTileTypes.Bag => "Medium",
        AncientAdventureTileTypes.Crown => "High",
        _ => "Low",
    };

    static string DayTypeOf(DayOfWeek day) => day is DayOfWeek.Friday or DayOfWeek.Saturday or DayOfWeek.Sunday ? "Weekend" : "Weekday";

    static LiveOpMissionEvents CreateReport(int stepCount, string? failReason = null)
    {
        var report = new LiveOpMissionEvents();
        report.SetAdditionalData(LiveOpTypes.ANCIENTADVENTURE, stepCount, fail_reason: failReason);
        return report;
    }

    void SendStageStarted()
    {
        SendRow("StageStarted", new() { ["StageAttempt"] = Data.AnalyticsStageAttempt, ["StageStepCount"] = StageStepCount, ["StageID"] = StageId });
        // The step is the one now played for, so 2 wins report step 3.
        CreateReport(Data.CurrentStreakCount + 1).SendMissionStarted(LiveOpTypes.ANCIENTADVENTURE, Data.AnalyticsMissionID, Data.AnalyticsStageAttempt);
    }

    void SendFailed(int stepCount, string reason) => CreateReport(stepCount, reason)
        .SendMissionFailed(LiveOpTypes.ANCIENTADVENTURE, Data.AnalyticsMissionID, Data.AnalyticsStageAttempt, reason);

    /// <summary>
    /// Without a day type today's is used. A flushed day passes its own, so a Sunday that is closed
    /// on Monday still counts as Weekend.
    /// </summary>
    void SendEventEnded(string result, string? dayType) => SendRow("EventEnded", new()
    {
        ["DayType"] = dayType ?? DayTypeOf(CloudEventClock.Now.DayOfWeek), ["DailyAttempt"] = Data.AnalyticsDailyAttempt, ["StageID"] = StageId,
        ["StepID"] = Data.CurrentStreakCount, ["Result"] = result, ["TotalGainedCurrency"] = Data.AnalyticsTotalGainedCurrency,
    });

    /// <summary>Every row has all columns; one that doesn't apply holds the word "null".</summary>
    void SendRow(string type, EventData values)
    {
        // Without EventFunctions the row starts empty and is still sent; without an EventManager
        // it is dropped silently.
        var data = EventFunctions.Instance?.AddFixedEvents([]) ?? [];
        data["Type"] = type;
        data["MissionID"] = Data.AnalyticsMissionID;
        data["DayType"] = values.GetValueOrDefault("DayType") ?? DayTypeOf(CloudEventClock.Now.DayOfWeek);
        // Only the columns named here are copied, DayType aside, so a new key in a caller's values
        // is lost until it is added to this list.
        foreach (var column in (string[])["DailyAttempt", "StageAttempt", "StageStepCount", "StageID", "StepID", "Result", "RewardTier", "GainedCurrency", "TotalGainedCurrency"])
            data[column] = values.GetValueOrDefault(column) ?? NullToken;

        EventManager.Instance?.SendCustomEvent(EventName, data, sendVrel: true);
    }
}
