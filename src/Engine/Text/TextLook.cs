namespace Engine;

/// <summary>The format that tags give to a character.</summary>
sealed record TextLook
{
    /// <summary>The placeholder character of an inline sprite.</summary>
    public const char SpriteMarker = '\uFFFC';

    public static readonly TextLook Plain = new();

    /// <summary>A share of the text's size, or units if <see cref="IsFixedSize"/>.</summary>
    public float Size { get; init; } = 1;

    public bool IsFixedSize { get; init; }

    public bool IsBold { get; init; }

    /// <summary>No line may end inside.</summary>
    public bool StaysTogether { get; init; }

    public SKColor? Color { get; init; }

    public Art? Picture { get; init; }

    public float SizeIn(float textSize) => IsFixedSize ? Size : Size * textSize;

    public bool HasShapeOf(TextLook other) =>
        ReferenceEquals(this, other) || (Size == other.Size && IsFixedSize == other.IsFixedSize && IsBold == other.IsBold && Picture == other.Picture);
}
