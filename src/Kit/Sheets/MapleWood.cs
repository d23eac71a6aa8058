namespace UiKit;

/// <summary>Draws the wooden slab of boards and sheets.</summary>
static class MapleWood
{
    const float Lip = 16;
    const int GrainLines = 46;

    /// <summary>Shadow, lip and face. The lip reaches below the given height.</summary>
    public static void Paint(SKCanvas canvas, float width, float height, float radius, bool grained, TableLook? table = null)
    {
        var look = table ?? TableLook.Maple;
        var lip = table is null ? Brush.Down(Palette.MapleLip, Palette.DeepMapleLip) : Brush.Down(look.Lip, look.Lip.Dark(0.3f));
        var face = Shape.Box(0, 0, width, height, radius);
        // Beside a page it must fade out before the edge of the screen, as a wide window goes on there without it.
        canvas.Shadow(Shape.Box(8, 14, width - 16, height, radius), 20, 14, grained ? 0.42f : 0.5f);
        canvas.Fill(Shape.Box(0, Lip / 2, width, height + Lip / 2, radius),
            lip.Between(height - 55, height + Lip));
        canvas.Fill(face, look.Wood.Brush);
        if (grained)
            PaintGrain(canvas, face, look);

        canvas.Outline(face.Inset(3), 4, Brush.Down(
            SKColors.White.Fade(0.88f), SKColors.White.Fade(0.15f), SKColors.White.Fade(0.3f)));
    }

    /// <summary>Wavy grain lines, identical on every board.</summary>
    static void PaintGrain(SKCanvas canvas, Shape board, TableLook look)
    {
        var chance = new Random(4);
        float Within(float range) => (chance.NextSingle() - 0.5f) * range;

        using var clip = canvas.Within(board);
        for (var i = 0; i < GrainLines; i++)
        {
            var y = board.Height * i / GrainLines + 20 * chance.NextSingle();
            using var wave = Contour.Of(
                $"M0 {y} C{0.3f * board.Width} {y + Within(46)} {0.6f * board.Width} {y + Within(46)} {board.Width} {y + Within(30)}");
            var color = i % 3 == 0 ? look.Wood.Top.Light(0.5f) : look.Lip;
            canvas.Outline(wave, 2 + 4 * chance.NextSingle(), color.Fade(0.13f + 0.08f * chance.NextSingle()));
        }
    }
}
