/*
 * Checks the leaderboard page as the player sees it: which tab opens, the lock, the scrolling
 * world list, the animation after overtaking rivals and the claim of a finished week. Each test
 * starts a prepared player, changes the score with WinLevels, and opens the page with OpenRanks or
 * a tap on the footer. OpenRanks runs the game for 0.6 seconds, which the animation test relies on
 * to catch the list before it moves. Rows are compared by their place on the screen, because the
 * list reuses row objects.
 */
using System.Numerics;
using GiftBox.Common;
using Quenmarsh.Leaderboard;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Leaderboard;
using static Game.Tests.Leaderboards.Ranks;

namespace Game.Tests.Leaderboards;

public sealed class RanksPageTests
{
    /// <summary>
    /// Below level 10 the page opens on a weekly tab that is locked, and no leaderboard save
    /// exists. From 10 to 24 the world tab comes first and the weekly one names level 25. From 25
    /// on the weekly tab is open and comes first.
    /// </summary>
    [Theory]
    [InlineData(5, LeaderboardType.WeeklyContest, "REACH LEVEL 10")]
    [InlineData(24, LeaderboardType.Global, "Reach level 25")]
    [InlineData(25, LeaderboardType.WeeklyContest, null)]
    public void The_level_decides_the_first_tab_and_the_lock(int playerLevel, LeaderboardType firstTab, string? lockText)
    {
        using var level = new PlayedLevel(Player(playerLevel, "Friday 12:00"));
        Assert.Equal(playerLevel >= 10, File.Exists(Path.Combine(level.Host.Folder, "leaderboardsaveso.qmar")));
        level.Tap(MainPageFooterUIController.Instance!.ItemOf(MainPageStates.Leaderboard));
        Assert.Equal(firstTab, Page.View);

        Page.OpenWeeklyTab();
        Assert.Equal((lockText is not null, lockText is null), (Page.LockView.Object.IsActive, Page.WeeklyList.Object.IsActive));
        if (lockText is not null)
            Assert.Contains(Page.LockView.Object.AllInChildren<Label>(), label => label.Text.ToString().StartsWith(lockText, StringComparison.Ordinal));
    }

    [Fact]
    public void The_world_list_builds_only_the_rows_in_view_and_pins_the_player()
    {
        using var level = new PlayedLevel(Player(15, "Friday 12:00"));
        level.OpenRanks();
        var (list, board) = (Page.WorldList, Manager.LastGlobalSnapshot!);
        Assert.Equal((true, 15), (list.StickyRow.Object.IsActive, list.StickyRow.Entry!.Score));

        // The drag starts on the pinned row, which must pass it on to the list beneath. Stop then
        // ends the remaining motion, so that it can't disturb the positions set below.
        level.Game.Drag(list.StickyRow, new Vector2(0, 400));
        Assert.True(list.Scroll.PositionY < 0.99f);
        list.Scroll.Stop();
        // Goes from the top, 1, to the bottom, 0. Repeated float steps don't land exactly on 0, so
        // the loop runs slightly past it and Math.Max holds the last position at the end.
        for (var position = 1f; position > -0.05f; position -= 0.1f)
        {
            list.Scroll.PositionY = Math.Max(0, position);
            level.Frame();
            // The player's row is left out, as its place follows its own rules. The other ranks in
            // view must follow one another without a gap.
            var ranks = RowsFromTop(list).Select(static row => row.Entry!.Rank).Where(rank => rank != board.LocalEntry!.Rank).ToList();
            Assert.InRange(ranks.Count, 6, 10);
            Assert.Equal(Enumerable.Range(ranks[0], ranks.Count), ranks);
        }

        level.Advance(0.5f);
        // At the bottom the player's real row is in view, so the pinned one goes.
        Assert.False(list.StickyRow.Object.IsActive);
        // After a scroll over the whole board there are still only a few row objects, so rows are
        // reused and not built per entry.
        Assert.InRange(list.Object.AllInChildren<WeeklyRowUI>().Count, 8, 14);
    }

    [Fact]
    public void An_overtaking_waits_in_the_old_order_and_plays_once()
    {
        using var level = new PlayedLevel(Player(45, "Friday 12:00"));
        WinLevels(5);
        level.OpenRanks();
        var (list, oldPlace) = (Page.WeeklyList, Page.WeeklyList.LocalRow.Object.Transform.AnchoredPosition.Y);
        // The first visit has no earlier order to start from, so nothing is prepared.
        Assert.False(list.HasPreparedWeeklyRankTransition);

        // Leaving before it moves keeps it for the next visit.
        MainPageFooterUIController.Instance!.OnClickHomeButton();
        WinLevels(25);
        level.OpenRanks();
        MainPageFooterUIController.Instance.OnClickHomeButton();
        level.OpenRanks();
        // OpenRanks stops before the animation begins: the row is still at its old place, and
        // scrolling is locked so the move can't be disturbed.
        Assert.Equal((true, false, oldPlace), (list.HasPreparedWeeklyRankTransition, list.Scroll.Enabled, list.LocalRow.Object.Transform.AnchoredPosition.Y));

        level.Advance(1.1f);
        // Once the move is over, the order on the screen has to agree with the ranks again.
        var ranks = RowsFromTop(list).ConvertAll(static row => row.Entry!.Rank);
        Assert.Equal(Enumerable.Range(ranks[0], ranks.Count), ranks);
        Assert.True(list.Scroll.Enabled && list.LocalRow.Object.Transform.AnchoredPosition.Y > oldPlace);

        MainPageFooterUIController.Instance.OnClickHomeButton();
        level.OpenRanks();
        Assert.False(list.HasPreparedWeeklyRankTransition);
    }

    /// <summary>Somebody else signs in, who has another place among other rivals.</summary>
    [Fact]
    public void The_list_shows_no_overtaking_of_another_player()
    {
        using var level = new PlayedLevel(Player(45, "Friday 12:00"));
        WinLevels(30);
        level.OpenRanks();
        Assert.False(Page.WeeklyList.HasPreparedWeeklyRankTransition);

        // The pattern also takes files kept beside the save, so nothing of the first player can be
        // loaded.
        foreach (var file in Directory.GetFiles(level.Host.Folder, "leaderboardsaveso*"))
            File.Delete(file);

        // Loads the scene without closing the game, so an order remembered in memory would still
        // be there and could be taken for the new player's.
        Scenes.Load("Level");
        level.Advance(2);
        level.OpenRanks();
        Assert.False(Page.WeeklyList.HasPreparedWeeklyRankTransition);
    }

    /// <summary>
    /// 140 wins bring first place and 1000 gold. One win brings no prize, and the button then reads
    /// Continue.
    /// </summary>
    [Theory]
    [InlineData(140, "CLAIM", 1000)]
    [InlineData(1, "Continue", 0)]
    public void A_week_that_ends_on_the_open_page_is_claimed_and_the_next_one_slides_in(int wins, string button, int gold)
    {
        using var level = new PlayedLevel(Player(45, "Friday 12:00"));
        WinLevels(wins);
        level.OpenRanks();
        var sent = new SentEvents(level.Game);
        // Three days from Friday noon pass the Monday turn while the page is open.
        level.Pass(3);
        Assert.Contains(Page.RewardPanel.Object.AllInChildren<WeeklyRowUI>(), static row => row.Entry!.IsLocalPlayer);
        Assert.Contains(Page.RewardPanel.Object.AllInChildren<Label>(hidden: false), label => label.Text == Kit.Amount(gold));

        level.Tap(button);
        // A second claim right after the tap must not pay again; the gold checked below is the 100
        // at the start plus one prize.
        Page.RewardPanel.ClaimReward();
        Assert.Equal(gold > 0, GiveRewardPopup.IsShowing);
        if (gold > 0)
        {
            level.Advance(2);
            // Closes the gift popup, which only a real prize opens.
            level.Tap(new Vector2(540, 300));
        }

        level.Advance(1);
        var list = Page.WeeklyList;
        Assert.Equal((100 + gold, 0), (GetSetPlayerDataValues.GetMoney(), list.LocalRow.Entry!.Score));
        Assert.Equal((true, true, false), (list.Object.IsActive, list.Scroll.Enabled, list.HasPreparedWeeklyRankTransition));
        // A claim is reported only if there was a prize, and under the week that ended, not the
        // one now on the page.
        Assert.Equal(gold > 0 ? "weekly_2026_341" : "", sent.Values("Weekly_Reward_Claimed", "weeklyId"));
    }

    /// <summary>
    /// Sorts by height on the screen, where a larger Y is higher up, because the order of reused
    /// rows among the children says nothing about their place.
    /// </summary>
    static List<WeeklyRowUI> RowsFromTop(LeaderboardListUI list) =>
        [.. list.Scroll.Content.AllInChildren<WeeklyRowUI>(hidden: false).OrderByDescending(static row => row.Object.Transform.Position.Y)];
}
