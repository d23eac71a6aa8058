namespace Player;

/// <summary>Plays one game up to the requested level, or until the player is stuck too often.</summary>
sealed class Session(Strategy strategy, int seed, int levels)
{
    /// <summary>The game is abandoned after getting stuck this often in one level.</summary>
    const int MaxStuckCount = 20;

    /// <summary>The game is also abandoned after this many deals in one level: its board neither ends nor counts as stuck.</summary>
    const int MaxDeals = 400;

    readonly MoveSearch planner = new(strategy, new Random(seed));
    readonly GameRecord record = new() { Strategy = strategy.Name, Seed = seed };
    LevelRecord level = new();

    public GameRecord Play()
    {
        using var game = new PlayedGame(seed);
        while (Reach(PlayedGame.Level) && level.StuckCount < MaxStuckCount && level.Deals < MaxDeals)
        {
            if (PlayedGame.IsCovered)
                throw new InvalidOperationException($"Seed {seed} found no way to the board of level {level.Level}: {game.Cover}");

            var (stuckCount, gold) = (game.StuckCount, PlayedGame.Money);
            if (planner.Next() is { } action)
            {
                game.Do(action);
                Count(action.Kind);
                game.Settle(PlayedGame.TimeoutSeconds);
            }
            else
            {
                game.GiveUp();
            }

            if (game.StuckCount > stuckCount)
                level.StuckBoards.Add(game.LastStuckBoard);

            level.Combos.AddRange(game.TakeCombos());
            level.StuckCount += game.StuckCount - stuckCount;
            level.GoldEarned += Math.Max(0, PlayedGame.Money - gold);
            level.GoldSpent += Math.Max(0, gold - PlayedGame.Money);
            level.HighestCoin = PlayedGame.HighestCoin;
        }

        if (!level.IsDone)
            level.StuckBoards.Add(PlayedGame.Board);

        return record;
    }

    /// <summary>False after the last level.</summary>
    bool Reach(int number)
    {
        if (number == level.Level)
            return true;

        level.IsDone = true;
        if (number > levels)
            return false;

        record.Levels.Add(level = new LevelRecord { Level = number, Difficulty = PlayedGame.Difficulty });
        return true;
    }

    void Count(PlayerActionKind action)
    {
        if (action == PlayerActionKind.Merge)
            level.Elements.AddRange(PlayedGame.ElementKinds.Except(level.Elements));

        level.Moves += action == PlayerActionKind.Move ? 1 : 0;
        level.Merges += action == PlayerActionKind.Merge ? 1 : 0;
        level.Deals += action == PlayerActionKind.Deal ? 1 : 0;
        level.BoughtSlots += action == PlayerActionKind.BuySlot ? 1 : 0;

        // Estimated human time per action, including thinking.
        level.Seconds += action switch
        {
            PlayerActionKind.Merge => 2,
            PlayerActionKind.Deal => 3,
            _ => 1.3f,
        };
    }
}
