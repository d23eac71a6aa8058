using System.Text.Json;

namespace GridEditor;

/// <summary>The numbered level files of one folder.</summary>
public sealed class LevelFolder(string folder)
{
    public LevelData Load(int number) =>
        JsonSerializer.Deserialize<LevelData>(File.ReadAllText(PathOf(number))) ?? throw new FormatException($"Level {number} is empty");

    /// <summary>Stores a new level and returns its number. Never replaces a file, also when the numbers have gaps.</summary>
    public int SaveLevel(LevelData level)
    {
        var number = Directory.CreateDirectory(folder).GetFiles("Level-*.json").Length + 1;
        while (File.Exists(PathOf(number)))
            number++;

        OverrideLevel(number, level);
        return number;
    }

    /// <summary>Checks every code before the old file is replaced.</summary>
    public void OverrideLevel(int number, LevelData level)
    {
        level.ReadTiles();
        var temporary = PathOf(number) + ".tmp";
        File.WriteAllText(temporary, JsonSerializer.Serialize(level));
        File.Move(temporary, PathOf(number), overwrite: true);
    }

    string PathOf(int number) => Path.Combine(folder, $"Level-{number}.json");
}
