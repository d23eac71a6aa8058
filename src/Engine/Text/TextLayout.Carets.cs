namespace Engine;

partial class TextLayout
{
    /// <summary>
    /// Where a caret stands before a character, or behind the last one, in a text on one line. Where both writing directions
    /// meet in one line it is only near.
    /// </summary>
    public float CaretBefore(int index)
    {
        var way = 0f;
        for (var i = 0; i < Math.Min(index, Characters.Length); i++)
            way += Advance(i);

        var line = lines[0];
        return shaped.Runs is [{ Level: var level }, ..] && level % 2 != 0 ? line.Left + line.Width - way : line.Left + way;
    }
}
