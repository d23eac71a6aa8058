namespace Quenmarsh.Vellacor.Endless;

/// <summary>Corrects the checkpoint counters when the board is ahead of them.</summary>
partial class LevelUpPointsController
{
    const int MaxSkippedCheckpoints = 1000;

    static PlayerData Player => GlobalVariables.GameData.Player;

    /// <summary>True if a migration left the visible level number offset from the progression index.</summary>
    static bool HasLevelNumberOffset =>
        Player.HasCheckPointBucketMigrationRealIndexOffset && Player.CheckPointRealStage != Player.LastReachedCheckPointRealStageIndex + 1;

    /// <summary>Skips every checkpoint that the board has already passed.</summary>
    /// <param name="vudoCount">How many coins of the newest value lie on the table.</param>
    public void CheckPointMigration(int lastOpenedVudoNumber, int vudoCount)
    {
        if (Progression.GetFlatList().All(IsPassed))
            AdvanceThroughLoop(IsPassed);
        else
            SetCountersTo(Progression.GetFlatList().TakeWhile(IsPassed).ToList(), Progression.GetFlatListRealPoints().TakeWhile(IsPassed).Count());

        bool IsPassed(CheckPointInfo point) => point.IsReachedBy(lastOpenedVudoNumber, vudoCount);
    }

    /// <summary>Returns true if a skipped checkpoint completed a level.</summary>
    bool CatchUp(CheckpointDistance board, bool isRealUpdate)
    {
        var before = Player.LastReachedCheckPointRealStageIndex;
        CheckPointMigration(board.LastOpenedVudoNumber, board.VudoCount);
        EventTypes.CHECKPOINT_MIGRATED.Raise();
        checkPointBarCalculations.CalculateAndSetFillBarValue(MeasureDistance(), isRealUpdate);
        return Player.LastReachedCheckPointRealStageIndex > before;
    }

    /// <summary>The player is in the loop section, so advance from the current checkpoint.</summary>
    static void AdvanceThroughLoop(Predicate<CheckPointInfo> isPassed)
    {
        var passed = Enumerable.Range(Player.CheckPointStage - 1, MaxSkippedCheckpoints).Select(Progression.GetLevelUpPoint)
            .TakeWhile(point => point is not null && isPassed(point)).ToList();
        var levels = passed.Count(static point => point is { IsRealCheckPoint: true });
        var index = (HasLevelNumberOffset ? Player.LastReachedCheckPointRealStageIndex : Player.CheckPointRealStage - 1) + levels;
        Player.CheckPointRealStage += levels;
        Player.CheckPointStage += passed.Count;
        Player.LastReachedCheckPointRealStageIndex = index;
    }

    static void SetCountersTo(List<CheckPointInfo> passed, int passedLevels)
    {
        Player.CheckPointRealStage = HasLevelNumberOffset
            ? Player.CheckPointRealStage + Math.Max(0, passedLevels - Player.LastReachedCheckPointRealStageIndex)
            : passed.Count(static point => point.IsRealCheckPoint) + 1;
        Player.CheckPointStage = passed.Count + 1;
        Player.LastReachedCheckPointRealStageIndex = passedLevels;
    }
}
