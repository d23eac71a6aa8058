/*
 * Decides which board the page shows and keeps it up to date. Each Open method first asks the
 * manager for fresh data and then calls Show, which selects the tabs and switches the panels; a
 * list that becomes active reads the current snapshot by itself. Data that arrives later comes in
 * through the manager's events, which refresh the lists in place. The weekly panel has states of
 * its own, worked out anew from the manager, the gate and the reward panel in
 * RefreshWeeklyPanelState.
 */
using Quenmarsh.Core.EventBasedSystem;
using Quenmarsh.Leaderboard;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>The ranks page: the weekly contest, and the world and country boards under "Players".</summary>
public sealed partial class LeaderboardTabsUI : Component
{
    const int WeeklyTab = 0;
    const int PlayersTab = 1;

    /// <summary>The board that is shown.</summary>
    public LeaderboardType View { get; private set; }

    static LeaderboardManager Manager => LeaderboardManager.Instance!;

    static LeaderboardWeeklyGateController Gate => LeaderboardWeeklyGateController.Instance!;

    public void OpenWeeklyTab()
    {
        // While the leaderboards are locked no board is requested, but the tab still opens, as it
        // holds the lock view.
        if (Manager.IsFeatureUnlocked())
        {
            Manager.InitWeeklyProgression(LeaderboardManager.GetCurrentPlayerLevel());
            Manager.RefreshWeeklyBoard();
        }

        Show(LeaderboardType.WeeklyContest);
    }

    public void OpenWorldTab()
    {
        Manager.RefreshGlobalBoard();
        Show(LeaderboardType.Global);
    }

    public void OpenCountryTab()
    {
        Manager.RefreshCountryBoard(Manager.GetSavedCountryCode());
        Show(LeaderboardType.Country);
    }

    /// <summary>The weekly tab shows one of three things: the lock, the finished week's result, or the running list.</summary>
    public void RefreshWeeklyPanelState()
    {
        // A claim in progress counts as finished even when the manager no longer has a pending
        // reward, so the result stays up until OnClaimEnded.
        var isFinished = Manager.HasPendingWeeklyReward || RewardPanel.IsClaimInProgress;
        // A finished week opens the panel whatever the level locks say, so its reward can be
        // claimed.
        var isOpen = isFinished || (Manager.IsFeatureUnlocked() && Gate.IsWeeklyUnlocked);
        LockView.Object.SetActive(!isOpen);
        RewardPanel.Object.SetActive(isFinished);
        runningWeek.SetActive(isOpen && !isFinished);
        timer.Object.SetActive(isOpen);
        // Blue goes with a pending reward; a claim that has outlasted it already gets the night
        // colour.
        timer.Color = isOpen && Manager.HasPendingWeeklyReward ? Palette.Blue : ArenaArt.Night;
        countdown.Refresh();
        podium.RefreshTopThree(isOpen ? Manager.LastWeeklySnapshot : null);
    }

    protected override void WhenActive()
    {
        this.Listen(Manager.weeklyBoardUpdatedEvent, OnWeeklyBoardUpdated);
        this.Listen(Manager.globalBoardUpdatedEvent, WorldList.RefreshFromSnapshot);
        this.Listen(Manager.countryBoardUpdatedEvent, OnCountryBoardUpdated);

        var isUnlocked = Manager.IsFeatureUnlocked();
        mainTabs.Object.SetActive(isUnlocked);
        lockedTitle.Object.SetActive(!isUnlocked);
        // With the leaderboards locked there is no tab to choose, so the weekly tab opens
        // directly.
        if (isUnlocked)
            Gate.ApplyGateAndDefaultTab();
        else
            OpenWeeklyTab();
    }

    /// <summary>No list may become active before the next visit has chosen its tab.</summary>
    protected override void WhenInactive()
    {
        weeklyPanel.SetActive(false);
        playersPanel.SetActive(false);
    }

    /// <summary>At most the whole week, also while it hasn't begun.</summary>
    static TimeSpan TimeLeft()
    {
        var (start, now) = (Manager.WeeklyStartLocal, LeaderboardClock.Now);
        // Counting from the later of now and the start caps the result: two hours before the start
        // it is the length of the week, not two hours more.
        return Manager.HasPendingWeeklyReward ? TimeSpan.Zero : Manager.WeeklyEndLocal - (now < start ? start : now);
    }

    static void ShowInfo() => InfoPopup.Instance?.Show(Texts.Get("LiveOps_HowItWorks"), Palette.Orange,
    [
        new(Icon.Star, Texts.Get("Leaderboard_InfoScore")),
        new(Icon.Trophy, Texts.Get("Leaderboard_InfoClimb")),
        new(Sign.Chest(ChestTier.Gold), Texts.Get("Leaderboard_InfoReward")),
    ], backdrop: new GroundedSceneArt(new ArenaArt(), new ArenaFloorArt()));

    void Show(LeaderboardType view)
    {
        View = view;
        var isWeekly = view == LeaderboardType.WeeklyContest;
        mainTabs.Selected = isWeekly ? WeeklyTab : PlayersTab;
        playersTabs.Selected = view == LeaderboardType.Country ? 1 : 0;
        WorldList.Object.SetActive(view == LeaderboardType.Global);
        CountryList.Object.SetActive(view == LeaderboardType.Country);
        if (isWeekly)
            RefreshWeeklyPanelState();
        else
            ShowCountryName();

        // The panels are switched last, when their contents are already set. Otherwise a list left
        // on from the previous tab could become active and refresh for nothing.
        weeklyPanel.SetActive(isWeekly);
        playersPanel.SetActive(!isWeekly);
    }

    void OnWeeklyBoardUpdated()
    {
        // Nothing is lost by skipping: Show works the state out again when the tab opens.
        if (!weeklyPanel.IsActive)
            return;

        RefreshWeeklyPanelState();
        WeeklyList.RefreshFromSnapshot();
    }

    /// <summary>
    /// Needs no check of the panel, as a list that isn't active ignores the refresh.
    /// </summary>
    void OnCountryBoardUpdated()
    {
        ShowCountryName();
        CountryList.RefreshFromSnapshot();
    }

    void ShowCountryName() => playersTabs.Tab(1).Get<Label>()!.Text = CountryNameHelper.GetTabName(Manager.GetSavedCountryCode());

    void OnClaimEnded()
    {
        // Must come first: it brings back the running list, and PlayNewWeekSlideIn does nothing on
        // an inactive one.
        RefreshWeeklyPanelState();
        WeeklyList.PlayNewWeekSlideIn();
    }
}
