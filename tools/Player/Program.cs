using Player;

if (args is ["play", var mind, var first, var count, var levels])
{
    WorkerProcesses.Play(Strategy.Named(mind)!, int.Parse(first), int.Parse(count), int.Parse(levels));
    return 0;
}

if (Options.Read(args) is not { } options)
{
    Console.Error.WriteLine(Options.Help);
    return 2;
}

if (options.Evening > 0)
    return new Evening(options.Seed, options.Evening).Play() == 0 ? 0 : 1;

foreach (var player in options.Strategies)
    Report.Write(player, WorkerProcesses.Gather(player, options));

return 0;
