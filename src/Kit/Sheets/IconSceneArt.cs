/*
 * Builds the picture in layers inside a rounded frame: background, rays and glow, a dark floor,
 * coin stacks, the icon and finally sparks. Positions are mostly shares of the width and height,
 * while coins, icon and sparks keep fixed sizes. The inner shadow comes last, outside the clip, so
 * that it lies over everything at the frame's edge.
 */
namespace UiKit;

/// <summary>The picture of a small popup: a large icon in rays of light, between stacks of coins.</summary>
/// <param name="IconName">Null leaves the middle free.</param>
public sealed record IconSceneArt(float Width, float Height, SKColor Color, string? IconName) : Art
{
    const float Radius = 44;
    const float CoinDiameter = 128;
    const float CoinStep = 22;

    /// <summary>
    /// X is a share of the width. On each side the outer stack comes first, so the inner one covers
    /// it where they overlap.
    /// </summary>
    static readonly (float X, int Value, int Count)[] stacks = [(0.11f, 2, 6), (0.24f, 4, 3), (0.89f, 3, 7), (0.76f, 1, 4)];
    static readonly (float X, float Y, float Radius)[] sparks = [(0.27f, 0.2f, 26), (0.33f, 0.36f, 13), (0.72f, 0.17f, 18), (0.78f, 0.33f, 28)];

    public override SKSize Size => new(Width, Height);

    public override void Paint(SKCanvas canvas)
    {
        var frame = Shape.Box(0, 0, Width, Height, Radius);
        var (x, y) = (Width / 2, 0.47f * Height);
        canvas.Fill(frame, Brush.Down(Color.Dark(0.3f), Color, Color.Light(0.35f)));
        using (canvas.Within(frame))
        {
            canvas.DrawCentred(new RaysArt(0.7f * Width, SKColors.White, 0.3f), x, y);
            canvas.DrawCentred(new GlowArt(0.5f * Height, SKColors.White.Fade(0.6f)), x, y);
            // The centre lies below the frame, so only the oval's top shows, from 1.08 - 0.24 =
            // 0.84 of the height.
            canvas.Fill(Shape.Oval(x, 1.08f * Height, 0.7f * Width, 0.24f * Height), Brush.Down(Color.Dark(0.25f), Color.Dark(0.5f)));
            foreach (var stack in stacks)
                PaintStack(canvas, stack.X * Width, stack.Value, stack.Count);

            if (IconName is not null)
                canvas.DrawCentred(new IconArt(IconName, 256), x, y);

            foreach (var spark in sparks)
                canvas.DrawCentred(new SparkArt(spark.Radius), spark.X * Width, spark.Y * Height);
        }

        canvas.InnerShadow(frame, 4, 6, Palette.Shadow.Fade(0.35f));
    }

    void PaintStack(SKCanvas canvas, float x, int value, int count)
    {
        // Runs from the back coin to the front one, which must cover the others. With six coins
        // the back one is centred 84 + 5 * 22 = 194 above the bottom.
        for (var behind = count - 1; behind >= 0; behind--)
            canvas.DrawCentred(new StandingCoinArt(value, Front: behind == 0, Diameter: CoinDiameter), x, Height - 84 - behind * CoinStep);
    }
}
