using Quenmarsh.Tooltip;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>
/// The album's pages in a wrap-around carousel: one per set, and the special coins last. It opens with the page in view, and
/// then fills its two neighbours. Leaving a set's page marks its cards as seen.
/// </summary>
public sealed partial class CollectionSetPagesCanvas : CollectionPanel, IBackPressed
{
    const int NoPage = -1;

    int targetSetIndex;
    int currentViewedSetIndex = NoPage;

    /// <summary>The page in view.</summary>
    public AlbumPage? CurrentPage => currentViewedSetIndex == NoPage ? null : PageAt(currentViewedSetIndex);

    int[] Neighbours => [(currentViewedSetIndex + 1) % Carousel.PageCount, (currentViewedSetIndex + Sets.Count) % Carousel.PageCount];

    static List<CollectionSetData> Sets => AlbumState.Season?.allSets ?? [];

    /// <summary>A set that isn't in the season leads to the special coins.</summary>
    public void PrepareData(CollectionSetData set) => targetSetIndex = Sets.Contains(set) ? Sets.IndexOf(set) : Sets.Count;

    public void PrepareSpecialVudoPage() => targetSetIndex = Sets.Count;

    public bool BackPressed()
    {
        OnClickCloseButton();
        return true;
    }

    protected override void OnShown()
    {
        SizeCarousel(Sets.Count + 1);
        Carousel.GoToPage(targetSetIndex, instant: true);
        OnPageChanged(Carousel.Page);
        PlayOpenAnimation();
        TooltipEventTypes.ALL_TOOLTIP_CLOSED.Raise();
    }

    protected override void WhenActive()
    {
        base.WhenActive();
        this.Listen([CollectionEventTypes.CARD_DETAIL_CLOSED, CollectionEventTypes.SPECIAL_VUDO_DETAIL_CLOSED], OnDetailClosed);
    }

    protected override void BeforeNextPanel() => MarkViewedSetAsSeen();

    protected override void WhenInactive()
    {
        base.WhenInactive();
        currentViewedSetIndex = NoPage;
        CollectionEventTypes.SET_DETAIL_CLOSED.Raise();
    }

    static void OnCardClicked(CollectionCardItem item)
    {
        if (item is not { CurrentSetData: { } set, CurrentCardInfo: { } card })
            return;

        Kit.SoundPlayer(item, "button");
        CollectionEventTypes.CARD_DETAIL_OPENED.Raise(new CardDetailPayload(set, card, item.Object.Transform.Position));
    }

    void OnPageChanged(int page)
    {
        if (page == currentViewedSetIndex)
            return;

        MarkViewedSetAsSeen();
        var isOpening = currentViewedSetIndex == NoPage;
        currentViewedSetIndex = page;
        foreach (var index in Enumerable.Range(0, Carousel.PageCount).Except(isOpening ? [] : [page, .. Neighbours]))
            PageAt(index)?.Object.SetActive(false);

        FillPage(page);
        if (isOpening)
            Tweens.Later(this, OpeningSeconds, FillNeighbours).Unscaled().UntilHidden();
        else
            FillNeighbours();
    }

    /// <summary>The page being left keeps its NEW marks while it slides out; it is filled again when it comes back into view.</summary>
    void FillNeighbours()
    {
        foreach (var index in Neighbours.Where(index => PageAt(index) is not { Object.ActiveSelf: true }))
            FillPage(index);
    }

    void OnDetailClosed()
    {
        if (currentViewedSetIndex != NoPage)
            FillPage(currentViewedSetIndex);
    }

    void MarkViewedSetAsSeen()
    {
        if (Sets.ElementAtOrDefault(currentViewedSetIndex) is { } set)
            AlbumState.Saves.MarkSetAsSeen(set);
    }

    void FillPage(int index)
    {
        if (AlbumState.Season is not { } season)
            return;

        if (index < Sets.Count)
            ShowPage<CollectionSetPageItem>(index).Setup(Sets[index], OnCardClicked);
        else
            ShowPage<CollectionSpecialVudoPageItem>(index).Setup(season);

        PageAt(index)!.Object.PaintPicturesSoon();
    }
}
