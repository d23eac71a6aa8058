namespace UiKit;

/// <summary>The dimming under a popup, slightly lighter in the centre. It scales to any size.</summary>
public sealed record DimmingArt(float Strength = 0.7f) : Art, IExtendsPastScreen
{
    /// <summary>The darker strength used behind victory rays.</summary>
    public const float UnderRays = 0.8f;

    public override SKSize Size => Area;

    /// <summary>If larger than the screen, the screen-sized dimming is centred in it.</summary>
    public SKSize Area { get; init; } = new(Screen.Width, Screen.Height);

    /// <summary>Leaves the goal and the board's first row readable.</summary>
    public bool IsThinOverBoard { get; init; }

    public override float Detail => 0.125f;

    public Art Around(SKSize window) => this with { Area = window };

    public override void Paint(SKCanvas canvas)
    {
        using var screen = canvas.Moved((Area.Width - Screen.Width) / 2, (Area.Height - Screen.Height) / 2);
        var page = Shape.Box((Screen.Width - Area.Width) / 2, (Screen.Height - Area.Height) / 2, Area.Width, Area.Height);
        if (IsThinOverBoard)
        {
            var (full, thin) = (Palette.Dimming.Fade(Strength), Palette.Dimming.Fade(0.2f));
            canvas.Fill(page, Brush.Down((full, 0), (thin, 0.06f), (thin, 0.32f), (full, 0.42f), (Palette.Dimming.Fade(0.94f), 0.76f)).Between(0, Screen.Height));
            return;
        }

        canvas.Fill(page, Palette.Dimming.Fade(Strength));
        canvas.Fill(page, Brush.Around(540, 860, 1250,
            (SKColor.Parse("#5A3F9E").Fade(0.34f), 0), (SKColor.Parse("#120A2E").Fade(0.34f), 1)));
    }
}
