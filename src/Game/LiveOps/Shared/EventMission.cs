using static Quenmarsh.Vellacor.Endless.LiveOpMissionEvents;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A timed event's state as one mission report: <c>new EventMission("hat_rush", step, score, rank).SendStarted();</c></summary>
public sealed record EventMission(LiveOpTypes Type, int StepCount, int Score = 0, int Rank = 0)
{
    readonly string? name;

    /// <param name="name">The event's name in the reports.</param>
    /// <param name="rank">From 1 on, in an event with rivals.</param>
    public EventMission(string name, int stepCount, int score = 0, int rank = 0) : this(LiveOpTypes.NAMED, stepCount, score, rank) => this.name = name;

    /// <summary>The week of the year, unless set.</summary>
    public int Id { get; init; } = MergeComboEventListener.GetWeekOfYear(CloudEventClock.Now);

    public int Attempt { get; init; } = 1;

    /// <summary>Sends one economy event for earned rewards, visible packs included; nothing if there are none.</summary>
    public static void SendEarned(string purchaseName, IEnumerable<ItemReward> rewards)
    {
        var record = new MProductData(ProcessType.Earned, ProcessName.InGame);
        record.ReceivedList.AddRange(rewards.Where(static reward => reward.IsVisible).Select(static reward =>
            reward.Product ?? new MProduct(reward.IsPack ? ItemType.collection_pack : ItemType.booster, reward.Item, reward.Amount)));
        if (record.ReceivedList.Count > 0)
            EventManager.Instance?.SendEconomyEvent(purchaseName, record);
    }

    public void SendStarted() => CreateReport().SendMissionStarted(Type, Id, Attempt);

    public void SendStep(params IEnumerable<ItemReward> rewards) => CreateReport().SendMissionStep(Type, Id, Attempt, step_name: "", List(rewards));

    public void SendCompleted(params IEnumerable<ItemReward> rewards) => CreateReport().SendMissionCompleted(Type, Id, Attempt, List(rewards));

    public void SendFailed(string reason) => CreateReport().SendMissionFailed(Type, Id, Attempt, reason);

    /// <summary>A pack that isn't visible yet is listed without its name.</summary>
    static List<LiveOpReward> List(IEnumerable<ItemReward> rewards) =>
        [.. rewards.Select(static reward => new LiveOpReward(reward.IsVisible ? reward.Item : ItemName.none, reward.Amount))];

    LiveOpMissionEvents CreateReport()
    {
        var report = new LiveOpMissionEvents { MissionNameOverride = name };
        report.SetAdditionalData(Type, StepCount, Score, Rank);
        return report;
    }
}
