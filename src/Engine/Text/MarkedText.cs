/*
 * Splits a tagged string into plain characters and a parallel list with one look for each UTF-16
 * unit. Read walks the regex matches in order and hands a Reader the text between them, which gets
 * the look in force, and then the tag, which may change that look for what follows. Whatever the
 * Reader adds must grow both lists by the same count, or Look would answer for the wrong
 * character. Finish copies both into the result.
 */
using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Engine;

/// <summary>A text with its tags parsed: the visible characters and the format of each.</summary>
sealed partial class MarkedText(string characters, TextLook[]? looks = null)
{
    public string Characters => characters;

    public TextLook Look(int index) => looks?[index] ?? TextLook.Plain;

    /// <summary>The beginning of the text, followed by dots.</summary>
    public MarkedText Shorten(int length) =>
        new(characters[..length].TrimEnd() + "…", looks is null || length == 0 ? null : [.. looks[..(characters[..length].TrimEnd().Length)], looks[length - 1]]);

    /// <summary>Parses the tags. Unknown tags stay in the text.</summary>
    public static MarkedText Read(string text)
    {
        if (!text.Contains('<'))
            return new(text);

        var reader = new Reader();
        var at = 0;
        foreach (Match tag in Tag().Matches(text))
        {
            reader.Add(text.AsSpan(at, tag.Index - at));
            if (!reader.ApplyTag(tag.Groups["name"].Value.ToLowerInvariant(), tag.Groups["value"].Value))
                reader.Add(tag.ValueSpan);

            at = tag.Index + tag.Length;
        }

        // Adds the text after the last tag. Without any match this is the whole text, as in "a <
        // b".
        reader.Add(text.AsSpan(at));
        return reader.Finish();
    }

    [GeneratedRegex("""<(?<name>/?[a-zA-Z]+)(?:[= ](?<value>[^<>]*))?>""")]
    private static partial Regex Tag();

    /// <summary>
    /// The name runs to the next quote or, if there is none, to the end of the value, blanks
    /// included.
    /// </summary>
    [GeneratedRegex("""(?:^|\s)name="?(?<name>[^"]*)""")]
    private static partial Regex PictureName();

    /// <summary>Each kind of tag has its own stack, so tags may overlap.</summary>
    sealed class Reader
    {
        readonly StringBuilder characters = new();
        readonly List<TextLook> looks = [];
        readonly Stack<SKColor> colors = [];
        readonly Stack<(float Size, bool IsFixed)> sizes = [];
        /// <summary>
        /// Counts open tags, so an inner closing tag doesn't end an outer one.
        /// </summary>
        int bold;
        int together;
        TextLook look = TextLook.Plain;

        public void Add(ReadOnlySpan<char> text)
        {
            characters.Append(text);
            looks.AddRange(Enumerable.Repeat(look, text.Length));
        }

        public MarkedText Finish() => new(characters.ToString(), [.. looks]);

        /// <summary>False if this is no tag.</summary>
        public bool ApplyTag(string name, string value)
        {
            var quoted = value.Trim('"');
            // A guard that fails sends the tag to the default case, so a colour or size that can't
            // be read stays visible in the text. A closing tag with nothing open is swallowed
            // without effect.
            switch (name)
            {
                case "b":
                    bold++;
                    break;
                case "/b":
                    bold = Math.Max(0, bold - 1);
                    break;
                case "nobr":
                    together++;
                    break;
                case "/nobr":
                    together = Math.Max(0, together - 1);
                    break;
                case "color" when TryColor(quoted, out var color):
                    colors.Push(color);
                    break;
                case "/color":
                    colors.TryPop(out _);
                    break;
                case "size" when TrySize(quoted, out var size):
                    sizes.Push(size);
                    break;
                case "/size":
                    sizes.TryPop(out _);
                    break;
                case "br":
                    Add("\n");
                    break;
                case "sprite":
                    AddPicture(value);
                    break;
                default:
                    return false;
            }

            // Rebuilt after each accepted tag, so text already added keeps its old look. With no
            // size open, TryPeek leaves set at its default, which makes the size 1 and not fixed.
            look = new TextLook
            {
                IsBold = bold > 0,
                StaysTogether = together > 0,
                Color = colors.TryPeek(out var shown) ? shown : null,
                Size = sizes.TryPeek(out var set) ? set.Size : 1,
                IsFixedSize = set.IsFixed,
            };
            return true;
        }

        void AddPicture(string value)
        {
            var name = PictureName().Match(value).Groups["name"].Value;
            if (TextSettings.Current.FindPicture(name) is not { } picture)
            {
                // ApplyTag still returns true after this, so the tag vanishes from the text
                // instead of showing.
                Log.Warning($"A text asks for the picture '{name}', which doesn't exist");
                return;
            }

            characters.Append(TextLook.SpriteMarker);
            looks.Add(look with { Picture = picture });
        }

        static bool TrySize(string value, out (float Size, bool IsFixed) size)
        {
            // "50%" gives (0.5, false), a share, and "24" gives (24, true), a fixed size. Zero,
            // negative and unreadable numbers are refused.
            var isShare = value.EndsWith('%');
            var isNumber = float.TryParse(value.TrimEnd('%'), NumberStyles.Float, CultureInfo.InvariantCulture, out var number);
            size = isShare ? (number / 100, false) : (number, true);
            return isNumber && number > 0;
        }

        static bool TryColor(string value, out SKColor color)
        {
            if (value.StartsWith('#'))
                return TryDigits(value.AsSpan(1), out color);

            // FromName doesn't throw on an unknown name, but returns a colour for which
            // IsKnownColor is false.
            var named = System.Drawing.Color.FromName(value);
            color = new SKColor(named.R, named.G, named.B);
            return named.IsKnownColor;
        }

        /// <summary>RRGGBB or RRGGBBAA.</summary>
        static bool TryDigits(ReadOnlySpan<char> digits, out SKColor color)
        {
            var isNumber = uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var number);
            if (digits.Length == 6)
                number = (number << 8) | 0xFF;

            // Both lengths are RRGGBBAA by now, while SKColor wants AARRGGBB: "FF8000" has become
            // FF8000FF and turns into FFFF8000, and "FF800080" turns into 80FF8000.
            color = new SKColor((number >> 8) | (number << 24));
            return isNumber && digits.Length is 6 or 8;
        }
    }
}
