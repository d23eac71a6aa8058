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

                MergeComboReward.SetGoldForPacks(scenario.RewardSO.MergeComboRewards);
                if (!scenario.RewardSO.IsValid())
                    yield return $"{name}: '{scenario.ScenarioName}' needs milestones numbered from 1 and rising combo counts, with points above 0";
            }
        }
    }
}
