namespace UiKit;

/// <summary>Fills a wide or tall window around a full-screen page with a backdrop in the page's colour. It draws nothing on the page.</summary>
public sealed class PageSurround : Visual
{
    BackdropArt? backdrop;

    public PageSurround() => CatchesTouches = false;

    protected override IExtendsPastScreen? ScreenSurround => backdrop;

    public void Show(SKColor color)
    {
        backdrop = new BackdropArt(Screen.Width, Screen.Height) { Colors = (color.Dark(0.2f), color.Dark(0.42f), color.Dark(0.62f)) };
        Redraw();
    }

    protected override void Draw(Pen pen) { }
}
