using Desktop;
using Quenmarsh.Vellacor;

if (!Options.TryRead(args, out var options, out var error))
{
    Console.Error.WriteLine(error);
    Console.Error.WriteLine(Options.Help);
    return 2;
}

var settings = new WindowSettings("Vellacor")
{
    DataFolder = options.DataFolder,
    UtcAtStart = options.Clock,
    Seed = options.Seed,
    IsDeveloper = options.IsDeveloper,
    Size = options.Size,
    Icon = new CoinArt(7, 64),
};
return WindowProgram.Run(VellacorGame.Definition, settings) ? 0 : 1;
