using Quenmarsh.Vellacor.Endless;
using Races.RaceEngineModule.Scripts.Data;

namespace Races.LegacyRace.Runtime;

/// <summary>How fast the rivals of one car race are.</summary>
public sealed class RaceTypes
{
    /// <summary>How many levels above the target the rivals aim in the first 80% of the time.</summary>
    public float AiTargetX = 5;

    /// <summary>One for each rival.</summary>
    public List<AiData> AiDatas = [];

    /// <summary>The races in their order, after which they begin again.</summary>
    public static List<RaceTypes> ReadRaceLevels() =>
        [.. BuiltInSetups.Read<Table>("races/car").sets.SelectMany(static set => Enumerable.Repeat(set.race, set.races))];

    public sealed class AiData
    {
        /// <summary>Pairs of time and progress, both as fractions, joined by straight lines.</summary>
        public List<float[]> Curve = [];

        /// <summary>Where this rival aims in the last 20% of the time, in levels above the target.</summary>
        public float TargetDiff;

        public float ProgressAt(float time)
        {
            var next = Curve.FindIndex(point => point[0] > time);
            if (next <= 0)
                return Curve[next < 0 ? ^1 : 0][1];

            var (from, to) = (Curve[next - 1], Curve[next]);
            return from[1] + (to[1] - from[1]) * (time - from[0]) / (to[0] - from[0]);
        }
    }

    /// <summary>One kind of reward and its count for each final rank, from first to fifth.</summary>
    public sealed class RewardData
    {
        public RaceRewardTypes RaceRewardType;
        public int[] RewardCounts = new int[5];

        /// <summary>0 if the rank wins nothing of this kind.</summary>
        /// <param name="rank">From 1 on.</param>
        public int CountOf(int rank) => rank >= 1 && rank <= RewardCounts?.Length ? Math.Max(0, RewardCounts[rank - 1]) : 0;
    }

    sealed class Table
    {
        public List<RaceSet> sets = [];
    }

    sealed class RaceSet
    {
        /// <summary>How many races in a row are like this.</summary>
        public int races = 1;

        public RaceTypes race = new();
    }
}
