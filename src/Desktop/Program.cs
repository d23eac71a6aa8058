/*
 * Turns the command line into window settings and a game definition, runs the game and returns the
 * exit code: 0 for help or success, 1 if the run reports failure, 2 for bad options.
 */
using Desktop;
using Quenmarsh.Vellacor;

ParentConsole.Join();
// Has to come before TryRead, which would reject both words as unknown.
if (args.Any(static argument => argument is "--help" or "-h"))
{
    Console.WriteLine(Options.Help);
    return 0;
}

if (!Options.TryRead(args, out var options, out var error))
{
    Console.Error.WriteLine(error);
    Console.Error.WriteLine(Options.Help);
    return 2;
}

var settings = new WindowSettings("Vellacor")
{
    DataFolder = options.DataFolder,
    CloudFolder = options.CloudFolder,
    UtcAtStart = options.Clock,
    Seed = options.Seed,
    IsDeveloper = options.IsDeveloper,
    Size = options.Size,
    Icon = new CoinArt(7, 64),
};
var game = options.Player?.ApplyTo(VellacorGame.Definition) ?? VellacorGame.Definition;
return WindowProgram.Run(options.Config?.ApplyTo(game) ?? game, settings) ? 0 : 1;
