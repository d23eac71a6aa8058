namespace Races.RaceEngineModule.Scripts.Data;

public static class RewardDataExtensions
{
    /// <summary>Reads the name of a reward type, in any letter case. Numbers don't count as names.</summary>
    public static bool TryGetRewardType(string? name, out RaceRewardTypes type) =>
        Enum.TryParse(name, ignoreCase: true, out type) && type.ToString().Equals(name, StringComparison.OrdinalIgnoreCase);
}
