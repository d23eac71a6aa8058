namespace Engine;

/// <summary>
/// Pages side by side, one at a time in its rectangle. They follow the finger, and after the last one comes the first.
/// The pages are the objects below it, in their order.
/// </summary>
public class Carousel : Component, IPointerDrag
{
    const float Swipe = 1000;

    Tween? motion;
    ScrollView? outer;
    float place;
    double draggedSince;

    /// <summary>The page in view, or the one that is coming.</summary>
    public int Page { get; private set; }

    /// <summary>Told when <see cref="Page"/> changes.</summary>
    public Action<int>? PageChanged { get; set; }

    /// <summary>Room between two pages.</summary>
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

    /// <summary>Goes the shorter way round.</summary>
    public void GoTo(int page, float seconds = 0.35f) => MoveBy(Shorter(page - place, PageCount), seconds);

    /// <summary>So many pages on, or back.</summary>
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

        var way = pointer.PressedAt.X - pointer.Place.X;
        var isSwipe = MathF.Abs(way) > Swipe * (Time.Unscaled - draggedSince);
        var next = isSwipe ? way > 0 ? MathF.Ceiling(place) : MathF.Floor(place) : MathF.Round(place);
        MoveBy(next - place, 0.35f);
    }

    protected override void BuildLook()
    {
        Object.Add<TouchArea>();
        Object.Add<Mask>();
    }

    protected override void WhenActive() => Show(Page);

    /// <summary>Pages that came, went or were hidden take their places before they are seen.</summary>
    protected override void LateInFrame() => Show(place);

    float Pitch => Math.Max(1, Object.Transform.Width + Spacing);

    void MoveBy(float pages, float seconds)
    {
        motion?.Kill();
        if (PageCount == 0)
            return;

        var aim = place + pages;
        var page = (int)MathF.Round(aim) % PageCount;
        page += page < 0 ? PageCount : 0;
        if (seconds > 0)
            motion = Tweens.Value(this, place, aim, seconds, Show).With(Ease.OutCubic).Unscaled();
        else
            Show(aim);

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
                page.Transform.AnchoredPosition = new Vector2(Shorter(number++ - place, count) * Pitch, 0);
        }
    }

    /// <summary>Of the two ways round.</summary>
    static float Shorter(float way, int count) => count == 0 ? 0 : way - count * MathF.Floor(way / count + 0.5f);
}
