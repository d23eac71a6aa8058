using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Boosters;

/// <summary>The page around the board.</summary>
public sealed class LevelPageTests
{
    [Theory]
    [InlineData("deal")]
    [InlineData("merge")]
    public void Whoever_deals_or_merges_puts_the_hammer_away(string way)
    {
        using var level = new PlayedLevel("1 1 1 1 1 1 1 1 1 1");
        var page = GamePlayUIController.Instance!;
        GameEventManagerBooster.Instance!.Subscribe(EventTypesBooster.BOOSTER_HAMMER_HIT_CANCELED, static _ => GlobalVariables.IsHammerActive = false);
        GlobalVariables.IsHammerActive = true;
        level.Tap(way == "deal" ? page.DealButton : page.MergeButton);
        Assert.False(GlobalVariables.IsHammerActive);
    }

    [Fact]
    public void What_lies_open_closes_with_the_page()
    {
        using var level = new PlayedLevel();
        RestartUIController.Instance!.Ask(RestartLocation.Settings);
        GamePlayUIController.Instance!.ChangeInteractableGamePlayCanvasGroup(false);
        Assert.Equal((false, RestartLocation.None), (RestartUIController.Instance.Object.IsActive, GlobalVariables.RestartLocation));
    }
}
