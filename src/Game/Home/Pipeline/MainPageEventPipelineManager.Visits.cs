using LiveOpCalendar;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Tells the plan what happens on each visit home, and carries it out.</summary>
partial class MainPageEventPipelineManager
{
    const string PostponedKey = "HomePagesPutOff";

    /// <summary>A player who is still at home after this isn't on the way to a level.</summary>
    const double LongStayMinutes = 5;

    /// <summary>Those that wait, show or have been shown since the player came home.</summary>
    readonly List<MainPageEventPipelineAction> pagesOfVisit = [];

    bool hasLeftHome;
    double arrivedAt;
    DateTime lastPageTime;

    /// <summary>Null unless the player has come from a level. After a challenge the calendar is in front, and a start has offers of its own.</summary>
    DateTime? arrival;

    /// <summary>The events that could offer themselves as the player came home.</summary>
    List<LiveOpKey> dueOnArrival = [];

    /// <summary>The player has come from a level, and probably wants to play the next one. The home page is the game's first state.</summary>
    public bool IsBetweenLevels => hasLeftHome || GameStateManager.Instance?.GetPreviousGameState() != GameStates.MAIN_MENU;

    /// <summary>The player has tapped PLAY on this visit home, and a page came in between.</summary>
    public bool IsOnWayToLevel { get; private set; }

    /// <summary>Card packs come on the next visit home.</summary>
    public bool CanPutOffPacks => IsOnWayToLevel && IsBetweenLevels && Plan.CanPutOffPacks(Time.Unscaled - arrivedAt);

    /// <summary>The player has asked for the next level, now or when the packs of this visit were put off, and for nothing else since.</summary>
    public bool OpensPacksByItself { get; private set; }

    /// <summary>
    /// The player comes from a level, and this visit already takes its time: it brings a result, an offer that can't wait, or card packs that
    /// were put off.
    /// </summary>
    public bool IsBusyBetweenLevels => IsBetweenLevels && (Plan.BringsPutOffPacks || HomeTurn.IsBusy);

    /// <summary>Outlives the scene, which a level restart reloads.</summary>
    static VisitPlan Plan => Runtime.Current.Part<PlanHolder>().Plan;

    /// <summary>The player has asked for something else than the next level.</summary>
    public void LeaveWayToLevel() => IsOnWayToLevel = OpensPacksByItself = false;

    /// <summary>Call it for card packs, or an album, that are due and kept. If the result is true, the caller shows them on the next visit home.</summary>
    public bool TryPutOffPacks()
    {
        if (!CanPutOffPacks)
            return false;

        Plan.PutOffPacks();
        return true;
    }

    /// <summary>A player who comes back after a while may want something else.</summary>
    protected override void WhenPaused(bool paused) => LeaveWayToLevel();

    static void SavePlan()
    {
        // The next flush of the preferences writes it.
        if (Plan.Postponed is var postponed && postponed != (Preferences.GetText(PostponedKey) ?? ""))
            Preferences.SetText(PostponedKey, postponed);
    }

    /// <summary>Others that the new page outranks leave the queue for a later visit, unless they have begun.</summary>
    bool ShowsOnThisVisit(MainPageEventPipelineAction action)
    {
        var isLongStay = (Time.UtcNow - lastPageTime).TotalMinutes > LongStayMinutes;
        pagesOfVisit.RemoveAll(page => (isLongStay || !page.HasBegun) && !asyncActionQueue.Contains(page));
        List<MainPageEventPipelineAction> asking = [.. asyncActionQueue, action];
        var shown = Plan.Choose(asking, [.. pagesOfVisit.Except(asyncActionQueue)], HomeTurn.DueIntroductions, IsBetweenLevels);
        foreach (var page in asking.Except(shown))
        {
            LogNotShown(page.ActionID, Plan.WhyPostponed(page));
            pagesOfVisit.Remove(page);
            asyncActionQueue.Remove(page);
        }

        SavePlan();
        if (!shown.Contains(action))
            return false;

        pagesOfVisit.Add(action);
        lastPageTime = Time.UtcNow;
        return true;
    }

    /// <summary>On the way to a level, the next forced action doesn't wait for the animations before it.</summary>
    void ShowForcedIfOnWay()
    {
        if (IsOnWayToLevel)
            ShowForcedNow();
    }

    void BeginVisit(GameStates from)
    {
        arrivedAt = Time.Unscaled;
        if (from is GameStates.MAIN_MENU or GameStates.SETTINGS)
            return;

        OpensPacksByItself = Plan.BringsPutOffPacks;
        arrival = from == GameStates.CHALLENGE_MODE ? null : CloudEventClock.Now;
        StartSequence(NoteDueOnArrival());
    }

    /// <summary>Some events begin as the player comes home.</summary>
    IEnumerator<Wait> NoteDueOnArrival()
    {
        yield return Wait.NextFrame;
        dueOnArrival = HomeTurn.DueIntroductions.ConvertAll(static item => item.LiveOp);
    }

    void EndVisit(bool wasAtHome)
    {
        if (wasAtHome && arrival is { } since)
        {
            // One whose last result came on this visit hasn't waited yet.
            foreach (var item in HomeTurn.DueIntroductions.Where(item => dueOnArrival.Contains(item.LiveOp)))
                EventIntroductions.CountVisit(item.LiveOp, since);
        }

        var shown = pagesOfVisit.FindAll(static page => page is { HasBegun: true, CanWait: true });
        if (wasAtHome || shown.Count > 0)
        {
            Plan.EndVisit(shown, pagesOfVisit.FindAll(static page => page is { CanWait: true, HasBegun: false, Forced: false }));
            SavePlan();
        }

        hasLeftHome = true;
        LeaveWayToLevel();
    }

    sealed class PlanHolder
    {
        public VisitPlan Plan { get; } = new(Preferences.GetText(PostponedKey) ?? "");
    }
}
