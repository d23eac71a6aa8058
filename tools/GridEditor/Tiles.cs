using System.Globalization;

namespace GridEditor;

public enum TileTypes { Inside, Outside, Car, Obstacle, Exit }

public enum CarColors { Blue, Red, Purple, Orange }

/// <summary>One tile of a grid. Its code is "type,colour,locked", such as 2,1,1 for a locked red car.</summary>
public readonly record struct Tiles(TileTypes TileType, CarColors CarColor, bool HasLocked)
{
    /// <summary>Two characters: the tile, or a car's colour followed by * if it is locked.</summary>
    public string Symbol => TileType switch
    {
        TileTypes.Inside => ". ",
        TileTypes.Outside => "~ ",
        TileTypes.Car => $"{CarColor.ToString()[0]}{(HasLocked ? '*' : ' ')}",
        TileTypes.Obstacle => "# ",
        _ => "E ",
    };

    /// <exception cref="FormatException">The code is not a tile.</exception>
    public static Tiles FromCodeName(string code)
    {
        var numbers = code.Split(',').Select(static part => int.TryParse(part, CultureInfo.InvariantCulture, out var number) ? number : (int?)null);
        return numbers.ToArray() is [{ } type, { } color, { } locked] && Enum.IsDefined((TileTypes)type) && Enum.IsDefined((CarColors)color)
            ? new Tiles((TileTypes)type, (CarColors)color, locked != 0)
            : throw new FormatException($"'{code}' is not a tile code");
    }

    public string CreateCodeName() => $"{(int)TileType},{(int)CarColor},{(HasLocked ? 1 : 0)}";
}
