using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>How a season's screens look: its scenery, its colours and the figures on its pop-up book.</summary>
public sealed class SeasonLook
{
    public SeasonScenery scenery;
    public string color = "";
    public string titleOutline = "";

    /// <summary>The picture in the season's badge.</summary>
    public string emblem = "";

    public List<BookFigure> figures = [];

    public SKColor Color => SKColor.Parse(color);

    public SKColor TitleOutline => SKColor.Parse(titleOutline);

    public Land Land => scenery.Land;
}

/// <summary>A cut-out figure, placed from the middle of the book, y down.</summary>
public sealed class BookFigure
{
    public string picture = "";
    public float x;
    public float y;
    public float size;
    public float turn;
    public bool isMirrored;
}
