using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>The player's holdings and progress as far back as a kill may revert them.</summary>
sealed class RecentHoldings
{
    /// <summary>The game writes its save at least this often.</summary>
    const double MaxLostSeconds = 31;

    readonly Queue<(double Time, (int, int, int) Progress, int[] Amounts)> states = [];

    /// <summary>True if the running game is at an earlier level or table than the last state.</summary>
    public bool HasProgressGoneBack => states.Count > 0 && Progress.CompareTo(states.Last().Progress) < 0;

    static (int, int, int) Progress => (PlayedGame.Level, GlobalVariables.CurrentLevelData.GetCurrentTableNumber(), PlayedGame.HighestCoin);

    public void Add(double time, int[] amounts)
    {
        states.Enqueue((time, Progress, amounts));
        while (states.Peek().Time < time - MaxLostSeconds)
            states.Dequeue();
    }

    public void Clear() => states.Clear();

    public List<ItemReward> Gains() =>
    [
        .. from step in states.Zip(states.Skip(1))
           from item in Holdings.Items.Index()
           let change = Holdings.Change(item.Item, step.First.Amounts[item.Index], step.Second.Amounts[item.Index])
           where change > 0
           select new ItemReward(item.Item, change),
    ];

    /// <summary>The changes since the last state that only bring back a recent amount.</summary>
    public List<ItemReward> Rollbacks(int[] now) =>
    [
        .. from item in Holdings.Items.Index()
           where states.Any(state => state.Amounts[item.Index] == now[item.Index])
           select new ItemReward(item.Item, now[item.Index] - states.Last().Amounts[item.Index]),
    ];
}
