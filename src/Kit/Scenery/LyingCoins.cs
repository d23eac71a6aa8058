namespace UiKit;

/// <summary>Stacks of flat coins, for the castle's towers and the shop's gold piles.</summary>
public static class LyingCoins
{
    /// <summary>Draws a stack from the bottom up and returns the y of the top face's centre.</summary>
    /// <param name="lean">The face's height as a share of its width.</param>
    /// <param name="pattern">The pattern for all edges. If null, each coin uses its own.</param>
    public static float Paint(
        SKCanvas canvas, float x, float foot, float radius, float thickness,
        ReadOnlySpan<int> values, float lean, CoinPattern? pattern = null)
    {
        var y = foot;
        for (var i = 0; i < values.Length; i++)
        {
            y -= thickness;
            var look = CoinLook.Of(values[i]);
            using var place = canvas.Moved(x + SideOffset(i) * radius, y);
            PaintEdge(canvas, new(radius, radius * lean, thickness), look with { Pattern = pattern ?? look.Pattern });
            if (i == values.Length - 1)
                PaintFace(canvas, radius, radius * lean, look.Color);
        }

        return y;
    }

    /// <summary>A small sideways offset for each coin.</summary>
    static float SideOffset(int index) => (index * 7 % 5 - 2) * 0.011f;

    static void PaintEdge(SKCanvas canvas, Rim rim, CoinLook look)
    {
        var color = look.Color;
        var (across, up, thickness) = rim;
        using var band = Contour.Of($"M{-across} 0 A{across} {up} 0 0 1 {across} 0 V{thickness} A{across} {up} 0 0 1 {-across} {thickness} Z");
        canvas.Outline(band, 3.5f, look.Dark);
        canvas.Fill(band, Brush.Across(
            (color.Dark(0.22f), 0), (color.Light(0.12f), 0.2f), (color.Light(0.3f), 0.38f), (color, 0.68f), (color.Dark(0.38f), 1)));

        using var clip = canvas.Within(band);
        PaintMarks(canvas, rim, look.Pattern, color.Luminance > 0.86f ? color.Dark(0.34f) : color.Light(0.8f));
        rim.PaintLine(canvas, 2, 3, SKColors.White.Fade(0.45f));
    }

    static void PaintFace(SKCanvas canvas, float across, float up, SKColor color)
    {
        var field = Shape.Oval(0, 0, 0.76f * across, 0.76f * up);
        canvas.Fill(Shape.Oval(0, 0, across, up), Brush.Down(color.Light(0.35f), color.Light(0.1f)));
        canvas.Fill(field, Brush.Down(color.Dark(0.2f), color));
        canvas.Outline(field, 2.5f, SKColors.White.Fade(0.35f));
    }

    static void PaintMarks(SKCanvas canvas, Rim rim, CoinPattern pattern, SKColor color)
    {
        switch (pattern)
        {
            case CoinPattern.Blocks:
                rim.PaintMarks(canvas, 9, 0.085f, 1, color);
                break;
            case CoinPattern.Teeth:
                rim.PaintMarks(canvas, 9, 0.07f, 1, color);
                break;
            case CoinPattern.Beads or CoinPattern.Diamonds:
                rim.PaintMarks(canvas, 15, 0.045f, 0.5f, color);
                break;
            case CoinPattern.Ticks:
                rim.PaintMarks(canvas, 21, 0.022f, 1, color);
                break;
            default:
                rim.PaintLine(canvas, rim.Thickness / 2, 0.2f * rim.Thickness, color.Fade(0.9f));
                break;
        }
    }

    /// <summary>The visible half of a lying coin's edge.</summary>
    readonly record struct Rim(float Across, float Up, float Thickness)
    {
        public void PaintLine(SKCanvas canvas, float y, float width, SKColor color)
        {
            using var line = Contour.Of($"M{Across} {y} A{Across} {Up} 0 0 1 {-Across} {y}");
            canvas.Outline(line, width, color);
        }

        /// <summary>Marks spread evenly round the coin: they get narrower and paler towards the sides.</summary>
        public void PaintMarks(SKCanvas canvas, int count, float halfWidth, float share, SKColor color)
        {
            var top = Thickness * (1 - share) / 2;
            for (var i = 0; i < count; i++)
            {
                var angle = MathF.PI * ((i + 0.5f) / count - 0.5f);
                var (left, right) = (At(angle - halfWidth), At(angle + halfWidth));
                using var mark = Contour.Of($"M{left.X} {left.Y} L{right.X} {right.Y} v{share * Thickness} L{left.X} {left.Y + share * Thickness} Z");
                using var place = canvas.Moved(0, top);
                canvas.Fill(mark, color.Fade(0.35f + 0.54f * MathF.Cos(angle)));
            }
        }

        SKPoint At(float angle) => new(Across * MathF.Sin(angle), Up * MathF.Cos(angle));
    }
}
