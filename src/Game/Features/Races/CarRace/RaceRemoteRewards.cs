/*
 * Keeps the reward tables of the car race, each a list of reward kinds with a count for every
 * rank. A served JSON text goes through ReadRaw and MapAndValidate, and SetRewardsFromJson then
 * swaps in what is left of each of its two lists. The lists are judged separately, so one can be
 * replaced while the other stays.
 */
using Newtonsoft.Json;
using Races.LegacyRace.Runtime;
using Races.RaceEngineModule.Scripts.Data;

namespace Races.LegacyRace.Remote;

/// <summary>What each rank of the car race wins.</summary>
public sealed class RaceRemoteRewards
{
    public List<RaceTypes.RewardData> rewards = CreateTable([150, 100, 50, 0, 0]);
    public List<RaceTypes.RewardData> scaledRewards = CreateTable([300, 200, 100, 0, 0]);

    /// <summary>The list that the race shows and pays; the remote configuration never replaces it.</summary>
    public List<RaceTypes.RewardData> defaultRewards = CreateTable([300, 200, 100, 0, 0]);

    public List<RaceTypes.RewardData> GetRewardData() => defaultRewards;

    /// <summary>Takes each served list that has a valid entry. A text that can't be read changes nothing.</summary>
    public void SetRewardsFromJson(string? json)
    {
        if (ReadRaw(json) is not { } raw)
            return;

        // The served list replaces the old one whole: with one valid entry out of three, the table
        // has that one kind and nothing is filled in from the built-in rows.
        if (MapAndValidate(raw.rewards) is { Count: > 0 } served)
            rewards = served;
        if (MapAndValidate(raw.scaledRewards) is { Count: > 0 } servedScaled)
            scaledRewards = servedScaled;
    }

    static RawRemoteData? ReadRaw(string? json)
    {
        try
        {
            return Json.Read<RawRemoteData>(json ?? "");
        }
        catch (JsonException)
        {
            return null;
        }
    }

    static List<RaceTypes.RewardData> MapAndValidate(List<RawRewardData?>? entries)
    {
        var mapped = new List<RaceTypes.RewardData>();
        foreach (var entry in entries ?? [])
        {
            // TryParse also accepts number texts such as "999", so IsDefined drops those without a
            // member. A null entry fails to parse, which is why entry can't be null below.
            if (Enum.TryParse(entry?.RaceRewardType, ignoreCase: true, out RaceRewardTypes type) && Enum.IsDefined(type))
                mapped.Add(new() { RaceRewardType = type, RewardCounts = entry!.RewardCounts ?? [] });
        }

        return mapped;
    }

    /// <summary>
    /// Index 0 is first place: second place gets gold[1] and one PACK_BLUE.
    /// </summary>
    static List<RaceTypes.RewardData> CreateTable(int[] gold) =>
    [
        new() { RaceRewardType = RaceRewardTypes.VUDO, RewardCounts = gold },
        new() { RaceRewardType = RaceRewardTypes.FREE_MOVE, RewardCounts = [1, 0, 0, 0, 0] },
        new() { RaceRewardType = RaceRewardTypes.PACK_GREEN, RewardCounts = [1, 0, 0, 0, 0] },
        new() { RaceRewardType = RaceRewardTypes.PACK_BLUE, RewardCounts = [0, 1, 0, 0, 0] },
        new() { RaceRewardType = RaceRewardTypes.PACK_BROWN, RewardCounts = [0, 0, 1, 0, 0] },
    ];

    public sealed class RawRemoteData
    {
        public List<RawRewardData?>? rewards;
        public List<RawRewardData?>? scaledRewards;
    }

    public sealed class RawRewardData
    {
        public string? RaceRewardType;
        public int[]? RewardCounts;
    }
}
