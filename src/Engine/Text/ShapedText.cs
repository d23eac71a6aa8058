/*
 * Cuts a text into runs that one shaping call can handle, and keeps their glyphs. The constructor
 * walks the characters, extends the current run while font, level, look and script allow it, and
 * otherwise passes it to Shape, which appends its glyphs to one shared list. Runs point into that
 * list by FirstGlyph and GlyphCount, while advances and isLetter are indexed by UTF-16 character.
 * All of this is filled during construction; the other public members only read it.
 */
using System.Globalization;
using System.Text;
using HarfBuzzSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Engine;

/// <summary>
/// A text shaped into glyphs at size 1, without line breaks. Shaping is the expensive step, so sizes and widths are tried on this result.
/// </summary>
sealed class ShapedText
{
    /// <summary>Ligatures are off, so that each character can be spaced, revealed and animated.</summary>
    static readonly Feature[] features = [new(Tag.Parse("liga"), 0), new(Tag.Parse("clig"), 0)];

    /// <summary>
    /// Created on first use in ShapeCharacters, since an initializer on a thread-static field would
    /// run for one thread only.
    /// </summary>
    [ThreadStatic]
    static Buffer? emptyBuffer;

    readonly List<ShapedRun> runs = [];
    readonly List<ShapedGlyph> glyphs = [];
    readonly float[] advances;
    readonly bool[] isLetter;

    public ShapedText(MarkedText text, string face, string language)
    {
        Text = text;
        var characters = text.Characters;
        advances = new float[characters.Length];
        isLetter = new bool[characters.Length];

        var levels = ReadingOrder.Levels(characters);
        var whole = Fonts.ForAll(characters, face, language);
        // Starts empty, so the first call of Shape returns at once, as does the last one if the
        // text is empty.
        var run = default(ShapedRun);
        var script = Script.Common;
        for (var at = 0; at < characters.Length;)
        {
            Rune.DecodeFromUtf16(characters.AsSpan(at), out var character, out var length);
            var font = whole ?? FontFor(character, characters, face, language, run.Font);
            var own = UnicodeFunctions.Default.GetScript(character.Value);
            var isShared = own == Script.Common || own == Script.Inherited;
            var next = new ShapedRun(font, text.Look(at), levels?[at] ?? 0, at, at + length);
            // Blanks, punctuation and marks are shared between scripts and join any run; the first
            // other character sets the run's script. In a Latin word, a comma, a blank and a
            // Cyrillic word, the comma and blank stay with the Latin run and the Cyrillic word
            // starts a new one.
            var fits = isShared || script == Script.Common || script == own;
            if (fits && at > 0 && run.GoesOnWith(next) && !IsAlone(characters[at]) && !IsAlone(characters[at - 1]))
            {
                run = run with { End = next.End };
            }
            else
            {
                Shape(run);
                run = next;
                script = Script.Common;
            }

            if (!isShared)
                script = own;

            at += length;
        }

        Shape(run);
    }

    public MarkedText Text { get; }

    public IReadOnlyList<ShapedRun> Runs => runs;

    /// <summary>The glyphs of a run in visual order.</summary>
    public ReadOnlySpan<ShapedGlyph> Glyphs(ShapedRun run) =>
        System.Runtime.InteropServices.CollectionsMarshal.AsSpan(glyphs).Slice(run.FirstGlyph, run.GlyphCount);

    /// <summary>The width that the character takes at a text size; marks and the second half of a pair take none.</summary>
    public float Advance(int index, float size, float spacing) =>
        advances[index] * Text.Look(index).SizeIn(size) + (isLetter[index] ? spacing : 0);

    /// <summary>True if a user-perceived character starts at this index.</summary>
    public bool IsLetter(int index) => isLetter[index];

    static GameFont FontFor(Rune character, string characters, string face, string language, GameFont? before)
    {
        // A mark or joiner stays in the font of the run before it if that font has it, as a change
        // of font would cut it off from its letter.
        var isSign = Rune.GetUnicodeCategory(character) is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark or UnicodeCategory.Format;
        return isSign && before is not null && before.Has(character) ? before : Fonts.ForOne(character, characters, face, language);
    }

    static bool IsAlone(char character) => char.IsControl(character) || character == TextLook.SpriteMarker;

    void Shape(ShapedRun run)
    {
        if (run.End == run.Start)
            return;

        run = run with { FirstGlyph = glyphs.Count };
        if (run.Look.Picture is { } picture)
            Add(new ShapedGlyph(0, run.Start, picture.Size.Width / picture.Size.Height * TextLayout.PictureHeight, 0, 0));
        else if (!char.IsControl(Text.Characters[run.Start]))
            ShapeCharacters(run);

        // A line break or other control character gets a run without glyphs, so the runs cover the
        // text without gaps.
        runs.Add(run with { GlyphCount = glyphs.Count - run.FirstGlyph });
    }

    void ShapeCharacters(ShapedRun run)
    {
        var buffer = emptyBuffer ??= new Buffer();
        buffer.ClearContents();
        // The whole text is passed along with the run's range, so HarfBuzz sees the neighbouring
        // letters for Arabic joining, and the clusters it returns are indexes into the whole text.
        buffer.AddUtf16(Text.Characters.AsSpan(), run.Start, run.End - run.Start);
        buffer.GuessSegmentProperties();
        buffer.Direction = run.Level % 2 == 0 ? Direction.LeftToRight : Direction.RightToLeft;
        var file = run.File;
        file.Shape(buffer, features);

        // Converts font units to size 1: with 1000 units per em and a rate of 1, an advance of 600
        // becomes 0.6. Y offsets are also negated below, as HarfBuzz counts upwards and the canvas
        // downwards.
        var unit = run.Font.Rate / file.UnitsPerEm;
        var infos = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        for (var i = 0; i < infos.Length; i++)
            Add(new((ushort)infos[i].Codepoint, (int)infos[i].Cluster, places[i].XAdvance * unit, places[i].XOffset * unit, -places[i].YOffset * unit));
    }

    void Add(ShapedGlyph glyph)
    {
        glyphs.Add(glyph);
        // Several glyphs may stand for one character, so their advances add up. A combining accent
        // shares the cluster of its letter, so its own index keeps width 0 and isLetter false.
        advances[glyph.Character] += glyph.Advance;
        isLetter[glyph.Character] = true;
    }
}

/// <summary>Characters that are shaped together: one font, one size, one direction.</summary>
readonly record struct ShapedRun(GameFont Font, TextLook Look, int Level, int Start, int End)
{
    public int FirstGlyph { get; init; }

    public int GlyphCount { get; init; }

    public FontFile File => (Look.IsBold ? Font.Bold : Font).File;

    /// <summary>
    /// The script isn't compared here; the constructor tracks it, since shared characters take on
    /// that of their run.
    /// </summary>
    public bool GoesOnWith(ShapedRun next) =>
        Font == next.Font && Level == next.Level && Look.HasShapeOf(next.Look);
}

/// <param name="Character">Index of the first character it stands for.</param>
readonly record struct ShapedGlyph(ushort Id, int Character, float Advance, float X, float Y);
