/*
 * Searches the font folders of several platforms for a character. The first request loads every
 * readable font there and keeps them all; each search then takes the first file in list order that
 * has the character.
 */
using System.Collections.Concurrent;
using System.Text;

namespace Engine;

/// <summary>The machine's own fonts, for the rare character in a player's name that none of ours has.</summary>
static class SystemFonts
{
    /// <summary>
    /// A miss is kept as null, so asking again for that character doesn't repeat the search.
    /// </summary>
    [KeepOnRestart]
    static readonly ConcurrentDictionary<Rune, GameFont?> found = [];

    static readonly Lazy<FontFile[]> files = new(() => [.. Folders().SelectMany(FontsIn).Select(TryLoad).OfType<FontFile>()]);

    public static GameFont? For(Rune character) => found.GetOrAdd(character, static wanted =>
        files.Value.FirstOrDefault(file => file.Has(wanted.Value)) is { } file ? new GameFont(file) : null);

    static IEnumerable<string> Folders() =>
    [
        "/usr/share/fonts", "/usr/local/share/fonts", "/System/Library/Fonts", "/Library/Fonts",
        Environment.GetFolderPath(Environment.SpecialFolder.Fonts),
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), ".fonts"),
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "fonts"),
    ];

    static IEnumerable<string> FontsIn(string folder)
    {
        if (!Directory.Exists(folder))
            return [];

        var options = new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true };
        // Paths with "Sans" come first within each folder, and the ordinal order keeps the choice
        // the same between runs.
        return Directory.EnumerateFiles(folder, "*", options)
            .Where(file => Path.GetExtension(file).ToLowerInvariant() is ".ttf" or ".otf" or ".ttc")
            .OrderByDescending(file => file.Contains("Sans")).ThenBy(file => file, StringComparer.Ordinal);
    }

    /// <summary>
    /// Gives null for a file that can't be read as a font, which OfType then drops, so one bad file
    /// doesn't end the scan.
    /// </summary>
    static FontFile? TryLoad(string path)
    {
        try
        {
            return new FontFile(path);
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }
}
