using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The look of a table. Each gradient has three colours from top to bottom; an invalid one falls back to the default.</summary>
public sealed class Theme
{
    public string NameKey = "Table_MapleLagoon";
    public TableMotif Motif;
    public string[] Wood = [];
    public string[] Velvet = [];
    public string[] Backdrop = [];

    public TableLook ToLook() =>
        new(Read(Wood, TableLook.Maple.Wood), Read(Velvet, TableLook.Maple.Velvet), Read(Backdrop, TableLook.Maple.Backdrop), Motif);

    static Gradient3 Read(string[]? codes, Gradient3 fallback) =>
        codes is [var first, var second, var third]
        && SKColor.TryParse(first, out var top) && SKColor.TryParse(second, out var middle) && SKColor.TryParse(third, out var bottom)
            ? new(top, middle, bottom)
            : fallback;
}

/// <summary>All themes; the first has number 1.</summary>
public sealed class ThemeList
{
    public List<Theme> Themes = [];
}
