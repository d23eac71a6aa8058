namespace UiKit;

/// <summary>A wooden block that takes the room of some coins in a slot.</summary>
public sealed record WoodBlockArt(int Places) : Art
{
    /// <summary>How far the block's middle lies above the middle of the face of a coin at its last place.</summary>
    public float CentreAboveFrontCoin => (CoinHull.Edge + (Places - 1) * SlotPlan.Step) / 2;

    public override SKSize Size => new(CoinHull.Diameter + 4, CoinHull.Height + (Places - 1) * SlotPlan.Step);

    public override SKRect Bounds => Grown(12, below: 8);

    public override void Paint(SKCanvas canvas)
    {
        var block = Shape.Box(0, 0, Size.Width, Size.Height, 68);
        canvas.Shadow(block, 6, 5, 0.5f);
        canvas.Fill(block, Brush.Down(SKColor.Parse("#D08A52"), SKColor.Parse("#B06C38"), SKColor.Parse("#9A5A2C")));
        using (canvas.Within(block))
        {
            for (var y = SlotPlan.Step; y < Size.Height; y += SlotPlan.Step)
            {
                canvas.Line(0, y, Size.Width, y, 4, SKColor.Parse("#6A3517").Fade(0.7f));
                canvas.Line(0, y + 4, Size.Width, y + 4, 2, SKColor.Parse("#FFD9A8").Fade(0.5f));
            }
        }

        canvas.Outline(block, 4, SKColor.Parse("#6A3517"));
    }
}
