namespace Engine;

/// <summary>Where the lines of a text stand in its room.</summary>
public enum TextAlign
{
    Left,
    Centre,
    Right,
}

/// <summary>At what height a text stands in its room.</summary>
public enum TextRise
{
    Top,
    Middle,
    Bottom,
}
