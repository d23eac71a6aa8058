using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>Plays one game up to the requested level, or until the player is stuck too often.</summary>
sealed class Session(Strategy strategy, int seed, int levels)
{
    /// <summary>The game is abandoned after getting stuck this often in one level.</summary>
    const int MaxStuckCount = 20;

    /// <summary>The game is also abandoned after this many deals in one level: its board neither ends nor counts as stuck.</summary>
    const int MaxDeals = 400;

    const float RescueSeconds = 5;

    readonly MoveSearch planner = new(strategy, new Random(seed));
    readonly GameRecord record = new() { Strategy = strategy.Name, Seed = seed };
    LevelRecord level = new();

    public GameRecord Play()
    {
        using var game = new PlayedGame(seed);
        while (Reach(PlayedGame.Level) && level.StuckCount < MaxStuckCount && level.Deals < MaxDeals)
        {
            // A popup can open in the frames in which the player waits for the stuck panel.
            if (PlayedGame.IsCovered)
                game.Settle(PlayedGame.TimeoutSeconds);

            if (PlayedGame.IsCovered)
                throw new InvalidOperationException($"Seed {seed} found no way to the board of level {level.Level}: {game.Cover}");

            // Writing the save would take half of the time.
            SaveLoadController.Instance!.StopSaveRequests();

            var played = level;
            var (stuckCount, playOns, restarts, withoutHeart) = (game.StuckCount, game.PlayOns, game.Restarts, game.SecondsWithoutHeart);
            var (gold, boosters) = (PlayedGame.Money, Rescue.Stock);
            Step(game);
            if (game.StuckCount > stuckCount)
                played.StuckBoards.Add(game.LastStuckBoard);

            played.Combos.AddRange(game.TakeCombos());
            played.StuckCount += game.StuckCount - stuckCount;
            played.PlayOns += game.PlayOns - playOns;
            played.Restarts += game.Restarts - restarts;
            played.SecondsWithoutHeart += game.SecondsWithoutHeart - withoutHeart;
            played.GoldEarned += Math.Max(0, PlayedGame.Money - gold);
            played.GoldSpent += Math.Max(0, gold - PlayedGame.Money);
            played.BoostersUsed += Math.Max(0, boosters - Rescue.Stock);
            (played.Gold, played.Boosters, played.HighestCoin) = (PlayedGame.Money, Rescue.Stock, PlayedGame.HighestCoin);
        }

        if (!level.IsDone)
            level.StuckBoards.Add(PlayedGame.Board);

        return record;
    }

    /// <summary>Human time per action, including thinking.</summary>
    static float SecondsFor(PlayerActionKind action) => action switch
    {
        PlayerActionKind.Merge => 2,
        PlayerActionKind.Deal => 3,
        _ => 1.3f,
    };

    void Step(PlayedGame game)
    {
        var begin = game.Seconds;
        level.LeastRoom = Math.Min(level.LeastRoom, PlayedGame.ReadBoard().Room);
        foreach (var kind in PlayedGame.ElementKinds.Distinct())
            level.Elements[kind] = level.Elements.GetValueOrDefault(kind) + 1;

        if (planner.Next() is { } action)
        {
            game.Do(action);
            Count(action.Kind);
            game.Settle(PlayedGame.TimeoutSeconds);
            game.Rest(SecondsFor(action.Kind) - (game.Seconds - begin));
        }
        else if (game.AdvanceToStuckPanel())
        {
            game.Settle(PlayedGame.TimeoutSeconds);
        }
        else if (game.TryBooster())
        {
            level.Seconds += RescueSeconds;
            game.Settle(PlayedGame.TimeoutSeconds);
        }
        else
        {
            game.GiveUp();
        }
    }

    /// <summary>False after the last level.</summary>
    bool Reach(int number)
    {
        if (number == level.Level)
            return true;

        level.IsDone = true;
        if (number > levels)
            return false;

        record.Levels.Add(level = new LevelRecord { Level = number, Difficulty = PlayedGame.Difficulty, Type = (int)PlayedGame.LevelType });
        return true;
    }

    void Count(PlayerActionKind action)
    {
        level.Moves += action == PlayerActionKind.Move ? 1 : 0;
        level.Merges += action == PlayerActionKind.Merge ? 1 : 0;
        level.Deals += action == PlayerActionKind.Deal ? 1 : 0;
        level.BoughtSlots += action == PlayerActionKind.BuySlot ? 1 : 0;
        level.Seconds += SecondsFor(action);
    }
}
