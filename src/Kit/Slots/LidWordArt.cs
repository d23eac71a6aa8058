namespace UiKit;

/// <summary>Text on a slot's lid: engraved on a closed slot, printed on a locked one.</summary>
public sealed record LidWordArt(string Text, bool IsOnEnamel = false) : Art
{
    static readonly TextStyle onWood = new("display", 30, SKColor.Parse("#8E5B31"));
    static readonly TextStyle onEnamel = onWood with { Color = SKColors.White };

    public override SKSize Size => new(SlotPlan.Width - 40, 40);

    public override void Paint(SKCanvas canvas) => TextPainter.Draw(canvas, Text, Size.Width / 2, Size.Height / 2, IsOnEnamel ? onEnamel : onWood, maxWidth: Size.Width);
}
