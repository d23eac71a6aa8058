namespace Quenmarsh.Vellacor.Endless;

/// <summary>Starts the next level from the home page.</summary>
[StandIn("home page")]
public sealed class MainPageController : Component
{
    public static MainPageController? Instance => The<MainPageController>();

    public void PlayLevel()
    {
        if (!IsAtHome || UIShowController.Instance is { IsShowingUI: true })
            return;

        GlobalVariables.GameData.BorrowedHeart = true;
        EventTypes.HomePagePlayLevel.Raise();
        LevelManager.Instance?.LoadLevel();
    }

    static bool IsAtHome => SaveLoadController.IsGameDataReady && GameStateManager.Instance?.CheckGameState(GameStates.MAIN_MENU) == true;

    protected override void WhenActive() => this.Listen(MainPageEventTypes.PlayButtonClicked, OnPlayButtonClicked);

    void OnPlayButtonClicked(object? parameter) => PlayLevel();
}
