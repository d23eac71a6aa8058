using System.Text;

namespace Engine;

/// <summary>Finds the fonts for a text: one for the whole of it, if any font has all its characters.</summary>
static class Fonts
{
    static readonly GameFont[] text =
    [
        new("Nunito-ExtraBold", 1, new("Nunito-Black", 1)),
        Noto("SansSC"), Noto("SansTC"), Noto("SansJP"), Noto("SansKR"), Noto("SansArabic"), Noto("SansThai"), Noto("SansDevanagari"),
        new("NotoEmoji-Bold", 0.9f),
    ];

    static readonly GameFont[] name = [.. text.Select(font => font.Bold)];

    static readonly GameFont[] display = [new("LilitaOne", 1), new("Rubik-Black", 0.88f), .. name];

    /// <summary>The font that has every character of a text, or <c>null</c>.</summary>
    public static GameFont? ForAll(string characters, string face, string language)
    {
        foreach (var font in Candidates(characters, face, language))
        {
            if (HasAll(font, characters))
                return font;
        }

        return null;
    }

    /// <summary>The font for one character of a text that no font covers.</summary>
    public static GameFont ForOne(Rune character, string characters, string face, string language)
    {
        // The display face is never mixed with another face in one text.
        var able = Candidates(characters, face, language).Where(font => font != display[0] && font.Has(character)).ToArray();
        return able.FirstOrDefault(font => !IsNoto(font))
            ?? able.MaxBy(font => characters.EnumerateRunes().Count(font.Has))
            ?? SystemFonts.For(character)
            ?? text[0];
    }

    static IEnumerable<GameFont> Candidates(string characters, string face, string language)
    {
        var fonts = face switch
        {
            "display" when NeedsWideAlphabet(language) && characters.Count(char.IsLetter) > 1 => display[1..],
            "display" or "logo" => display,
            "text" => text,
            "name" => name,
            _ => throw new ArgumentException($"There is no face '{face}'"),
        };
        yield return fonts[0];

        var script = HanScript(characters, language);
        foreach (var font in fonts.Skip(1).OrderBy(font => IsNoto(font) ? font.Name.Contains(script) ? 1 : 2 : 0))
            yield return font;
    }

    /// <summary>The first display font lacks letters of these languages. All their words take the second, so that a screen has one look.</summary>
    static bool NeedsWideAlphabet(string language) => language is "tr" or "pl";

    /// <summary>Chinese, Japanese and Korean share characters, but not their shapes.</summary>
    static string HanScript(string characters, string language)
    {
        foreach (var character in characters)
        {
            if (character is >= '\u3040' and <= '\u30FF')
                return "SansJP";

            if (character is >= '\uAC00' and <= '\uD7A3')
                return "SansKR";
        }

        return language.ToLowerInvariant() switch
        {
            "ja" => "SansJP",
            "ko" => "SansKR",
            "zh" or "zh-hant" or "zh-tw" or "zh-hk" => "SansTC",
            _ => "SansSC",
        };
    }

    static bool HasAll(GameFont font, string characters)
    {
        foreach (var character in characters.EnumerateRunes())
        {
            if (!font.Has(character))
                return false;
        }

        return true;
    }

    static bool IsNoto(GameFont font) => font.Name.StartsWith("Noto", StringComparison.Ordinal);

    static GameFont Noto(string script) => new($"Noto{script}-Bold", 0.9f, new($"Noto{script}-Black", 0.9f));
}
