/*
 * Stores one challenge level's unlock requirements, hardness and progress. Completion is held
 * twice, as a flag and as a state, and MarkCompleted and MarkFailed change both together.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>How far the player got with one challenge level.</summary>
public sealed class ChallengeLevelInfo : BaseData
{
    public int UnlockLevel;
    public int PlayedCount;
    public int CompleteHardLevelToUnlock;
    public bool IsCompleted;
    public LevelHardnessEnum levelHardness;
    public ChallengeLevelTypeEnum levelProgressEnum;

    /// <summary>
    /// Leaves numbers at 0 and both enums at None. GetUnCompletedLevelCount counts such a record as
    /// open, since its state is neither Complete nor Disable.
    /// </summary>
    public ChallengeLevelInfo() { }

    public ChallengeLevelInfo(
        int unlockLevel,
        int playedCount,
        int completeHardLevelToUnlock,
        bool isCompleted,
        LevelHardnessEnum levelHardness,
        ChallengeLevelTypeEnum levelProgressEnum)
    {
        UnlockLevel = unlockLevel;
        PlayedCount = playedCount;
        CompleteHardLevelToUnlock = completeHardLevelToUnlock;
        IsCompleted = isCompleted;
        this.levelHardness = levelHardness;
        this.levelProgressEnum = levelProgressEnum;
    }

    /// <summary>
    /// Both must change together, as GetCompletedHardLevelCount reads the flag and
    /// GetUnCompletedLevelCount the state. PlayedCount is left alone.
    /// </summary>
    public void MarkCompleted() => (IsCompleted, levelProgressEnum) = (true, ChallengeLevelTypeEnum.Complete);

    /// <summary>A level that was completed before stays completed.</summary>
    public void MarkFailed()
    {
        if (levelProgressEnum != ChallengeLevelTypeEnum.Complete)
            (IsCompleted, levelProgressEnum) = (false, ChallengeLevelTypeEnum.Failed);
    }
}

public enum LevelHardnessEnum { None, Easy, Normal, Hard, VeryHard, Epic, Boss }

/// <summary>The state of a challenge level.</summary>
public enum ChallengeLevelTypeEnum { None, Disable, FirstPlay, NewChallenge, Failed, Complete }
