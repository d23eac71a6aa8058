/*
 * Gives each character of a text a direction level, and puts runs with such levels into the order
 * in which they are drawn. Levels handles each paragraph alone through Resolve, which sorts the
 * characters into kinds and then rewrites these in place: digits first, brackets next, neutrals
 * last. Each step relies on the one before: after the digits only Left, Right, the two digit kinds
 * and Neutral remain, and after the neutrals no Neutral does. Arrange works on runs whose levels
 * the caller supplies.
 */
using System.Globalization;
using System.Text;
using HarfBuzzSharp;

namespace Engine;

/// <summary>The Unicode bidirectional algorithm, without control characters, for lines with Arabic or Hebrew.</summary>
static class ReadingOrder
{
    enum Kind : byte
    {
        Left,
        Right,
        ArabicLetter,
        Digit,
        ArabicDigit,
        DigitSign,
        DigitSeparator,
        DigitUnit,
        Mark,
        Neutral,
    }

    const string Brackets = "()[]{}";

    /// <summary>Each character's level: odd ones read from right to left. <c>null</c> if the whole text reads from left to right.</summary>
    public static byte[]? Levels(string text)
    {
        if (!HasRightToLeft(text))
            return null;

        var levels = new byte[text.Length];
        for (var start = 0; start < text.Length;)
        {
            // The newline belongs to the paragraph it ends, and each paragraph finds its own base
            // direction.
            var end = text.IndexOf('\n', start);
            end = end < 0 ? text.Length : end + 1;
            Resolve(text.AsSpan(start, end - start), levels.AsSpan(start));
            start = end;
        }

        return levels;
    }

    /// <summary>Reorders the runs of a line from logical to visual order.</summary>
    public static void Arrange<T>(List<T> stretches, Func<T, int> level)
    {
        // Max would throw on an empty list.
        if (stretches.Count == 0)
            return;

        // The highest level is turned first. For A, B, C with levels 1, 2, 2 the round for 2 gives
        // A, C, B and the round for 1 gives B, C, A, so B and C keep their left-to-right order
        // within a right-to-left line.
        for (var turned = stretches.Max(level); turned > 0; turned--)
        {
            for (var first = 0; first < stretches.Count; first++)
            {
                var last = first;
                while (last < stretches.Count && level(stretches[last]) >= turned)
                    last++;

                if (last > first)
                {
                    stretches.Reverse(first, last - first);
                    first = last;
                }
            }
        }
    }

    static bool HasRightToLeft(string text)
    {
        foreach (var character in text)
        {
            if (character is >= '\u0590' and <= '\u08FF' or >= '\uFB1D' and <= '\uFDFF' or >= '\uFE70' and <= '\uFEFC')
                return true;
        }

        return false;
    }

    static void Resolve(ReadOnlySpan<char> text, Span<byte> levels)
    {
        Span<Kind> kinds = text.Length <= 256 ? stackalloc Kind[text.Length] : new Kind[text.Length];
        Classify(text, kinds);
        // The first strong character sets the base direction. Digits and signs don't count, and a
        // paragraph without a strong character reads from left to right.
        var first = kinds.IndexOfAny(Kind.Left, Kind.Right, Kind.ArabicLetter);
        var whole = first >= 0 && kinds[first] != Kind.Left ? Kind.Right : Kind.Left;

        ResolveDigits(kinds, whole);
        ResolveBrackets(text, kinds, whole);
        ResolveNeutrals(kinds, whole);
        for (var i = 0; i < kinds.Length; i++)
        {
            // Digits that follow left-to-right letters have become Left by now; the others get 2,
            // even in a left-to-right paragraph.
            levels[i] = (whole, kinds[i]) switch
            {
                (Kind.Left, Kind.Left) => 0,
                (_, Kind.Right) => 1,
                _ => 2,
            };
        }
    }

    static void Classify(ReadOnlySpan<char> text, Span<Kind> kinds)
    {
        for (var i = 0; i < text.Length;)
        {
            Rune.DecodeFromUtf16(text[i..], out var character, out var length);
            // Both halves of a surrogate pair get the same kind, which keeps kinds aligned with
            // the UTF-16 text.
            kinds.Slice(i, length).Fill(KindOf(character));
            i += length;
        }
    }

    static Kind KindOf(Rune character) => character.Value switch
    {
        (>= '0' and <= '9') or (>= 0x6F0 and <= 0x6F9) => Kind.Digit,
        (>= 0x660 and <= 0x669) or 0x66B or 0x66C => Kind.ArabicDigit,
        '+' or '-' => Kind.DigitSign,
        '.' or ',' or ':' or '/' or 0xA0 or 0x202F => Kind.DigitSeparator,
        '%' or '#' or '°' => Kind.DigitUnit,
        0x200E => Kind.Left,
        0x200F => Kind.Right,
        _ => KindOf(character, Rune.GetUnicodeCategory(character)),
    };

    static Kind KindOf(Rune character, UnicodeCategory category)
    {
        if (category is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark)
            return Kind.Mark;

        if (category == UnicodeCategory.CurrencySymbol)
            return Kind.DigitUnit;

        if (!Rune.IsLetterOrDigit(character) && category != UnicodeCategory.SpacingCombiningMark)
            return Kind.Neutral;

        var script = UnicodeFunctions.Default.GetScript(character.Value);
        if (script.HorizontalDirection != Direction.RightToLeft)
            return Kind.Left;

        // Arabic letters are kept apart from Right because ResolveDigits treats the digits after
        // them differently.
        return script == Script.Arabic || script == Script.Syriac || script == Script.Thaana ? Kind.ArabicLetter : Kind.Right;
    }

    /// <summary>Numbers keep their signs, separators and units; what is left of these becomes neutral.</summary>
    static void ResolveDigits(Span<Kind> kinds, Kind whole)
    {
        // Marks copy the kind before them. Digits after an Arabic letter become ArabicDigit, which
        // takes no signs or units: "1-2" stays one number after Hebrew, but after Arabic the sign
        // turns neutral and the parts 1 and 2 run from right to left.
        var before = whole;
        var strong = whole;
        for (var i = 0; i < kinds.Length; i++)
        {
            if (kinds[i] == Kind.Mark)
                kinds[i] = before;
            else if (kinds[i] == Kind.Digit && strong == Kind.ArabicLetter)
                kinds[i] = Kind.ArabicDigit;
            else if (kinds[i] is Kind.Left or Kind.Right or Kind.ArabicLetter)
                strong = kinds[i];

            before = kinds[i];
        }

        // A single separator between two digits of the same kind joins them, as in "1,5". In
        // "1,,5" neither comma has digits on both sides. The first and last characters lack a
        // neighbour and are left out.
        for (var i = 1; i < kinds.Length - 1; i++)
        {
            var joins = kinds[i] == Kind.DigitSeparator || (kinds[i] == Kind.DigitSign && kinds[i - 1] == Kind.Digit);
            if (joins && kinds[i - 1] == kinds[i + 1] && kinds[i - 1] is Kind.Digit or Kind.ArabicDigit)
                kinds[i] = kinds[i - 1];
        }

        // Reading the neighbour that was just changed lets a chain of units join the number: "5%%"
        // going forward here, "$$5" going backward below.
        for (var i = 1; i < kinds.Length; i++)
        {
            if (kinds[i] == Kind.DigitUnit && kinds[i - 1] == Kind.Digit)
                kinds[i] = Kind.Digit;
        }

        for (var i = kinds.Length - 2; i >= 0; i--)
        {
            if (kinds[i] == Kind.DigitUnit && kinds[i + 1] == Kind.Digit)
                kinds[i] = Kind.Digit;
        }

        // Digits after left-to-right text become Left here, or ResolveNeutrals would count them as
        // right to left. ArabicLetter can be given up only now, as the first pass needs it.
        strong = whole;
        for (var i = 0; i < kinds.Length; i++)
        {
            if (kinds[i] == Kind.ArabicLetter)
                kinds[i] = Kind.Right;
            else if (kinds[i] is Kind.DigitSign or Kind.DigitSeparator or Kind.DigitUnit)
                kinds[i] = Kind.Neutral;
            else if (kinds[i] == Kind.Digit && strong == Kind.Left)
                kinds[i] = Kind.Left;

            if (kinds[i] is Kind.Left or Kind.Right)
                strong = kinds[i];
        }
    }

    /// <summary>Both brackets of a pair get one direction: the base direction if it occurs inside, otherwise that of the content.</summary>
    static void ResolveBrackets(ReadOnlySpan<char> text, Span<Kind> kinds, Kind whole)
    {
        var open = new Stack<int>();
        for (var i = 0; i < text.Length; i++)
        {
            var bracket = Brackets.IndexOf(text[i]);
            if (bracket < 0 || kinds[i] != Kind.Neutral)
                continue;

            if (bracket % 2 == 0)
            {
                open.Push(i);
                continue;
            }

            // Openers popped on the way are dropped: in "([)" the round pair is found and the
            // square bracket stays unpaired. Inner pairs close first, so an outer pair sees the
            // direction they were given.
            while (open.TryPop(out var start))
            {
                if (text[start] != Brackets[bracket - 1])
                    continue;

                ResolvePair(kinds, start, i, whole);
                break;
            }
        }
    }

    /// <summary>
    /// Content that runs only against the base direction doesn't decide alone: the brackets then
    /// take the direction last seen before them. In a left-to-right paragraph, brackets around
    /// Hebrew become Left after an English word and Right after a Hebrew one. Without directed
    /// content they stay neutral for ResolveNeutrals.
    /// </summary>
    static void ResolvePair(Span<Kind> kinds, int start, int end, Kind whole)
    {
        var against = whole == Kind.Left ? Kind.Right : Kind.Left;
        var inside = Directions(kinds[(start + 1)..end]);
        if (inside.Contains(whole))
            kinds[start] = kinds[end] = whole;
        else if (inside.Contains(against))
            kinds[start] = kinds[end] = Directions(kinds[..start]) is [.., var before] ? before : whole;
    }

    /// <summary>Digits count as right to left here, as they do everywhere beside Arabic.</summary>
    static List<Kind> Directions(ReadOnlySpan<Kind> kinds)
    {
        var directions = new List<Kind>();
        foreach (var kind in kinds)
        {
            if (kind != Kind.Neutral)
                directions.Add(kind == Kind.Left ? Kind.Left : Kind.Right);
        }

        return directions;
    }

    /// <summary>Neutrals between two equal directions take that direction; the rest take the base direction.</summary>
    static void ResolveNeutrals(Span<Kind> kinds, Kind whole)
    {
        // The start and the end of the paragraph count as the base direction.
        var before = whole;
        for (var i = 0; i < kinds.Length; i++)
        {
            if (kinds[i] != Kind.Neutral)
            {
                before = kinds[i] == Kind.Left ? Kind.Left : Kind.Right;
                continue;
            }

            var length = kinds[i..].IndexOfAnyExcept(Kind.Neutral);
            var after = length < 0 ? whole : kinds[i + length] == Kind.Left ? Kind.Left : Kind.Right;
            var end = length < 0 ? kinds.Length : i + length;
            kinds[i..end].Fill(before == after ? before : whole);
            i = end - 1;
        }
    }
}
