using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>What lies behind a board: colours from top to bottom. One that can't be read is that of the first theme.</summary>
public sealed class Theme
{
    public string Light = "";
    public string Middle = "";
    public string Deep = "";

    public BackdropArt Backdrop => new(Screen.Width, Screen.Height)
    {
        Colors = (Read(Light, Palette.LightBackdrop), Read(Middle, Palette.Backdrop), Read(Deep, Palette.DeepBackdrop)),
    };

    static SKColor Read(string text, SKColor usual) => SKColor.TryParse(text, out var color) ? color : usual;
}

/// <summary>All themes; the first has number 1.</summary>
public sealed class ThemeList
{
    public List<Theme> Themes = [];
}
