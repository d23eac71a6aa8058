using System.Globalization;

namespace Player;

/// <summary>Plays many levels while closing and killing the program at random moments, and checks that nothing is lost.</summary>
sealed class SoakTest(int seed, int levels)
{
    const float FrameLength = 1 / 30f;

    /// <summary>Average number of actions between two restarts.</summary>
    const int ActionsPerRestart = 12;

    /// <summary>Average number of actions until the level is given up, so that hearts get spent.</summary>
    const int ActionsPerGiveUp = 500;

    const float MaxWaitForWriteSeconds = 5;

    /// <summary>The game writes its save at least this often; a crash costs no more.</summary>
    const float MaxLostSeconds = 31;

    /// <summary>After getting stuck this often, a new game is started.</summary>
    const int MaxStuckCount = 40;

    readonly Random random = new(seed);

    /// <summary>The state after each action, as far back as a crash may revert.</summary>
    readonly List<(double Time, PlayerInventory PlayerInventory)> history = [];

    int played;
    int starts;
    int interruptedJobs;
    int games;
    int faults;
    double seconds;

    /// <returns>The number of state mismatches and logged errors.</returns>
    public int Play()
    {
        Log.Written += CountError;
        for (; played < levels; games++)
            PlayGame(seed + games);

        Console.WriteLine(string.Create(
            CultureInfo.InvariantCulture,
            $"Levels: {played}, games: {games}, hours: {seconds / 3600:0.0}, starts of the program: {starts}, "
            + $"kills during a job: {interruptedJobs}, faults: {faults}"));
        return faults;
    }

    /// <summary>Plays one game until enough levels are done or the player is stuck too often.</summary>
    void PlayGame(int gameSeed)
    {
        using var game = new PlayedGame(gameSeed, FrameLength, isTaught: true);
        var planner = new MoveSearch(Strategy.Careful, random);
        Begin(game);
        while (played < levels && game.StuckCount < MaxStuckCount)
        {
            var level = PlayedGame.Level;
            var chance = random.Next(2 * ActionsPerRestart);
            if (planner.Next() is not { } action || random.Next(ActionsPerGiveUp) == 0)
            {
                game.GiveUp();
            }
            else if (chance == 0)
            {
                RestartDuring(game, action);
            }
            else if (chance == 1)
            {
                Crash(game, action);
            }
            else
            {
                game.Do(action);
                game.Settle(PlayedGame.TimeoutSeconds);
            }

            history.Add((game.Seconds, PlayerInventory.Now));
            played += Math.Max(0, PlayedGame.Level - level);
        }

        seconds += game.Seconds;
    }

    /// <summary>Restarts while idle, runs the action to learn its result, then reverts and repeats it with a restart partway through.</summary>
    void RestartDuring(PlayedGame game, PlayerAction action)
    {
        var before = PlayerInventory.Now;
        var stuckCount = game.StuckCount;
        game.Restart();
        Expect("closed at rest", PlayerInventory.Now.Equals(before), before, before);

        var kept = Directory.CreateTempSubdirectory("vellacor-soak").FullName;
        Copy(game.Folder, kept);
        game.Do(action);
        var duration = game.Settle(PlayedGame.TimeoutSeconds);
        var after = PlayerInventory.Now;

        game.Kill(() => Copy(kept, game.Folder));
        Directory.Delete(kept, recursive: true);
        game.Do(action);
        game.Settle((float)random.NextDouble() * (duration + 1));
        game.Restart();

        // A stuck board continues randomly, so it can't be compared.
        Expect($"closed during {action}", game.StuckCount > stuckCount || PlayerInventory.Now.IsBetween(before, after), before, after);
        Begin(game);
        starts += 3;
    }

    /// <summary>Kills the program during an action. Recent progress may be lost, but the loaded state must be consistent.</summary>
    void Crash(PlayedGame game, PlayerAction action)
    {
        var stuckCount = game.StuckCount;
        game.Do(action);
        game.Settle((float)random.NextDouble() * 3);
        if (random.Next(2) == 0 && game.AdvanceToWrite(MaxWaitForWriteSeconds))
            interruptedJobs++;

        var last = PlayerInventory.Now;
        var oldest = Math.Max(0, history.FindLastIndex(entry => entry.Time < game.Seconds - MaxLostSeconds));
        game.Kill();

        var possible = history.Skip(oldest).Select(static entry => entry.PlayerInventory).Append(last).ToList();
        Expect($"killed during {action}", game.StuckCount > stuckCount || possible.Zip(possible.Skip(1)).Any(static step => PlayerInventory.Now.IsBetween(step.First, step.Second)), possible[0], last);
        Begin(game);
        starts++;
    }

    void CountError(LogLine line)
    {
        if (line.Level != LogLevel.Error)
            return;

        faults++;
        Console.WriteLine($"Seed {seed + games}: {line.Text}");
    }

    void Begin(PlayedGame game)
    {
        history.Clear();
        history.Add((game.Seconds, PlayerInventory.Now));
    }

    void Expect(string what, bool isConsistent, PlayerInventory before, PlayerInventory after)
    {
        if (isConsistent)
            return;

        faults++;
        Console.WriteLine($"Seed {seed + games}, {what}:\n  before {before}\n  after  {after}\n  found  {PlayerInventory.Now}");
    }

    static void Copy(string from, string to)
    {
        Directory.Delete(to, recursive: true);
        Directory.CreateDirectory(to);
        foreach (var folder in Directory.GetDirectories(from, "*", SearchOption.AllDirectories))
            Directory.CreateDirectory(folder.Replace(from, to, StringComparison.Ordinal));

        foreach (var file in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
            File.Copy(file, file.Replace(from, to, StringComparison.Ordinal));
    }
}
