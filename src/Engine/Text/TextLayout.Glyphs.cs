/*
 * Turns the lines of a laid-out text into positioned glyphs, and those into what gets measured and
 * drawn. PlaceGlyphs walks the lines, and PlaceLine gives each glyph a place relative to its
 * line's left end and baseline. From these glyphs MakeLetters merges one box per character, while
 * MakePieces groups neighbours into text blobs or single pictures. Both add the line's Left and
 * Baseline, so the lines must have their final places before.
 */
namespace Engine;

partial class TextLayout
{
    Letter[] MakeLetters()
    {
        var made = new List<Letter>();
        foreach (var glyph in PlaceGlyphs())
        {
            var line = lines[glyph.Line];
            var ink = glyph.Ink();
            // Empty ink is not shifted, so that a blank stays recognisable as empty.
            if (!ink.IsEmpty)
                ink.Offset(line.Left + glyph.X, line.Baseline + glyph.Y);

            // One character may have several glyphs, such as a letter and its accent. Their ink is
            // united, so each Index occurs once.
            var known = made.FindLastIndex(letter => letter.Index == glyph.Character);
            if (known < 0)
                made.Add(new Letter(glyph.Character, glyph.Line, ink, line.Baseline));
            else if (!ink.IsEmpty)
                made[known] = made[known] with { Bounds = made[known].IsVisible ? SKRect.Union(made[known].Bounds, ink) : ink };
        }

        // Glyphs come in visual order, which differs from character order in right-to-left text.
        made.Sort((one, other) => one.Index.CompareTo(other.Index));
        return [.. made];
    }

    Piece[] MakePieces(bool byLetter)
    {
        var made = new List<Piece>();
        // ToDictionary throws on a repeated Index, so this needs letters that are merged by
        // character.
        var letterOf = byLetter ? Letters.ToDictionary(letter => letter.Index) : [];
        var glyphs = PlaceGlyphs();
        for (var start = 0; start < glyphs.Count;)
        {
            var first = glyphs[start];
            var end = start + 1;
            while (end < glyphs.Count && GoTogether(first, glyphs[end], byLetter))
                end++;

            var line = lines[first.Line];
            Letter? letter = byLetter ? letterOf[first.Character] : null;
            var isPicture = first.Look.Picture is not null;
            var blob = isPicture ? null : MakeBlob(glyphs.GetRange(start, end - start));
            // Positions inside a blob already count from the line's left end, so only a picture
            // adds its own X.
            if (blob is not null || isPicture)
                made.Add(new Piece(blob, first.Look.Picture, first.Look.Color, line.Left + (isPicture ? first.X : 0), line.Baseline, first.Size, letter));

            start = end;
        }

        return [.. made];
    }

    /// <summary>
    /// Font and size are not compared, because MakeBlob splits those into runs. A picture stands
    /// alone in its piece.
    /// </summary>
    static bool GoTogether(PlacedGlyph one, PlacedGlyph other, bool byLetter) =>
        one.Line == other.Line && one.Look.Color == other.Look.Color && one.Look.Picture is null && other.Look.Picture is null
        && (!byLetter || one.Character == other.Character);

    static SKTextBlob? MakeBlob(List<PlacedGlyph> glyphs)
    {
        using var builder = new SKTextBlobBuilder();
        for (var start = 0; start < glyphs.Count;)
        {
            var first = glyphs[start];
            var end = start + 1;
            while (end < glyphs.Count && glyphs[end].File == first.File && glyphs[end].Size == first.Size)
                end++;

            // A run has a single font, hence the grouping by file and size.
            using var font = new SKFont(first.File.Typeface, first.Size) { Subpixel = true, Hinting = SKFontHinting.None, BaselineSnap = first.Size < LargeSize };
            var run = builder.AllocatePositionedRun(font, end - start);
            for (var i = start; i < end; i++)
            {
                run.Glyphs[i - start] = glyphs[i].Id;
                run.Positions[i - start] = new(glyphs[i].X, glyphs[i].Y);
            }

            start = end;
        }

        return builder.Build();
    }

    /// <summary>All glyphs, line by line, in visual order.</summary>
    List<PlacedGlyph> PlaceGlyphs()
    {
        var placed = new List<PlacedGlyph>(Characters.Length);
        var stretches = new List<(ShapedRun Run, int Start, int End)>();
        for (var i = 0; i < lines.Count; i++)
        {
            var (start, end) = (lines[i].Start, lines[i].End);
            stretches.Clear();
            foreach (var run in shaped.Runs)
            {
                if (run.Start < end && run.End > start)
                    stretches.Add((run, Math.Max(start, run.Start), Math.Min(end, run.End)));
            }

            ReadingOrder.Arrange(stretches, stretch => stretch.Run.Level);
            PlaceLine(i, stretches, placed);
        }

        return placed;
    }

    void PlaceLine(int line, List<(ShapedRun Run, int Start, int End)> stretches, List<PlacedGlyph> placed)
    {
        var x = 0f;
        var spacing = Style.Spacing * StyleScale;
        foreach (var (run, start, end) in stretches)
        {
            var size = run.Look.SizeIn(Size);
            var letter = -1;
            foreach (var glyph in shaped.Glyphs(run))
            {
                if (glyph.Character < start || glyph.Character >= end)
                    continue;

                // Spacing goes between characters, not between glyphs of one character. With
                // spacing 1, a character of two glyphs (advances 10 and 2) and one of 8 are placed
                // at 0, 10 and 13, and x ends at 22.
                if (letter >= 0 && letter != glyph.Character)
                    x += spacing;

                letter = glyph.Character;
                // Read per character, so that a colour change within a run is kept.
                var look = shaped.Text.Look(glyph.Character);
                placed.Add(new(glyph.Id, run, size, glyph.Character, line, x + glyph.X * size, glyph.Y * size, look));
                x += glyph.Advance * size;
            }

            if (letter >= 0)
                x += spacing;
        }
    }

    /// <param name="TextSize">The requested size, before the font's own scale.</param>
    /// <param name="X">From the beginning of its line.</param>
    /// <param name="Y">From the baseline, downwards.</param>
    readonly record struct PlacedGlyph(ushort Id, ShapedRun Run, float TextSize, int Character, int Line, float X, float Y, TextLook Look)
    {
        public FontFile File => Run.File;

        public float Size => Look.Picture is null ? TextSize * Run.Font.Rate : TextSize;

        /// <summary>
        /// Relative to the glyph's own origin, without X and Y. A picture keeps its proportions and
        /// is centred on half the capital height: at TextSize 100 it is 115 high, from -92.7 to
        /// 22.3.
        /// </summary>
        public SKRect Ink()
        {
            if (Look.Picture is { } picture)
            {
                var height = TextSize * PictureHeight;
                return SKRect.Create(0, -HalfCapital * TextSize - height / 2, height * picture.Size.Width / picture.Size.Height, height);
            }

            var ink = File.Ink(Id);
            return new SKRect(ink.Left * Size, ink.Top * Size, ink.Right * Size, ink.Bottom * Size);
        }
    }
}
