namespace GridEditor;

/// <summary>A grid level as it is stored.</summary>
/// <param name="LevelCodeNames">The tile codes, row by row from the top, joined by "/".</param>
public sealed record LevelData(int HorizontalTileCount, int VerticalTileCount, string LevelCodeNames)
{
    const int MaxSide = 100;

    public static LevelData CreateLevel(int columns, int rows)
    {
        CheckSize(columns, rows);
        return From(columns, rows, new Tiles[columns * rows]);
    }

    /// <exception cref="FormatException">The size or a code is wrong.</exception>
    public Tiles[] ReadTiles()
    {
        CheckSize(HorizontalTileCount, VerticalTileCount);
        var codes = (LevelCodeNames ?? "").Split('/');
        return codes.Length == HorizontalTileCount * VerticalTileCount
            ? [.. codes.Select(Tiles.FromCodeName)]
            : throw new FormatException($"{codes.Length} codes don't fill {HorizontalTileCount} x {VerticalTileCount} tiles");
    }

    /// <summary>Column and row count from 0, at the top left.</summary>
    public LevelData WithTile(int column, int row, Tiles tile)
    {
        if (column < 0 || column >= HorizontalTileCount || row < 0 || row >= VerticalTileCount)
            throw new FormatException($"Column {column}, row {row} is outside the grid");

        var tiles = ReadTiles();
        tiles[row * HorizontalTileCount + column] = tile;
        return From(HorizontalTileCount, VerticalTileCount, tiles);
    }

    public string Draw() =>
        string.Join('\n', ReadTiles().Chunk(HorizontalTileCount).Select(static row => string.Join(' ', row.Select(static tile => tile.Symbol)).TrimEnd()));

    static LevelData From(int columns, int rows, Tiles[] tiles) => new(columns, rows, string.Join('/', tiles.Select(static tile => tile.CreateCodeName())));

    static void CheckSize(int columns, int rows)
    {
        if (columns is < 1 or > MaxSide || rows is < 1 or > MaxSide)
            throw new FormatException($"A grid has 1 to {MaxSide} columns and rows");
    }
}
