namespace Engine;

partial class TextLayout
{
    /// <summary>The caret's x before a character, or after the last one, in a single-line text. Approximate in mixed-direction text.</summary>
    public float CaretBefore(int index)
    {
        var way = 0f;
        for (var i = 0; i < Math.Min(index, Characters.Length); i++)
            way += Advance(i);

        var line = lines[0];
        return shaped.Runs is [{ Level: var level }, ..] && level % 2 != 0 ? line.Left + line.Width - way : line.Left + way;
    }
}
