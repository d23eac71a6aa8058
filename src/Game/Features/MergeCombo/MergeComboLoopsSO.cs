using SkiaSharp;
using static Quenmarsh.Vellacor.Endless.MergeComboSaveLoadController;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The balance of the combo rush: its scenarios from easy to hard, for each variant.</summary>
public sealed class MergeComboLoopsSO
{
    const double HardWorkSeconds = 4 * 3600;
    const int LastGoodPlace = 5;
    const int FirstBadPlace = 25;
    const int FewMilestones = 5;
    const int ManyMilestones = 11;

    /// <summary>The points of a combo in the scenarios that bring no table of their own.</summary>
    public List<MergeComboPointData> MergeComboPointDatas = [];

    /// <summary>The milestones of the scenarios without the race, for a <see cref="MergeComboScenarioData.PointFactor"/> of 1.</summary>
    public List<MergeComboReward> MergeComboRewards = [];

    /// <summary>Without the multiplier.</summary>
    public List<MergeComboScenarioData> ScenariosNormal = [];

    /// <summary>With the multiplier, without the race.</summary>
    public List<MergeComboScenarioData> ScenariosMultiplier = [];

    public List<MergeComboRaceScenarioData> ScenariosRace = [];

    /// <summary>The rivals' measure: who earns this many points wins the race.</summary>
    public int TargetPointRace => CurrentRace.TargetPoint;

    public int TargetTrophyToWin => CurrentRace.Points.Count;

    static bool IsRace => MergeComboController.Instance is { MergeComboRaceActive: true };

    MergeComboRaceScenario CurrentRace => ScenariosRace[MergeComboLoopIndex % ScenariosRace.Count].RaceScenario;

    IReadOnlyList<MergeComboScenarioData> Scenarios =>
        IsRace ? ScenariosRace : MergeComboController.Instance is { MergeComboMultiplierActive: true } ? ScenariosMultiplier : ScenariosNormal;

    MergeComboScenarioData Current => Scenarios[MergeComboLoopIndex % Scenarios.Count];

    public MergeComboRewardsSO GetRewardSO() => Current.RewardSO;

    public string GetScenarioName() => Current.ScenarioName;

    /// <summary>At the end of a cycle: on to a harder or easier scenario.</summary>
    /// <param name="place">The player's place in the race, from 1.</param>
    public void SetLoopIndex(int place)
    {
        MergeComboLoopIndex = Math.Clamp(MergeComboLoopIndex + GetValueByDifficultySettings(place), 0, Scenarios.Count - 1);
        MergeComboLoopIndexIncremental++;
    }

    /// <summary>Only who has played much and got little is given an easier one.</summary>
    public static int GetValueByDifficultySettings(int place)
    {
        var hasPlayedMuch = MergeComboEventPlayTime >= HardWorkSeconds;
        var (isBad, isGood) = IsRace
            ? (place >= FirstBadPlace, place <= LastGoodPlace)
            : (MergeComboLevel <= FewMilestones, MergeComboLevel >= ManyMilestones);
        return hasPlayedMuch && isBad ? -1 : isGood ? 1 : 0;
    }

    public static void ChangeLoopIndexTest() => MergeComboLoopIndex++;

    /// <summary>Fills in what the file leaves to the rules, and checks the result.</summary>
    public IEnumerable<string> Prepare()
    {
        foreach (var race in ScenariosRace)
            race.SetRewardsByScenario();

        foreach (var (name, scenarios) in (IEnumerable<(string, IReadOnlyList<MergeComboScenarioData>)>)
            [(nameof(ScenariosNormal), ScenariosNormal), (nameof(ScenariosMultiplier), ScenariosMultiplier), (nameof(ScenariosRace), ScenariosRace)])
        {
            if (scenarios.Count == 0)
                yield return $"{name} is empty";

            foreach (var scenario in scenarios)
            {
                if (scenario.RewardSO.MergeComboPointDatas.Count == 0)
                    scenario.RewardSO.MergeComboPointDatas = MergeComboPointDatas;

                if (scenario.RewardSO.MergeComboRewards.Count == 0)
                    scenario.RewardSO.MergeComboRewards = MergeComboRewards.ConvertAll(milestone => milestone.Scaled(scenario.PointFactor));

                if (!scenario.RewardSO.IsValid())
                    yield return $"{name}: '{scenario.ScenarioName}' needs milestones numbered from 1 and rising combo counts, with points above 0";
            }
        }
    }
}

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

/// <summary>The milestones of a scenario and the points of its combos.</summary>
public sealed class MergeComboRewardsSO
{
    public List<MergeComboReward> MergeComboRewards = [];
    public List<MergeComboPointData> MergeComboPointDatas = [];

    /// <summary>The points of the highest row that isn't above the count.</summary>
    public int PointsOf(int comboCount) => MergeComboPointDatas.FindLast(row => row.ComboCount <= comboCount)?.Point ?? 0;

    /// <summary>Where a total of points stands. Past the last milestone, that one stays full.</summary>
    /// <param name="isFullKept">Whether a total exactly at the end of a milestone shows it full, rather than the next one empty.</param>
    public (MergeComboReward Milestone, int Points) Locate(int total, bool isFullKept = false)
    {
        foreach (var milestone in MergeComboRewards)
        {
            if (total < milestone.MergeComboPoint || (isFullKept && total == milestone.MergeComboPoint))
                return (milestone, total);

            total -= milestone.MergeComboPoint;
        }

        return (MergeComboRewards[^1], MergeComboRewards[^1].MergeComboPoint);
    }

    public int CountFull(int total) => MergeComboRewards.TakeWhile(milestone => (total -= milestone.MergeComboPoint) >= 0).Count();

    public bool IsValid() =>
        MergeComboRewards.Count > 0 && MergeComboPointDatas.Count > 0
        && MergeComboRewards.Index().All(static entry => entry.Item.Index == entry.Index + 1 && entry.Item is { MergeComboPoint: > 0, RewardAmount: > 0 })
        && MergeComboRewards.Sum(static milestone => (long)milestone.MergeComboPoint) <= int.MaxValue
        && MergeComboPointDatas.TrueForAll(static row => row is { ComboCount: > 1, Point: > 0 })
        && MergeComboPointDatas.Zip(MergeComboPointDatas.Skip(1)).All(static pair => pair.First.ComboCount < pair.Second.ComboCount);
}

public sealed class MergeComboReward
{
    /// <summary>From 1.</summary>
    public int Index;

    /// <summary>Counted from the end of the milestone before.</summary>
    public int MergeComboPoint;

    public MergeComboRewardTypes RewardType;

    /// <summary>Seconds for endless hearts, otherwise a count.</summary>
    public int RewardAmount;

    public MergeComboReward Scaled(float factor) => new()
    {
        Index = Index, MergeComboPoint = MergeComboRaceScenario.RoundUpToNearest10((int)(MergeComboPoint * factor)), RewardType = RewardType, RewardAmount = RewardAmount,
    };

    /// <summary>A cup, or the reward's picture.</summary>
    public Art ToArt(float length) =>
        RewardType == MergeComboRewardTypes.TROPHY_MERGECOMBO ? new ComboCupArt(length, 5) : ToReward().Icon.At(0.85f * length, SKColors.White);

    public ItemReward ToReward() => new(RewardType.ToItemName(), RewardAmount);
}

public sealed class MergeComboPointData
{
    /// <summary>Slots merged at once.</summary>
    public int ComboCount;

    /// <summary>Before the multiplier.</summary>
    public int Point;
}
