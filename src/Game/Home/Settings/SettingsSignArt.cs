/*
 * Paints the settings icons as vector shapes at any size. Paint moves the origin to the middle and
 * scales the canvas, then passes it to the painter that matches the sign. Each painter therefore
 * works in the same fixed coordinates, from about -60 to 60 with y pointing down, and layers its
 * shapes from back to front.
 */
using SkiaSharp;
using static Quenmarsh.Vellacor.Endless.EnamelPainting;

namespace Quenmarsh.Vellacor.Endless;

enum SettingsSign { Note, Notes, Speaker, Phone, Globe, Chat, Shield, Bin }

/// <summary>An enamel icon of the settings.</summary>
sealed record SettingsSignArt(SettingsSign Sign, float Length) : Art
{
    /// <summary>
    /// The side of the square that the shapes are drawn in. A sign with a length of 88 is scaled by
    /// 88 / 120, about 0.73.
    /// </summary>
    const float DrawnLength = 120;
    const string Note = "M-22 30 a20 16 -20 1 1 30 -14 V-46 Q16 -30 34 -22 Q44 -10 34 6 Q32 -14 16 -16 V24 Q10 50 -22 30 Z";
    const string Notes = "M-44 40 a19 15 -20 1 1 24 -22 V-36 L44 -50 V18 a19 16 -20 1 1 -10 -12 V-26 L-10 -16 V28 Q-18 52 -44 40 Z";

    /// <summary>
    /// Used for the two note signs only; the others have fixed colours.
    /// </summary>
    public SKColor NoteColor { get; init; } = Palette.Pink;

    public override SKSize Size => new(Length, Length);

    /// <summary>
    /// Some shapes pass the edge of the square. The speaker's outer wave reaches 59 plus half its
    /// stroke of 17, so 67.5 instead of 60; the margin allows 74.4.
    /// </summary>
    public override SKRect Bounds => Grown(0.12f * Length);

    public override void Paint(SKCanvas canvas)
    {
        // Disposed at the end of the method, so it must stay in scope while the sign is painted.
        using var place = canvas.Moved(Length / 2, Length / 2, Length / DrawnLength);
        // The last case serves both Note and Notes, so a new sign without a case of its own would
        // be painted as Notes.
        Action<SKCanvas> paint = Sign switch
        {
            SettingsSign.Speaker => Speaker,
            SettingsSign.Phone => Phone,
            SettingsSign.Globe => Globe,
            SettingsSign.Chat => Chat,
            SettingsSign.Shield => Shield,
            SettingsSign.Bin => Bin,
            _ => target => Enamel(target, Sign == SettingsSign.Note ? Note : Notes, NoteColor),
        };
        paint(canvas);
    }

    static void Speaker(SKCanvas canvas)
    {
        const string Waves = "M28 -20 Q42 0 28 20 M46 -38 Q72 0 46 38";
        Enamel(canvas, "M-52 -20 H-28 L2 -46 Q10 -50 10 -42 V42 Q10 50 2 46 L-28 20 H-52 Q-60 20 -60 12 V-12 Q-60 -20 -52 -20 Z", Palette.Orange);
        canvas.Line(-28, -17, -28, 17, 4, Palette.Orange.Dark(0.4f));
        // The same curves are drawn twice: the wide dark stroke goes first and shows as an edge of
        // 4 on both sides of the narrower metal one.
        canvas.StrokeContour(Waves, 17, Palette.Orange.Dark(0.52f));
        canvas.StrokeContour(Waves, 9, Brush.Metal(Palette.Gold));
    }

    static void Phone(SKCanvas canvas)
    {
        const string Shivers = "M-52 -26 l-9 13 l9 13 l-9 13 l9 13 M52 -26 l9 13 l-9 13 l9 13 l-9 13";
        Enamel(canvas, "M-20 -50 H20 Q31 -50 31 -39 V39 Q31 50 20 50 H-20 Q-31 50 -31 39 V-39 Q-31 -50 -20 -50 Z", Palette.Teal);
        canvas.Fill(Shape.Box(-23, -40, 46, 72, 6), Brush.Down(SKColors.White, TileArt.Sky));
        canvas.StrokeContour(Shivers, 8, Palette.Teal.Dark(0.3f));
    }

    static void Globe(SKCanvas canvas)
    {
        // A white disc behind the blue one leaves a pale rim, slightly thicker below because its
        // centre is 2 lower.
        canvas.Fill(Shape.Disc(0, 2, 57), SKColors.White);
        Enamel(canvas, "M-46 0 a46 46 0 0 1 92 0 a46 46 0 0 1 -92 0 Z", SKColor.Parse("#7FDCFF"));
        // The land reaches past the blue disc, so it is cut to the same radius of 46. The clip
        // comes after the rim and the sea, which it must not cut.
        using var clip = canvas.Within(Shape.Disc(0, 0, 46));
        canvas.FillContour("M-46 -26 Q-20 -48 -6 -36 Q2 -22 -12 -14 Q-24 -6 -10 2 Q6 8 -2 22 Q-8 42 -20 36 Q-22 16 -34 6 Q-50 -6 -46 -26 Z M18 -40 Q44 -36 48 -8 Q50 22 34 26 Q28 10 18 2 Q8 -12 22 -20 Z",
            Brush.Metal(Palette.Green), Palette.Green.Dark(0.4f), 4);
    }

    static void Chat(SKCanvas canvas)
    {
        Enamel(canvas, "M-24 -40 H24 Q50 -40 50 -14 V0 Q50 26 24 26 H-4 L-30 46 L-26 26 Q-50 24 -50 0 V-14 Q-50 -40 -24 -40 Z", Palette.Orange);
        // Puts three dots at -24, 0 and 24.
        for (var dot = -1; dot <= 1; dot++)
            canvas.Fill(Shape.Disc(24 * dot, -7, 8), SKColors.White);
    }

    static void Shield(SKCanvas canvas)
    {
        Enamel(canvas, "M0 -48 Q20 -36 40 -36 V0 Q38 32 0 48 Q-38 32 -40 0 V-36 Q-20 -36 0 -48 Z", Palette.Purple);
        canvas.FillContour("M-6 0 a13 13 0 1 1 12 0 L10 22 H-10 Z", SKColors.White);
    }

    static void Bin(SKCanvas canvas)
    {
        Enamel(canvas, "M-30 -16 H30 L25 38 Q24 46 16 46 H-16 Q-24 46 -25 38 Z", Palette.Red);
        // The lid ends at -22 and the body starts at -16, which leaves a narrow gap between them.
        Enamel(canvas, "M-38 -22 V-28 Q-38 -34 -30 -34 H-12 V-44 H12 V-34 H30 Q38 -34 38 -28 V-22 Z", Palette.Red);
        canvas.StrokeContour("M-12 0 V32 M12 0 V32", 7, SKColors.White.Fade(0.85f));
    }
}
