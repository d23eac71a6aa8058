/*
 * Checks how the reward of a space race stage gets from the pending claim to the player.
 * Space.Play brings a stage to its result, Space.Claim collects it, and the tests compare the
 * balance with the 1000 gold at the start. ServeTwoStages replaces the stages by two equal ones
 * with a reward of the test's choice, so a settled claim shows as an offer of stage 2. Stored
 * claims are written to the preferences before a restart, which makes the game take them up.
 */
using Quenmarsh.Vellacor.Endless;
using Races.RaceCommon.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;
using static Game.Tests.RacePlay;

namespace Game.Tests;

/// <summary>What a claim pays, and what could keep it from doing so.</summary>
public sealed class RaceRewardTests
{
    [Fact]
    public void A_claim_pays_once_whenever_the_program_ends() => ClaimHarness.PaysOnce(
        Friday,
        static level =>
        {
            // The claim is repeated after an interruption, and by then it may be settled. Without
            // this check, a stage that is no longer waiting would be claimed.
            if (Space.Engine!.CurrentState == RaceEngineState.PendingClaim)
                Space.Economy.ProcessClaim(Space.LastOrder, null, null);
        },
        GetSetPlayerDataValues.GetMoney, 100, static level => Space.Play(level), reportedGold: 100);

    [Fact]
    public void Hearts_and_packs_of_a_served_stage_arrive_with_its_gold()
    {
        const string Rewards = """{ "rewardType": "VUDO", "count": 70 }, { "rewardType": "HEARTH_WITH_SECONDS", "count": 600 }, { "rewardType": "PACK_BLUE", "count": 1 }""";
        using var level = new PlayedLevel(ServeTwoStages(Rewards));
        CardPacks.EnterSeason();
        var sent = new SentEvents(level.Game);
        Space.Play(level);

        Assert.True(Space.Claim(level));
        Assert.Equal(1070, GetSetPlayerDataValues.GetMoney());
        // 600 seconds are ten minutes; the range leaves two for the time that the test itself
        // takes.
        Assert.InRange(HeartController.Instance!.EndlessRemaining.TotalMinutes, 8, 10);
        Assert.Equal(1, level.OpenPacks());
        Assert.Equal("Race", Assert.Single(sent.Named("Collection_ES", "CardPackReceived"))["PackSource"]);
    }

    [Fact]
    public void Several_lines_of_hearts_add_up()
    {
        const string Hearts = """{ "rewardType": "HEARTH_WITH_SECONDS", "count": 600 }""";
        using var level = new PlayedLevel(ServeTwoStages($"{Hearts}, {Hearts}"));
        Space.Play(level);
        Assert.True(Space.Claim(level));
        // Two lines of ten minutes. If the second replaced the first, no more than 10 would be
        // left.
        Assert.InRange(HeartController.Instance!.EndlessRemaining.TotalMinutes, 18, 20);
    }

    [Fact]
    public void A_clock_set_back_before_the_claim_does_not_pay_twice()
    {
        using var level = new PlayedLevel(Friday);
        level.SkipHours(24);
        Space.Play(level);
        // The stage ended a day ahead of the clock that the claim now sees.
        level.SkipHours(-24);

        Assert.True(Space.Claim(level));
        Assert.Equal((1100, "InOffer 2 L0"), (GetSetPlayerDataValues.GetMoney(), Space.Status));
    }

    /// <summary>The first stage is won; its reward is served.</summary>
    [Theory]
    [InlineData("""{ "rewardType": "ENERGY", "count": 1 }, { "rewardType": "VUDO", "count": 7 }, { "rewardType": "GOLDD", "count": 9 }""", 7)]
    [InlineData("""{ "rewardType": "TIME_FREEZE", "count": 1 }""", 0)]
    public void A_reward_that_cannot_be_paid_is_dropped(string rewards, int gold)
    {
        using var level = new PlayedLevel(ServeTwoStages(rewards));
        Space.Play(level);

        // The answer isn't checked. What counts is that the run moves on to stage 2 and that the
        // payable line is paid: of the three in the first case, the 7 gold.
        Space.Claim(level);
        Assert.Equal((1000 + gold, "InOffer 2 L0"), (GetSetPlayerDataValues.GetMoney(), Space.Status));
    }

    /// <summary>
    /// Friday's own reward makes 1100. Anything above comes from the stored claim: 5 where the
    /// energy beside it is dropped, and 3 where the line with index 0 is marked as delivered
    /// already.
    /// </summary>
    [Theory]
    [InlineData("{", 1100)]
    [InlineData("""{ "persistenceVersion": 2, "rewards": [{ "raceRewardType": "VUDO", "count": 5 }] }""", 1100)]
    [InlineData("""
        { "persistenceVersion": 1, "transactionId": "a", "runId": "b",
          "rewards": [{ "raceRewardType": "ENERGY", "count": 5 }, { "raceRewardType": "VUDO", "count": 5 }] }
        """, 1105)]
    [InlineData("""
        { "persistenceVersion": 0, "transactionId": "a", "runId": "b", "deliveredRewardIndexes": [0],
          "rewards": [{ "raceRewardType": "VUDO", "count": 5 }, { "raceRewardType": "VUDO", "count": 3 }] }
        """, 1103)]
    public void A_stored_claim_never_blocks_the_next_one(string stored, int gold)
    {
        using var level = new PlayedLevel(Friday);
        Preferences.SetText("space_race_PendingRewardTx", stored);
        // The running game hasn't seen the stored text; the restart reads it before the next stage
        // is played.
        level.Restart();

        Space.Play(level);
        Assert.True(Space.Claim(level));
        Assert.Equal(gold, GetSetPlayerDataValues.GetMoney());
        // Neither the old claim nor the new one may stay behind.
        Assert.Equal("", Preferences.GetText("space_race_PendingRewardTx"));
    }

    /// <summary>Friday's player with a space race whose stages pay these rewards to the winner.</summary>
    static PreparedSave ServeTwoStages(string rewards)
    {
        // One stage text is used twice, so that there is a second stage to move on to. Rank 1
        // alone has rewards.
        var stage = $$"""{ "targetGoal": 2, "stageDurationSeconds": 600, "opponents": [{ "count": 1 }], "rewards": [{ "rank": 1, "rewards": [{{rewards}}] }] }""";
        return Friday.Serve("SpaceRaceSetup", $$"""{ "leagues": [{ "stages": [{{stage}}, {{stage}}] }] }""");
    }
}
