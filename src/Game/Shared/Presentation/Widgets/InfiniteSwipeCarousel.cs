namespace Quenmarsh.Vellacor.Endless;

/// <summary>A wrap-around carousel with a page counter. Its children are the pages; it needs no copies of the first and last one.</summary>
public sealed class InfiniteSwipeCarousel : Carousel
{
    const float SnapSeconds = 0.35f;

    Label? pageIndexText;

    /// <summary>Connects the optional buttons and the counter; call it once the pages are added.</summary>
    public void Initialize(Button? prevButton = null, Button? nextButton = null, Label? counter = null)
    {
        prevButton?.Clicked = GoToPrev;
        nextButton?.Clicked = GoToNext;
        pageIndexText = counter;
        ShowPageIndex(Page);
    }

    public void GoToPage(int actualIndex, bool instant) => GoTo(Math.Clamp(actualIndex, 0, Math.Max(0, PageCount - 1)), instant ? 0 : SnapSeconds);

    public void GoToNext() => Step(1);

    public void GoToPrev() => Step(-1);

    protected override void BuildLook()
    {
        base.BuildLook();
        PageChanged += ShowPageIndex;
    }

    /// <summary>Counts from the page being snapped to, so that quick taps each advance one page.</summary>
    void Step(int pages)
    {
        if (PageCount < 2)
            return;

        GoTo(Page, seconds: 0);
        GoOn(pages, SnapSeconds);
    }

    void ShowPageIndex(int page)
    {
        if (PageCount > 0)
            pageIndexText?.Text = $"{page + 1}/{PageCount}";
    }
}
