namespace UiKit;

/// <summary>The landscape around the home page, for windows of another aspect ratio. The page lies in its middle.</summary>
public sealed record LandscapeArt(SKSize Area, SceneryColors Colors) : Art
{
    /// <summary>The screen can end within a pixel, so the ground starts a little earlier.</summary>
    const float Overlap = 8;

    const float PlantSpacing = 300;

    /// <summary>Keeps the plants clear of the page, which would cut them off.</summary>
    const float PlantMargin = 190;

    public override SKSize Size => Area;

    public override void Paint(SKCanvas canvas)
    {
        var (beside, above) = ((Area.Width - Screen.Width) / 2, (Area.Height - Screen.Height) / 2);
        using var page = canvas.Moved(beside, above);
        new SkyArt(Colors).Paint(canvas, Shape.Box(-beside, -above, Area.Width, Area.Height));
        new HillsArt(Colors).Paint(canvas, beside);
        canvas.Fill(Shape.Box(-beside, Screen.Height - Overlap, Area.Width, above + Overlap), Colors.Meadow.Bottom);
        canvas.Fill(Shape.Box(GardenArt.WayLeft, Screen.Height - Overlap, GardenArt.WayWidth, above + Overlap), GardenArt.NearWay);
        PaintSide(canvas, 0, -1, beside);
        PaintSide(canvas, Screen.Width, 1, beside);
        new GardenArt(Colors).PaintPlants(canvas);
    }

    /// <summary>Scatters clouds and plants outwards from an edge of the page; each side has its own seed.</summary>
    void PaintSide(SKCanvas canvas, float edge, int direction, float width)
    {
        var random = new RandomSource((ulong)(7 + direction));
        float Between(float min, float max) => min + (max - min) * random.Value();
        for (var distance = PlantMargin; distance < width + PlantMargin; distance += PlantSpacing)
        {
            float X() => edge + direction * (distance + Between(0, 0.7f * PlantSpacing));
            if (random.Value() < 0.6f)
                canvas.DrawCentred(new CloudArt(Between(120, 240)), X(), Between(120, 640));

            Greenery.PaintTree(canvas, X(), Between(1200, 1260), Between(110, 150), Colors.Leaves);
            for (var i = 0; i < 4 && Colors.HasFlowers; i++)
                Greenery.PaintFlower(canvas, X(), Between(1300, 1880), i % 2 == 0 ? Palette.Pink : Palette.Gold);

            if (random.Value() < 0.5f)
                Greenery.PaintTree(canvas, X(), Between(1420, 1540), Between(190, 250), Colors.Leaves);

            if (random.Value() < 0.6f)
                Greenery.PaintBush(canvas, X(), Between(1700, 1860), Between(0.8f, 1.25f), Colors.Leaves);
        }
    }
}
