using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The backdrop colours of a level, from top to bottom. An invalid colour falls back to the default.</summary>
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
