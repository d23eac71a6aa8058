using System.Text;

namespace Engine;

/// <summary>Finds the font for a text. Fonts come from files only and are loaded at first use.</summary>
static class Fonts
{
    static readonly Dictionary<string, FontFile> loaded = [];

    /// <summary>The font for the whole text, and the rate at which it is set to look as large as the others.</summary>
    public static (FontFile Font, float Rate) For(string face, string text)
    {
        var own = Load(face switch
        {
            "display" => "LilitaOne",
            "text" => "Nunito-ExtraBold",
            "name" => "Nunito-Black",
            _ => throw new ArgumentException($"There is no face \"{face}\""),
        });
        return text.EnumerateRunes().All(rune => own.Has(rune.Value) || Rune.IsControl(rune)) ? (own, 1) : (Load("Rubik-Black"), 0.88f);
    }

    static FontFile Load(string name)
    {
        if (!loaded.TryGetValue(name, out var font))
            loaded[name] = font = new FontFile(AssetFiles.Find($"fonts/{name}.ttf"));

        return font;
    }
}
