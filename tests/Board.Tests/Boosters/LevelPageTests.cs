using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Boosters;

/// <summary>The level HUD.</summary>
public sealed class LevelPageTests
{
    [Theory]
    [InlineData("deal")]
    [InlineData("merge")]
    public void Deal_and_merge_cancel_an_armed_booster(string way)
    {
        using var level = new PlayedLevel("1 1 1 1 1 1 1 1 1 1");
        var page = GamePlayUIController.Instance!;
        GameEventManagerBooster.Instance!.Subscribe(EventTypesBooster.BOOSTER_HAMMER_HIT_CANCELED, static _ => GlobalVariables.IsHammerActive = false);
        GlobalVariables.IsHammerActive = true;
        level.Tap(way == "deal" ? page.DealButton : page.MergeButton);
        Assert.False(GlobalVariables.IsHammerActive);
    }

    [Fact]
    public void Disabling_the_HUD_closes_open_panels()
    {
        using var level = new PlayedLevel();
        RestartUIController.Instance!.Ask(RestartLocation.Settings);
        GamePlayUIController.Instance!.ChangeInteractableGamePlayCanvasGroup(false);
        Assert.Equal((false, RestartLocation.None), (RestartUIController.Instance.Object.IsActive, GlobalVariables.RestartLocation));
    }
}
