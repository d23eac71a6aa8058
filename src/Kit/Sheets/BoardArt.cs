namespace UiKit;

/// <summary>The grained board that the slots are cut into. Its lip reaches 16 below its height.</summary>
public sealed record BoardArt(float Width, float Height) : Art
{
    public TableLook Table { get; init; } = TableLook.Maple;

    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(64, below: 36);

    public override void Paint(SKCanvas canvas) => MapleWood.Paint(canvas, Width, Height, 56, grained: true, Table);
}
