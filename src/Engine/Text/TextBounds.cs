namespace Engine;

/// <summary>The box a text is laid out in, and how it is fitted.</summary>
public sealed record TextBounds(float Width = float.PositiveInfinity, float Height = float.PositiveInfinity)
{
    public static readonly TextBounds Endless = new();

    public TextAlign Align { get; init; } = TextAlign.Left;

    public TextRise Rise { get; init; } = TextRise.Top;

    /// <summary>Wraps long lines. Otherwise only explicit line breaks count.</summary>
    public bool Wraps { get; init; } = true;

    /// <summary>A text too large for the box may shrink down to this size. 0 = it never shrinks.</summary>
    public float SmallestSize { get; init; }

    /// <summary>A text that doesn't fit even so ends with dots.</summary>
    public bool IsCut { get; init; }
}
