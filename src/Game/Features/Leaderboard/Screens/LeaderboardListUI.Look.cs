/*
 * Builds the list's rows and lays them out by hand. BuildLook creates the scroll view, the
 * player's two rows and an empty pool for the rivals; ShowEntries then sets the content height and
 * binds the player's entry. From there Arrange does the placing, on a scroll, a slide step or a
 * step of a rank change, from the scroll offset, slideInSeconds and SlotOf. ShowEntries has to run
 * before ScrollToSlot, which takes its lower limit from the content height.
 */
using Quenmarsh.Leaderboard;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

partial class LeaderboardListUI
{
    const float TopPadding = 10;
    const float BottomPadding = 40;

    /// <summary>From the top of the pinned row to the foot of the list. The list scrolls this much further, so the row hides no rank.</summary>
    const float StickyRoom = 170;
    const float StickyHiddenDrop = 150;
    const float StickyHiddenScale = 0.8f;
    const float StickyShowSeconds = 0.35f;
    const float StickyHideSeconds = 0.7f * StickyShowSeconds;
    const float SlideSeconds = 0.32f;
    const float SlideStaggerSeconds = 0.025f;
    /// <summary>
    /// Share of a row's slide after which it is opaque: 0.65 of 0.32 s, about 0.21 s.
    /// </summary>
    const float SlideFadeShare = 0.65f;
    const float SlideDistance = 520;

    /// <summary>The entry at index i is shown by the row at i modulo the length; rows are built when first needed.</summary>
    WeeklyRowUI?[] rivalRows;
    Tween? slideIn;
    /// <summary>
    /// Time since the slide began. float.MaxValue means that no slide runs: Place then puts each
    /// row at its end position, and Arrange may show the pinned row.
    /// </summary>
    float slideInSeconds = float.MaxValue;
    bool hasLocalEntry;
    bool isStickyShown;

    public ScrollView Scroll { get; private set; }

    public WeeklyRowUI LocalRow { get; private set; }

    public WeeklyRowUI StickyRow { get; private set; }

    float ViewHeight => Object.Transform.Height;

    float Offset => Scroll.Content.Transform.AnchoredPosition.Y;

    /// <summary>Slides the rows of a new week in from the right, one after another.</summary>
    public void PlayNewWeekSlideIn()
    {
        if (!Object.IsActive)
            return;

        // The value runs linearly from 0 to its own duration, so it is the elapsed time. The last
        // row starts one stagger before the pool's full count, so it has arrived when the tween
        // ends.
        var seconds = SlideSeconds + rivalRows.Length * SlideStaggerSeconds;
        LockScroll(true);
        ShowSlideAt(0);
        slideIn = Tweens.Value(this, 0, seconds, seconds, ShowSlideAt).With(Ease.Linear).Unscaled().OnComplete(() =>
        {
            // A rank change that is still pending keeps the list locked; EndSwap unlocks it later.
            LockScroll(HasPreparedWeeklyRankTransition);
            ShowSlideAt(float.MaxValue);
        });
    }

    protected override void BuildLook()
    {
        Scroll = Object.Add<ScrollView>();
        Scroll.Scrolled = Arrange;
        Scroll.Content.Get<ContentFitter>()!.Height = false;
        // Covers the view plus the row above it where Arrange starts and those cut at the edges.
        // The view height is read just here, so the list needs its size before it is built.
        rivalRows = new WeeklyRowUI?[(int)MathF.Ceiling(ViewHeight / WeeklyRowUI.Step) + 3];
        LocalRow = WeeklyRowUI.Add(Scroll.Content);

        // Inside the scroll view, so that a drag on it scrolls the list.
        StickyRow = WeeklyRowUI.Add(Object);
        StickyRow.Object.SetActive(false);
    }

    void ShowEntries(LeaderboardEntry? localEntry)
    {
        // At the end of the list nothing is pinned if the player's own row is in view there.
        var isPlayerAtEnd = localIndex >= 0 && (entries.Count - localIndex) * WeeklyRowUI.Step + BottomPadding < ViewHeight;
        Scroll.Content.Transform.SizeDelta = new Vector2(0, TopPadding + entries.Count * WeeklyRowUI.Step + (isPlayerAtEnd ? BottomPadding : StickyRoom));
        hasLocalEntry = localEntry is not null;
        if (localEntry is null)
            return;

        Bind(LocalRow, localEntry);
        Bind(StickyRow, localEntry);
    }

    /// <summary>
    /// A rank beyond the list's size is shown as that size with a plus, such as "100+" on the world
    /// board.
    /// </summary>
    void Bind(WeeklyRowUI row, LeaderboardEntry entry) => row.Set(
        entry, IsWeekly ? Manager.GetRewardConfigForRank(entry.Rank) : null, entry.Rank > RowCount ? $"{RowCount}+" : null,
        Texts.Get(IsWeekly ? "Leaderboard_Score" : "Leaderboard_Level"));

    void LockScroll(bool isLocked)
    {
        Scroll.Stop();
        Scroll.Enabled = !isLocked;
    }

    void ScrollToSlot(float slot)
    {
        var content = Scroll.Content.Transform;
        // The slot may be fractional, as the view follows the player's row on its way. Near the
        // top the result is negative and is clamped to 0; the inner Max keeps the upper limit from
        // falling below 0 when the list is shorter than the view.
        var centred = TopPadding + (slot + 0.5f) * WeeklyRowUI.Step - ViewHeight / 2;
        Scroll.Stop();
        content.AnchoredPosition = new Vector2(0, Math.Clamp(centred, 0, Math.Max(0, content.SizeDelta.Y - ViewHeight)));
    }

    void ShowSlideAt(float seconds)
    {
        slideInSeconds = seconds;
        Arrange();
    }

    /// <summary>Gives the entries in view a row each, and places them.</summary>
    void Arrange()
    {
        // Starts one row early, since a row partly above the view, or shifted by an overtaking,
        // can still show.
        var first = Math.Max(0, (int)(Offset / WeeklyRowUI.Step) - 1);
        for (var index = first; index < first + rivalRows.Length; index++)
        {
            // Consecutive indices as many as the pool is long never share a row: with 10 rows and
            // first 7, entries 7 to 16 use rows 7, 8, 9, 0 and so on to 6.
            ref var row = ref rivalRows[index % rivalRows.Length];
            var isShown = index < entries.Count && index != localIndex && IsInView(index, WeeklyRowUI.Step / 2);
            row?.Object.SetActive(isShown);
            if (!isShown)
                continue;

            row ??= AddRivalRow();
            // Binding is skipped while the row keeps its entry, so that scrolling mostly just
            // moves rows.
            if (!ReferenceEquals(row.Entry, entries[index]))
                Bind(row, entries[index]);

            Place(row, index, first);
        }

        LocalRow.Object.SetActive(localIndex >= 0);
        Place(LocalRow, localIndex, first);
        var isAtRest = !HasPreparedWeeklyRankTransition && slideInSeconds == float.MaxValue;
        // Pinned if the player is ranked below the listed entries, or if the centre of their row
        // has left the view.
        ShowSticky(hasLocalEntry && isAtRest && (localIndex < 0 || !IsInView(localIndex, 0)));
    }

    WeeklyRowUI AddRivalRow()
    {
        var row = WeeklyRowUI.Add(Scroll.Content);
        // Puts rivals behind LocalRow, which passes over them in a rank change.
        row.Object.SetAsFirstSibling();
        return row;
    }

    float CentreOf(int index) => TopPadding + SlotOf(index) * WeeklyRowUI.Step + WeeklyRowUI.Height / 2;

    bool IsInView(int index, float margin) => CentreOf(index) >= Offset - margin && CentreOf(index) <= Offset + ViewHeight + margin;

    void Place(WeeklyRowUI row, int index, int firstIndex)
    {
        // Each row starts one stagger after the one above it. At 0.16 s the first row has a share
        // of 0.5: it stands 520 * 0.5³ = 65 to the right, with an alpha of about 0.77.
        var share = Math.Clamp((slideInSeconds - (index - firstIndex) * SlideStaggerSeconds) / SlideSeconds, 0, 1);
        row.Object.Transform.AnchoredPosition = new Vector2(Screen.Width / 2 + SlideDistance * MathF.Pow(1 - share, 3), -CentreOf(index));
        row.Alpha = Math.Min(1, share / SlideFadeShare);
    }

    void ShowSticky(bool isShown)
    {
        // Arrange calls this on each scroll step; without this check the tweens would restart each
        // time.
        if (isShown == isStickyShown)
            return;

        isStickyShown = isShown;
        var shownY = -(ViewHeight - StickyRoom + WeeklyRowUI.Height / 2);
        var at = StickyRow.Object.Transform;
        // Also stops a hiding under way, whose end would switch off the row that is now to be
        // shown.
        Tweens.KillOf(StickyRow);
        if (isShown)
        {
            StickyRow.Object.SetActive(true);
            (at.AnchoredPosition, at.Scale) = (new Vector2(Screen.Width / 2, shownY - StickyHiddenDrop), new Vector3(StickyHiddenScale));
            StickyRow.SlideYTo(shownY, StickyShowSeconds).With(Ease.OutBack);
            StickyRow.ScaleTo(1, StickyShowSeconds).With(Ease.OutBack);
            return;
        }

        StickyRow.SlideYTo(shownY - StickyHiddenDrop, StickyHideSeconds).With(Ease.InBack);
        StickyRow.ScaleTo(StickyHiddenScale, StickyHideSeconds).With(Ease.InBack).OnComplete(() => StickyRow.Object.SetActive(false));
        // While the list is locked or a rank change is pending, the pinned row goes at once
        // instead of sinking beside the moving rows.
        if (!Scroll.Enabled || HasPreparedWeeklyRankTransition)
            Tweens.KillOf(StickyRow, complete: true);
    }
}
