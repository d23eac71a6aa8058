/*
 * Pins down the arithmetic and the settings of the season: how keys become steps and bank money,
 * when a claim is due, what a remote setup may change and how a reward table is identified.
 * SeasonPassProgress, SeasonPassSnapshotCatalog and SeasonPassAnalytics are tested directly with
 * small tables. The rest runs in a PlayedLevel, where Start sets the season and Earn adds keys to
 * Data.PendingKeys, which wait there until the track runs them up.
 */
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using static Game.Tests.Features.PlayedSeason;

namespace Game.Tests.Features;

public sealed class SeasonPassRuleTests
{
    /// <summary>Two steps, one of them free, and a bank of 7 keys for 100 gold up to 250.</summary>
    [Theory]
    [InlineData(0, 0, 0, 1, "1 1 0")]
    [InlineData(1, 2, 0, 4, "2 1 0")]
    [InlineData(1, 2, 0, 0, "1 2 0")]
    [InlineData(2, 6, 0, 9, "2 1 200")]
    [InlineData(2, 0, 200, 30, "2 0 250")]
    [InlineData(2, 3, 250, 5, "2 3 250")]
    public void Keys_pass_steps_and_then_fill_the_bank(int step, int keys, int bank, int income, string expected)
    {
        var rewards = new SeasonPassRewardSet([new() { RequiredKeys = 0 }, new() { RequiredKeys = 5 }], 7, 100, 250);
        // Keys first pay for steps, then fill the bank. From step 2 with 6 keys, 9 more make 15:
        // two fills of 7 give 200 gold and 1 key is left. From 200 gold, 30 keys are worth four
        // fills, but the bank stops at 250 and the remaining keys go. A bank that is already full
        // takes no keys, so the 3 held keys stay as they are.
        var (newStep, newKeys, newBank) = new SeasonPassProgress(step, keys, bank).After(rewards, income);
        Assert.Equal(expected, $"{newStep} {newKeys} {newBank}");
    }

    [Fact]
    public void Keys_count_only_in_a_started_season_and_each_step_is_reported_once()
    {
        using var level = new PlayedLevel(Player);
        var sent = new SentEvents(level.Game);
        Earn(5);
        Assert.Equal(0, Data.PendingKeys);

        Start();
        Earn(1);
        Earn(3);
        Earn(1);
        // A negative amount is ignored. The 1 + 3 + 1 keys before it reach two steps, at 1 and at
        // 4 keys, hence two StageReach events.
        Earn(-3);
        Assert.Equal((5, 5, 3), (Data.PendingKeys, Data.TotalKeysEarnedSeason, Data.HighestStageReported));
        Assert.Equal(2, sent.Named("SeasonPass_ES", "StageReach").Count());
        Assert.False(Pass.IsClaimDue());
        // Nine keys reach a third step, and with three steps waiting a claim is due.
        Earn(4);
        Assert.True(Pass.IsClaimDue());

        // On the last step with a full bank a key has no use, so none is taken and a win can't
        // advance anything.
        Start(step: 31, bank: 5000);
        Earn(1);
        Assert.Equal(0, Data.PendingKeys);
        Assert.False(Pass.WouldLevelCompleteAdvanceStep());
    }

    /// <summary>Step 2 takes three keys; those that the track hasn't shown yet count too.</summary>
    [Theory]
    [InlineData(1, 0, true)]
    [InlineData(1, 1, false)]
    [InlineData(1, 3, true)]
    [InlineData(1, 4, false)]
    [InlineData(31, 5, false)]
    [InlineData(31, 6, true)]
    public void Giving_up_warns_only_if_the_win_reaches_a_step(int step, int pendingKeys, bool warns)
    {
        using var level = new PlayedLevel(Player);
        Start(step);
        // Set directly so that no event or claim follows. A win brings 1 key: from step 1 the
        // thresholds lie at 1 and 4 keys, so 0 and 3 pending keys warn while 1 and 4 don't. On
        // step 31 the bank takes 7 keys, so 6 pending keys warn.
        Data.PendingKeys = pendingKeys;
        Assert.Equal(warns, Pass.WouldLevelCompleteAdvanceStep());
    }

    [Fact]
    public void Every_month_has_a_theme()
    {
        using var level = new PlayedLevel(Player);
        Assert.Equal(Enumerable.Range(1, 12), SeasonPassManager.RemoteConfig.MonthlyThemes.Select(static theme => theme.Month));
    }

    [Fact]
    public void A_season_keeps_its_rewards_when_another_setup_is_served()
    {
        using var level = new PlayedLevel(Player);
        Start();
        SeasonPassRemoteSetupApplier.ApplyRemoteSetup(new SeasonPassSetup
        {
            isActive = true,
            monthlyThemes = [new() { month = 12, theme = " winter " }, new() { month = 1, theme = "CLASSIC" }, new() { month = 2, theme = "Rain" }],
            rewards = new()
            {
                bonusBankKeyCount = 1,
                steps = [new() { normalRewards = [new() { type = SeasonPassRewardType.Spin, amount = 1 }, new() { type = SeasonPassRewardType.Undo, amount = 2 }] }],
            },
        });
        var config = SeasonPassManager.RemoteConfig;
        // Values that the setup leaves out come out as level 35, 1 key per level and no forced
        // claim.
        Assert.Equal((35, 1, false), (config.ActivationLevel, config.KeysPerLevelComplete, config.ForceToClaim));
        // Theme names are read without regard to case and outer spaces. Rain is no known theme, so
        // two of the three months remain.
        Assert.Equal((SeasonPassThemeType.Winter, 2), (SeasonPassManager.CurrentTheme, config.MonthlyThemes.Count));
        // The running season keeps its 31 steps while the served table has one, in which only one
        // of the two rewards is accepted.
        Assert.Equal((31, 1, 1), (Rewards.Steps.Count, config.ActiveRewardSet.Steps.Count, config.ActiveRewardSet.Steps[0].NormalRewards.Count));

        // A setup without steps leaves the table served before in force.
        SeasonPassRemoteSetupApplier.ApplyRemoteSetup(new SeasonPassSetup { rewards = new() });
        Assert.Single(config.ActiveRewardSet.Steps);
    }

    [Theory]
    [InlineData(34, false)]
    [InlineData(35, true)]
    public void The_pass_opens_at_its_level(int level, bool isOpen)
    {
        using var game = new PlayedLevel(Player with { Level = level });
        Assert.Equal(isOpen, Pass.IsActivated);
    }

    [Fact]
    public void The_same_table_has_the_same_fingerprint()
    {
        SeasonPassRewardStep Step(string name, int gold) => new()
        {
            Step = name,
            RequiredKeys = 3,
            NormalRewards = [new() { Type = SeasonPassRewardType.Money, Amount = 25 }],
            VipRewards = [new() { Type = SeasonPassRewardType.Money, Amount = gold }],
        };
        var catalog = new SeasonPassSnapshotCatalog([Step("1", 1000)], 10, 500, 5000);
        // The hash covers the bank values, then for each step its keys and the type and amount of
        // its free and golden rewards. The step's name is left out, so renaming a step keeps the
        // fingerprint.
        Assert.Equal(BackupJournal.Hash("v1:10:500:5000;3:1,25;|1,1000;|"), catalog.Hash);
        Assert.Equal(catalog.Hash, new SeasonPassSnapshotCatalog([Step("One", 1000)], 10, 500, 5000).Hash);
        // A negative amount, a table without steps and a bank of 0 keys are each rejected.
        Assert.Throws<InvalidDataException>(() => new SeasonPassSnapshotCatalog([Step("1", -1)], 10, 500, 5000));
        Assert.Throws<InvalidDataException>(static () => new SeasonPassSnapshotCatalog([], 10, 500, 5000));
        Assert.Throws<InvalidDataException>(() => new SeasonPassSnapshotCatalog([Step("1", 1)], 0, 500, 5000));
    }

    /// <summary>
    /// Halves go to the even ten: 45 percent becomes 40, but 55 becomes 60. A limit of 0 gives 0
    /// instead of a division by zero.
    /// </summary>
    [Theory]
    [InlineData(450, 1000, 40)]
    [InlineData(550, 1000, 60)]
    [InlineData(333, 1000, 30)]
    [InlineData(5, 0, 0)]
    public void The_bank_is_reported_in_tens(int money, int limit, int expected) => Assert.Equal(expected, SeasonPassAnalytics.BankPercentage(money, limit));
}
