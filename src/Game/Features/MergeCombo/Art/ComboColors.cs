using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The colours of the combo rush's storm.</summary>
static class ComboColors
{
    public static readonly SKColor Amber = SKColor.Parse("#FFB400");
    public static readonly SKColor Night = SKColor.Parse("#10154A");
    public static readonly SKColor Electric = SKColor.Parse("#4FDCFF");

    /// <summary>The plate of the current multiplier.</summary>
    public static readonly SKColor Plate = SKColor.Parse("#22B4F4");

    /// <summary>The feature's own colour, for its strip and its warning pages.</summary>
    public static readonly SKColor Storm = SKColor.Parse("#4A4FDC");

    public static readonly SKColor BoardTop = SKColor.Parse("#3F43C8");
    public static readonly SKColor BoardFoot = SKColor.Parse("#23267F");

    /// <summary>The outline of the cloud.</summary>
    public static readonly SKColor Ink = SKColor.Parse("#2A2370");

    /// <summary>The large numbers over the board and the home page.</summary>
    public static TextStyle Points(float size) => new("display", size, SKColor.Parse("#FFFDE0"))
    {
        LowerColor = SKColor.Parse("#FFE04A"), Outline = Night, OutlineWidth = 0.1f * size, Depth = 0.06f * size,
    };
}
