namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The challenge levels from easy to hard, in the order of their file names; they are read on first use.
/// A broken level is null and keeps its place, because saves refer to levels by their order index.
/// </summary>
public sealed class ChallengeLevelsContainer : Component
{
    const string Folder = "challenge";

    IReadOnlyList<ChallengeLevelTablePropertiesScriptable?>? easyToHardChallengeLevels;

    public static ChallengeLevelsContainer? Instance => The<ChallengeLevelsContainer>();

    /// <summary>Reads all level files, and logs the errors of the broken ones.</summary>
    public static List<ChallengeLevelTablePropertiesScriptable?> ReadLevels(DataFolder data)
    {
        var ids = new HashSet<int>();
        return [.. data.NamesIn(Folder).Select(name => data.TryRead<ChallengeLevelTablePropertiesScriptable>(name, Validate))];

        IEnumerable<string> Validate(ChallengeLevelTablePropertiesScriptable level) =>
            ids.Add(level.UniqueID) ? ChallengeLevelRules.Validate(level) : ["UniqueID: an earlier level has the same id"];
    }

    public IReadOnlyList<ChallengeLevelTablePropertiesScriptable?> GetSelectedList() => easyToHardChallengeLevels ??= ReadLevels(DataFolder.Assets);

    /// <summary>Replaces the shipped levels, for tests and tools.</summary>
    public void SetLevels(IReadOnlyList<ChallengeLevelTablePropertiesScriptable?> levels) => easyToHardChallengeLevels = levels;

    /// <summary>Includes the broken levels.</summary>
    public int GetLevelCount() => GetSelectedList().Count;

    /// <summary>The order indexes of the levels that can be offered.</summary>
    public List<int> GetPlayableOrderIndexes() => [.. Enumerable.Range(0, GetLevelCount()).Where(index => GetLevelByOrderIndex(index) is not null)];

    /// <summary>Null for a broken level and for an index outside the list.</summary>
    public ChallengeLevelTablePropertiesScriptable? GetLevelByOrderIndex(int index) => GetSelectedList().ElementAtOrDefault(index);

    /// <summary>For indexes that are known to be playable.</summary>
    public ChallengeLevelTablePropertiesScriptable GetLevelByGivenOrderID(int orderIndex) => GetSelectedList()[orderIndex]!;

    /// <summary>-1 if the level isn't in the list.</summary>
    public int GetLevelOrderIndexByGivenLevel(ChallengeLevelTablePropertiesScriptable level) => GetSelectedList().ToList().IndexOf(level);

    /// <summary>-1 if no playable level has the id.</summary>
    public int GetLevelOrderIndexByUniqueID(int uniqueId) => GetSelectedList().ToList().FindIndex(level => level?.UniqueID == uniqueId);
}
