/*
 * Writes season texts straight into the preferences, restarts the game and checks what it makes of
 * them. A season in an older form is completed and goes on, one that has lost its rewards is held
 * until its end, and one that can't be read is set aside under another key. In each case a player
 * must be able to go on or start anew.
 */
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless;
using static Game.Tests.Features.PlayedSeason;

namespace Game.Tests.Features;

public sealed class SeasonPassSaveTests
{
    const string OlderSeason =
        """
        {"StepIndex":5,"CollectedKeys":2,"PendingKeys":1,"CurrentState":2,"IsVip":true,"IntroShowed":true,"ClaimTutorialEverShown":true,
        "EventStartTime":"2026-12-01T02:00:00.0000000","EventEndTime":"2027-01-01T02:00:00.0000000","ClaimedNormalRewards":[0,1],
        "ClaimedVipRewards":[0],"NewLevelsCount":0,"BonusBankMoney":6000,"ActiveTheme":0,"SeasonPassOrdinal":2,"TotalKeysEarnedSeason":19,
        "HighestStageReported":5}
        """;

    /// <summary>
    /// Bypasses the save manager, so a new text takes effect only after a restart.
    /// </summary>
    static string Stored
    {
        get => Preferences.GetText(SeasonPassSaveManager.FullSaveKey)!;
        set => Preferences.SetText(SeasonPassSaveManager.FullSaveKey, value);
    }

    [Fact]
    public void An_older_season_goes_on_with_frozen_rewards()
    {
        using var level = new PlayedLevel(Player);
        Stored = OlderSeason;
        level.Restart();

        Assert.Equal((5, 2, true, 6000, false), (Data.StepIndex, Data.CollectedKeys, Data.IsVip, Data.BonusBankMoney, Data.RewardLayoutRequiresReview));
        // The bank already holds 6000, so the frozen table takes 6000 as its limit and nothing
        // earned is cut. The old text is kept word for word beside the new form.
        Assert.Equal((6000, OlderSeason), (Rewards.BonusBankLimit, Data.LegacyDevelopmentSourceJson));
        Assert.Equal(8, HeartController.Instance!.GetMaxHeartAmount());
        Assert.True(TryClaim(4));
    }

    [Fact]
    public void A_season_without_rewards_is_held_and_archived_after_its_end()
    {
        using var level = new PlayedLevel(Player);
        Start(step: 5, isGolden: true);
        // Without its layout the season can't tell what it owes, so after the restart it has no
        // RewardSet and waits for review.
        Data.RestoredRewardLayout = null;
        SeasonPassSaveManager.Instance!.SaveData();
        level.Restart();
        Assert.True(Data.RewardLayoutRequiresReview);
        Assert.Null(Pass.RewardSet);

        level.SkipHours(24 * 30);
        level.Advance(1);
        // Once its time is over the held season moves to RetiredCycles, and fresh data at step 1
        // without the pass takes its place.
        Assert.Equal((1, false, 1, false), (Data.StepIndex, Data.IsVip, Data.RetiredCycles.Count, Data.RewardLayoutRequiresReview));
        Start();
    }

    [Theory]
    [InlineData("{ broken")]
    [InlineData("""{"CurrentState":2,"Keys":5}""")]
    [InlineData(null)]
    public void A_damaged_season_is_set_aside_and_the_next_one_starts(string? text)
    {
        using var level = new PlayedLevel(Player);
        Start();
        Data.EventEndTime = "soon";
        // The null case stores a well-formed season whose end time is no date. The text is read
        // back afterwards, because the copy under the _Damaged key must equal exactly what was
        // stored.
        Stored = text ?? Json.Write(Data);
        text = Stored;
        level.Restart();

        Assert.Equal((SeasonPassState.Disable, text), (Data.CurrentState, Preferences.GetText(SeasonPassSaveManager.FullSaveKey + "_Damaged")));
        Start();
    }
}
