using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Home;

public sealed class HomePageTests
{
    [Fact]
    public void Play_resumes_the_current_level()
    {
        using var game = Stage.PlayGame();
        game.Advance(3);
        var board = PlayedLevel.CoinsOn();
        GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU);
        game.Advance(1);

        Assert.False(GamePlayUIController.Instance!.Object.IsActive);
        var home = MainPageUIController.Instance!;
        game.Tap(home.Object.AllInChildren<CandyButton>().Find(static button => button.Sign is not null)!);
        game.Advance(1);
        var settings = SettingsUIController.Instance!;
        Assert.Same(settings, UIShowController.Instance!.GetCurrentShowingUI());
        game.Tap(settings.Object.GetInChildren<CandyToggle>()!);
        Assert.False(GlobalVariables.GameData.Settings.Sounds);

        // The settings popup blocks the tap.
        game.Tap(home.PlayButton);
        Assert.Equal(GameStates.MAIN_MENU, GameStateManager.Instance.GetCurrentGameState());
        game.Key(InputKey.Back);
        game.Advance(0.5f);

        game.Tap(home.PlayButton);
        game.Advance(3);
        Assert.Equal(GameStates.PLAYING, GameStateManager.Instance.GetCurrentGameState());
        Assert.Equal(board, PlayedLevel.CoinsOn());
    }
}
