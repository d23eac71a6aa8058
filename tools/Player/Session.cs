namespace Player;

/// <summary>One player at one game, from the first level to the last one asked for, or to a board that is stuck.</summary>
sealed class Session(Mind mind, int seed, int levels)
{
    // People need so long for an action and the thought before it.
    const float SecondsPerMove = 1.3f;
    const float SecondsPerMerge = 2;
    const float SecondsPerDeal = 3;

    /// <summary>Then a full board counts as stuck.</summary>
    const int MostTries = 12;

    /// <summary>Nobody waits longer for a board that is covered.</summary>
    const float Patience = 60;

    readonly Random dice = new(seed);
    readonly GameRecord record = new() { Mind = mind.Name, Seed = seed };
    readonly HashSet<string> tried = [];
    LevelRecord level = new();

    public GameRecord Play()
    {
        using var game = new PlayedGame(seed);
        while (Reach(PlayedGame.Level) && Act(game) is { } seconds)
        {
            level.Seconds += seconds;
            level.HighestCoin = PlayedGame.HighestCoin;
            game.Settle(Patience);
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

    /// <summary>Takes a free slot and merges at once, moves while that makes the board better, deals otherwise, and pays for a slot when stuck.</summary>
    /// <returns>The seconds that it takes; null when nothing can be done.</returns>
    float? Act(PlayedGame game)
    {
        if (PlayedGame.HasFreeSlot)
        {
            game.OpenSlot();
            return SecondsPerMove;
        }

        if (PlayedGame.CanMerge)
        {
            game.Merge();
            level.Merges++;
            return SecondsPerMerge;
        }

        if (mind.Choose(PlayedGame.See(), dice) is var (from, to))
        {
            game.Move(from, to);
            level.Moves++;
            return SecondsPerMove;
        }

        if (!PlayedGame.CanDeal && tried.Count < MostTries && mind.TryAnything(PlayedGame.See(), tried) is var (first, second))
        {
            game.Move(first, second);
            level.Moves++;
            return SecondsPerMove;
        }

        tried.Clear();
        if (PlayedGame.CanDeal)
        {
            game.Deal();
            level.Deals++;
            return SecondsPerDeal;
        }

        if (PlayedGame.CanBuySlot)
        {
            game.OpenSlot();
            level.BoughtSlots++;
            return SecondsPerMove;
        }

        level.Locks++;
        return null;
    }
}
