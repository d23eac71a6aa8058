/*
 * Plays races from offer to reward while the clock jumps ahead, falls back or runs on with the
 * game closed, and checks state, league, gold, counters and sent events. A test creates a
 * PlayedLevel, wins levels with Play, moves the clock with SkipHours, and then lets the game
 * notice through Advance or Restart. Most expectations are a status such as "InOffer 2 L0", where
 * the stage counts from 1 and the league from 0. Races are looked up again after a restart, since
 * a reference taken earlier belongs to the game that was closed.
 */
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Races.RaceCommon.Scripts.Core;
using Races.RaceEngineModule.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;
using static Game.Tests.RacePlay;

namespace Game.Tests;

/// <summary>Whole races on the settable clock.</summary>
public sealed class RaceWeekTests
{
    const double Week = 7 * 24;

    [Theory]
    [InlineData(LiveOpKey.SpaceRace, "Friday 10:00")]
    [InlineData(LiveOpKey.IslandRace, "Tuesday 10:00")]
    public void Three_won_stages_end_the_run_pay_once_and_move_the_player_up(LiveOpKey key, string time)
    {
        using var level = new PlayedLevel(Friday with { Time = time });
        var sent = new SentEvents(level.Game);
        Assert.Equal("InOffer 1 L0", RaceOf(key).Status);

        foreach (var expected in (string[])["InOffer 2 L0", "InOffer 3 L0", "Cooldown 1 L1"])
        {
            RaceOf(key).Play(level);
            Assert.Equal(RaceEngineState.PendingClaim, RaceOf(key).Engine!.CurrentState);
            // The saved form of a run that waits for its claim must also pass the validation of
            // event payloads, so it is written and read back here.
            EventPayloads.ValidateRace(EventSnapshotJson.Read<RaceSaveData>(Json.Write(RaceOf(key).Run)), RacePersistence.KeyOf(RaceOf(key).RaceId));
            // The restart falls between the win and the claim, so the reward has to be found in
            // the saved run. The gold and the events below show that this neither pays nor reports
            // anything twice.
            level.Restart();
            Assert.True(RaceOf(key).Claim(level));
            Assert.Equal(expected, RaceOf(key).Status);
        }

        // The player starts with 1000 gold, and the three stages pay 100, 250 and 500.
        Assert.Equal(1000 + 100 + 250 + 500, GetSetPlayerDataValues.GetMoney());
        Assert.Equal(
            (1, 1, 1),
            (GlobalVariables.GameData.RaceWinCount, GetSetPlayerDataValues.GetCompleteRacesCount(), GetSetPlayerDataValues.GetWonRacesCount()));
        Assert.Equal(
            "Started 1 | StageComplete 1 | Claimed 1 | Started 2 | StageComplete 2 | Claimed 2 | Started 3 | StageComplete 3 | Completed 3 | Claimed 3",
            sent.Values("Race_ES", "Type", "Stage"));

        level.SkipHours(0.6);
        level.Advance(2);
        Assert.Equal("InOffer 1 L1", RaceOf(key).Status);
    }

    [Fact]
    public void A_stage_lost_by_time_is_offered_again_with_new_rivals()
    {
        using var level = new PlayedLevel(Friday);
        var sent = new SentEvents(level.Game);
        Space.Play(level, wins: 2);
        var rivals = Rivals();

        level.SkipHours(0.6);
        level.Advance(2);
        // PendingClaim is the state after a lost stage as well as after a won one. Only the
        // missing advancement and the rank tell that this one was lost.
        Assert.True(Space is { Engine: { CurrentState: RaceEngineState.PendingClaim, HasCompletedStageAdvancement: false }, LastOrder: > 1 });

        Space.HandleFailureRestart(Space.FailureBehaviorType);
        Assert.Equal("InOffer 1 L0", Space.Status);
        Assert.Equal("race_space_1 time_over", sent.Values("mission_fail", "missionName", "failReason"));
        Space.StartRace();
        Assert.NotEqual(rivals, Rivals());

        // The names are collected at once, so the first list stays as it was when the engine gets
        // new participants. They are sorted, so the same rivals in another order would not pass as
        // new ones.
        static IEnumerable<string> Rivals() =>
            [.. Space.Engine!.GetAllParticipants().Where(static racer => !racer.isPlayer).Select(static racer => racer.DisplayName).Order()];
    }

    /// <summary>The game is closed after two levels, for some minutes of a stage of thirty.</summary>
    [Theory]
    [InlineData(5, RaceEngineState.Active, 1)]
    [InlineData(20, RaceEngineState.Active, 5)]
    [InlineData(40, RaceEngineState.PendingClaim, 5)]
    public void Rivals_run_on_while_the_game_is_closed(int minutes, RaceEngineState state, int rank)
    {
        using var level = new PlayedLevel(Friday);
        Space.Play(level, wins: 2);

        level.SkipHours(minutes / 60.0);
        level.Restart();

        // With two wins the player is still first after 5 minutes and last of five after 20. After
        // 40 the thirty minutes are over, and the rank stays at 5.
        Assert.Equal((state, rank), (Space.Engine!.CurrentState, Space.Engine.GetPlayer()!.rank));
    }

    /// <summary>The window notices the sleep only at its end, and then pauses for a moment.</summary>
    [Theory]
    [InlineData(20)]
    [InlineData(40)]
    public void Rivals_get_as_far_while_the_machine_sleeps_as_while_the_window_is_minimised(int minutes)
    {
        Assert.Equal(StandingsAfter(static (level, seconds) => level.Game.Minimise(seconds)), StandingsAfter(static (level, seconds) =>
        {
            // The time passes before the pause begins, so the pause itself has no length and the
            // rivals' progress can't be derived from it alone.
            level.Host.Pass(seconds);
            level.Game.Runtime.Pause(true);
            level.Game.Runtime.Pause(false);
        }));

        string StandingsAfter(Action<PlayedLevel, double> wait)
        {
            using var level = new PlayedLevel(Friday with { Time = "Tuesday 10:00" });
            var race = IslandRaceManager.Instance!;
            race.Play(level, wins: 2);
            level.Advance(1);
            wait(level, minutes * 60);
            level.Advance(1);
            // Scores are compared to one decimal, which leaves room for tiny differences between
            // the two ways of waiting.
            return string.Join(", ", race.Engine!.GetAllParticipants().Select(static racer => $"{racer.id} {racer.score:0.0}"));
        }
    }

    /// <summary>The player is in the third league and takes part one week; the next one begins.</summary>
    [Theory]
    [InlineData("won", 3)]
    [InlineData("won and not claimed", 3)]
    [InlineData("won a stage", 1)]
    [InlineData("didn't play", 2)]
    public void A_week_without_a_win_moves_the_player_down(string play, int league)
    {
        using var level = new PlayedLevel(Friday);
        // The index starts at 0, so 2 is the third league. The expected values count the same way:
        // a won run leads to 3, a single stage to 1, and a week without play leaves 2.
        Space.SetLeagueIndex(2);
        Space.TryUpdateConfiguration();
        for (var stage = 1; stage <= (play == "didn't play" ? 0 : play == "won a stage" ? 1 : 3); stage++)
        {
            Space.Play(level);
            // In "won and not claimed" the first two stages are claimed, as the next one can't
            // begin otherwise, and only the third is left open.
            if (stage < 3 || play == "won")
                Space.Claim(level);
        }

        level.SkipHours(Week);
        level.Restart();

        Assert.Equal(league, Space.ActiveLeagueIndex);
        // The new week has already moved the player up for the unclaimed win. The late claim must
        // still succeed, but must not move the player up a second time.
        if (play == "won and not claimed")
            Assert.True(Space.Claim(level));
        Assert.Equal(league, Space.ActiveLeagueIndex);
    }

    [Fact]
    public void A_run_won_while_the_game_was_closed_counts_for_its_own_week()
    {
        // A league of one stage makes a won stage a won run. There are three leagues, so that a
        // step up too many would show as L2.
        const string League = """{ "stages": [{ "targetGoal": 10, "stageDurationSeconds": 3600, "opponents": [{ "archetype": "EarlyBurnout" }] }] }""";
        using var level = new PlayedLevel(Friday.Serve("SpaceRaceSetup", $$"""{ "leagues": [{{League}}, {{League}}, {{League}}] }"""));
        Space.Play(level, wins: 8);

        level.SkipHours(Week);
        level.Restart();
        // The player was left at 8 of 10 wins, and the hour ran out with the player ahead of the
        // only rival. That wins the run and moves the player from L0 to L1.
        Assert.Equal("PendingClaim 1 L1", Space.Status);

        Space.Claim(level);
        level.SkipHours(Week);
        level.Restart();
        // The claim was made in the second week, but the win belongs to the first. So it leads
        // neither up to L2, nor does the second week count as one played without a win and lead
        // down to L0.
        Assert.Equal("InOffer 1 L1", Space.Status);
    }

    /// <summary>
    /// The harness gets the day, a way to begin the race and a way to read its score. Both of these
    /// look the race up on each call, because the manager is another one after a kill.
    /// </summary>
    [Theory]
    [InlineData(LiveOpKey.SpaceRace, "Friday 10:00")]
    [InlineData(LiveOpKey.IslandRace, "Tuesday 10:00")]
    [InlineData(LiveOpKey.BigRace, "Saturday 10:00")]
    public void Each_won_level_counts_once_wherever_the_program_is_killed(LiveOpKey key, string time) =>
        WinHarness.CountsOnce(Friday with { Time = time }, () => RaceOf(key).StartRace(), () => (int)RaceOf(key).Engine!.GetPlayer()!.score);

    /// <summary>A kill in between could otherwise leave the rivals time to arrive, too.</summary>
    [Fact]
    public void The_win_that_ends_a_stage_is_written_with_its_result()
    {
        using var level = new PlayedLevel(Friday);
        Space.Play(level, wins: 4);
        RaceSaveData? written = null;
        // The save is read while the win is still being handled, and only the first run that loads
        // is kept. A write that came later could not hide that the result was missing at first.
        Space.Engine!.OnProgressUpdated += _ => written ??= RacePersistence.TryLoadValidated(Space.RaceId, Space.Engine.ActiveConfig!, out var run) ? run : null;
        // Four wins are in, so this one reaches the goal of five.
        EventTypes.LEVEL_UP.Raise(new LevelUpEParams(50, 50, isRealCheckPoint: true, attemptCount: 1));
        Assert.Equal((RaceEngineState.PendingClaim, true, 5f), (written!.state, written.playerAdvancedLastStage, written.Player!.score));
    }

    [Fact]
    public void A_race_whose_last_stage_was_not_begun_is_not_won()
    {
        using var level = new PlayedLevel(Friday);
        var sent = new SentEvents(level.Game);
        for (var stage = 1; stage <= 2; stage++)
        {
            Space.Play(level);
            Assert.True(Space.Claim(level));
        }

        // Four days are longer than the race lasts. The third stage was offered but not started,
        // so the run counts as completed, not as won.
        level.SkipHours(4 * 24);
        level.Advance(2);
        Assert.Equal("TimeOut", Assert.Single(sent.Named("Race_ES", "Completed"))["Result"]);
        Assert.Equal((0, 1, 0), (GlobalVariables.GameData.RaceWinCount, GetSetPlayerDataValues.GetCompleteRacesCount(), GetSetPlayerDataValues.GetWonRacesCount()));
    }

    /// <summary>The player wins a stage, and is paid, while the clock is a day ahead.</summary>
    [Fact]
    public void A_stage_that_was_paid_on_a_wrong_clock_stays_paid()
    {
        using var level = new PlayedLevel(Friday);
        Space.Play(level, wins: 2);
        level.SkipHours(24);
        level.Advance(2);
        // The jump of a day used up the time of the first attempt, so the lost stage has to be
        // cleared before it can be played again.
        Space.HandleFailureRestart(Space.FailureBehaviorType);
        Space.Play(level);
        Assert.True(Space.Claim(level));

        level.SkipHours(-24);
        level.Advance(2);
        // 1000 gold and one reward of 100: going back in time neither takes the stage back nor
        // offers it for a second payment.
        Assert.Equal(("InOffer 2 L0", 1100), (Space.Status, GetSetPlayerDataValues.GetMoney()));
    }

    /// <summary>The computer starts in 2010, and its clock is put right later.</summary>
    [Theory]
    [InlineData(false, "Active 1 L0", 1000)]
    [InlineData(true, "InOffer 2 L0", 1100)]
    public void A_race_that_was_played_on_a_clock_years_behind_goes_on(bool isStageWon, string status, int gold)
    {
        const double Years = 16 * 365 * 24;
        using var level = new PlayedLevel(Friday);
        Space.Play(level, wins: 2);
        level.SkipHours(-Years);
        level.Restart();
        Assert.Equal("Active 1 L0", Space.Status);
        if (isStageWon)
        {
            // Together with the two wins from before the clock changed, these three reach the goal
            // of five, so the earlier wins must have been kept.
            Space.Play(level, wins: 3);
            Assert.True(Space.Claim(level));
        }

        level.SkipHours(Years);
        level.Restart();
        Assert.Equal((status, gold), (Space.Status, GetSetPlayerDataValues.GetMoney()));
        // The end of the race is measured on the corrected clock again. An end still tied to the
        // wrong one would be years away.
        Assert.InRange(Space.Engine!.GetRemainingTime().TotalHours, 62, 64);
    }

    [Fact]
    public void A_race_also_outlasts_several_wrong_clocks_in_a_row()
    {
        using var level = new PlayedLevel(Friday);
        Space.Play(level, wins: 2);
        // Added up, the clock is off by -5000, 8, -0.1, 0.1 and finally 50.1 hours. At the last
        // the stage is out of time, and taking back 50.1 hours below must bring back the running
        // stage with its two wins.
        foreach (var hours in (double[])[-5000, 5008, -8.1, 0.2, 50])
        {
            level.SkipHours(hours);
            level.Restart();
        }

        Assert.Equal("PendingClaim 1 L0", Space.Status);
        level.SkipHours(-50.1);
        level.Restart();
        Assert.Equal(("Active 1 L0", 2f), (Space.Status, Space.Engine!.GetPlayer()!.score));
    }

    [Fact]
    public void Wins_of_a_race_begun_on_a_clock_hours_ahead_outlast_the_next_night()
    {
        using var level = new PlayedLevel(Friday with { Time = "Saturday 10:00" });
        var race = BigRaceManager.Instance!;
        level.SkipHours(7);
        race.Play(level, wins: 1);
        level.SkipHours(-7);
        level.Advance(2);
        race.Play(level, wins: 3);
        // The clock now reads 18:00, an hour past the wrong time at which the race was begun. The
        // win from then and the three made after the correction must all still count.
        level.SkipHours(8);
        level.Restart();
        race = BigRaceManager.Instance!;
        Assert.Equal(("Active 1 L0", 4f), (race.Status, race.Engine!.GetPlayer()!.score));
    }

    [Fact]
    public void A_clock_set_back_neither_stops_the_rivals_nor_prolongs_the_cooldown()
    {
        using var level = new PlayedLevel(Friday);
        level.SkipHours(24);
        Space.Play(level, wins: 1);
        level.SkipHours(-24);
        level.Advance(2);
        // 0.51 hours are 30.6 minutes, just over the length of the stage. If its end were still
        // tied to the clock a day ahead, the stage would be running.
        level.SkipHours(0.51);
        level.Advance(2);
        Assert.Equal(RaceEngineState.PendingClaim, Space.Engine!.CurrentState);

        Space.HandleFailureRestart(RaceFailureBehavior.EndEvent);
        for (var stage = 1; stage <= 3; stage++)
        {
            Space.Play(level);
            Space.Claim(level);
        }

        Assert.Equal(RaceEngineState.Cooldown, Space.Engine.CurrentState);
        level.SkipHours(-24);
        level.Restart();
        // The cooldown began a day later than the clock now shows. It has to end rather than last
        // that day longer.
        Assert.Equal(RaceEngineState.InOffer, Space.Engine!.CurrentState);
    }

    [Fact]
    public void A_big_race_lost_by_time_is_reported_once()
    {
        using var level = new PlayedLevel(Friday with { Time = "Saturday 10:00" });
        var sent = new SentEvents(level.Game);
        var race = BigRaceManager.Instance!;
        race.Play(level, wins: 1);
        level.SkipHours(5 * 24);
        level.Advance(2);
        race.HandleFailureRestart(race.FailureBehaviorType);
        // Once the loss has been handled, further frames must not report it again.
        level.Advance(2);
        Assert.Equal("TimeOut", Assert.Single(sent.Named("Race_ES", "Completed"))["Result"]);
        Assert.Equal("race_classic time_over", sent.Values("mission_fail", "missionName", "failReason"));
    }

    /// <summary>
    /// Searches the scenes on each call, so it finds the manager of the running game after a
    /// restart. It throws unless exactly one race has the key.
    /// </summary>
    static RaceManagerBase RaceOf(LiveOpKey key) => Scenes.All<RaceManagerBase>().Single(race => race.CalendarKey == key);

    [Fact]
    public void The_big_race_pays_its_third_place()
    {
        using var level = new PlayedLevel(Friday with { Time = "Saturday 10:00" });
        var race = BigRaceManager.Instance!;
        race.Play(level, wins: 12);
        race.DebugForceFinishAtRank(3);

        Assert.True(race.Claim(level));
        // Third place pays 100 on top of the 1000 gold at the start and counts as a runner-up.
        Assert.Equal((1100, 1), (GetSetPlayerDataValues.GetMoney(), GetSetPlayerDataValues.GetRunnerUpRacesCount()));
        Assert.Equal(RaceEngineState.Cooldown, race.Engine!.CurrentState);
    }
}
