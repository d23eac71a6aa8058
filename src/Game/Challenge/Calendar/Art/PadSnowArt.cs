using SkiaSharp;

namespace Quenmarsh.Calendar;

/// <summary>Snow on the upper corners of the calendar page.</summary>
public sealed record PadSnowArt : Art
{
    /// <summary>How far the picture starts above the page.</summary>
    public const float Overhang = 30;

    const string Left = "M18 86 q-6 -62 62 -66 q70 -12 150 0 q60 2 76 14 q-6 14 -60 10 q-30 0 -50 14 q-24 26 -50 4 q-24 -8 -40 10 "
        + "q-20 4 -30 0 q-14 6 -18 30 q-10 34 -20 0 q-14 12 -20 -16 Z";

    const string Right = "M1062 96 q6 -72 -62 -76 q-90 -12 -190 0 q-60 4 -66 20 q6 16 44 12 q26 26 56 4 q30 -8 54 6 q26 22 48 0 "
        + "q40 -8 58 20 q6 56 26 24 q20 14 32 -10 Z";

    /// <summary>Narrower than the screen, so that a wide window doesn't repeat it beside the page.</summary>
    public override SKSize Size => new(Screen.Width - 8, 140);

    public override void Paint(SKCanvas canvas)
    {
        foreach (var drift in (string[])[Left, Right])
            canvas.FillContour(drift, Brush.Down(SKColors.White, SKColors.White, CalendarLandArt.SnowShade), SKColor.Parse("#8FC0DE"), 3);
    }
}
