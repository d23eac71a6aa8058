namespace UiKit;

/// <summary>Shortcuts for cartoon creatures and their treasure.</summary>
public static class Creatures
{
    const int LimbPoints = 90;

    extension(SKCanvas canvas)
    {
        /// <summary>Round black eyes with a light in them, and blushing cheeks below.</summary>
        /// <param name="apart">From the middle to each eye.</param>
        public void Eyes(float x, float y, float apart, float size, SKColor cheeks)
        {
            foreach (var side in (int[])[-1, 1])
            {
                canvas.Fill(Shape.Oval(x + side * (apart + 1.3f * size), y + 1.7f * size, 1.05f * size, 0.68f * size), cheeks.Fade(0.6f), 3);
                canvas.Fill(Shape.Oval(x + side * apart, y, 0.82f * size, 1.12f * size), Palette.DeepVelvet);
                canvas.Fill(Shape.Disc(x + side * apart - 0.24f * size, y - 0.42f * size, 0.34f * size), SKColors.White);
                canvas.Fill(Shape.Disc(x + side * apart + 0.26f * size, y + 0.46f * size, 0.16f * size), SKColors.White.Fade(0.8f));
            }
        }

        /// <summary>An arm or tail that gets thinner along its path.</summary>
        /// <param name="from">Its radius at the start of the path.</param>
        /// <param name="suckers">Draws spots along its inner side.</param>
        public void Limb(string course, float from, float to, SKColor color, SKColor edge, SKColor? suckers = null)
        {
            using var path = Contour.Of(course);
            using var measure = new SKPathMeasure(path);
            var points = new (SKPoint At, SKPoint Along, float Radius)[LimbPoints + 1];
            for (var i = 0; i <= LimbPoints; i++)
            {
                measure.GetPositionAndTangent(measure.Length * i / LimbPoints, out var at, out var along);
                points[i] = (at, along, float.Lerp(from, to, (float)i / LimbPoints));
            }

            foreach (var (at, _, radius) in points)
                canvas.Fill(Shape.Disc(at.X, at.Y, radius + 5), edge);

            foreach (var (at, _, radius) in points)
                canvas.Fill(Shape.Disc(at.X, at.Y, radius), color);

            foreach (var (at, _, radius) in points)
                canvas.Fill(Shape.Disc(at.X - 0.16f * radius, at.Y - 0.26f * radius, 0.6f * radius), color.Light(0.2f));

            for (var i = 8; i < LimbPoints - 4 && suckers is not null; i += 8)
            {
                var (at, along, radius) = points[i];
                canvas.Fill(Shape.Disc(at.X - 0.5f * radius * along.Y, at.Y + 0.5f * radius * along.X, 0.34f * radius), suckers.Value);
            }
        }

        /// <summary>A mound of loose gold on the ground at y.</summary>
        /// <param name="seed">Scatters the coins; the same seed gives the same mound.</param>
        public void GoldHeap(float x, float y, float radius, float height, int seed)
        {
            var random = new Random(seed);
            using var mound = Contour.Of($"M{x - radius} {y} A{radius} {height} 0 0 1 {x + radius} {y} Z");
            canvas.Fill(mound, Brush.Down(Palette.Gold, SKColor.Parse("#E08A12")));
            var coins = Enumerable.Range(0, (int)(radius * height / 210))
                .Select(_ => (Across: 2 * random.NextSingle() - 1, Up: MathF.Sqrt(random.NextSingle()), Turn: random.Next(-26, 26)));
            foreach (var (across, up, turn) in coins.OrderByDescending(static coin => coin.Up))
            {
                using var place = canvas.Moved(x + across * radius, y - up * height * MathF.Sqrt(1 - across * across), 1, turn);
                canvas.Fill(Shape.Oval(0, 4, 28, 19), SKColor.Parse("#9A4E0C"));
                canvas.Fill(Shape.Oval(0, 0, 27, 17), Brush.Down(SKColor.Parse("#FFF3A0"), Palette.Gold, SKColor.Parse("#F09A14")));
                canvas.Outline(Shape.Oval(0, 0, 18, 10.5f), 2.5f, SKColor.Parse("#D07A10"));
            }
        }
    }
}
