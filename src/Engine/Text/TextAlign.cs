namespace Engine;

/// <summary>Where a line of text stands relative to its given place.</summary>
public enum TextAlign
{
    Left,
    Centre,
    Right,
}
