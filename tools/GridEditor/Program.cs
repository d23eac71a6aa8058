/*
 * Runs one command from the arguments against the level folder, which is relative to the working
 * directory. Each command that succeeds yields a level number, and that level is then loaded from
 * disk and drawn, so the output shows what was really stored. Expected failures end as one line on
 * the error stream.
 */
using System.Globalization;
using System.Text.Json;
using GridEditor;

const string Usage = """
    Edits the grid levels in ./LevelScriptable.
      new COLUMNS ROWS            saves an empty grid as a new level
      show LEVEL                  prints a level
      set LEVEL COLUMN ROW CODE   changes a tile, counted from 0; CODE is type,colour,locked
      sheet ID NAME [LEVEL]       reads a spreadsheet into a new level, or over LEVEL;
                                  needs the variables SHEETS_ADDRESS and SHEETS_API_KEY
    Types: 0 inside, 1 outside, 2 car, 3 obstacle, 4 exit. Colours: 0 blue, 1 red, 2 purple, 3 orange.
    """;

var levels = new LevelFolder("LevelScriptable");
try
{
    // Stays null only when no pattern fits, which prints the usage. Arguments are evaluated from
    // left to right, so a bad LEVEL fails before the sheet is requested.
    int? shown = args switch
    {
        ["new", var columns, var rows] => levels.SaveLevel(LevelData.CreateLevel(Number(columns), Number(rows))),
        ["show", var level] => Number(level),
        ["set", var level, var column, var row, var code] =>
            Replace(Number(level), levels.Load(Number(level)).WithTile(Number(column), Number(row), Tiles.FromCodeName(code))),
        ["sheet", var id, var name] => levels.SaveLevel(await ReadSheet(id, name)),
        ["sheet", var id, var name, var level] => Replace(Number(level), await ReadSheet(id, name)),
        _ => null,
    };
    Console.WriteLine(shown is { } number ? $"Level-{number}\n{levels.Load(number).Draw()}" : Usage);
    // Exit codes are 0 for success, 1 for a reported error and 2 for an unknown command.
    return shown is null ? 2 : 0;
}
catch (Exception error) when (error is FormatException or OverflowException or JsonException or IOException or UnauthorizedAccessException
    or HttpRequestException or TaskCanceledException or InvalidOperationException)
{
    Console.Error.WriteLine($"ERROR: {error.Message}");
    return 1;
}

int Replace(int number, LevelData level)
{
    levels.OverrideLevel(number, level);
    return number;
}

static async Task<LevelData> ReadSheet(string id, string name)
{
    using var client = new HttpClient();
    var level = await new SheetReader(client, Setting("SHEETS_ADDRESS"), Setting("SHEETS_API_KEY")).ReadSheet(id, name);
    Console.WriteLine($"{level.VerticalTileCount}  {level.HorizontalTileCount}");
    return level;
}

static string Setting(string name) => Environment.GetEnvironmentVariable(name) ?? throw new InvalidOperationException($"{name} is not set");

// Throws FormatException or OverflowException on bad text, both of which the handler above
// reports.
static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
