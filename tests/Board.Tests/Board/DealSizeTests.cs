using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.DDASystem.DDASettings;

namespace Game.Tests.Board;

public sealed class DealSizeTests : IDisposable
{
    readonly PlayingPlayer game = new(static scene =>
    {
        scene.Add<GameEventManager>();
        scene.Add<DDAController>();
        scene.Add<DealController>();
    });

    public DealSizeTests()
    {
        game.Level.SetMaxLowBoundForDealSystem(3);
        game.Level.SetMaxHighBoundForDealSystem(5);
        game.Level.SetSecondToLastOpenedVudoDealMaxCount(5);
        game.Level.SetThirdOpenedVudoDealMaxCount(5);
    }

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(10, 3, 5)]
    [InlineData(8, 3, 5)]
    [InlineData(5, 3, 4)]
    [InlineData(2, 2, 2)]
    [InlineData(1, 1, 1)]
    public void A_slot_gets_as_many_coins_as_its_free_places_suggest(int freePlaces, int fewest, int most)
    {
        var counts = Enumerable.Range(0, 300).Select(_ => DealCalculations.CalculateSpawnableVudoCount(freePlaces)).ToHashSet();
        Assert.Equal(Enumerable.Range(fewest, most - fewest + 1), counts.Order());
    }

    [Theory]
    [InlineData(7, 2)]
    [InlineData(6, 3)]
    [InlineData(5, 5)]
    public void The_second_and_third_newest_values_have_their_own_deal_limits(int number, int dealt)
    {
        GameDataContainer.Instance.SetVudoInfosFromScratch(7);
        game.Level.SetSecondToLastOpenedVudoDealMaxCount(2);
        game.Level.SetThirdOpenedVudoDealMaxCount(3);
        Assert.Equal(dealt, new DealLimits().Resolve(planned: 5, vudoIndex: number - 1));
    }

    /// <summary>The newest value is only made by merging, as soon as there are five.</summary>
    [Theory]
    [InlineData(4, "1 2 3 4 1 2")]
    [InlineData(5, "1 2 3 4 1 2")]
    [InlineData(7, "1 2 3 4 5 6")]
    public void The_values_in_play_take_turns(int opened, string dealt)
    {
        GameDataContainer.Instance.SetVudoInfosFromScratch(opened - 1);
        Assert.Equal(dealt, Deal(6));
    }

    [Fact]
    public void The_difficulty_engine_excludes_values_from_the_deal()
    {
        GameDataContainer.Instance.SetVudoInfosFromScratch(6);
        game.Config.DDAVersion = 1;
        DDAController.Instance!.CurrentConfig = new DDAFinalConfig
        {
            Macro = new() { ActiveRules = DDA_MacroRules.LowestDealVudoTypeTrim | DDA_MacroRules.DealMaxSecondLastVudoLimit, LowestDealVudoTypeTrimCount = 2 },
        };
        Assert.Equal("3 4 5 3 4 5", Deal(6));
        Assert.Equal([0, 1], DealGetSpawnableVudoInfo.GetLowestDealVudoTypeTrimmedIndexes());
    }

    /// <summary>Otherwise the coins that a deal has just brought would be gone when the program starts again.</summary>
    [Fact]
    public void A_value_that_is_still_dealt_is_not_taken_off_the_table()
    {
        const DDA_MacroRules Limits = DDA_MacroRules.DealMaxSecondLastVudoLimit | DDA_MacroRules.DealMaxThirdLastVudoLimit;
        GameDataContainer.Instance.SetVudoInfosFromScratch(4);
        game.Config.DDAVersion = 1;
        DDAController.Instance!.CurrentConfig = new DDAFinalConfig
        {
            Macro = new() { ActiveRules = Limits | DDA_MacroRules.LowestDealVudoTypeTrim, LowestDealVudoTypeTrimCount = 2 },
        };
        Assert.Equal("2 2 2", Deal(3));
        Assert.Equal([0], DealGetSpawnableVudoInfo.GetLowestDealVudoTypeTrimmedIndexes());
    }

    /// <summary>What becomes of four planned coins, twice in one deal.</summary>
    [Theory]
    [InlineData(4, 4, 1, 1)]
    [InlineData(4, 3, 4, 4)]
    [InlineData(6, 6, 0, 0)]
    [InlineData(6, 5, 4, 4)]
    [InlineData(6, 5, 4, 1, 5)]
    [InlineData(6, 5, 6, 4, null, 2)]
    public void The_newest_values_are_limited_per_deal(int opened, int value, int first, int second, int? limit = null, int tutorial = 1)
    {
        GameDataContainer.Instance.SetVudoInfosFromScratch(opened - 1);
        game.Player.CheckPointRealStage = 2;
        game.Config.TutorialVariant = tutorial;
        game.Config.DDAVersion = 1;
        DDAController.Instance!.CurrentConfig = new DDAFinalConfig
        {
            Macro = limit is { } most ? new() { ActiveRules = DDA_MacroRules.DealMaxSecondLastVudoLimit, DealMaxSecondLastVudoLimit = most } : null,
        };

        var limits = new DealLimits();
        Assert.Equal((first, second), (limits.Resolve(4, value - 1), limits.Resolve(4, value - 1)));
    }

    static string Deal(int slots) =>
        string.Join(' ', Enumerable.Range(0, slots).Select(static slot => DealGetSpawnableVudoInfo.CalculateAndGetSpawnableVudoInfo(slot, true).vudoIndex + 1));
}
