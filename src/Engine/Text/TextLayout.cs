namespace Engine;

/// <summary>A text broken into lines, ready to measure and draw. Positions count from the top left of its box, y down.</summary>
public sealed partial class TextLayout
{
    /// <summary>Half the height of capitals. Texts are centred on them, for accents and tails would make them jump.</summary>
    const float HalfCapital = 0.352f;

    /// <summary>Inline sprites are slightly taller than the text.</summary>
    internal const float PictureHeight = 1.15f;

    /// <summary>The step size when searching for a size that fits.</summary>
    const float SizeStep = 0.25f;

    readonly float wrapWidth;
    readonly ShapedText shaped;
    readonly List<TextLine> lines = [];

    TextLayout(ShapedText shaped, TextStyle style, TextBounds room, float size, float? wrapWidth = null)
    {
        this.shaped = shaped;
        this.wrapWidth = wrapWidth ?? room.Width;
        Style = style;
        Room = room;
        Size = size;
        BreakLines();
        PlaceLines();
    }

    public TextStyle Style { get; }

    public TextBounds Room { get; }

    /// <summary>The text without its tags.</summary>
    public string Characters => shaped.Text.Characters;

    /// <summary>The size it is set at: the style's, or a smaller one that fits.</summary>
    public float Size { get; }

    /// <summary>Width of the longest line.</summary>
    public float Width { get; private set; }

    /// <summary>Height of all lines.</summary>
    public float Height { get; private set; }

    public IReadOnlyList<TextLine> Lines => lines;

    /// <summary>True if the text is larger than its box.</summary>
    public bool Overflows => Width > Room.Width + 0.01f || Height > Room.Height + 0.01f;

    /// <summary>True if a word is wider than the box and continues on the next line.</summary>
    public bool HasBrokenWord { get; private set; }

    /// <param name="tags">False shows tags literally, for player names and other untrusted text.</param>
    public static TextLayout Of(string text, TextStyle style, TextBounds? room = null, bool tags = true) =>
        Of(Shape(text, style.Face, tags), style, room ?? TextBounds.Endless);

    internal static ShapedText Shape(string text, string face, bool tags) =>
        new(tags ? MarkedText.Read(text) : new(text), face, TextSettings.Current.Language);

    internal static TextLayout Of(ShapedText shaped, TextStyle style, TextBounds room)
    {
        var layout = new TextLayout(shaped, style, room, style.Size);
        if (room.SmallestSize > 0 && room.SmallestSize < style.Size && !layout.IsGood)
            layout = Shrink(shaped, style, room);

        return room.IsCut && layout.Overflows ? Cut(layout) : layout.Balanced();
    }

    /// <summary>This text and box with a smaller font size.</summary>
    internal TextLayout At(float size) => new TextLayout(shaped, Style, Room, size).Balanced();

    /// <summary>True if a Chinese line ends within a clause.</summary>
    bool HasBrokenClause { get; set; }

    bool IsGood => !Overflows && !HasBrokenWord;

    /// <summary>The largest size that fits, else the smallest allowed.</summary>
    static TextLayout Shrink(ShapedText shaped, TextStyle style, TextBounds room)
    {
        var best = new TextLayout(shaped, style, room, room.SmallestSize);
        var (low, high) = (room.SmallestSize, style.Size);
        while (best.IsGood && high - low > SizeStep)
        {
            var size = (low + high) / 2;
            var tried = new TextLayout(shaped, style, room, size);
            if (tried.IsGood)
                (best, low) = (tried, size);
            else
                high = size;
        }

        return best;
    }

    /// <summary>As much of the text as fits with dots behind it.</summary>
    static TextLayout Cut(TextLayout whole)
    {
        var best = whole;
        var (low, high) = (0, whole.Characters.Length);
        while (high - low > 1)
        {
            var length = (low + high) / 2;
            var text = whole.shaped.Text.Shorten(length);
            var tried = new TextLayout(new ShapedText(text, whole.Style.Face, TextSettings.Current.Language), whole.Style, whole.Room, whole.Size);
            if (tried.Overflows)
                high = length;
            else
                (best, low) = (tried, length);
        }

        return best;
    }

    /// <summary>Outlines, shadows and spacing shrink with the letters.</summary>
    float StyleScale => Size / Style.Size;

    float Advance(int index) => shaped.Advance(index, Size, Style.Spacing * StyleScale);

    /// <summary>Chinese lines end between clauses if that takes no further line.</summary>
    void BreakLines()
    {
        BreakLines(byClause: false);
        if (lines.Count < 2 || !LineBreaks.HasClauses(Characters))
            return;

        var fewest = lines.Count;
        BreakLinesAgain(byClause: true);
        if (lines.Count > fewest)
            BreakLinesAgain(byClause: false);

        HasBrokenClause = lines.Skip(1).Any(line => Characters[line.Start - 1] != '\n' && !LineBreaks.IsClauseStart(Characters, line.Start));
    }

    void BreakLinesAgain(bool byClause)
    {
        lines.Clear();
        (Width, Height, HasBrokenWord) = (0, 0, false);
        BreakLines(byClause);
    }

    void BreakLines(bool byClause)
    {
        var text = Characters;
        var start = 0;
        var width = 0f;
        var (canBreakAt, phraseStart) = (0, 0);
        for (var i = 0; i < text.Length; i++)
        {
            if (text[i] == '\n')
            {
                AddLine(start, i);
                start = i + 1;
                width = 0;
                continue;
            }

            if (i > start && MayBreakBefore(i))
                (canBreakAt, phraseStart) = (i, SplitsPhrase(i) ? phraseStart : i);

            width += Advance(i);
            if (!Room.Wraps || i == start || width - Style.Spacing * StyleScale <= wrapWidth + 0.01f || LineBreaks.IsBlank(text[i]))
                continue;

            if (canBreakAt <= start)
            {
                if (!shaped.IsLetter(i) || shaped.Text.Look(i).StaysTogether)
                    continue;

                canBreakAt = i;
                HasBrokenWord = true;
            }

            var end = phraseStart > start ? phraseStart : canBreakAt;
            AddLine(start, end);
            start = canBreakAt = end;
            width = 0;
            i = start - 1;
        }

        AddLine(start, text.Length);

        bool SplitsPhrase(int index) => byClause ? !LineBreaks.IsClauseStart(text, index) : LineBreaks.SplitsPhrase(text, index);
    }

    bool MayBreakBefore(int index) =>
        LineBreaks.CanBreakBefore(Characters, index)
        && !(shaped.Text.Look(index - 1).StaysTogether && shaped.Text.Look(index).StaysTogether);

    void AddLine(int start, int end)
    {
        while (end > start && LineBreaks.IsBlank(Characters[end - 1]))
            end--;

        var width = 0f;
        var largest = end == start ? Size : 0;
        for (var i = start; i < end; i++)
        {
            width += Advance(i);
            largest = Math.Max(largest, shaped.Text.Look(i).SizeIn(Size));
        }

        width = Math.Max(0, width - Style.Spacing * StyleScale);
        lines.Add(new TextLine(start, end, width, largest * Style.LineHeight) { Baseline = Height + largest * (Style.LineHeight / 2 + HalfCapital) });
        Width = Math.Max(Width, width);
        Height += largest * Style.LineHeight;
    }

    void PlaceLines()
    {
        var across = float.IsFinite(Room.Width) ? Room.Width : Width;
        var spare = float.IsFinite(Room.Height) ? Room.Height - Height : 0;
        var top = (int)Room.Rise / 2f * spare;
        for (var i = 0; i < lines.Count; i++)
        {
            var line = lines[i];
            lines[i] = line with { Left = (int)Room.Align / 2f * (across - line.Width), Baseline = line.Baseline + top };
        }
    }
}

/// <summary>One laid-out line: its character range without trailing blanks, and its position.</summary>
public readonly record struct TextLine(int Start, int End, float Width, float Height)
{
    public float Left { get; init; }

    public float Baseline { get; init; }
}
