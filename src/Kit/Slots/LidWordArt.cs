namespace UiKit;

/// <summary>Text on a slot's lid, on one or two lines: engraved on a closed slot, printed on a locked one.</summary>
public sealed record LidWordArt(string Text, bool IsOnEnamel = false) : Art
{
    const float LineHeight = 32;

    static readonly TextStyle printed = new("display", 28, SKColors.White) { Shadow = Palette.Shadow.Fade(0.4f) };

    public TableLook Table { get; init; } = TableLook.Maple;

    public override SKSize Size => new(SlotPlan.Width - 40, 2 * LineHeight + 8);

    public override void Paint(SKCanvas canvas)
    {
        var style = IsOnEnamel ? printed : new TextStyle("display", 32, Table.Engraving);
        var lines = Text.Split('\n');
        foreach (var (index, line) in lines.Index())
            TextPainter.Draw(canvas, line, Size.Width / 2, Size.Height / 2 + (index - (lines.Length - 1) / 2f) * LineHeight, style, maxWidth: Size.Width);
    }
}
