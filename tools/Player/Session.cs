namespace Player;

/// <summary>One player at one game, from the first level to the last one asked for, or to one that he can't do.</summary>
sealed class Session(Strategy mind, int seed, int levels)
{
    /// <summary>Who is stuck so often in one level doesn't come back.</summary>
    const int MostLocks = 20;

    readonly MoveSearch thinking = new(mind, new Random(seed));
    readonly GameRecord record = new() { Strategy = mind.Name, Seed = seed };
    LevelRecord level = new();

    public GameRecord Play()
    {
        using var game = new PlayedGame(seed);
        while (Reach(PlayedGame.Level) && level.Locks < MostLocks)
        {
            var locks = game.Locks;
            if (thinking.Next() is { } deed)
            {
                game.Do(deed);
                Count(deed.Kind);
                game.Settle(PlayedGame.Patience);
            }
            else
            {
                game.GiveUp();
            }

            level.Locks += game.Locks - locks;
            level.HighestCoin = PlayedGame.HighestCoin;
        }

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

        record.Levels.Add(level = new LevelRecord { Level = number });
        return true;
    }

    void Count(PlayerActionKind deed)
    {
        level.Moves += deed == PlayerActionKind.Move ? 1 : 0;
        level.Merges += deed == PlayerActionKind.Merge ? 1 : 0;
        level.Deals += deed == PlayerActionKind.Deal ? 1 : 0;
        level.BoughtSlots += deed == PlayerActionKind.BuySlot ? 1 : 0;

        // People need so long for an action and the thought before it.
        level.Seconds += deed switch
        {
            PlayerActionKind.Merge => 2,
            PlayerActionKind.Deal => 3,
            _ => 1.3f,
        };
    }
}
