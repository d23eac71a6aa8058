namespace Races.RaceEngineModule.Scripts.Data;

/// <summary>One line of a race's reward, as it is saved.</summary>
public sealed class RewardData
{
    /// <summary>The name of a <see cref="RaceRewardTypes"/>.</summary>
    public string raceRewardType = "";

    public int count;
}
