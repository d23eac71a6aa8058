/*
 * Checks the hat rush's rules below its pages: what a win scores, how rivals advance, how leagues
 * move and what a damaged roster does. Most tests start a race with StartRace and call Race
 * directly; those about giving up or winning a level go through the level's own controllers. A win
 * adds the current multiplier, which climbs over 1, 2, 4, 6 and 10 and falls back to 1 after a
 * fail. Score, multiplier and roster are expected to outlast a restart or a kill.
 */
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.HatRush;
using Scripts.HatRush.HatRushLeague;
using static Game.Tests.HatRushPlay;
using HatRushSave = Quenmarsh.Vellacor.Endless.HatRush.SaveLoadController;

namespace Game.Tests;

/// <summary>Scoring, opponents and leagues.</summary>
public sealed class HatRushRaceTests
{
    static HatRushLeagueSO Leagues => HatRushTables.Current.Leagues;

    /// <summary>
    /// Six wins add 1, 2, 4, 6, 10 and 10, which makes 33; the last win stays at the top step and
    /// raises no event. In the second row the fail adds nothing and raises no event either, so
    /// 1&gt;2 follows 4&gt;6 directly. A factor of 3 triples each step: 3, 3 + 6 = 9, 9 + 12 = 21.
    /// </summary>
    [Theory]
    [InlineData("wwwwww", 1, "1 3 7 13 23 33", "1>2 2>4 4>6 6>10")]
    [InlineData("wwwfww", 1, "1 3 7 7 8 10", "1>2 2>4 4>6 1>2 2>4")]
    [InlineData("www", 3, "3 9 21", "1>2 2>4 4>6")]
    public void Wins_in_a_row_raise_the_multiplier_and_a_fail_resets_it(string results, int factor, string scores, string changes)
    {
        using var level = new PlayedLevel(Monday.Serve("HatRushSetup", new HatRushSetup { AddScorePerCompleteCheckpoint = factor }));
        List<string> seen = [];
        Race.Listen<HatRushMultiplierChangedEParams>(
            EventTypesHatRush.HatRushMultiplierValueChanged, change => seen.Add($"{change.PreviousValue}>{change.CurrentValue}"));
        StartRace();

        var totals = results.Select(static result =>
        {
            (result == 'w' ? (Action)Race.ScoreWin : Race.OnLevelFailed)();
            return Race.GetScoreValue();
        });

        // The levels are played only now, as string.Join reads the lazy query. This check must
        // therefore come before the one on the changes, and reading totals again would play them
        // again.
        Assert.Equal(scores, string.Join(' ', totals));
        Assert.Equal(changes, string.Join(' ', seen));
    }

    [Fact]
    public void A_won_level_scores_shows_the_strip_and_flies_hats_home()
    {
        using var level = new PlayedLevel(Monday with { InLevel = true });
        StartRace();

        GameHackController.Instance!.OnClickLevelCompleteButton();
        level.WaitFor<HatRushRewardStrip>();
        level.Advance(3);

        Assert.Equal((1, 1), (Race.GetScoreValue(), The<HatRushMultiplierUI>()!.SelectedStep));
        Assert.Equal(1, HatRushStreakController.Instance!.WinstreakLevel);
        level.Tap("CLAIM");
        // The rank last shown is stored once the hats have flown home, so the test waits for the
        // flag to clear and for the animation after it.
        Assert.True(level.Game.AdvanceUntil(static () => !Race.isHatGained));
        level.Advance(4);
        Assert.Equal(Race.GetPlayerRankValue(), Preferences.GetInt("HatRush_LastDisplayedOrder"));

        // Fifty more hats lead the field this early in the race, so the home page must move on to
        // rank 1.
        HatRushHackTestController.IncreaseScore(50);
        level.Advance(2);
        Assert.Equal(1, Preferences.GetInt("HatRush_LastDisplayedOrder"));
        level.Tap(HomePageHatRushUIController.Instance!.Button);
        level.WaitFor<HatRushPlayPanelUIController>();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Giving_up_warns_and_then_loses_the_multiplier(bool restarts)
    {
        using var level = new PlayedLevel(Monday with { InLevel = true });
        StartRace();
        // Without a win the multiplier is 1 and giving up costs nothing, so there is no warning.
        // One win raises it to 2, and the warning appears.
        Assert.False(Race.CanShowHatRushAreYouSureForExit());
        Race.ScoreWin();
        RestartUIController.Instance!.Ask(RestartLocation.MainScreen);
        level.WaitFor<HatRushWarning>();

        if (restarts)
            RestartController.Instance!.RestartButtonClicked();
        else
            RestartController.Instance!.OnClickQuitLevelButton(RestartLocation.Settings);

        level.Advance(1);
        // The kill shows that the loss was already saved. The multiplier is back at 1, while the
        // hat that was scored stays.
        level.Kill();
        Assert.Equal((1, 1, 1), (Race.GetMultiplierValue(), Race.GetScoreValue(), HatRushStreakController.Instance!.FailstreakLevel));
        Assert.Equal(1, GetSetPlayerDataValues.GetLastCheckpointPlayedCount());
        Assert.Equal(0, Race.GetGamerDatas().Single(HatRushGamerData.IsPlayer).series);
    }

    /// <summary>
    /// Turns the score back into a number of wins: 0, 1, 3, 7 and 13 hats stand for none to four. A
    /// win counted twice would show as one too many, and a score outside the row as -1.
    /// </summary>
    [Fact]
    public void A_won_level_scores_once_wherever_the_program_is_killed() => WinHarness.CountsOnce(
        Monday, static () => StartRace(), static () => Array.IndexOf([0, 1, 3, 7, 13], Race.GetScoreValue()));

    [Fact]
    public void A_level_won_after_the_end_of_the_race_scores_nothing()
    {
        using var level = new PlayedLevel(Monday with { InLevel = true });
        StartRace(hats: 3);
        level.SkipHours(48);
        level.Win();
        // Both values are those from before the win: no hat is added, and the multiplier doesn't
        // rise.
        Assert.Equal((3, 1), (Race.GetScoreValue(), Race.GetMultiplierValue()));
    }

    [Fact]
    public void A_level_won_before_the_end_scores_at_a_start_after_it()
    {
        using var level = new PlayedLevel(Monday);
        StartRace(hats: 3);
        // Records a win that still has to be scored, for the level before the current one and for
        // this very run. It belongs to the time before the end, so the start adds its one hat to
        // the 3 although the race is over.
        GlobalVariables.GameData.DueWins = [new() { Event = LiveOpKey.HatRush, Run = Race.ActiveRun!, Level = GetSetPlayerDataValues.GetCheckPointRealStage() - 1 }];
        level.SkipHours(48);
        level.Restart();
        Assert.Equal((true, 4), (Race.HasHatRushCompleted(), Race.GetScoreValue()));
    }

    [Fact]
    public void Giving_up_after_the_end_of_the_race_loses_nothing()
    {
        using var level = new PlayedLevel(Monday with { InLevel = true });
        StartRace();
        Race.ScoreWin();
        Assert.True(Race.CanShowHatRushAreYouSureForExit());
        // Moves the clock exactly to the end. From there on the multiplier is worth nothing, so
        // giving up needs no warning.
        level.Host.Utc += HatRushTimeController.RemainingTimeToFinish();
        level.Advance(1);
        Assert.False(Race.CanShowHatRushAreYouSureForExit());
    }

    /// <summary>
    /// A race lasts about 48 hours, so 12 hours are a quarter and 24 are half of it; 200 hours
    /// count as the whole and no more.
    /// </summary>
    [Theory]
    [InlineData(12, 1f, 0.25f)]
    [InlineData(24, 1.5f, 0.5f)]
    [InlineData(200, 1f, 1f)]
    public void Opponents_stand_where_the_elapsed_time_says_after_a_restart(int hours, float difficulty, float progress)
    {
        using var level = new PlayedLevel(Monday.Serve("HatRushSetup", new HatRushSetup { HatRushDifficultyMultiplier = difficulty }));
        StartRace();
        Assert.InRange(Race.GetPlayerRankValue(), 2, 50);

        level.SkipHours(hours);
        level.Restart();
        level.Advance(1);

        var league = Leagues.GetCurrentLeague();
        // For 24 hours and a difficulty of 1.5 this is 1.5 × 0.5 = 0.75 percent of the league's
        // pivot target. The leader should have its own percentage of the scaled target and the
        // last rival 10 percent, give or take 3 hats.
        var onePercent = league.pivotTarget * difficulty * progress / 100;
        var racers = Race.GetGamerDatas();
        Assert.InRange(racers[0].Score - league.mainTargets[0].percent * onePercent, -3, 3);
        Assert.InRange(racers[^2].Score - 10 * onePercent, -3, 3);
        Assert.Equal(50, Race.GetPlayerRankValue());

        // Drawing level with the leader is enough for rank 1, so a tie goes to the player.
        HatRushHackTestController.IncreaseScore((int)racers[0].Score);
        Assert.Equal(1, Race.GetPlayerRankValue());
    }

    [Fact]
    public void The_league_moves_by_rank_within_its_bounds()
    {
        using var level = new PlayedLevel(Monday);

        // Starts in Medium, where rank 15 changes nothing. Each first place moves up and each last
        // place down by one, and at VeryHard and VeryEasy the league stays put.
        var path = ((int[])[15, 1, 1, 1, 50, 50, 50, 50, 50]).Select(static rank =>
        {
            Leagues.EvaluateLeague(rank);
            return Leagues.SavedLeague;
        });

        Assert.Equal("Medium Hard VeryHard VeryHard Hard Medium Easy VeryEasy VeryEasy", string.Join(' ', path));
    }

    /// <summary>
    /// Three kinds of damage: text that breaks off, a list that is null, and a readable list in
    /// which the player is missing.
    /// </summary>
    [Theory]
    [InlineData("{ \"gamerDatas\": [")]
    [InlineData("{ \"gamerDatas\": null }")]
    [InlineData("{ \"gamerDatas\": [{ \"Name\": \"Only a rival\" }] }")]
    public void A_damaged_roster_is_set_aside_and_the_race_goes_on(string text)
    {
        using var level = new PlayedLevel(Monday);
        StartRace(hats: 20);
        Preferences.SetText(HatRushSave.GamerDataKey, text);

        Race.ScoreWin();

        Assert.Equal(text, Preferences.GetText(HatRushSave.GamerDataKey + "_Damaged"));
        // A new roster of 50 takes the place of the damaged one. The player has 20 + 1 hats in it,
        // so the score didn't depend on the lost text.
        Assert.Equal((50, 21), (Race.GetGamerDatas().Count, Race.GetGamerDatas().Single(HatRushGamerData.IsPlayer).Score));
    }

    /// <summary>
    /// Refused are two gift types that this table can't pay and a negative amount of gold; a single
    /// heart passes.
    /// </summary>
    [Theory]
    [InlineData(GiftBoxManager.GiftTypes.skipit, 1, false)]
    [InlineData(GiftBoxManager.GiftTypes.time_freeze, 1, false)]
    [InlineData(GiftBoxManager.GiftTypes.gold, -5, false)]
    [InlineData(GiftBoxManager.GiftTypes.heart, 1, true)]
    public void The_reward_table_refuses_what_cannot_be_paid(GiftBoxManager.GiftTypes type, int amount, bool isValid)
    {
        var table = new HatRushRewardsSO { RewardDatasScaledEconomy = [new() { Rewards = [new() { GiftType = type, Amount = amount }] }] };

        Assert.Equal(isValid, !table.FindErrors().Any());
    }
}
