/*
 * Brings the space race into its states by play and checks which commands move it on and where a
 * won run leads. The results are read as text such as "InOffer 1", so one string comparison covers
 * a whole series of states. Space is static, so a PlayedLevel has to be created before it is used.
 */
using Quenmarsh.Vellacor.Endless;
using Races.RaceCommon.Scripts.Core;
using Races.RaceEngineModule.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;
using static Game.Tests.RacePlay;

namespace Game.Tests;

/// <summary>The states of the race engine.</summary>
public sealed class RaceStateTests
{
    static readonly (string Name, Action<RaceEngine> Run)[] commands =
    [
        ("accept", static engine => engine.AcceptOffer()),
        ("reject", static engine => engine.RejectOffer(60)),
        ("score", static engine => engine.AddPlayerScore(1)),
        ("claim", static engine => engine.ClaimStageReward()),
        ("restart", static engine => engine.RestartCurrentStage()),
        ("finalize", static engine => engine.ForceFinalize()),
        ("end cooldown", static engine => engine.ResetCooldown()),
    ];

    /// <summary>What each command leads to, with the stage from 1 on; only those that change something.</summary>
    [Theory]
    [InlineData("InOffer 1", "accept: Active 1, reject: Cooldown 1")]
    [InlineData("Active 1", "restart: InOffer 1, finalize: InOffer 1, end cooldown: InOffer 1")]
    [InlineData("PendingClaim 1", "claim: InOffer 2, restart: InOffer 1, finalize: InOffer 1, end cooldown: InOffer 1")]
    [InlineData("Cooldown 1", "restart: InOffer 1, finalize: InOffer 1, end cooldown: InOffer 1")]
    public void A_state_accepts_only_its_own_commands(string state, string changes)
    {
        using var level = new PlayedLevel(Friday);

        // A command that leaves the text as it was is dropped, so a score that counts in "Active
        // 1" isn't listed, and neither is a restart in "InOffer 1". The rest come in the order of
        // the commands array, which the expected strings must follow.
        Assert.Equal(changes, string.Join(", ", commands.Select(command => (command.Name, After: Try(command.Run)))
            .Where(result => result.After != state).Select(static result => $"{result.Name}: {result.After}")));

        string Try(Action<RaceEngine> command)
        {
            // Each command starts from "InOffer 1" again, or the change made by one would carry
            // over to the next.
            Space.DebugDeleteSave();
            var engine = Space.Engine!;
            if (state.StartsWith("Cooldown", StringComparison.Ordinal))
                engine.RejectOffer(60);
            else if (!state.StartsWith("InOffer", StringComparison.Ordinal))
                Space.Play(level, wins: state.StartsWith("Active", StringComparison.Ordinal) ? 1 : 5);

            Assert.Equal(state, Describe());
            command(engine);
            return Describe();
        }
    }

    /// <summary>A run of two stages is won; then its cooldown ends and the next stage starts.</summary>
    [Theory]
    [InlineData("EndEvent", 60, "Cooldown 1, InOffer 1, Active 1")]
    [InlineData("RestartFromFirstStage", 0, "InOffer 1, InOffer 1, Active 1")]
    [InlineData("LoopLastStage", 60, "Cooldown 2, InOffer 2, Active 2")]
    [InlineData("looplaststage", 0, "InOffer 2, InOffer 2, Active 2")]
    public void A_won_run_ends_or_repeats(string loopBehavior, int cooldown, string states)
    {
        const string Stage = """{ "targetGoal": 2, "stageDurationSeconds": 600, "opponents": [{ "count": 3 }] }""";
        using var level = new PlayedLevel(Friday.Serve("SpaceRaceSetup", $$"""
            { "loopBehavior": "{{loopBehavior}}", "raceNextStartSecondCount": {{cooldown}}, "leagues": [{ "stages": [{{Stage}}, {{Stage}}] }] }
            """));
        for (var stage = 1; stage <= 2; stage++)
        {
            Space.Play(level);
            Space.Engine!.ClaimStageReward();
        }

        var seen = new List<string> { Describe() };
        // These 72 seconds outlast the cooldown of 60. With a cooldown of 0 the race is on offer
        // right after the claim, so the first two entries are the same.
        level.SkipHours(0.02);
        level.Advance(1.1f);
        seen.Add(Describe());
        Space.StartRace();
        seen.Add(Describe());

        Assert.Equal(states, string.Join(", ", seen));
        // The player and the three opponents of the stage: starting again must not add to those of
        // the earlier run.
        Assert.Equal(4, Space.Run.participants.Count);
    }

    /// <summary>
    /// The index starts at 0, the stage in the text at 1.
    /// </summary>
    static string Describe() => $"{Space.Engine!.CurrentState} {Space.Engine.CurrentStageIndex + 1}";
}
