using System.Globalization;

namespace Player;

/// <summary>
/// Many levels in a row, while the program ends again and again at any moment: closed by the player, or killed. Each time all that
/// the player had must be there at the next start.
/// </summary>
sealed class Evening(int seed, int levels)
{
    const float FrameLength = 1 / 30f;

    /// <summary>So many actions, on the whole, between two ends of the program.</summary>
    const int Stretch = 12;

    /// <summary>The game writes its save at least this often; a crash costs no more.</summary>
    const float LongestLoss = 31;

    /// <summary>Who is stuck so often makes room for the next player.</summary>
    const int MostLocks = 40;

    readonly Random dice = new(seed);

    /// <summary>What the player had at each rest, as far back as a crash may lead.</summary>
    readonly List<(double Time, PlayerInventory PlayerInventory)> memories = [];

    int played;
    int starts;
    int games;
    int faults;
    double seconds;

    /// <returns>How often something was missing, there was too much, or the game noted an error.</returns>
    public int Play()
    {
        Log.Written += NoteError;
        for (; played < levels; games++)
            PlayGame(seed + games);

        Console.WriteLine(string.Create(
            CultureInfo.InvariantCulture,
            $"Levels: {played}, games: {games}, hours: {seconds / 3600:0.0}, starts of the program: {starts}, faults: {faults}"));
        return faults;
    }

    /// <summary>Until enough has been played, or until nothing can be done any more: then another player goes on.</summary>
    void PlayGame(int gameSeed)
    {
        using var game = new PlayedGame(gameSeed, FrameLength, isTaught: true);
        var thinking = new MoveSearch(Strategy.All[0], dice);
        Begin(game);
        while (played < levels && game.Locks < MostLocks)
        {
            var level = PlayedGame.Level;
            var chance = dice.Next(2 * Stretch);
            if (thinking.Next() is not { } deed)
            {
                game.GiveUp();
            }
            else if (chance == 0)
            {
                EndOnTheWay(game, deed);
            }
            else if (chance == 1)
            {
                Crash(game, deed);
            }
            else
            {
                game.Do(deed);
                game.Settle(PlayedGame.Patience);
            }

            memories.Add((game.Seconds, PlayerInventory.Now));
            played += Math.Max(0, PlayedGame.Level - level);
        }

        seconds += game.Seconds;
    }

    /// <summary>
    /// Closes the program at rest. Then does the deed to see what comes of it, goes back to the moment before and does it again. This
    /// time the program is closed on the way.
    /// </summary>
    void EndOnTheWay(PlayedGame game, PlayerAction deed)
    {
        var before = PlayerInventory.Now;
        var locks = game.Locks;
        game.Restart();
        Expect("closed at rest", before.Equals(PlayerInventory.Now), before, before);

        var kept = Directory.CreateTempSubdirectory("vellacor-evening").FullName;
        Copy(game.Folder, kept);
        game.Do(deed);
        var duration = game.Settle(PlayedGame.Patience);
        var after = PlayerInventory.Now;

        game.Kill(() => Copy(kept, game.Folder));
        Directory.Delete(kept, recursive: true);
        game.Do(deed);
        game.Settle((float)dice.NextDouble() * (duration + 1));
        game.Restart();

        // On a stuck board chance decides how it goes on.
        Expect($"closed during {deed}", game.Locks > locks || PlayerInventory.Now.LiesBetween(before, after), before, after);
        Begin(game);
        starts += 3;
    }

    /// <summary>Kills the program in the middle of a deed. Some of what was played last may be lost, but what is found belongs together.</summary>
    void Crash(PlayedGame game, PlayerAction deed)
    {
        var locks = game.Locks;
        game.Do(deed);
        game.Settle((float)dice.NextDouble() * 3);
        var last = PlayerInventory.Now;
        var oldest = Math.Max(0, memories.FindLastIndex(memory => memory.Time < game.Seconds - LongestLoss));
        game.Kill();

        var possible = memories.Skip(oldest).Select(static memory => memory.PlayerInventory).Append(last).ToList();
        Expect($"killed during {deed}", game.Locks > locks || possible.Zip(possible.Skip(1)).Any(static step => PlayerInventory.Now.LiesBetween(step.First, step.Second)), possible[0], last);
        Begin(game);
        starts++;
    }

    void NoteError(LogLine line)
    {
        if (line.Level != LogLevel.Error)
            return;

        faults++;
        Console.WriteLine($"Seed {seed + games}: {line.Text}");
    }

    void Begin(PlayedGame game)
    {
        memories.Clear();
        memories.Add((game.Seconds, PlayerInventory.Now));
    }

    void Expect(string what, bool isSound, PlayerInventory before, PlayerInventory after)
    {
        if (isSound)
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
