/*
 * Asks a level for its deal limits while the sources behind them are switched on and off. The
 * constructor gives the stage balance, the limiter and the level different numbers, so an answer
 * reveals its source. The tests then change game.Config and the CurrentConfig of DDAController,
 * and read all the limits again through the level's getters in Answers or Shutters. The balance
 * controllers are singletons, so they are filled anew for each test.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.DDASystem.DDASettings;

namespace Game.Tests.Save;

/// <summary>Which source decides the number of special coins in a deal.</summary>
public class ElementDealTests : IDisposable
{
    /// <summary>
    /// Adds the DDAController to the scene, because the tests write to its Instance.
    /// </summary>
    readonly PlayingPlayer game = new(static scene => scene.Add<DDAController>());

    public ElementDealTests()
    {
        HiddenVudoBalanceController.Instance.Apply(
            [new() { Stage = 1, MaxVudoGroupCountByDeal = 5, PercentageOfVudoDeal = 50, MaxVudoCountInOneGroupByDeal = 4 }]);
        // The balance allows 5 hidden groups but the limiter only 2, so 2 is the answer. The 6
        // comes back as the limit for groups of all kinds.
        IngameElementLimiterController.Instance.Apply([new(1, 6, new() { IsEnabled = true, HiddenVudoMaxGroupCountByDeal = 2 })]);
        game.Level.MaxHiddenVudoGroupCountWithDeal = 1;
        game.Level.PercentageOfHiddenVudoDeal = 10;
        game.Level.MaxHiddenVudoCountWithDeal = 3;
    }

    [Fact]
    public void Without_the_difficulty_engine_the_stage_balance_decides_then_the_level()
    {
        Assert.Equal((2, 50, 4, 6), Answers());

        // With this switch off, balance and limiter both drop out: the level's own 1, 10 and 3
        // remain, and the common limit becomes 0.
        game.Config.IngameElementDeal = false;
        Assert.Equal((1, 10, 3, 0), Answers());
        Assert.Equal((0, 0, 0), (
            game.Level.GetMaxIcedVudoGroupCountWithDeal(), game.Level.GetPercentageOfRainbowVudoDeal(), game.Level.GetMaxStickedVudoCountWithDeal()));
    }

    [Fact]
    public void The_difficulty_engine_comes_first_and_free_passes_are_not_clamped()
    {
        // The engine is on but has no config yet. The hidden limits still come from the balance,
        // while the common limit is already 0 instead of 6.
        game.Config.DDAVersion = 3;
        Assert.Equal((2, 50, 4, 0), Answers());

        var wishes = new DDAFinalConfig
        {
            IGE = new()
            {
                MaxElementGroupCountByDeal = 8,
                HiddenVudoMaxVudoGroupCountByDeal = 9,
                HiddenVudoPercentageOfVudoDeal = 70,
                HiddenVudoMaxVudoCountInOneGroupByDeal = 5,
            },
        };
        DDAController.Instance!.CurrentConfig = wishes;
        // The engine's 70, 5 and 8 replace the balance, but its 9 groups are still cut to the
        // limiter's 2.
        Assert.Equal((2, 70, 5, 8), Answers());

        // Changes the object that the controller already holds, so the next answers must be read
        // from it afresh.
        wishes.Micro = new()
        {
            ActiveRules = DDA_MicroRules.FreePass,
            FreePassType = DDA_FreePassType.HiddenVudo | DDA_FreePassType.InGameElementGroupLimit,
            HiddenVudoFreePassEntries =
            [
                new() { StartAttempt = 2, EndAttempt = 3, MaxVudoGroupCountByDeal = 9, PercentageOfVudoDeal = 100, MaxVudoCountInOneGroupByDeal = 6 },
            ],
            InGameElementGroupLimitFreePassEntries = [new() { StartAttempt = 1, EndAttempt = 9, MaxElementGroupCountByDeal = 15 }],
        };
        // On the first attempt only the common limit's entry (1 to 9) applies and gives 15; the
        // hidden entry starts at attempt 2.
        Assert.Equal((2, 70, 5, 15), Answers());

        GetSetPlayerDataValues.IncreaseAttempt(LevelAttemptTypes.level_up);
        // Attempt 2 falls into the hidden entry, and its 9 groups pass although the limiter says
        // 2.
        Assert.Equal((9, 100, 6, 15), Answers());
    }

    [Fact]
    public void Shuttered_coins_and_glass_wait_for_the_switch_of_new_elements()
    {
        var level = game.Level;
        ShutterBalanceController.Instance.Apply(
            [new() { Stage = 1, PlaceShutteredVudoGroup = true, MaxVudoGroupCountByDeal = 3, VudoInitialState = ShutterState.Closed }]);
        level.SetMaxGlassBlockerCountWithDeal(2);
        level.SetGlassBlockerCoveredVudoPercentage(140);
        // The values are set, but without the switch the answers are "none": 0 groups, open
        // shutters and -1 percent.
        Assert.Equal((0, ShutterState.Open, 0, -1), Shutters());

        game.Config.NewInGameElementsActive = true;
        // The 140 percent set above is read back as 100.
        Assert.Equal((3, ShutterState.Closed, 2, 100), Shutters());

        game.Config.DDAVersion = 1;
        DDAController.Instance!.CurrentConfig = new() { IGE = new() { ShutteredVudo = new(false, 0, 0, 0, 3) } };
        // The engine turns off only the groups; the closed state and the glass stay as they were.
        Assert.Equal((0, ShutterState.Closed, 2, 100), Shutters());

        game.Config.InGameElementsSetup = InGameElementsSetup.FromRemoteOrDefault("""{"IsGlassBlockerActive":false}""", null);
        Assert.Equal((0, ShutterState.Closed, 0, -1), Shutters());

        (int, ShutterState, int, float) Shutters() => (
            level.GetMaxShutteredVudoGroupCountWithDeal(),
            level.GetShutteredVudoInitialState(),
            level.GetMaxGlassBlockerCountWithDeal(),
            level.GetGlassBlockerCoveredVudoPercentage());
    }

    public void Dispose() => game.Dispose();

    (int Groups, float Percentage, int CountInGroup, int GroupsOfAllKinds) Answers() => (
        game.Level.GetMaxHiddenVudoGroupCountWithDeal(),
        game.Level.GetPercentageOfHiddenVudoDeal(),
        game.Level.GetMaxHiddenVudoCountWithDeal(),
        game.Level.GetMaxInGameElementGroupCountByDeal());
}
