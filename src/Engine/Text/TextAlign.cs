namespace Engine;

/// <summary>Horizontal text alignment.</summary>
public enum TextAlign
{
    Left,
    Centre,
    Right,
}

/// <summary>Vertical text alignment.</summary>
public enum TextRise
{
    Top,
    Middle,
    Bottom,
}
