using Races.RaceEngineModule.Scripts.Data;

namespace Races.LegacyRace.Runtime;

/// <summary>The records of the legacy race.</summary>
public static class RaceTypes
{
    /// <summary>One kind of reward and its count for each final rank, from first to fifth.</summary>
    public sealed class RewardData
    {
        public RaceRewardTypes RaceRewardType;
        public int[] RewardCounts = new int[5];
    }
}
