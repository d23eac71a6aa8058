using Quenmarsh.Leaderboard;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>Opens and closes the ranks page, and keeps the boards up to date once a second while the home page shows.</summary>
public sealed class MainPageLeaderboardCoordinator : Component
{
    const double PrewarmDelaySeconds = 0.05;
    const double PollIntervalSeconds = 1;

    SceneObject page = null!;
    Tween? slide;
    double nextPoll;
    bool isAtHome;
    bool isPrewarmed;
    bool skipsNextSlide;

    public static MainPageLeaderboardCoordinator? Instance => The<MainPageLeaderboardCoordinator>();

    /// <summary>The footer tab; its badge is set elsewhere.</summary>
    public HomeTab Tab { get; private set; } = null!;

    static LeaderboardManager Manager => LeaderboardManager.Instance!;

    public void AddTab()
    {
        page = HomePage.Instance!.TabPages.AddHidden<LeaderboardTabsUI>();
        Tab = HomePage.AddTab(MainPageStates.Leaderboard,
            new HomeTab { Open = Open, Close = Close, HomeShown = OnMainPageEnabled, HomeHidden = OnMainPageDisabled });
    }

    public void SkipNextOpenSlideAnimation() => skipsNextSlide = !page.ActiveSelf;

    protected override void WhenStarted() => PollSoon();

    /// <summary>A scene that starts in a level polls once, so that its analytics events carry the ranks.</summary>
    protected override void EachFrame()
    {
        if (Time.Real < nextPoll || (isPrewarmed && !isAtHome) || !SaveLoadController.IsGameDataReady)
            return;

        nextPoll = Time.Real + PollIntervalSeconds;
        if (!Manager.IsFeatureUnlocked() || !MainPageFeatureGate.IsLeaderboardCollectionActive)
            return;

        Poll();
        if (isPrewarmed)
        {
            // Builds the hidden page a moment after the home page, so that its first opening doesn't stall.
            _ = The<LeaderboardTabsUI>();
            return;
        }

        isPrewarmed = true;
        Manager.RefreshWeeklyBoard();
        Manager.ScheduleDeferredPlayersBoardsRefresh();
    }

    static void Poll()
    {
        LeaderboardWeeklyGateController.Instance!.EnforceWeeklyPointsLockPolicy();
        Manager.UpdateWeeklyProgress(LeaderboardManager.GetCurrentPlayerLevel());
    }

    /// <summary>The world and country boards rank the level.</summary>
    static void SyncLevelProgress()
    {
        var level = LeaderboardManager.GetCurrentPlayerLevel();
        if (Manager.GetSavedScore(LeaderboardType.Global) < level)
            Manager.SubmitLifetimeScores(level);
    }

    static void CoverHomePage() => HomePage.Instance!.SetCovered(true);

    void PollSoon() => nextPoll = Time.Real + PrewarmDelaySeconds;

    void OnMainPageEnabled()
    {
        isAtHome = true;
        if (Manager.IsFeatureUnlocked())
            Screen.PaintSoon(LeaderboardTabsUI.LargeArt);

        PollSoon();
    }

    void OnMainPageDisabled()
    {
        isAtHome = false;
        Close();
    }

    void Open(MainPageStates previousState)
    {
        if (Manager.IsFeatureUnlocked())
        {
            Poll();
            SyncLevelProgress();
            LeaderboardAnalytics.TrySendWeeklyCompletedEventOnLeaderboardOpen();
        }
        else
        {
            Manager.OnLeaderboardButtonClicked();
        }

        page.SetActive(true);

        // An overtaking plays on a page that is already in place.
        var snaps = skipsNextSlide || page.Get<LeaderboardTabsUI>()!.WeeklyList.HasPreparedWeeklyRankTransition;
        skipsNextSlide = false;
        MainPageUIController.PlayPanelOpeningAnimation(page, ref slide, snaps ? MainPageStates.Leaderboard : previousState, MainPageStates.Leaderboard);
        if (slide is null)
            Screen.ShowWhenPainted(page, CoverHomePage);
        else
            slide.OnComplete(CoverHomePage);
    }

    void Close()
    {
        if (!page.ActiveSelf)
            return;

        slide?.Kill();
        page.SetActive(false);
        HomePage.Instance?.SetCovered(false);
        LeaderboardWeeklyGateController.Instance?.EndForcedVisit();
    }
}
