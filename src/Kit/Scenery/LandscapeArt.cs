namespace UiKit;

/// <summary>The landscape around the home page, for windows that aren't 9:16.</summary>
public sealed record LandscapeArt(SKSize Area) : Art
{
    /// <summary>Overlap with the screen, whose edge can fall within a pixel.</summary>
    const float Under = 8;

    static readonly HillsArt hills = new();

    public override SKSize Size => Area;

    public override void Paint(SKCanvas canvas)
    {
        var (beside, above) = ((Area.Width - Screen.Width) / 2, (Area.Height - Screen.Height) / 2);
        using var page = canvas.Moved(beside, above);
        SkyArt.Paint(canvas, Shape.Box(-beside, -above, Area.Width, Area.Height));
        canvas.Fill(Shape.Box(-beside, Screen.Height - Under, Area.Width, above + Under), GardenArt.Meadow);
        canvas.Fill(Shape.Box(GardenArt.WayLeft, Screen.Height - Under, GardenArt.WayWidth, above + Under), GardenArt.NearWay);
        for (var step = 1; (step - 1) * Screen.Width < beside; step++)
        {
            PaintMirrored(canvas, -step);
            PaintMirrored(canvas, step);
        }
    }

    /// <summary>Mirrors the art at the screen's edges so that it continues without a seam.</summary>
    static void PaintMirrored(SKCanvas canvas, int step)
    {
        using var place = canvas.Moved(step * Screen.Width, 0);
        canvas.ClipRect(new SKRect(-Under, 0, Screen.Width + Under, Screen.Height));
        if (step % 2 != 0)
            canvas.Scale(-1, 1, Screen.Width / 2, 0);

        hills.Paint(canvas);
        GardenArt.PaintPlants(canvas);
    }
}
