using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>A font as the game uses it, loaded when first needed.</summary>
/// <param name="rate">A size factor that makes it look as large as the other fonts.</param>
/// <param name="bold">The font used for bold text.</param>
sealed class GameFont(string name, float rate, GameFont? bold = null)
{
    FontFile? file;

    public GameFont(FontFile file) : this("", 1) => this.file = file;

    public string Name => name;

    public float Rate => rate;

    public GameFont Bold => bold ?? this;

    public FontFile File => file ??= Load(AssetFiles.Find($"fonts/{name}.ttf"));

    /// <summary>Can it show this character? Blanks and invisible signs need no glyph.</summary>
    public bool Has(Rune character) => File.Has(character.Value) || IsInkless(character);

    static FontFile Load(string path)
    {
        try
        {
            return new FontFile(path);
        }
        catch (InvalidDataException error)
        {
            Log.Error($"Using a fallback font: {error.Message}");
            return FontFile.Blank;
        }
    }

    static bool IsInkless(Rune character) =>
        character.Value is >= 0xFE00 and <= 0xFE0F or TextLook.SpriteMarker || Rune.GetUnicodeCategory(character)
            is UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.SpaceSeparator or UnicodeCategory.LineSeparator;
}
