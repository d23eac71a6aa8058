namespace UiKit;

/// <summary>Fills a wide or tall window around a full-screen page with a backdrop in the page's colour. It draws nothing on the page.</summary>
public sealed class PageSurround : Visual
{
    BackdropArt? backdrop;

    public PageSurround() => CatchesTouches = false;

    protected override IExtendsPastScreen? ScreenSurround => backdrop;

    public void Show(SKColor color)
    {
        backdrop = new BackdropArt(Screen.Width, Screen.Height) { Colors = (color.Dark(0.4f), color.Dark(0.56f), color.Dark(0.7f)) };
        Redraw();
    }

    protected override void Draw(Pen pen) { }
}
