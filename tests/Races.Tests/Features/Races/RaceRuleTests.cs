/*
 * Tests the rules behind the races at two levels. The first tests start a whole game from Friday's
 * save, with a served setup or a stored run, and read the state of the engine. The later ones hand
 * a BotStep straight to a progression strategy and compare the score, without any game. Setups and
 * stored runs are given as JSON text, so missing, excessive and unreadable values go through the
 * same reading as real ones.
 */
using Quenmarsh.Vellacor.Endless;
using Races.RaceCommon.Scripts.Core;
using Races.RaceEngineModule.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;
using static Game.Tests.RacePlay;

namespace Game.Tests;

/// <summary>Setups, stored runs, offers and bots.</summary>
public sealed class RaceRuleTests
{
    /// <summary>The rivals and the target of the first stage.</summary>
    [Theory]
    [InlineData("""{ "targetGoal": 6, "stageDurationSeconds": 600, "opponents": [{ "count": 2 }, { "count": 0 }] }""", 3, 6)]
    [InlineData("""{ "targetGoal": 6, "stageDurationSeconds": 600, "opponents": [{ "count": 4 }, { "count": 2000000000 }, { "count": 1 }] }""", 9, 6)]
    [InlineData("""{ "stageDurationSeconds": 600, "opponents": [{ "count": 2 }] }""", 4, 5)]
    [InlineData("null", 4, 5)]
    public void A_served_setup_is_limited_or_replaced(string stage, int rivals, int target)
    {
        // A group of 0 still brings one rival, so 2 and 0 make 3, and two billion in a group end
        // as 9 rivals in all. A stage without a target is replaced as a whole: its 2 rivals are
        // dropped too, and it gets the same 4 and 5 as null.
        using var level = new PlayedLevel(Friday.Serve("SpaceRaceSetup", $$"""{ "leagues": [{ "stages": [{{stage}}] }] }"""));
        Space.StartRace();

        // The player is among the participants, hence the one more.
        Assert.Equal((rivals + 1, target), (Space.Run.participants.Count, (int)Space.Engine!.CurrentStageTarget));
    }

    [Fact]
    public void A_run_keeps_the_setup_that_it_began_with()
    {
        using var level = new PlayedLevel(Friday);
        Space.Play(level, wins: 1);
        // Changes the configuration under a running stage: one stage with a target of 50 instead
        // of three.
        GlobalVariables.RemoteConfigRecord.SpaceRaceSetup.leagues = [new([new() { targetGoal = 50, stageDurationSeconds = 60 }])];

        Assert.Equal((3, 5), (Space.TotalStages, Space.GetActiveStage(0)!.targetGoal));
        // The update takes effect only once the run is over; before that, the run's own setup has
        // to stay as it is.
        Space.Engine!.ForceFinalize();
        Space.TryUpdateConfiguration();
        Assert.Equal((1, 50), (Space.TotalStages, Space.GetActiveStage(0)!.targetGoal));
    }

    [Fact]
    public void Developers_change_the_stages_of_the_next_run()
    {
        using var level = new PlayedLevel(Friday);
        // The changes are made before the start, since a run keeps the setup that it began with.
        var stages = new RaceDebugStages(Space);
        stages.AddGroup();
        stages.ChangeStart(20);
        stages.ChangeTarget(2);
        Space.StartRace();

        var added = Space.Engine!.ActiveConfig!.stages[0].botConfigs[^1];
        // The usual stage has 5 participants and a target of 5. The new group adds one rival, and
        // the target goes up by 2.
        Assert.Equal((6, 7), (Space.Run.participants.Count, (int)Space.Engine.CurrentStageTarget));
        Assert.Equal((BotArchetype.SteadyRival, 360), (added.archetype, added.startDelaySeconds));

        // The first run has to go before a second can start, and only a new one shows that the
        // stages are back to normal.
        Space.DebugDeleteSave();
        stages.Reset();
        Space.StartRace();
        Assert.Equal((5, 5), (Space.Run.participants.Count, (int)Space.Engine.CurrentStageTarget));
    }

    /// <summary>The space race runs from Friday to Monday, 01:00.</summary>
    [Theory]
    [InlineData("Friday 10:00", """{ "hideBeforeEndHours": 60 }""", true)]
    [InlineData("Friday 10:00", """{ "hideBeforeEndHours": 63 }""", false)]
    [InlineData("Friday 10:00", """{ "raceActive": false }""", false)]
    [InlineData("Tuesday 10:00", "{}", false)]
    public void A_new_run_needs_a_race_with_enough_time_left(string time, string setup, bool starts)
    {
        // From Friday 10:00 to Monday 01:00 there are 63 hours. Hiding the race 60 hours before
        // its end leaves three to start in; with 63 there is no time left.
        using var level = new PlayedLevel(Friday with { Time = time, Config = Friday.Serve("SpaceRaceSetup", setup).Config });
        Space.StartRace();

        // A refused start throws nothing and leaves the run on offer.
        Assert.Equal(starts ? RaceEngineState.Active : RaceEngineState.InOffer, Space.Engine!.CurrentState);
    }

    /// <summary>
    /// Only the first text is repaired, although its version is older, a score is negative and four
    /// participants are empty. A newer version, an unknown state, a lone player, a stage that
    /// doesn't exist and unreadable text each lead to a fresh offer.
    /// </summary>
    [Theory]
    [InlineData("""{ "schemaVersion": 2, "state": 2, "participants": [{ "isPlayer": true, "score": -5 }, {}, {}, {}, {}] }""", "Active")]
    [InlineData("{ \"schemaVersion\": 4, \"state\": 2 }", "InOffer")]
    [InlineData("{ \"schemaVersion\": 3, \"state\": 9 }", "InOffer")]
    [InlineData("{ \"schemaVersion\": 3, \"state\": 2, \"participants\": [{ \"id\": \"player\", \"isPlayer\": true }] }", "InOffer")]
    [InlineData("{ \"schemaVersion\": 3, \"currentStageIndex\": 7 }", "InOffer")]
    [InlineData("{", "InOffer")]
    [InlineData("no base 64", "InOffer")]
    public void A_damaged_run_is_repaired_or_set_aside(string stored, string state)
    {
        using var level = new PlayedLevel(Friday);
        // The end depends on the clock of the game, so it can't be part of the test data. An hour
        // ahead, the run is still going when it is loaded.
        if (state == "Active")
            stored = stored.Replace("\"state\"", $"\"endTimeUtcTicks\": {level.Host.Utc.AddHours(1).Ticks}, \"state\"", StringComparison.Ordinal);

        Preferences.SetText("RaceEngine_space_race", stored);
        Preferences.Flush();
        // Killed and not closed, so that the running game can't write its own run over the stored
        // one.
        level.Kill();

        Assert.Equal(state, $"{Space.Engine!.CurrentState}");
        // A run that is set aside keeps its exact text under a second key; a repaired one leaves
        // nothing there.
        Assert.Equal(state == "Active" ? "" : stored, Preferences.GetText("RaceEngine_space_race_Damaged"));
    }

    [Fact]
    public void Two_rejected_offers_rest_half_an_hour_and_a_third_until_the_next_day()
    {
        using var level = new PlayedLevel(Friday);

        // Select is lazy: the clock moves and the offers are rejected while the assertion below
        // goes through the waits. Going through them a second time would reject three more.
        var waits = ((double[])[0, 0.6, 0.6]).Select(hours =>
        {
            level.SkipHours(hours);
            // 0.6 hours are 36 minutes, just more than the half hour of rest, so the next offer is
            // allowed again.
            Assert.False(Space.IsOfferCooldownActive());
            Space.RecordOfferRejected();
            return Math.Round(Space.GetRemainingOfferCooldown().TotalHours, 1);
        });

        // The third falls on 11:12, and the races' day begins at 01:00.
        Assert.Equal([0.5, 0.5, 13.8], waits);
        // 14 hours after 11:12 it is 01:12. The new day has begun, and the rejections are
        // forgotten.
        level.SkipHours(14);
        Assert.Equal((false, 0), (Space.IsOfferCooldownActive(), Space.RejectRaceCount));
    }

    [Fact]
    public void In_streak_mode_a_lost_level_costs_all_points()
    {
        using var level = new PlayedLevel(Friday.Serve("SpaceRaceSetup", """{ "streakEnabled": true }"""));
        Space.Play(level, wins: 3);
        Assert.Equal(3, Space.Engine!.GetPlayer()!.score);

        // Raises the event of a failed level directly, without playing one.
        EventTypes.LEVEL_FAIL_HARD.Raise(LevelFailEParams.Now);
        Assert.Equal(0, Space.Engine.GetPlayer()!.score);

        // The weak rivals fail in this stage, some of them twice.
        var scores = Enumerable.Range(0, 25).Select(_ =>
        {
            level.SkipHours(1.0 / 60);
            Space.ForceSimulatorTick();
            return Space.Run.participants.Find(static racer => racer.id == "bot_1")!.score;
        }).ToList();
        // Each score is paired with the next; a fall from above zero to zero is a lost streak.
        Assert.Contains(scores.Zip(scores.Skip(1)), static pair => pair is { First: > 0, Second: 0 });
    }

    /// <summary>A stage with 10 points in 1000 seconds, watched.</summary>
    [Theory]
    [InlineData(BotArchetype.SteadyRival, 0, 500, 5)]
    [InlineData(BotArchetype.SteadyRival, 0, 100, 1)]
    [InlineData(BotArchetype.EarlySprinter, 0, 300, 4)]
    [InlineData(BotArchetype.EarlyBurnout, 0, 990, 3.5)]
    [InlineData(BotArchetype.StuntedStart, 0, 300, 0)]
    [InlineData(BotArchetype.ChaoticRival, 0, 500, 3)]
    [InlineData(BotArchetype.StalkerRival, 9, 800, 7.5)]
    [InlineData(BotArchetype.ComebackRival, 9, 850, 8.2)]
    [InlineData(BotArchetype.WeakRival, 0, 500, 2.375)]
    public void A_bot_follows_its_archetype(BotArchetype archetype, float playerScore, float seconds, float score)
    {
        // The current score is 0, so the result comes from the time, the player's score and the
        // archetype. A steady rival has 5 of 10 points after 500 of 1000 seconds, and 1 after 100.
        var step = new BotStep(
            CurrentScore: 0, seconds, DurationSeconds: 1000, playerScore, TargetGoal: 10, new RaceConfiguration(), new BotConfig { archetype = archetype },
            BotIndex: 0, IsOnline: true, StageIndex: 0, StageStartUtcTicks: 0);

        Assert.Equal(score, new StandardBotProgressionStrategy().CalculateNextScore(step), tolerance: 0.01f);
    }

    /// <summary>Half of the time is over, and the target is 10.</summary>
    [Theory]
    [InlineData(BotArchetype.SteadyRival, 5)]
    [InlineData(BotArchetype.ComebackRival, 2.5f)]
    [InlineData(BotArchetype.BurstRacer, 2.5f)]
    [InlineData(BotArchetype.RubberbandRacer, 2.33f)]
    public void Some_rivals_reach_the_target_although_their_curve_ends_halfway(BotArchetype archetype, float score)
    {
        // The curve is a straight line that ends at half of the target. Halfway it stands at a
        // quarter, 2.5 of 10 points. The steady rival has 5, as if the line were stretched to the
        // full target; the others are not lifted like this.
        var settings = new RaceBotSimulationSettingsAsset
        {
            botArchetypes = [new() { archetype = archetype, progressionCurve = [[0, 0, 0.5f, 0.5f], [1, 0.5f, 0.5f, 0.5f]] }],
        };
        var step = new BotStep(
            CurrentScore: 0, ElapsedSeconds: 500, DurationSeconds: 1000, PlayerScore: 0, TargetGoal: 10, new RaceConfiguration(),
            new BotConfig { archetype = archetype }, BotIndex: 0, IsOnline: true, StageIndex: 0, StageStartUtcTicks: 0);
        Assert.Equal(score, new StandardBotProgressionStrategy(settings).CalculateNextScore(step), tolerance: 0.01f);
    }

    /// <summary>Without a valid table, a steady rival has half of its points after half of the time.</summary>
    [Theory]
    [InlineData(null, 5, "")]
    [InlineData("""{ "archetype": "SteadyRival", "progressionCurve": [[0, 0], [0.5, 0.2], [1, 1]] }""", 2, "")]
    [InlineData("""{ "archetype": "WeakRival", "progressionCurve": [[0, 0], [0.5, 0.2], [1, 1]] }""", 5, "")]
    [InlineData("""{ "archetype": "SteadyRival", "progressionCurve": [[0, 0], [0.5, 0.2], [0.5, 1]] }""", 5, "botArchetypes[0].progressionCurve")]
    [InlineData("""{ "archetype": "SteadyRival", "progressionCurve": [[0, 0, 1], [1, 1]] }""", 5, "botArchetypes[0].progressionCurve")]
    [InlineData("""{ "archetype": "SteadyRacer" }""", 5, "SteadyRacer")]
    public void A_table_replaces_the_curves_of_rivals(string? curve, float score, string error)
    {
        // Set up before the table is read, because that is when its errors are logged.
        using var errors = new LoggedErrors();
        var folder = Directory.CreateTempSubdirectory("vellacor-curves");
        try
        {
            // Without a table there is no file at all, which is no error.
            if (curve is not null)
                File.WriteAllText(Path.Combine(folder.CreateSubdirectory("races").FullName, "rival-curves.json"), $$"""{ "botArchetypes": [{{curve}}] }""");

            // The rival has no archetype of its own and runs as a steady one, so the valid table
            // for weak rivals leaves it at 5.
            var step = new BotStep(
                CurrentScore: 0, ElapsedSeconds: 500, DurationSeconds: 1000, PlayerScore: 0, TargetGoal: 10, new RaceConfiguration(), new BotConfig(),
                BotIndex: 0, IsOnline: true, StageIndex: 0, StageStartUtcTicks: 0);
            var settings = RaceBotSimulationSettingsAsset.Read(new DataFolder(folder.FullName));
            // The valid table has 0.2 at half time, 2 of 10 points. Two points at the same time, a
            // point with three numbers or an unknown archetype bring back the built-in 5.
            Assert.Equal(score, new StandardBotProgressionStrategy(settings).CalculateNextScore(step), tolerance: 0.01f);
            Assert.Contains(error, string.Concat(errors), StringComparison.Ordinal);
            // An empty text is contained in any other, so the line above proves nothing for the
            // valid cases. This one makes sure that they log no error.
            Assert.Equal(error == "", !errors.Any());
        }
        finally
        {
            // Also runs after a failed assertion, so no folders pile up.
            folder.Delete(recursive: true);
        }
    }

    /// <summary>Ten hours with a target of 18, as in the big race; nobody watches.</summary>
    [Fact]
    public void In_each_set_of_classic_curves_two_bots_come_close_to_the_target()
    {
        var strategy = new ClassicRaceBotProgressionStrategy(static () => 5, static () => 0);
        for (var set = 0; set < ClassicRaceBotCurves.SetCount; set++)
        {
            // The elapsed time equals the duration, so these are the scores at the very end, one
            // for each bot of the set.
            var ends = Enumerable.Range(0, ClassicRaceBotCurves.BotCount).Select(bot => strategy.CalculateNextScore(new BotStep(
                CurrentScore: 0, ElapsedSeconds: 36000, DurationSeconds: 36000, PlayerScore: 0, TargetGoal: 18,
                new RaceConfiguration { classicCurveIndex = set }, new BotConfig(), bot, IsOnline: false, StageIndex: 0, StageStartUtcTicks: 1)))
                .Order().ToList();

            // Sorted from the lowest. The second reaches 8 to 13, and the third stops just below
            // 18, so a player who gets there can still beat it.
            Assert.InRange(ends[1], 8, 13);
            Assert.InRange(ends[2], 17.6f, 17.8f);
        }
    }
}
