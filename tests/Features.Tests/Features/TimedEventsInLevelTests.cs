/*
 * Plays one level while a win streak and a hat race run side by side, and checks that a win, a
 * loss, an analytics event and a restart treat the running events correctly. All but the restart
 * test begin in InBothEvents, act through panels and button captions on a PlayedLevel and let game
 * time pass. Progress is then compared with fixed numbers, in some cases after a kill, which shows
 * whether the result had been saved by then.
 */
using LavaQuest;
using Quenmarsh.AncientAdventure;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.HatRush;
using Quenmarsh.Vellacor.Endless.WinStreak;
using static Game.Tests.HatRushPlay;
using static Quenmarsh.Vellacor.Endless.HomeTurn;

namespace Game.Tests.Features;

/// <summary>A level played while several events run.</summary>
public sealed class TimedEventsInLevelTests
{
    static (int Wins, int Multiplier, int Hats) Progress => (WinStreakEndlessAdapter.Instance!.GetWinCount(), Race.GetMultiplierValue(), Race.GetScoreValue());

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_win_shows_both_strips_and_counts_once_for_both(bool isKilledOnThePanel)
    {
        using var level = InBothEvents();
        level.Win();
        Assert.True(IsOpen<WinStreakRewardStrip>() && IsOpen<HatRushRewardStrip>());
        if (isKilledOnThePanel)
            level.Kill();
        else
            level.Tap("CLAIM");

        level.Advance(8);
        // From 6 wins, multiplier 2 and 1 hat, the win adds one to the streak, adds hats at the
        // old multiplier (1 + 2 = 3) and raises the multiplier to 4.
        Assert.Equal((32, (7, 4, 3)), (GetSetPlayerDataValues.GetCheckPointRealStage(), Progress));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Giving_up_passes_both_warnings_and_loses_what_they_say(bool isStuck)
    {
        using var level = InBothEvents();
        if (isStuck)
        {
            NoMoreMovesPanel.Instance!.ChangeActivation(true);
            NoMoreMovesPanel.Instance.GoOn();
        }
        else
        {
            RestartUIController.Instance!.Ask(RestartLocation.MainScreen);
        }

        level.WaitFor<WinstreakSubSectionUIController>();
        level.Tap("GIVE UP");
        level.WaitFor<HatRushWarning>();
        // Nothing is lost while a warning is still open; the first GIVE UP only leads on to the
        // second warning.
        Assert.Equal((6, 2, 1), Progress);

        level.Tap("GIVE UP");
        level.Advance(1);
        level.Tap("GIVE UP");
        level.Advance(1);
        level.Tap("TRY AGAIN");
        level.Advance(2);
        // The kill comes before the comparison, so the fall to 5 wins and multiplier 1 must be
        // stored by then. The hat scored earlier stays.
        level.Kill();
        Assert.Equal((5, 1, 1), Progress);
    }

    [Fact]
    public void Analytics_events_carry_the_state_of_the_running_features()
    {
        using var level = InBothEvents();
        CardPacks.EnterSeason(static album => album.starBalance = 17);
        var sent = new SentEvents(level.Game);
        EventManager.Instance!.SendWithFixedEvents("Probe", []);

        Assert.Equal("True 6 2 1", sent.Values("Probe", "WinStreakStatus", "WinStreakRanking", "HatMultiplier", "TotalHat"));
        Assert.Equal($"{Race.GetPlayerRankValue()} 17", sent.Values("Probe", "HatRank", "CollectionBonusStar"));
        Assert.DoesNotContain("-", sent.Values("Probe", "WeeklyRank", "GlobalRank", "CountryRank", "StreakCheckpointID"));
    }

    [Fact]
    public void After_a_restart_the_falls_of_two_events_follow_each_other()
    {
        using var level = new PlayedLevel(Monday with { InLevel = true });
        LavaQuestDebug.Join(level: 2, players: 78);
        AncientAdventureDebug.Join();
        RestartController.Instance!.RestartButtonClicked();
        level.WaitFor<LavaQuestCanvasCountdown>();
        // The two canvases queue: the second may open only after CONTINUE has dealt with the
        // first.
        Assert.False(IsOpen<AncientAdventureCanvasMain>());

        level.Tap("CONTINUE");
        level.WaitFor<AncientAdventureCanvasMain>();
        level.PressBack();
        level.Advance(1);
        Assert.Null(UIShowController.Instance!.GetCurrentShowingUI());
    }

    static PlayedLevel InBothEvents()
    {
        var level = new PlayedLevel(Monday with { InLevel = true });
        WinStreakManager.Instance!.DebugJoin(wins: 6, claimedUpTo: 5);
        StartRace();
        // One scored win takes the race to multiplier 2 and 1 hat, the values the tests count
        // from.
        Race.ScoreWin();
        return level;
    }
}
