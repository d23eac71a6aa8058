namespace Engine;

/// <summary>Shows its child objects as pages, one at a time. Pages can be dragged, and the last one wraps around to the first.</summary>
public class Carousel : Component, IPointerDrag
{
    const float SwipeVelocity = 1000;

    Tween? motion;
    ScrollView? outer;
    float place;
    double draggedSince;

    /// <summary>The current page, or the one being scrolled to.</summary>
    public int Page { get; private set; }

    /// <summary>Called when <see cref="Page"/> changes.</summary>
    public Action<int>? PageChanged { get; set; }

    /// <summary>The gap between two pages.</summary>
    public float Spacing { get; set; }

    public int PageCount
    {
        get
        {
            var count = 0;
            foreach (var page in Object.children)
                count += page.ActiveSelf ? 1 : 0;

            return count;
        }
    }

    /// <summary>Scrolls in the direction with the shorter distance.</summary>
    public void GoTo(int page, float seconds = 0.35f) => MoveBy(ShorterDistance(page - place, PageCount), seconds);

    /// <summary>Scrolls by a number of pages; negative goes back.</summary>
    public void GoOn(int pages = 1, float seconds = 0.35f) => MoveBy(MathF.Round(place) + pages - place, seconds);

    public virtual void DragBegan(PointerEvent pointer)
    {
        pointer.CancelClick();
        outer = pointer.GoesAcross ? null : ScrollView.Around(Object, isAcross: false);
        outer?.DragBegan(pointer);
        if (outer is not null)
            return;

        motion?.Kill();
        draggedSince = Time.Unscaled;
    }

    public virtual void Dragged(PointerEvent pointer)
    {
        if (outer is not null)
            outer.Dragged(pointer);
        else if (PageCount > 1)
            Show(place - pointer.Delta.X / Pitch);
    }

    public virtual void DragEnded(PointerEvent pointer)
    {
        if (outer is not null)
        {
            outer.DragEnded(pointer);
            outer = null;
            return;
        }

        var delta = pointer.PressedAt.X - pointer.Place.X;
        var isSwipe = MathF.Abs(delta) > SwipeVelocity * (Time.Unscaled - draggedSince);
        var next = isSwipe ? delta > 0 ? MathF.Ceiling(place) : MathF.Floor(place) : MathF.Round(place);
        MoveBy(next - place, 0.35f);
    }

    protected override void BuildLook()
    {
        Object.Add<TouchArea>();
        Object.Add<Mask>();
    }

    protected override void WhenActive() => Show(Page);

    /// <summary>Repositions the pages before drawing, in case some were added, removed or hidden.</summary>
    protected override void LateInFrame() => Show(place);

    float Pitch => Math.Max(1, Object.Transform.Width + Spacing);

    void MoveBy(float pages, float seconds)
    {
        motion?.Kill();
        if (PageCount == 0)
            return;

        var end = place + pages;
        var page = (int)MathF.Round(end) % PageCount;
        page += page < 0 ? PageCount : 0;
        if (seconds > 0)
            motion = Tweens.Value(this, place, end, seconds, Show).With(Ease.OutCubic).Unscaled();
        else
            Show(end);

        if (page == Page)
            return;

        Page = page;
        PageChanged?.Invoke(page);
    }

    void Show(float newPlace)
    {
        place = newPlace;
        var count = PageCount;
        var number = 0;
        foreach (var page in Object.children)
        {
            if (page.ActiveSelf)
                page.Transform.AnchoredPosition = new Vector2(ShorterDistance(number++ - place, count) * Pitch, 0);
        }
    }

    /// <summary>The shorter signed distance on a ring of pages.</summary>
    static float ShorterDistance(float delta, int count) => count == 0 ? 0 : delta - count * MathF.Floor(delta / count + 0.5f);
}
