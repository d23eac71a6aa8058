/*
 * Keeps the challenge level records in a list and answers questions about them by scanning it
 * anew, so no cached count can go stale. The list position identifies a level, which is why
 * records are appended, replaced in place or removed at the end. Whether a level is unlocked is
 * worked out from the Vudo number and, for epic levels, from the completed hard levels.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The records of the challenge levels. A record's position is its level's order index.</summary>
public sealed class ChallengeLevelData : BaseData
{
    public List<ChallengeLevelInfo> LevelDatas = [];

    public void AddLevelData(ChallengeLevelInfo record)
    {
        if (!LevelDatas.Contains(record))
            LevelDatas.Add(record);
    }

    public void UpdateLevelData(ChallengeLevelInfo record, int orderIndex)
    {
        // The lower bound is tested here because HasLevelDataByGivenOrderID compares with the
        // upper one alone. An index outside the list changes nothing; it doesn't append.
        if (orderIndex >= 0 && HasLevelDataByGivenOrderID(orderIndex))
            LevelDatas[orderIndex] = record;
    }

    /// <summary>
    /// Returns null for a negative index or one past the end.
    /// </summary>
    public ChallengeLevelInfo? GetLevelInfoByGivenIndex(int index) => LevelDatas.ElementAtOrDefault(index);

    public ChallengeLevelInfo? GetLevelDataByGivenOrderID(int orderIndex) => GetLevelInfoByGivenIndex(orderIndex);

    public bool HasLevelDataByGivenOrderID(int orderIndex) => orderIndex < LevelDatas.Count;

    public int GetLevelDatasCount() => LevelDatas.Count;

    /// <summary>
    /// Needs at least one record: on an empty list the index is -1 and RemoveAt throws.
    /// </summary>
    public void RemoveLastLevel() => LevelDatas.RemoveAt(LevelDatas.Count - 1);

    /// <summary>
    /// Goes by the stored state and play count, without asking IsUnlockedBy.
    /// </summary>
    public int GetAvailableNewLevelCount() => LevelDatas.Count(static record =>
        record is { levelProgressEnum: ChallengeLevelTypeEnum.FirstPlay or ChallengeLevelTypeEnum.NewChallenge, PlayedCount: 0 });

    /// <summary>
    /// IsUnlockedBy compares this with an epic level's requirement: with 3 completed and 4
    /// required, the level stays locked whatever the Vudo number.
    /// </summary>
    public int GetCompletedHardLevelCount() => LevelDatas.Count(static record => record is { levelHardness: LevelHardnessEnum.Hard, IsCompleted: true });

    /// <summary>Levels that are open and not completed yet.</summary>
    public int GetUnCompletedLevelCount() => LevelDatas.Count(record => record.levelProgressEnum != ChallengeLevelTypeEnum.Complete
        && (record.levelHardness == LevelHardnessEnum.Epic
            ? IsUnlockedBy(record, GetSetPlayerDataValues.GetLastOpenedVudoNumber())
            : record.levelProgressEnum != ChallengeLevelTypeEnum.Disable));

    public int GetTotalPlayedLevelCount() => LevelDatas.Sum(static record => record.PlayedCount);

    public int GetLevelCountByLevelHardness(LevelHardnessEnum hardness) => LevelDatas.Count(record => record.levelHardness == hardness);

    /// <summary>The record's position among those of a hardness, or -1.</summary>
    public int GetLevelText(ChallengeLevelInfo? record, LevelHardnessEnum hardness) =>
        LevelDatas.FindAll(other => other.levelHardness == hardness).IndexOf(record!);

    /// <summary>Includes the records that are unlocked already.</summary>
    public List<ChallengeLevelInfo> GetUnlockableLevels(int vudoNumber) => LevelDatas.FindAll(record => IsUnlockedBy(record, vudoNumber));

    /// <summary>An epic level also needs its number of completed hard levels.</summary>
    public bool IsUnlockedBy(ChallengeLevelInfo record, int vudoNumber) =>
        vudoNumber >= record.UnlockLevel
        && (record.levelHardness != LevelHardnessEnum.Epic || GetCompletedHardLevelCount() >= record.CompleteHardLevelToUnlock);
}
