namespace Cabinet;

/// <summary>A word cut into the wood of a closed slot.</summary>
public sealed record LidWordArt(string Text) : Art
{
    static readonly TextStyle style = new("display", 30, SKColor.Parse("#8E5B31"));

    public override SKSize Size => new(SlotPlan.Width - 40, 40);

    public override void Paint(SKCanvas canvas) => TextPainter.Draw(canvas, Text, Size.Width / 2, Size.Height / 2, style, maxWidth: Size.Width);
}
