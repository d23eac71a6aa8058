using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>What lies behind a board: colours from top to bottom.</summary>
public sealed class Theme
{
    public string Light = "";
    public string Middle = "";
    public string Deep = "";

    public BackdropArt Backdrop(SKSize size) => new(size.Width, size.Height)
    {
        Colors = (SKColor.Parse(Light), SKColor.Parse(Middle), SKColor.Parse(Deep)),
    };
}

/// <summary>All themes; the first has number 1.</summary>
public sealed class ThemeList
{
    public List<Theme> Themes = [];
}
