/*
 * Checks that the gold for a level or a table is paid once and matches what the panels show. The
 * main test runs the first steps of levelEnd or tableEnd, stops there by restart or kill, and
 * compares progress with money. The remaining tests cover the fireworks, the amounts on the
 * table's panel, the rewarded ad and its cap.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Level;

/// <summary>An earned reward is paid exactly once, whenever and however the program ends.</summary>
public sealed class RewardTests
{
    /// <summary>
    /// Ten coins of 3 merge into a 4, which ends level 1.
    /// </summary>
    const string Full3 = "3 3 3 3 3 3 3 3 3 3";

    /// <summary>Between the merge that ends a level and the next one, in the order in which they are reached.</summary>
    static readonly Action<PlayedLevel>[] levelEnd =
    [
        static level => level.MergeUntil(static () => GameStateManager.Instance!.CheckGameState(GameStates.LEVEL_COMPLETE)),
        static level => level.Advance(0.5f),
        static level => WaitFor<CheckpointPrePanel>(level),
        static level => WaitFor<CheckPointPanel>(level),
        static level => level.Tap("CLAIM"),
        static level => level.Advance(0.4f),
        static level => level.Advance(3),
    ];

    /// <summary>The steps of a table change, in order.</summary>
    static readonly Action<PlayedLevel>[] tableEnd =
    [
        static level => level.MergeUntil(static () => GameStateManager.Instance!.CheckGameState(GameStates.TABLE_CHANGING)),
        static level => WaitFor<CheckpointPrePanel>(level),
        static level => WaitFor<TableEndRewardPanel>(level),
        static level => level.Tap("CONTINUE"),
        static level => level.Advance(3),
        static level => level.Advance(3),
        static level => Assert.True(level.AdvanceUntil(static () => GameStateManager.Instance!.CheckGameState(GameStates.PLAYING))),
    ];

    /// <summary>
    /// The number is an index into both step arrays, which have seven steps each. A step added to
    /// them needs another row here.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    public void A_reward_is_paid_once_wherever_the_program_ends(int moment)
    {
        // A crash can cost the last moments, but then the goal isn't reached either.
        Assert.Equal((2, 40), After(Level, levelEnd, static level => level.Restart()));
        // A kill may lose the level's end, but then the gold must be missing too: (1, 0) and (2,
        // 40) pass, while (2, 0) or (1, 40) would be a lost or an unearned reward.
        Assert.Contains(After(Level, levelEnd, static level => level.Kill()), new[] { (1, 0), (2, 40) });

        Assert.Equal((2, 300), After(Table, tableEnd, static level => level.Restart()));
        // The same rule for a table, where progress is the table number and the reward is 300.
        Assert.Contains(After(Table, tableEnd, static level => level.Kill()), new[] { (1, 0), (2, 300) });

        (int Reached, int Earned) After(Func<(PlayedLevel Level, Func<int> Reached)> begin, Action<PlayedLevel>[] steps, Action<PlayedLevel> end)
        {
            // Progress comes as a function because it has to be read after the restart or kill,
            // not when the level begins.
            var (level, reached) = begin();
            using (level)
            {
                var money = GetSetPlayerDataValues.GetMoney();
                // The chosen step is included: moment 2 runs steps 0, 1 and 2.
                foreach (var reach in steps[..(moment + 1)])
                    reach(level);

                end(level);
                return (reached(), GetSetPlayerDataValues.GetMoney() - money);
            }
        }

        static (PlayedLevel, Func<int>) Level() => (new PlayedLevel(Full3), GetSetPlayerDataValues.GetCheckPointRealStage);

        static (PlayedLevel, Func<int>) Table() => (TableChangeTests.AtTheEnd(), static () => GlobalVariables.CurrentLevelData.GetCurrentTableNumber());
    }

    /// <summary>
    /// Fails the test if the panel does not become active within the limit of AdvanceUntil.
    /// </summary>
    static void WaitFor<T>(PlayedLevel level) where T : QueuedPanel => Assert.True(level.AdvanceUntil(static () => The<T>()!.Object.IsActive));

    [Fact]
    public void A_tap_ends_the_fireworks()
    {
        using var level = new PlayedLevel(Full3);
        level.MergeUntil(static () => The<CheckpointPrePanel>()!.Object.IsActive);
        level.Advance(0.7f);
        level.Tap(Screen.Size / 2);
        // Only a short time passes after the tap, so the claim panel has to follow it promptly.
        level.Advance(0.2f);
        Assert.True(The<CheckPointPanel>()!.Object.IsActive);
    }

    /// <summary>The panel names all gold that a table's end pays, with that of the level that ended with it.</summary>
    [Fact]
    public void No_gold_arrives_unshown_after_a_table()
    {
        // Ten coins of 15 make the 16 that ends stage 24 and its table, so the level's reward and
        // the table's fall together.
        using var level = new PlayedLevel(new PreparedSave(24, Gold: 1000) { InLevel = true }, "15 15 15 15 15 15 15 15 15 15", "16 16 16 16 16 16 16");
        PlayedLevel.UnlockBoosters();
        var saved = GetSetPlayerDataValues.GetPiggyBankMoneyAmount();
        level.MergeUntil(static () => The<TableEndRewardPanel>()!.Object.IsActive);
        level.Advance(2);
        // Both balances are read while the panel is still open, when the gold has already been
        // paid.
        var (money, piggyBank) = (GetSetPlayerDataValues.GetMoney(), GetSetPlayerDataValues.GetPiggyBankMoneyAmount());
        Assert.True(piggyBank > saved);
        // Each amount paid must stand on a label of its own form: a gain of 300, for example,
        // needs the text "+300".
        Assert.All([money - 1000, piggyBank - saved], paid =>
            Assert.Contains(The<TableEndRewardPanel>()!.Object.AllInChildren<Label>(), label => label.Text == $"+{paid}"));

        Assert.True(level.AdvanceUntil(static () => GameStateManager.Instance!.CheckGameState(GameStates.PLAYING)));
        // Unchanged balances once play resumes show that nothing was paid after the panel.
        Assert.Equal((money, piggyBank), (GetSetPlayerDataValues.GetMoney(), GetSetPlayerDataValues.GetPiggyBankMoneyAmount()));
    }

    /// <summary>A rewarded ad doubles the level reward.</summary>
    [Theory]
    [InlineData("CLAIM ×2", true, 80)]
    [InlineData("CLAIM ×2", false, 40)]
    [InlineData("CLAIM", true, 40)]
    public void A_rewarded_ad_multiplies_the_reward_once(string button, bool isWatched, int earned)
    {
        using var level = new PlayedLevel(Full3);
        var money = GetSetPlayerDataValues.GetMoney();
        level.Tap(GamePlayUIController.Instance!.MergeButton);
        level.Tap(button);
        // The plain claim starts no ad, so neither branch runs for it and isWatched has no effect.
        if (TestAds.IsShowing && isWatched)
            level.WatchAd();
        else if (TestAds.IsShowing)
            level.SkipAd();

        // A skipped ad pays nothing and leaves the claim open, so the plain button is still needed
        // to collect the 40. After a watched ad the money has changed, and a second claim is not
        // attempted.
        if (GetSetPlayerDataValues.GetMoney() == money)
            level.Tap("CLAIM");

        level.Advance(3);
        Assert.Equal((GameStates.PLAYING, money + earned), (GameStateManager.Instance!.GetCurrentGameState(), GetSetPlayerDataValues.GetMoney()));

        // Reloading after a kill shows that the payment was saved and is not repeated.
        level.Kill();
        Assert.Equal(money + earned, GetSetPlayerDataValues.GetMoney());
    }

    [Fact]
    public void With_the_ad_cap_used_up_only_the_plain_claim_is_offered()
    {
        GlobalVariables.RemoteConfigRecord = RemoteConfigController.Load();
        using var level = new PlayedLevel(Full3);
        // Uses one claim, so that the cap of 1 set next is already reached when the level ends.
        RVCapControllerForLevelCompleteReward.Instance!.ClaimReward();
        TestAds.Configure(static setup => setup.RVCapRemoteData.RVCapLComplete = 1);
        level.MergeUntil(static () => CheckPointPanel.Instance!.Object.IsActive);
        // Inactive claim buttons remain in the panel's tree, so they are filtered out before the
        // texts are compared.
        Assert.Equal(["CLAIM"], CheckPointPanel.Instance!.Object.AllInChildren<ClaimAmounts>().Where(static claim => claim.Object.IsActive).Select(static claim => claim.Text));
    }
}
