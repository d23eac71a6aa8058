/*
 * Places the available offers side by side and moves them by one shared horizontal offset.
 * AddOffer has to register the offers before RefreshOffers can pick pages from them. Drags set the
 * offset directly, while dots, steps and released drags go through ShowPage, whose tween ends in
 * Settle. Only Settle and RefreshOffers change currentPageIndex, and both then have PlacePages lay
 * the pages out again.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows up to two special offers as pages that the player swipes between.</summary>
public sealed partial class NoMoreMovesSpecialOfferCarousel : Component, IPointerDrag
{
    const float SwipeThreshold = 60;
    const float SwipeThresholdNormalized = 0.18f;
    const float EdgeDragDamping = 0.25f;
    const float SnapSeconds = 0.2f;

    readonly List<StuckOffer> offers = [];
    List<StuckOffer> availablePages = [];
    int currentPageIndex;
    float currentDragOffsetX;
    Tween? snapTween;

    public enum OfferPageType { None, DrillOffer, LifeSaver, SeasonPassLifesaver }

    /// <summary>Raised when another page has settled.</summary>
    public event Action<OfferPageType>? VisiblePageChanged;

    public OfferPageType CurrentPageType => availablePages.ElementAtOrDefault(currentPageIndex)?.PageType ?? OfferPageType.None;

    /// <summary>Going past one end leads to the other.</summary>
    public bool LoopPages { get; set; }

    bool CanSwipe => availablePages.Count > 1;

    float PageStep => Object.Transform.Width;

    public void AddOffer(Func<SceneObject, StuckOffer> build) => offers.Add(RewardPanelParts.BuildHidden(Object, build));

    /// <summary>Of several layouts of one kind of page, the first that can show. Null if no feature has registered that kind.</summary>
    public StuckOffer? OfferOf(OfferPageType type) =>
        offers.Find(offer => offer.PageType == type && offer.CanShow) ?? offers.Find(offer => offer.PageType == type);

    /// <summary>Shows these pages, starting at the first.</summary>
    public void RefreshOffers(OfferPageType first, OfferPageType second)
    {
        snapTween?.Kill();
        // OfType drops kinds without an offer, and Distinct keeps one offer from filling both
        // pages.
        availablePages = [.. new[] { OfferOf(first), OfferOf(second) }.OfType<StuckOffer>().Distinct()];
        currentPageIndex = 0;
        SnapToCurrentPageImmediate();
        foreach (var offer in offers)
            offer.Object.SetActive(availablePages.Contains(offer));

        availablePages.ForEach(static page => page.Refresh());
    }

    public void ShowPage(int index)
    {
        snapTween?.Kill();
        // The inner Max keeps the upper bound at 0 when there are no pages, as Clamp throws if the
        // maximum is below the minimum.
        var target = Math.Clamp(index, 0, Math.Max(0, availablePages.Count - 1));
        // currentPageIndex stays put while the tween runs. With a width of 400, going from page 0
        // to 1 ends at offset -400, which is just where Settle puts the pages with index 1 and
        // offset 0.
        snapTween = Tweens.Value(this, currentDragOffsetX, PageStep * (currentPageIndex - target), SnapSeconds, PlacePages)
            .With(Ease.OutCubic)
            .Unscaled()
            .OnComplete(() => Settle(target));
    }

    public void ShowNextPage() => Step(1);

    public void ShowPreviousPage() => Step(-1);

    public void SnapToCurrentPageImmediate() => PlacePages(0);

    public void DragBegan(PointerEvent pointer) => snapTween?.Kill();

    public void Dragged(PointerEvent pointer)
    {
        if (!CanSwipe)
            return;

        var offset = pointer.Place.X - pointer.PressedAt.X;
        var isPastEnd = offset > 0 ? currentPageIndex == 0 : currentPageIndex == availablePages.Count - 1;
        PlacePages(isPastEnd ? offset * EdgeDragDamping : offset);
    }

    public void DragEnded(PointerEvent pointer)
    {
        // For a width of 400 the threshold is max(60, 72) = 72. It applies to the damped offset,
        // so past an end the pointer must travel 288. A drag to the left has sign -1 and so raises
        // the index.
        var isSwipe = Math.Abs(currentDragOffsetX) >= Math.Max(SwipeThreshold, PageStep * SwipeThresholdNormalized);
        if (CanSwipe)
            ShowPage(WrapOrClamp(currentPageIndex - (isSwipe ? Math.Sign(currentDragOffsetX) : 0)));
    }

    protected override void WhenInactive() => snapTween?.Kill();

    /// <summary>
    /// Needs at least one page, which the callers ensure by checking CanSwipe first. Looping back
    /// from page 0 of two gives (-1 + 2) % 2 = 1.
    /// </summary>
    int WrapOrClamp(int index) => LoopPages ? (index + availablePages.Count) % availablePages.Count : Math.Clamp(index, 0, availablePages.Count - 1);

    void Step(int direction)
    {
        if (CanSwipe && WrapOrClamp(currentPageIndex + direction) is var target && target != currentPageIndex)
            ShowPage(target);
    }

    void Settle(int index)
    {
        // False when a short drag snaps back to the same page, so listeners hear nothing.
        var hasChanged = index != currentPageIndex;
        currentPageIndex = index;
        SnapToCurrentPageImmediate();
        if (hasChanged)
            VisiblePageChanged?.Invoke(CurrentPageType);
    }

    void PlacePages(float offset)
    {
        currentDragOffsetX = offset;
        foreach (var (i, page) in availablePages.Index())
            page.Object.Transform.AnchoredPosition = new Vector2((i - currentPageIndex) * PageStep + offset, 0);

        touchBlocker.SetActive(CanSwipe);
        ShowIndicators();
    }
}
