namespace Quenmarsh.Vellacor.Endless;

/// <summary>Puts the counters right when the board has run ahead of them.</summary>
partial class LevelUpPointsController
{
    const int LongestWalk = 1000;

    static PlayerData Player => GlobalVariables.GameData.Player;

    /// <summary>The levels that the player sees may be counted apart from the way; see the record's own flag.</summary>
    static bool IsLevelNumberApart =>
        Player.HasCheckPointBucketMigrationRealIndexOffset && Player.CheckPointRealStage != Player.LastReachedCheckPointRealStageIndex + 1;

    /// <summary>Goes past every checkpoint that the board has left behind.</summary>
    /// <param name="vudoCount">How many coins of the newest value lie on the table.</param>
    public void CheckPointMigration(int lastOpenedVudoNumber, int vudoCount)
    {
        if (Way.GetFlatList().All(IsPassed))
            WalkOn(IsPassed);
        else
            StandAt(Way.GetFlatList().TakeWhile(IsPassed).ToList(), Way.GetFlatListRealPoints().TakeWhile(IsPassed).Count());

        bool IsPassed(CheckPointInfo point) => point.IsReachedBy(lastOpenedVudoNumber, vudoCount);
    }

    /// <summary>True when the end of a level was among what the board had left behind.</summary>
    bool CatchUp(CheckpointDistance board, bool isRealUpdate)
    {
        var before = Player.LastReachedCheckPointRealStageIndex;
        CheckPointMigration(board.LastOpenedVudoNumber, board.VudoCount);
        EventTypes.CHECKPOINT_MIGRATED.Raise();
        checkPointBarCalculations.CalculateAndSetFillBarValue(MeasureDistance(), isRealUpdate);
        return Player.LastReachedCheckPointRealStageIndex > before;
    }

    /// <summary>The list lies behind the player, so only the way from here on counts.</summary>
    static void WalkOn(Predicate<CheckPointInfo> isPassed)
    {
        var passed = Enumerable.Range(Player.CheckPointStage - 1, LongestWalk).Select(Way.GetLevelUpPoint)
            .TakeWhile(point => point is not null && isPassed(point)).ToList();
        var levels = passed.Count(static point => point is { IsRealCheckPoint: true });
        var index = (IsLevelNumberApart ? Player.LastReachedCheckPointRealStageIndex : Player.CheckPointRealStage - 1) + levels;
        Player.CheckPointRealStage += levels;
        Player.CheckPointStage += passed.Count;
        Player.LastReachedCheckPointRealStageIndex = index;
    }

    static void StandAt(List<CheckPointInfo> passed, int passedLevels)
    {
        Player.CheckPointRealStage = IsLevelNumberApart
            ? Player.CheckPointRealStage + Math.Max(0, passedLevels - Player.LastReachedCheckPointRealStageIndex)
            : passed.Count(static point => point.IsRealCheckPoint) + 1;
        Player.CheckPointStage = passed.Count + 1;
        Player.LastReachedCheckPointRealStageIndex = passedLevels;
    }
}
