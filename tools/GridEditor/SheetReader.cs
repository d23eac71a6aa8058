using System.Text.Json;

namespace GridEditor;

/// <summary>Reads a grid from a spreadsheet service whose cells hold tile codes.</summary>
public sealed class SheetReader(HttpClient client, string baseAddress, string key)
{
    /// <summary>The address holds the key, so it appears in no message.</summary>
    public async Task<LevelData> ReadSheet(string sheetId, string sheetName)
    {
        var address = $"{baseAddress.TrimEnd('/')}/{Segment(sheetId)}/values/{Segment(sheetName)}?alt=json&key={Uri.EscapeDataString(key)}";
        return Parse(await client.GetStringAsync(address));
    }

    static LevelData Parse(string json)
    {
        var rows = JsonSerializer.Deserialize<Sheet>(json, JsonSerializerOptions.Web)?.Values;
        if (rows is not [{ } first, ..] || rows.Any(row => row?.Length != first.Length))
            throw new FormatException("The sheet is empty or its rows differ in length");

        var level = new LevelData(first.Length, rows.Length, string.Join('/', rows.SelectMany(static row => row)));
        level.ReadTiles();
        return level;
    }

    /// <summary>Escaping leaves dots alone, and ".." would climb the path.</summary>
    static string Segment(string text) =>
        text is "" or "." or ".." ? throw new FormatException($"'{text}' is not a sheet id or name") : Uri.EscapeDataString(text);

    sealed record Sheet(string[][]? Values);
}
