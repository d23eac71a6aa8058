/*
 * Picks a command from the arguments, starts a headless game with only the last of its scenes and
 * runs the command against the balance that game holds. The exit code is 0 on success, 1 if the
 * input or a file fails, with the last argument named in the message, and 2 with the help text if
 * the arguments match no command.
 */
using DifficultyTool;
using Newtonsoft.Json;
using Quenmarsh.Vellacor;

const string Help = """
    Works on the difficulty balance that the game is served. FOLDER is laid out like assets/data.

        convert FOLDER [OPTIONS.json]   makes chapters without rules from the checkpoints and the element tables
        import FOLDER DOCUMENT.json     makes data files from the authoring tool's document
        export DOCUMENT.json            writes the balance for the authoring tool; import reads another format
    """;

Action? command = args switch
{
    ["convert", var folder] => () => Commands.Convert(folder, null),
    ["convert", var folder, var options] => () => Commands.Convert(folder, options),
    ["import", var folder, var file] => () => Commands.Import(folder, file),
    ["export", var file] => () => Commands.Export(file),
    _ => null,
};
if (command is null)
{
    Console.Error.WriteLine(Help);
    return 2;
}

// The balances belong to a running game; the splash screen is skipped.
var definition = VellacorGame.Definition with { Scenes = [VellacorGame.Definition.Scenes[^1]] };
// Must exist before the command runs, because Commands gets its data from the game's singletons.
using var game = new HeadlessGame(new PreparedSave().ApplyTo(definition), new HeadlessHost());
try
{
    command();
    return 0;
}
catch (Exception error) when (error is InvalidDataException or JsonException or IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine($"{args[^1]}: {error.Message}");
    return 1;
}
