namespace Quenmarsh.Vellacor.Endless;

/// <summary>One difficulty of the combo rush.</summary>
public class MergeComboScenarioData
{
    public string ScenarioName = "";

    /// <summary>Scales the milestones that all scenarios share.</summary>
    public float PointFactor = 1;

    public MergeComboRewardsSO RewardSO = new();
}

public sealed class MergeComboRaceScenarioData : MergeComboScenarioData
{
    const int Milestones = 200;

    public MergeComboRaceScenario RaceScenario = new();

    /// <summary>One cup per milestone.</summary>
    public void SetRewardsByScenario()
    {
        RaceScenario.UpdatePoints();
        RewardSO.MergeComboRewards = [.. RaceScenario.GetPoints(Milestones).Select(static (points, index) => new MergeComboReward
        {
            Index = index + 1,
            MergeComboPoint = points,
            RewardType = MergeComboRewardTypes.TROPHY_MERGECOMBO,
            RewardAmount = 1,
        })];
    }
}

public sealed class MergeComboRaceScenario
{
    /// <summary>Who earns this many points wins the race.</summary>
    public int TargetPoint;

    /// <summary>The size of the first milestone.</summary>
    public int StartPoint;

    public float IncreaseMultiplier;

    /// <summary>The milestones up to the target, one cup each.</summary>
    public List<int> Points = [];

    /// <summary>The sizes of the first milestones, in tens.</summary>
    public IEnumerable<int> GetPoints(int number)
    {
        var points = StartPoint;
        for (var i = 0; i < number; i++)
        {
            points = RoundUpToNearest10(points);
            yield return points;
            points = (int)Math.Ceiling((decimal)IncreaseMultiplier * points);
        }
    }

    public void UpdatePoints()
    {
        if (StartPoint <= 0 || IncreaseMultiplier < 1)
            return;

        Points.Clear();
        var sum = 0;
        foreach (var points in GetPoints(int.MaxValue))
        {
            Points.Add(points);
            if ((sum += points) > TargetPoint)
                return;
        }
    }

    internal static int RoundUpToNearest10(int number) => (number + 9) / 10 * 10;
}
