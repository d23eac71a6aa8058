/*
 * Sends the win streak's progress as mission events, and its earned rewards as an economy event.
 * The mission methods get a fresh report from Report, already filled with the event type and a
 * step count, and send it with the same mission id and attempt. The win count is read at the
 * moment of the call, so the order of reporting and saving decides which step is sent.
 */
using static Quenmarsh.Vellacor.Endless.LiveOpMissionEvents;

namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>The win streak's mission and economy reports.</summary>
static class WinStreakMissionReports
{
    /// <summary>Reported for a completed ladder, whatever its length.</summary>
    public const int FullLadderSteps = 50;

    const LiveOpTypes Type = LiveOpTypes.WINSTREAK;
    const int Attempt = 1;

    /// <summary>
    /// Comes from the event clock, and is separate from the mission id that WinstreakEventListener
    /// keeps in its save.
    /// </summary>
    static int MissionId => MergeComboEventListener.GetWeekOfYear(CloudEventClock.Now);
    static int WinCount => SaveLoadController.Instance!.GetWinCount();

    /// <summary>
    /// The step is the win being played for: with 4 wins saved, step 5.
    /// </summary>
    public static void SendStarted() => Report(WinCount + 1).SendMissionStarted(Type, MissionId, Attempt);

    public static void SendFailed() => Report(WinCount + 1).SendMissionFailed(Type, MissionId, Attempt, "level_fail");

    public static void SendCompleted(int stepCount) => Report(stepCount).SendMissionCompleted(Type, MissionId, Attempt, []);

    /// <summary>A pack that isn't visible yet is listed without its name.</summary>
    public static void SendStep(List<ItemReward> rewards) => Report(WinCount + 1).SendMissionStep(
        Type, MissionId, Attempt, "", rewards.ConvertAll(static reward => new LiveOpReward(reward.IsVisible ? reward.Item : ItemName.none, reward.Amount)));

    public static void SendEarned(List<ItemReward> rewards)
    {
        var record = new MProductData(ProcessType.Earned, ProcessName.InGame);
        // A reward without a product of its own is turned into one here, as a pack or a booster.
        // Hidden rewards are left out, so the list can end up empty and then nothing is sent.
        record.ReceivedList.AddRange(rewards.Where(static reward => reward.IsVisible).Select(static reward =>
            reward.Product ?? new MProduct(reward.IsPack ? ItemType.collection_pack : ItemType.booster, reward.Item, reward.Amount)));
        if (record.ReceivedList.Count > 0)
            EventManager.Instance?.SendEconomyEvent($"winstreak{WinCount}", record);
    }

    static LiveOpMissionEvents Report(int stepCount)
    {
        var report = new LiveOpMissionEvents();
        report.SetAdditionalData(Type, stepCount);
        return report;
    }
}
