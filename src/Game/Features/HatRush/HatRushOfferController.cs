/*
 * Offers races on the home page and answers taps on the hat rush button. Install creates two home
 * turns: a forced one that shows the start panel if its condition holds, and one without
 * conditions for taps. The scene's start, a level-up or a return to the main menu can lead to
 * OfferHatRushStart, which requests the forced turn after a short delay. Once the start panel is
 * shown, OnOfferShown counts the offer and sets the wait that IsOfferDue checks before the next
 * one.
 */
using LiveOpCalendar;
using static Quenmarsh.Vellacor.Endless.HatRush.SaveLoadController;

namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>Decides when a race is offered, and opens the hat rush's pages on the home page.</summary>
public sealed class HatRushOfferController : Component
{
    const int PanelPriority = 3;
    const int MinHoursLeft = 3;
    const int MaxOffersPerSession = 4;
    const int MinutesBetweenOffers = 30;
    const float OfferDelaySeconds = 1;

    /// <summary>
    /// Static and not stored, so the count and the wait below carry over to a new scene but start
    /// afresh with the process.
    /// </summary>
    static int offerCountInSession;
    /// <summary>
    /// Starts at 0, a date in the year 1, which WaitUntil takes as past; the first offer is
    /// therefore due at once.
    /// </summary>
    static long nextOfferTicks;
    /// <summary>
    /// Null equals neither true nor false, so the first answer is logged as well.
    /// </summary>
    static bool? loggedAnswer;

    HomeTurn offerTurn = null!;
    HomeTurn buttonTurn = null!;
    Tween? offerDelay;

    public static HatRushOfferController? Instance => The<HatRushOfferController>();

    /// <summary>Whether the home button shows between races, while the event runs.</summary>
    public bool IsButtonOn { get; private set; }

    static HatRushSetup Setup => HatRushController.Setup;

    static bool IsRacing => HatRushController.Instance!.IsHatRushSessionActive();

    static bool IsUnlocked => GetSetPlayerDataValues.GetCheckPointRealStage() >= Setup.ActivationCheckPoint;

    /// <summary>
    /// An offer shown at 12:00 blocks the next until 12:30, and after the fourth none is due until
    /// the process restarts.
    /// </summary>
    static bool IsOfferDue =>
        offerCountInSession < MaxOffersPerSession && WaitUntil(new DateTime(nextOfferTicks), TimeSpan.FromMinutes(MinutesBetweenOffers)) == TimeSpan.Zero;

    /// <summary>The time until the next race after one that was finished.</summary>
    static TimeSpan PauseLeft => WaitUntil(GetTimeData(DataTypes.HATRUSH_NEXT_START_DATE), TimeSpan.FromSeconds(Setup.OfferNewRaceDelayInSeconds));

    static bool CanBegin => HatRushController.Instance!.Runs.CanBegin;

    public static void Install(Scene scene)
    {
        var offers = scene.Add<HatRushOfferController>();
        // IsEventActiveAndCloseToEnd stands last, so this condition reaches its logging only when
        // all else holds. The pause after a race isn't part of the condition:
        // CanOfferNewHatRushRace checks it before a request, and MayIntroduce checks it below.
        offers.offerTurn = HomeTurn.Install(
            scene, "HatRushOffer", OfferPriorities.HatRushOfferPriority, forced: true,
            static () => EventOffers.IsOn(LiveOpKey.HatRush) && IsUnlocked && IsOfferDue && !IsRacing && CanBegin && IsEventActiveAndCloseToEnd(), offers.ShowOffer);
        offers.offerTurn.CanWait = static () => true;
        offers.offerTurn.Introduces = LiveOpKey.HatRush;
        offers.offerTurn.MayIntroduce = static () => PauseLeft == TimeSpan.Zero;
        // The condition is always true, so a tap can open a page when no offer is due. PanelForTap
        // runs inside the lambda and so goes by whether a race is running then, not at install.
        offers.buttonTurn = HomeTurn.Install(scene, "HatRushButton", priority: 0, forced: false, static () => true, static () => ShowPages(PanelForTap()));
        LiveopsSettingsPanel.Register(
            scene, new("HatRush", 0) { IsActive = static config => config.HatRushSetup?.Active }, static () => Queue(PanelForTap()));
    }

    /// <summary>Despite its name, true while at least three hours of the cycle are left. Asked every second at home, so only a change is logged.</summary>
    public static bool IsEventActiveAndCloseToEnd()
    {
        var current = Cycle.Current(LiveOpKey.HatRush);
        // Without a current cycle the left side is null, which compares as false, so a missing
        // cycle and too little time give the same answer.
        var answer = current?.HasLeft(MinHoursLeft) == true;
        if (answer == loggedAnswer)
            return answer;

        loggedAnswer = answer;
        // "Ongoing: True" means that a cycle exists, not that the answer is true.
        Log.Info(current is { } cycle
            ? $"[HatRush] Event End Time: {cycle.End:g}, Now: {CloudEventClock.Now:g}, Remaining Hours: {cycle.TimeLeft.TotalHours:F1}, Ongoing: True"
            : "[HatRush] IsEventActiveAndCloseToEnd: TryGetActiveCycleBounds returned false.");
        return answer;
    }

    /// <summary>
    /// WasOffered separates the two checks: this one can hold only before the first offer has been
    /// shown, CanOfferNewHatRushRace only after it.
    /// </summary>
    public static bool CanOfferFirstHatRushRace(int realStage) =>
        realStage >= Setup.ActivationCheckPoint && !WasOffered && CanBegin && IsEventActiveAndCloseToEnd();

    public static bool CanOfferNewHatRushRace()
    {
        // Read once, so that the test and the logged text agree. Only the first obstacle that
        // applies is named, so the order below decides what the log says; with 600 seconds left it
        // shows 00:10:00 (600s total).
        var wait = PauseLeft;
        var obstacle = !Setup.Active ? "HatRushSetup is inactive in RemoteConfig."
            : IsRacing ? "A HatRush session is currently active."
            : wait > TimeSpan.Zero ? $@"COOLDOWN ACTIVE. Remaining time: {wait:hh\:mm\:ss} ({wait.TotalSeconds:F0}s total)"
            : !WasOffered ? "Initial offer player pref is false."
            : !IsEventActiveAndCloseToEnd() ? "Event is not active or is past end bounds today."
            : !CanBegin ? "The player has run this race before."
            : null;
        if (obstacle is not null)
            return Refuse($"Cannot offer new race: {obstacle}");

        Log.Info("[HatRush] CanOfferNewHatRushRace: SUCCESS - New race can be offered!");
        return true;
    }

    /// <summary>Opens the standings while a race runs, but not for a player on the way to a level. After its end, the result comes by itself.</summary>
    public static void OfferHatRushPlay()
    {
        if (IsRacing && !HatRushController.Instance!.HasHatRushCompleted() && !HomeTurn.IsOnWayToLevel)
            Queue(HatRushPlayPanelUIController.Instance!, GameStates.MAIN_MENU);
    }

    /// <summary>After the delay, offers a race now or on the next visit home.</summary>
    public void OfferHatRushStart(float delay = OfferDelaySeconds)
    {
        // Drops a delay that is still running, so a level-up and a return home in quick succession
        // lead to one request, not two.
        offerDelay?.Kill();
        offerDelay = Tweens.Later(this, delay, () => offerTurn.Request());
    }

    public void ShowButton(bool isOn)
    {
        // Set before the refresh, and kept even if there is no home page controller to refresh.
        IsButtonOn = isOn;
        HomePageHatRushUIController.Instance?.Refresh();
    }

    /// <summary>A pending offer comes at once, and doesn't come again on this visit.</summary>
    public void OnHatRushButtonClicked()
    {
        if (HatRushController.Instance!.HasHatRushCompleted())
        {
            HatRushRaceCompleteController.Instance?.ShowResult(isTapped: true);
            return;
        }

        // ShowOffer doesn't set this flag, so it is set here in case the tap brings up the pending
        // offer; PanelForTap sets it for the button's own pages.
        if (!IsRacing)
            HatRushStartPanelUIController.Instance!.isOfferByClicking = true;

        offerTurn.RequestForThisVisit(isTapped: true);
        // The button's turn is only the fallback, so one tap doesn't open the start panel through
        // both turns.
        if (!offerTurn.IsQueued)
            buttonTurn.RequestForThisVisit();
    }

    protected override void WhenActive()
    {
        // Checked only on activation: if the setup is inactive then, no listener is added, and
        // switching it on later has no effect until this runs again.
        if (!Setup.Active)
            return;

        this.Listen<LevelUpEParams>(EventTypes.LEVEL_UP, OnLevelUp);
        this.Listen<GameStateChangedEParams>(EventTypes.GAME_STATE_CHANGED, OnGameStateChanged);
    }

    protected override void WhenStarted()
    {
        if (!Setup.Active)
            return;

        // A running race keeps its button even if ActivationCheckPoint now lies above the player's
        // stage.
        if (IsRacing || IsUnlocked)
            ShowButton(true);

        if (CanOfferFirstHatRushRace(GetSetPlayerDataValues.GetCheckPointRealStage()))
            OfferHatRushStart();
    }

    /// <summary>Zero once the time has come, and also if it lies further ahead than it can: then the clock was wrong.</summary>
    static TimeSpan WaitUntil(DateTime time, TimeSpan longest)
    {
        // With a limit of 30 minutes, a time 20 minutes ahead gives 20 minutes, one 5 minutes past
        // gives zero, and one 90 minutes ahead gives zero too.
        var wait = time - CloudEventClock.Now;
        return wait > TimeSpan.Zero && wait <= longest ? wait : TimeSpan.Zero;
    }

    static bool Refuse(string reason)
    {
        Log.Info($"[HatRush] {reason}");
        return false;
    }

    static void Queue(QueuedPanel panel, params GameStates[] states) => UIShowController.Instance?.AddOffer(panel, PanelPriority, showNow: true, states);

    static QueuedPanel PanelForTap()
    {
        if (IsRacing)
            return HatRushPlayPanelUIController.Instance!;

        var start = HatRushStartPanelUIController.Instance!;
        start.isOfferByClicking = true;
        return start;
    }

    /// <summary>
    /// Runs when the start panel is shown, not when an offer is requested, so a request that never
    /// gets that far uses up none of the session's offers. The stored count spans all sessions, so
    /// the event may carry 7 while offerCountInSession is 1.
    /// </summary>
    void OnOfferShown()
    {
        offerCountInSession++;
        nextOfferTicks = CloudEventClock.Now.AddMinutes(MinutesBetweenOffers).Ticks;
        Preferences.SetInt(OfferKey, 1);
        var count = GetDataInt(DataTypes.HATRUSH_OFFERCOUNT) + 1;
        SaveDataInt(DataTypes.HATRUSH_OFFERCOUNT, count);
        ShowButton(true);
        EventTypesHatRush.HatRushOffered.Raise(new HatRushOfferedEParams(count));
    }

    void OnLevelUp(LevelUpEParams step)
    {
        // The check for a new race is asked, and logs its answer, only if the one for a first race
        // fails.
        if (!step.IsRealCheckPoint || !(CanOfferFirstHatRushRace(step.CheckPointRealStage) || CanOfferNewHatRushRace()))
            return;

        OfferHatRushStart();
        ShowButton(true);
    }

    void OnGameStateChanged(GameStateChangedEParams change)
    {
        // A repeated MAIN_MENU event is ignored, so it can't restart the delay of an offer under
        // way.
        if (change is not { GameState: GameStates.MAIN_MENU, PreviousGameState: not GameStates.MAIN_MENU })
            return;

        Log.Info("[HatRush] Returned to MAIN_MENU. Checking if new HatRush race can be offered...");
        if (CanOfferNewHatRushRace())
            OfferHatRushStart();
    }

    IEnumerator<Wait> ShowOffer()
    {
        var start = HatRushStartPanelUIController.Instance!;
        start.OnShowAction = OnOfferShown;
        return ShowPages(start);
    }

    static IEnumerator<Wait> ShowPages(QueuedPanel first)
    {
        first.SetPriority(PanelPriority);
        return HomeTurn.Pages(first, HomeTurn.IsOpen<HatRushInfoPanelUIController>, HomeTurn.IsOpen<HatRushPlayPanelUIController>);
    }
}
