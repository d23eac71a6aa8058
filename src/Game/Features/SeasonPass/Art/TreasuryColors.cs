using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>The colours of the season pass's treasury.</summary>
static class TreasuryColors
{
    public static readonly SKColor Violet = SKColor.Parse("#8A4BE0");
    public static readonly SKColor Night = SKColor.Parse("#1E0F4E");

    /// <summary>Enamel boards, from top to foot.</summary>
    public static readonly SKColor Enamel = SKColor.Parse("#7A45D8");

    public static readonly SKColor DeepEnamel = SKColor.Parse("#3D1C86");

    /// <summary>The free track.</summary>
    public static readonly SKColor Free = SKColor.Parse("#4FA8F5");

    /// <summary>The outline of words on gold.</summary>
    public static readonly SKColor Bronze = SKColor.Parse("#6B2E0C");

    /// <summary>Pale gold letters that get darker towards their feet.</summary>
    public static TextStyle Golden(float size, SKColor rim) => new("display", size, SKColor.Parse("#FFFBD8"))
    {
        LowerColor = SKColor.Parse("#FFB81F"), Outline = rim, OutlineWidth = MathF.Max(3, 0.09f * size), Depth = 0.06f * size,
    };
}
