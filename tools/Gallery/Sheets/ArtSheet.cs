/*
 * Base for sheets that paint kit art onto one bitmap. A derived class passes the size and
 * overrides Draw; ToImage runs it and takes a snapshot, which Save writes to a file. The Put
 * methods draw through a shared art cache, and the helpers below combine them into buttons,
 * prices, badges and chips. Later calls paint over earlier ones, so the helpers put down the face
 * before its icon and text.
 */
using SkiaSharp;

namespace Gallery;

/// <summary>A picture of kit art side by side, with drawing helpers that several sheets share.</summary>
abstract class ArtSheet(int width, int height) : IDisposable
{
    readonly SKSurface surface = SKSurface.Create(new SKImageInfo(width, height));
    readonly ArtCache pictures = new();

    protected int Width => width;

    protected int Height => height;

    protected SKCanvas Canvas => surface.Canvas;

    /// <summary>
    /// The caller owns the returned image and disposes it, as Save does.
    /// </summary>
    public SKImage ToImage()
    {
        Draw();
        return surface.Snapshot();
    }

    public void Save(string file)
    {
        using var picture = ToImage();
        HeadlessGame.SavePicture(picture, file);
    }

    public void Dispose()
    {
        pictures.Dispose();
        surface.Dispose();
    }

    protected abstract void Draw();

    protected void Put(Art art, float x, float y, float turn = 0)
    {
        using var place = Canvas.Moved(x, y, turn: turn);
        pictures.Get(art, 1).Draw(Canvas);
    }

    /// <summary>
    /// For art that stretches to a width chosen by the caller, while the height stays the art's
    /// own.
    /// </summary>
    protected void Put(PillShapedArt art, float x, float y, float width)
    {
        using var place = Canvas.Moved(x, y);
        pictures.Get(art, 1).Draw(Canvas, new SKSize(width, art.Height));
    }

    protected void PutCentred(Art art, float x, float y, float turn = 0)
    {
        // Moving to the centre first and then stepping back by half the size makes the art turn
        // about its own middle.
        using var place = Canvas.Moved(x, y, turn: turn);
        Put(art, -art.Size.Width / 2, -art.Size.Height / 2);
    }

    protected void Text(string text, float x, float y, TextStyle style, TextAlign align = TextAlign.Centre, float maxWidth = 0) =>
        TextPainter.Draw(Canvas, text, x, y, style, align, maxWidth);

    protected void Button(ButtonArt button, float x, float y, string text, float size)
    {
        Put(button, x, y);
        Text(text, x + button.Width / 2, y + button.FaceCentre, ButtonArt.Text(size, button.Color));
    }

    protected void SquareButton(float x, float y, float side, SKColor color, Art sign)
    {
        var button = new ButtonArt(side, side, color) { Radius = 0.33f * side };
        Put(button, x, y);
        PutCentred(sign, x + side / 2, y + button.FaceCentre - 1);
    }

    /// <summary>A button with a gold or ad icon left of its text.</summary>
    protected void Price(float x, float y, float width, float height, SKColor color, string text, bool forVideo = false)
    {
        var button = new ButtonArt(width, height, color);
        var style = ButtonArt.Text(height * (forVideo ? 0.42f : 0.46f), color);
        Art sign = forVideo ? new AdBadgeArt(0.5f * height) : new IconArt(Icon.Coin, 0.6f * height, 0.25f);
        var gap = height * (forVideo ? 0.12f : 0.06f);
        // Centres icon, gap and text as one group: in a width of 270, an icon of 60, a gap of 6
        // and a text of 84 leave 120, so the group starts 60 from x.
        var left = x + (width - sign.Size.Width - gap - TextPainter.Width(text, style)) / 2;
        Put(button, x, y);
        PutCentred(sign, left + sign.Size.Width / 2, y + button.FaceCentre);
        Text(text, left + sign.Size.Width + gap, y + button.FaceCentre, style, TextAlign.Left);
    }

    protected void Badge(string text, float x, float y, float height, SKColor color)
    {
        var badge = new BadgeArt(height, color);
        // The width follows the text, and x is the middle, so a longer text grows to both sides.
        var badgeWidth = badge.WidthFor(text);
        Put(badge, x - badgeWidth / 2, y - height / 2, badgeWidth);
        Text(text, x, y, badge.Text);
    }

    protected void Chip(float x, float y, string time, float height, SKColor color)
    {
        var style = new TextStyle("display", 0.6f * height, SKColors.White);
        // The extra 1.55 heights hold the clock on the left and a margin on the right. At height
        // 50 the text starts 59 from the left edge and ends 18.5 before the right one.
        var chipWidth = TextPainter.Width(time, style) + 1.55f * height;
        Put(new ChipArt(height, color), x - chipWidth / 2, y - height / 2, chipWidth);
        PutCentred(new IconArt(Icon.AlarmClock, 1.08f * height), x - chipWidth / 2 + 0.52f * height, y - 1);
        Text(time, x - chipWidth / 2 + 1.18f * height, y + 0.5f, style, TextAlign.Left);
    }
}
