using LiveOpCalendar;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Keeps the way to the next level short: a visit home brings only a few pages by itself, and many visits none. Those that can wait come
/// on a later visit, and until then a tap on their home button opens them. Events that begin wait a few visits at most.
/// </summary>
partial class MainPageEventPipelineManager
{
    const int MaxPagesAfterLevel = 1;
    const int MaxPagesAtStart = 2;

    /// <summary>Whatever begins, no visit brings more offers.</summary>
    const int MaxOffers = 2;

    /// <summary>Of the later visits. They are kept free for what may come in between.</summary>
    const int ReservedPlaces = 1;

    /// <summary>After a visit that brought a page of those that can wait, this many in a row bring none.</summary>
    const int QuietVisits = 3;

    /// <summary>On the way to a level, card packs and the next album wait for the next visit home if this one has taken so long.</summary>
    const double LongVisitSeconds = 10;

    /// <summary>A player who is still at home after this isn't on the way to a level.</summary>
    const double LongStayMinutes = 5;

    /// <summary>Those that wait, show or have been shown since the player came home.</summary>
    readonly List<MainPageEventPipelineAction> pagesOfVisit = [];

    bool hasLeftHome;
    double arrivedAt;
    bool hasLeftRest;
    DateTime lastPageTime;

    /// <summary>Null unless the player has come from a level. After a challenge the calendar is in front, and a start has offers of its own.</summary>
    DateTime? arrival;

    /// <summary>The events that could offer themselves as the player came home.</summary>
    List<LiveOpKey> dueOnArrival = [];

    /// <summary>The player has come from a level, and probably wants to play the next one. The home page is the game's first state.</summary>
    public bool IsBetweenLevels => hasLeftHome || GameStateManager.Instance?.GetPreviousGameState() != GameStates.MAIN_MENU;

    /// <summary>The player has tapped PLAY on this visit home, and a page came in between.</summary>
    public bool IsOnWayToLevel { get; private set; }

    /// <summary>Outlives the scene, which a level restart reloads.</summary>
    static VisitRhythm Rhythm => Runtime.Current.Part<VisitRhythm>();

    /// <summary>
    /// The player has tapped PLAY, and several pages have come in between: what is kept anyway, such as card packs, comes on the next visit home.
    /// Nothing waits on two visits in a row.
    /// </summary>
    public bool LeavesRestToNextVisit => IsOnWayToLevel && IsBetweenLevels && !Rhythm.MustShowRest
        && (Time.Unscaled - arrivedAt > LongVisitSeconds || pagesOfVisit.Count(static page => page is { HasBegun: true, ShowsEverySecondTime: false }) >= MaxOffers);

    /// <summary>For all but introductions.</summary>
    int MaxPages => !IsBetweenLevels ? MaxPagesAtStart : Rhythm.QuietVisitsLeft > 0 ? 0 : MaxPagesAfterLevel;

    /// <summary>
    /// For an event to which nothing at home leads before its offer: that only gives way to a result, a new season, and events that would
    /// otherwise come late.
    /// </summary>
    public static bool GivesWay(LiveOpKey liveOp)
    {
        // A new album may come with the season, and these two are enough for one visit.
        var others = HomeTurn.DueIntroductions.Where(other => other != liveOp).ToList();
        return HomeTurn.IsResultDue || others.Contains(LiveOpKey.SeasonPass) || CountWithoutPlace(others, MaxOffers, reserve: 0) > 0;
    }

    /// <summary>Returns whether to accept the action. Others that it outranks wait for a later visit, unless they have begun.</summary>
    bool FitsIntoVisit(MainPageEventPipelineAction action)
    {
        if (!action.CanWait && !IsBlocking(action))
            return true;

        var isLongStay = (Time.UtcNow - lastPageTime).TotalMinutes > LongStayMinutes;
        pagesOfVisit.RemoveAll(page => (isLongStay || !page.HasBegun) && !asyncActionQueue.Contains(page));
        pagesOfVisit.Add(action);
        var surplus = FindSurplus();
        foreach (var page in surplus)
        {
            Rhythm.Postpone(page);
            LogNotShown(page.ActionID, WaitsForQuietVisits(page) ? "an earlier visit has brought a page" : "others go first on this visit");
            pagesOfVisit.Remove(page);
            asyncActionQueue.Remove(page);
        }

        if (surplus.Contains(action))
            return false;

        lastPageTime = Time.UtcNow;
        return true;
    }

    static bool WaitsForQuietVisits(MainPageEventPipelineAction page) =>
        Rhythm.QuietVisitsLeft > 0 && !page.ShowsEverySecondTime && !EventIntroductions.IsDue(page.Introduces);

    /// <summary>
    /// The pages that have to wait. Events that begin come first, then the offers that have waited longest, and last the news of running
    /// events, as these come after every level.
    /// </summary>
    List<MainPageEventPipelineAction> FindSurplus()
    {
        var rhythm = Rhythm;
        var waiting = pagesOfVisit.FindAll(page => page is { CanWait: true, HasBegun: false } && (!page.ShowsEverySecondTime || rhythm.MayMiss(page)));
        var certain = pagesOfVisit.Except(waiting).ToList();
        var introductions = waiting.FindAll(static page => EventIntroductions.IsDue(page.Introduces));
        var shown = certain.Select(static page => page.Introduces).OfType<LiveOpKey>().Distinct().ToList();
        var due = HomeTurn.DueIntroductions.Except(shown).ToList();
        var room = RoomForIntroductions(due, shown.Count, certain.FindAll(static page => page.Introduces is null));
        var kept = introductions.OrderBy(RankIntroductions(due)).Take(room).ToList();
        kept.AddRange(waiting.Where(static page => !page.ShowsEverySecondTime).Except(introductions)
            .OrderBy(static page => page.ActionPriority < 0).ThenBy(rhythm.WaitsSince).ThenBy(static page => page.ActionPriority)
            .Take(Math.Max(0, MaxPages - certain.Count - kept.Count)));
        if (certain.Count + kept.Count == 0)
            kept.AddRange(waiting.Where(static page => page.ShowsEverySecondTime).Take(MaxPagesAfterLevel));

        return [.. waiting.Except(kept)];
    }

    /// <summary>
    /// Events that begin spread over the visits that are left to them. A visit that brings something else gets one only if the later visits
    /// couldn't take it, at two each beside a result or a reward, at one each beside other news.
    /// </summary>
    /// <param name="due">The events that wait.</param>
    /// <param name="shown">How many others this visit introduces in any case.</param>
    /// <param name="others">Its other pages.</param>
    int RoomForIntroductions(List<LiveOpKey> due, int shown, List<MainPageEventPipelineAction> others)
    {
        var wanted = !IsBetweenLevels ? MaxPagesAtStart - shown - others.Count : others.Exists(static page => !page.CanWait) ? 0
            : Math.Min(Math.Max(MaxPagesAfterLevel - shown - others.Count, CountWithoutPlace(due, MaxPagesAfterLevel, reserve: 0)), MaxOffers - shown - others.Count);

        // A new album's offer can't wait.
        var offers = others.Count(static page =>
            page is { CanWait: true, ShowsEverySecondTime: false } or { ActionPriority: OfferPriorities.CollectionOfferPriority });
        var needed = Math.Min(CountWithoutPlace(due, MaxOffers, ReservedPlaces), MaxOffers - shown - offers);
        return Math.Max(0, Math.Max(wanted, needed));
    }

    /// <summary>How many of the events that wait have no place on their later visits.</summary>
    static int CountWithoutPlace(IEnumerable<LiveOpKey> due, int placesPerVisit, int reserve)
    {
        var visitsLeft = due.Select(EventIntroductions.VisitsLeft).ToList();
        return visitsLeft.Select(left => visitsLeft.Count(visits => visits <= left) - Math.Max(0, placesPerVisit * left - reserve)).DefaultIfEmpty().Max();
    }

    /// <summary>
    /// Sorts pages by their events, and all others last. While the later visits have no place for all events that wait, those with the fewest
    /// visits left go first.
    /// </summary>
    /// <param name="due">All events that wait, also those without a page on this visit.</param>
    static Func<MainPageEventPipelineAction, (int, TimeSpan)> RankIntroductions(IEnumerable<LiveOpKey> due)
    {
        var isFull = CountWithoutPlace(due, MaxOffers, ReservedPlaces) > 0;
        return page => (isFull && EventIntroductions.IsDue(page.Introduces) ? EventIntroductions.VisitsLeft(page.Introduces!.Value) : int.MaxValue,
            EventIntroductions.OrderOf(page.Introduces));
    }

    /// <summary>On the way to a level, the next forced action doesn't wait for the animations before it.</summary>
    void ShowForcedIfOnWay()
    {
        if (IsOnWayToLevel)
            ShowForcedNow();
    }

    /// <summary>The player has asked for something else than the next level.</summary>
    public void LeaveWayToLevel() => IsOnWayToLevel = false;

    /// <summary>Call it for something that is due and kept. If the result is true, the caller shows it on the next visit home.</summary>
    public bool TryLeaveToNextVisit()
    {
        hasLeftRest |= LeavesRestToNextVisit;
        return LeavesRestToNextVisit;
    }

    /// <summary>A player who comes back after a while may want something else.</summary>
    protected override void WhenPaused(bool paused) => LeaveWayToLevel();

    void BeginVisit(GameStates from)
    {
        (arrivedAt, hasLeftRest) = (Time.Unscaled, false);
        if (from is GameStates.MAIN_MENU or GameStates.SETTINGS)
            return;

        arrival = from == GameStates.CHALLENGE_MODE ? null : CloudEventClock.Now;
        StartSequence(NoteDueOnArrival());
    }

    /// <summary>Some events begin as the player comes home.</summary>
    IEnumerator<Wait> NoteDueOnArrival()
    {
        yield return Wait.NextFrame;
        dueOnArrival = [.. HomeTurn.DueIntroductions];
    }

    void EndVisit(bool wasAtHome)
    {
        if (wasAtHome && arrival is { } since)
        {
            // One whose last result came on this visit hasn't waited yet.
            foreach (var liveOp in HomeTurn.DueIntroductions.Intersect(dueOnArrival).ToList())
                EventIntroductions.CountVisit(liveOp, since);
        }

        if (wasAtHome)
            Rhythm.MustShowRest = hasLeftRest;

        var shown = pagesOfVisit.FindAll(static page => page is { CanWait: true, HasBegun: true });
        if (wasAtHome || shown.Count > 0)
            Rhythm.EndVisit(shown, pagesOfVisit.FindAll(static page => page is { CanWait: true, HasBegun: false, Forced: false }));

        (hasLeftHome, IsOnWayToLevel) = (true, false);
    }

    sealed class VisitRhythm
    {
        /// <summary>The ids of the pages that were put off, the longest wait first. Short sessions would otherwise always begin with the same.</summary>
        const string PostponedKey = "HomePagesPutOff";

        const int RememberedVisits = 5;

        /// <summary>The visit in which each page was first put off; negative for an earlier session.</summary>
        readonly Dictionary<string, int> postponed = [];

        /// <summary>For each page of every second time, whether it was shown on the last visits that had it; the newest comes last.</summary>
        readonly Dictionary<string, List<bool>> shownBefore = [];

        /// <summary>Those pages that this visit has put off.</summary>
        readonly HashSet<string> missedThisTime = [];

        int visit;

        public VisitRhythm()
        {
            var ids = (Preferences.GetText(PostponedKey) ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries);
            foreach (var (index, id) in ids.Index())
                postponed.TryAdd(id, index - ids.Length);
        }

        public int QuietVisitsLeft { get; private set; }

        /// <summary>The last visit home has left something to this one.</summary>
        public bool MustShowRest { get; set; }

        /// <summary>True if it still shows on half of any six visits in a row that have it.</summary>
        public bool MayMiss(MainPageEventPipelineAction page) => HistoryOf(page.ActionID).Count(static wasShown => wasShown) >= RememberedVisits / 2 + 1;

        public int WaitsSince(MainPageEventPipelineAction page) => postponed.GetValueOrDefault(page.ActionID, visit);

        public void Postpone(MainPageEventPipelineAction page)
        {
            if (page.ShowsEverySecondTime)
                missedThisTime.Add(page.ActionID);

            if (postponed.TryAdd(page.ActionID, visit))
                Save();
        }

        /// <param name="missed">Those that the player didn't wait for. They let the others go first, or a fast player would never see those.</param>
        public void EndVisit(List<MainPageEventPipelineAction> shown, List<MainPageEventPipelineAction> missed)
        {
            visit++;
            if (shown.Exists(static page => !page.ShowsEverySecondTime))
                QuietVisitsLeft = QuietVisits;
            else if (shown.Count == 0)
                QuietVisitsLeft = Math.Max(0, QuietVisitsLeft - 1);

            foreach (var id in shown.Where(static page => page.ShowsEverySecondTime).Select(static page => page.ActionID).Union(missedThisTime))
            {
                HistoryOf(id).RemoveAt(0);
                HistoryOf(id).Add(shown.Exists(page => page.ActionID == id));
            }

            missedThisTime.Clear();
            shown.ForEach(page => postponed.Remove(page.ActionID));
            missed.ForEach(page => postponed[page.ActionID] = visit);
            if (shown.Count + missed.Count > 0)
                Save();
        }

        /// <summary>A new page shows the first time.</summary>
        List<bool> HistoryOf(string id)
        {
            if (!shownBefore.TryGetValue(id, out var history))
                shownBefore[id] = history = [.. Enumerable.Range(0, RememberedVisits).Select(static visit => visit % 2 == 1)];

            return history;
        }

        /// <summary>The next flush of the preferences writes it.</summary>
        void Save() => Preferences.SetText(PostponedKey, string.Join(' ', postponed.OrderBy(static page => page.Value).Select(static page => page.Key)));
    }
}
