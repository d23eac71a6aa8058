/*
 * Paints a floating rock with turf, a flower and either a flag or a bush. The contours are written
 * around the island's centre, to which Paint moves the canvas. Rock, shade, light and turf are
 * laid over one another in that order, and the decoration comes last.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>A floating island for a chest, which stands on its centre. The island of a checkpoint step flies a flag.</summary>
public sealed record SkyIslandArt(bool HasFlag) : Art
{
    const string Rock = "M-152 4 L-128 56 L-92 68 L-66 98 L-34 98 L4 124 L40 96 L76 90 L100 60 L132 50 L152 4 Z";
    const string RockShade = "M40 20 L4 124 L40 96 L76 90 L100 60 L132 50 L152 4 Z M-70 20 L-66 98 L-34 98 Z";
    const string RockLight = "M-120 20 L-92 68 L-84 20 Z M-30 20 L0 110 L10 20 Z";
    const string Turf = "M-162 -2 C-162 -52 162 -52 162 -2 Q164 30 132 26 Q116 52 84 36 Q54 60 22 42 Q-12 64 -44 40 Q-78 56 -102 32 Q-160 42 -162 -2 Z";
    const string Flag = "M116 -190 C146 -204 166 -176 200 -188 L182 -158 L200 -130 C166 -118 146 -146 116 -132 Z";

    static readonly SKColor rock = SKColor.Parse("#B98A9E");

    public override SKSize Size => new(340, 260);

    /// <summary>
    /// The flag sticks out of Size, which stays the same so that the island's centre does too. The
    /// knob ends at 130 - 211 = -81 and the cloth at 170 + 200 = 370, both within these bounds.
    /// </summary>
    public override SKRect Bounds => new(0, HasFlag ? -90 : 0, 380, 264);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Size.Width / 2, Size.Height / 2);
        canvas.FillContour(Rock, Brush.Down(SKColor.Parse("#D9A27A"), rock.Dark(0.2f)), rock.Dark(0.55f), 7);
        canvas.FillContour(RockShade, rock.Dark(0.5f).Fade(0.3f));
        canvas.FillContour(RockLight, SKColors.White.Fade(0.16f));
        canvas.FillContour(Turf, SKColor.Parse("#47AE48"), SKColor.Parse("#2C7E46"), 6);
        canvas.Fill(Shape.Oval(0, -6, 158, 33), Brush.Down(SKColor.Parse("#B6EC78"), SKColor.Parse("#76CC52")));
        Greenery.PaintFlower(canvas, -122, -8, Palette.Pink);
        // The bush takes the place of the flagpole at x 112, so an island gets one or the other.
        if (!HasFlag)
        {
            Greenery.PaintBush(canvas, 112, -24, 0.4f);
            return;
        }

        canvas.Line(112, -8, 112, -196, 9, Palette.OnMaple);
        canvas.FillContour(Flag, Brush.Down(Palette.Red.Light(0.25f), Palette.Red), Palette.Red.Dark(0.5f), 5);
        canvas.Fill(Shape.Disc(112, -200, 11), Palette.Gold);
    }
}
