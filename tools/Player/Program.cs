/*
 * Picks one job by the first argument, runs it and returns the exit code: 0 for success, 1 for a
 * job that reports failure, 2 for arguments that can't be read. The command words are tried in
 * turn and each block returns, so only arguments without a command reach the play at the end. That
 * play sets environment variables for its worker processes, collects their games and writes the
 * tables.
 */
using Player;

if (args is ["play", var strategy, var first, var count, var levels])
{
    WorkerProcesses.Play(Strategy.Named(strategy)!, int.Parse(first), int.Parse(count), int.Parse(levels));
    return 0;
}

// Matches only if the options can be read too. "hat-rush --games 0" therefore falls through to the
// last Options.Read, which refuses "hat-rush" as an option name, so the help is printed and the
// code is 2.
if (args is ["hat-rush", .. var hatRushArguments] && Options.Read(hatRushArguments) is { } hatRushOptions)
{
    HatRushRaces.Report(hatRushOptions);
    return 0;
}

if (args is ["combo-rush", .. var comboRushArguments] && Options.Read(comboRushArguments) is { } comboRushOptions)
{
    ComboRushRaces.Report(comboRushOptions);
    return 0;
}

if (args is ["races", .. var raceArguments] && Options.Read(raceArguments) is { } raceOptions)
{
    RacePlaces.Report(raceOptions);
    return 0;
}

if (args is ["play-weeks", var seed, .. var workerArguments])
{
    WeeksCommand.Play(int.Parse(seed), WeeksOptions.Read(workerArguments)!);
    return 0;
}

if (args is ["weeks" or "monkey", .. var weeksArguments] && WeeksOptions.Read(weeksArguments) is { } weeksOptions)
    return (args[0] == "weeks" ? WeeksCommand.Run(weeksOptions, weeksArguments) : Monkey.Run(weeksOptions)) ? 0 : 1;

if (args is ["play-economy", var economyStrategy, var economySeed, var levelsPerDay, .. var economyWorkerArguments])
{
    EconomyCommand.Play(Strategy.Named(economyStrategy)!, int.Parse(economySeed), int.Parse(levelsPerDay), EconomyOptions.Read(economyWorkerArguments)!);
    return 0;
}

if (args is ["economy", .. var economyArguments] && EconomyOptions.Read(economyArguments) is { } economyOptions)
{
    EconomyCommand.Run(economyOptions, economyArguments);
    return 0;
}

if (args is ["export", var exported, var target])
    return ProgressCommand.Export(exported, target) ? 0 : 1;

if (args is ["install", var source, var folder])
    return ProgressCommand.Install(source, folder) ? 0 : 1;

if (args is ["devices", .. var devicesArguments] && WeeksOptions.Read(devicesArguments) is { } devicesOptions)
{
    // A device has a process of its own, and most of the time only one of them plays.
    var stories = Task.Run(() => StoriesPlay.Run(devicesOptions));
    // The single & evaluates both sides, so the stories are awaited even when the devices have
    // failed. With && the program could end in the middle of them.
    return DevicesPlay.Run(devicesOptions) & stories.Result ? 0 : 1;
}

if (args is ["story", var text] && Story.Read(text) is { } story)
    return StoriesPlay.Print(story) == 0 ? 0 : 1;

if (args is ["stories", .. var storiesArguments] && WeeksOptions.Read(storiesArguments) is { } storiesOptions)
    return StoriesPlay.Run(storiesOptions) ? 0 : 1;

if (args is ["play-stories"])
{
    StoryWorker.Run();
    return 0;
}

if (args is ["device", .. var deviceArguments])
{
    Device.Run(deviceArguments);
    return 0;
}

// An empty command line passes, as Read then returns the defaults, and starts a full play.
if (Options.Read(args) is not { } options)
{
    Console.Error.WriteLine($"{Options.Help}\n\n{WeeksOptions.Help}\n\n{EconomyOptions.Help}\n\n{ProgressCommand.Help}");
    return 2;
}

// Must be set before any game or worker starts, as a process inherits the variables at its start.
// Null removes a variable, so that PlayedGame leaves the difficulty version or the elements alone.
Environment.SetEnvironmentVariable(PlayedGame.DifficultyVersionVariable, options.DDAVersion?.ToString());
Environment.SetEnvironmentVariable(PlayedGame.PlainBoardVariable, options.HasElements ? null : "1");
// The soak test goes first: if "--hasty" is given as well, it is ignored.
if (options.SoakTest > 0)
    return new SoakTest(options.Seed, options.SoakTest).Play() == 0 ? 0 : 1;

if (options.HastyActions > 0)
    return new HastyPlay(options.Seed, options.HastyActions).Play() == 0 ? 0 : 1;

var games = WorkerProcesses.PlayAll(options.Strategies, options);
if (options.ShowsEachLevel)
{
    foreach (var player in options.Strategies)
        Report.Write(player, games.FindAll(game => game.Strategy == player.Name));
}

LevelTable.Write(options.Strategies, games);
LevelTargets.Write(options.Strategies, games);
if (options.ComparesElements)
{
    // Must stay after the first PlayAll, whose games have the elements. The second run takes the
    // same options, including the seed, and differs only in this variable.
    Environment.SetEnvironmentVariable(PlayedGame.PlainBoardVariable, "1");
    ElementComparison.Write(options.Strategies, games, WorkerProcesses.PlayAll(options.Strategies, options));
}

return 0;
