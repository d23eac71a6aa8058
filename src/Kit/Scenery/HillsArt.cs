namespace UiKit;

/// <summary>The hills and the meadow behind the castle of the home page.</summary>
public sealed record HillsArt(SceneryColors Colors) : Art
{
    /// <summary>Beyond the page, a ridge is a chain of random waves of about this length.</summary>
    const float WaveLength = 520;

    const float Bottom = 1930;

    static readonly Ridge far = new(
        "C90 900 120 822 250 822 C380 822 480 905 660 905 C860 905 930 800 1090 800", Left: 900, Right: 800, Height: 830, Swing: 75);

    static readonly Ridge near = new(
        "C130 980 220 892 420 892 C600 892 700 945 840 945 C960 945 1000 880 1090 880", Left: 980, Right: 880, Height: 950, Swing: 55);

    static readonly Ridge meadow = new("C130 1130 200 960 540 960 C880 960 950 1130 1090 1130", Left: 1130, Right: 1130, Height: 1130, Swing: 50);

    /// <summary>The whole home page.</summary>
    public override SKSize Size => new(1080, 1920);

    public override SKRect Bounds => new(0, 780, 1080, 1920);

    public override void Paint(SKCanvas canvas) => Paint(canvas, beside: 0);

    /// <param name="beside">How far the hills continue to the left and right of the page.</param>
    internal void Paint(SKCanvas canvas, float beside)
    {
        PaintHill(canvas, far, beside, Colors.FarHills, top: 760);
        PaintHill(canvas, near, beside, Colors.NearHills, top: 840);
        using var ground = meadow.Outline(beside);
        canvas.Fill(ground, Brush.Down(Colors.Meadow.Top, Colors.Meadow.Middle, Colors.Meadow.Bottom).Between(960, 1500));
        using (canvas.Within(ground))
        using (canvas.Within(Shape.Box(-beside, 0, Size.Width + 2 * beside, 1400)))
            canvas.Outline(ground, 14, Colors.Meadow.Top.Light(0.45f).Fade(0.8f));

        Greenery.PaintTree(canvas, 70, 1110, 150, Colors.Leaves);
        Greenery.PaintTree(canvas, 190, 1052, 120, Colors.Leaves);
        Greenery.PaintTree(canvas, 1010, 1110, 156, Colors.Leaves);
        Greenery.PaintTree(canvas, 892, 1050, 118, Colors.Leaves);
    }

    static void PaintHill(SKCanvas canvas, Ridge ridge, float beside, SKColor color, float top)
    {
        using var hill = ridge.Outline(beside);
        canvas.Fill(hill, Brush.Down(color.Light(0.32f), color).Between(top, top + 420));
    }

    /// <param name="OnPage">The path across the page, from x = -10 at the height <paramref name="Left"/> to x = 1090, level at both ends.</param>
    /// <param name="Height">The mean height beyond the page.</param>
    sealed record Ridge(string OnPage, float Left, float Right, float Height, float Swing)
    {
        public SKPath Outline(float beside)
        {
            var left = Waves(-10, Left, -1, beside);
            var right = Waves(1090, Right, 1, beside);
            left.Reverse();
            return Contour.Of(FormattableString.Invariant($"M{left[0].X} {Bottom} V{left[0].Y} {Curves(left)} {OnPage} {Curves(right)} V{Bottom} Z"));
        }

        static string Curves(List<SKPoint> points) => string.Concat(points.Zip(points.Skip(1), static (from, to) =>
            FormattableString.Invariant($"C{(from.X + to.X) / 2} {from.Y} {(from.X + to.X) / 2} {to.Y} {to.X} {to.Y} ")));

        /// <summary>Crests and troughs from the page's edge outwards, with another seed for each ridge and side.</summary>
        List<SKPoint> Waves(float x, float y, int direction, float beside)
        {
            var random = new RandomSource((ulong)(Height + direction));
            var swing = y > Height ? -Swing : Swing;
            List<SKPoint> points = [new(x, y)];
            for (var distance = 0f; distance < beside; swing = -swing)
            {
                distance += WaveLength * (0.7f + 0.6f * random.Value());
                points.Add(new SKPoint(x + direction * distance, Height + swing * (0.5f + 0.5f * random.Value())));
            }

            return points;
        }
    }
}
