/*
 * Builds the ranks page once, in fixed page coordinates, from back to front: the arena, the weekly
 * panel, the players panel and the head with the main tabs. Both panels, and the three states of
 * the weekly one, are layers that start hidden; the page's Show and RefreshWeeklyPanelState later
 * switch them. User input comes back through the callbacks set here: the tab bars call the Open
 * methods, and the reward panel calls OnClaimEnded.
 */
using Quenmarsh.Leaderboard;
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

partial class LeaderboardTabsUI
{
    /// <summary>
    /// Lists end here, while the sheets behind them run on for another 100.
    /// </summary>
    const float FooterTop = 1740;
    const float WeeklySheetTop = 930;
    const float WeeklyListTop = 1024;
    const float PlayersSheetTop = 540;
    const float PlayersListTop = 680;

    SceneObject weeklyPanel;
    SceneObject playersPanel;
    SceneObject runningWeek;
    TabBar mainTabs;
    TabBar playersTabs;
    Label lockedTitle;
    TimeChip timer;
    Countdown countdown;
    LeaderboardWeeklyTopThreeUI podium;

    /// <summary>The pictures that take too long to paint while the page opens.</summary>
    public static IEnumerable<Art> LargeArt => [new ArenaArt(), .. LeaderboardWeeklyTopThreeUI.Stacks];

    public LeaderboardListUI WeeklyList { get; private set; }

    public LeaderboardListUI WorldList { get; private set; }

    public LeaderboardListUI CountryList { get; private set; }

    public LeaderboardLockUI LockView { get; private set; }

    public WeeklyRewardUIHandler RewardPanel { get; private set; }

    protected override void BuildLook()
    {
        Object.Transform.Fill();
        Object.Add<TouchArea>();
        Kit.Surround(Object, ArenaFloorArt.Color);
        Kit.Picture(this, new ArenaFloorArt()).At(0, ArenaFloorArt.Top);
        Kit.Picture(this, new ArenaArt()).At(0, 0);
        // The four durations differ, so the bursts don't pulse in step.
        AddFirework(112, 378, 78, Palette.Pink.Light(0.4f), 1.3f);
        AddFirework(950, 400, 88, SKColor.Parse("#8FE9FF"), 1.7f);
        AddFirework(790, 380, 40, Palette.Glow, 1.1f);
        AddFirework(290, 378, 36, Palette.Glow, 1.5f);
        AddWeeklyPanel();
        AddPlayersPanel();
        AddHead();
    }

    /// <summary>
    /// Starting inactive matters for the lists: they load their entries on becoming active, which
    /// has to wait until a tab is chosen.
    /// </summary>
    static SceneObject AddHiddenLayer(SceneObject parent, string name)
    {
        var layer = parent.AddChild(name);
        layer.Transform.Fill();
        layer.SetActive(false);
        return layer;
    }

    static void AddSheet(SceneObject panel, Phrase title, float top)
    {
        Kit.Ribbon(panel, title, Palette.Orange, width: 660, height: 116).At(210, 156);
        // The height follows from the top: the weekly sheet is 1740 + 100 - 930 = 910 high.
        Kit.Picture(panel, SheetArt.OfAnySize).At(16, top, 1048, FooterTop + 100 - top);
    }

    /// <summary>
    /// The size is set before the component is added, as the list counts its pooled rows from its
    /// own height: 716 for the weekly list, 1060 for the players' ones. The parent is still hidden,
    /// so SourceType is known before the list first refreshes.
    /// </summary>
    static LeaderboardListUI AddList(SceneObject parent, LeaderboardType source, float top) =>
        parent.AddChild($"{source} list").At(0, top, Screen.Width, FooterTop - top).Add<LeaderboardListUI>(list => list.SourceType = source);

    static void AddTabIcon(SceneObject tab, Icon icon) => Kit.Picture(tab, new IconArt(icon, 58)).CentredAt(88, 41);

    void AddFirework(float x, float y, float radius, SKColor color, float seconds)
    {
        var firework = Kit.Picture(this, new FireworkBurstArt(radius, color)).CentredAt(x, y);
        firework.IsDrifting = true;
        // Swings between full size and 0.82 without end.
        firework.ScaleTo(0.82f, seconds).With(Ease.InOutSine).Forever(toAndFro: true);
    }

    void AddHead()
    {
        Kit.Picture(this, new PageHeadArt()).At(0, 0);
        // Shares the head with the tabs; WhenActive shows one of the two, depending on whether the
        // leaderboards are unlocked.
        lockedTitle = Kit.Heading(this, Texts.Get("Leaderboard_Title"), 60, Palette.MapleLip).At(Screen.Width / 2, 64, 900);
        mainTabs = Kit.Tabs(this, [Texts.Get("Leaderboard_WeeklyTab"), Texts.Get("Leaderboard_PlayersTab")], 820).At(130, 22);
        mainTabs.Margins = (126, 60);
        AddTabIcon(mainTabs.Tab(WeeklyTab), Icon.Trophy);
        AddTabIcon(mainTabs.Tab(PlayersTab), Icon.Globe);
        // The players tab leads to the world board, even if the country board was the last one
        // open. The cast gives the conditional expression its delegate type.
        mainTabs.Changed = tab => (tab == WeeklyTab ? OpenWeeklyTab : (Action)OpenWorldTab)();
    }

    void AddWeeklyPanel()
    {
        weeklyPanel = AddHiddenLayer(Object, "Weekly");
        // Added before the sheet, which therefore lies over the podium where they overlap. Its own
        // size is zero, as its parts are placed by page coordinates from the top left corner.
        podium = weeklyPanel.AddChild("Podium").At(0, 0, 0, 0).Add<LeaderboardWeeklyTopThreeUI>();
        AddSheet(weeklyPanel, Texts.Get("Leaderboard_WeeklyTitle"), WeeklySheetTop);
        Kit.IconButton(weeklyPanel, Glyph.Info, Palette.Blue, 84).At(968, 172).Clicked = ShowInfo;
        timer = Kit.TimeChip(weeklyPanel, color: ArenaArt.Night, height: 58).CentredAt(Screen.Width / 2, 316);
        // TimeLeft gives zero while a finished week's reward is waiting, so the chip then counts
        // as run out.
        countdown = Countdown.On(timer, TimeLeft, "Leaderboard_Finished");

        // This layer, LockView and RewardPanel are siblings so that RefreshWeeklyPanelState can
        // show one of them without touching the others. The podium and the timer stay outside,
        // since the result view uses them too.
        runningWeek = AddHiddenLayer(weeklyPanel, "Running week");
        Kit.Sentence(runningWeek, Texts.Get("Leaderboard_WeeklyRule")).At(Screen.Width / 2, 992, 950).Wraps = false;
        WeeklyList = AddList(runningWeek, LeaderboardType.WeeklyContest, WeeklyListTop);
        LockView = AddHiddenLayer(weeklyPanel, "Locked").Add<LeaderboardLockUI>();
        RewardPanel = AddHiddenLayer(weeklyPanel, "Result").Add<WeeklyRewardUIHandler>(panel => panel.ClaimEnded = OnClaimEnded);
    }

    void AddPlayersPanel()
    {
        playersPanel = AddHiddenLayer(Object, "Players");
        Kit.Glow(playersPanel, 230, Palette.Glow.Fade(0.8f), 0.2f).CentredAt(540, 430);
        Kit.Picture(playersPanel, new IconArt(Icon.SilverMedal, 150)).CentredAt(350, 470);
        Kit.Picture(playersPanel, new IconArt(Icon.CopperMedal, 150)).CentredAt(730, 470);
        Kit.Picture(playersPanel, new IconArt(Icon.Trophy, 250)).CentredAt(540, 424);
        Kit.Picture(playersPanel, new SparkArt(22)).CentredAt(420, 330);
        Kit.Picture(playersPanel, new SparkArt(16)).CentredAt(668, 350);
        AddSheet(playersPanel, Texts.Get("Leaderboard_PlayersTitle"), PlayersSheetTop);
        playersTabs = Kit.Tabs(playersPanel, [Texts.Get("Leaderboard_WorldTab"), Texts.Get("Leaderboard_CountryTab")], 820).At(130, 582);
        // The order of the tabs is a rule: Show selects 0 for the world and 1 for the country, and
        // ShowCountryName rewrites the label of tab 1.
        playersTabs.Changed = tab => (tab == 0 ? OpenWorldTab : (Action)OpenCountryTab)();
        WorldList = AddList(playersPanel, LeaderboardType.Global, PlayersListTop);
        CountryList = AddList(playersPanel, LeaderboardType.Country, PlayersListTop);
    }
}
