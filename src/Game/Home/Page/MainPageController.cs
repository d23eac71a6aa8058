/*
 * Stores the current and the previous sub-page and turns a press on the play button into a level
 * start. The press arrives as an event and passes through NoInternetBlockingController, which is
 * given PlayLevel as its callback. PlayLevel checks page and hearts again before it loads
 * anything.
 */
using Quenmarsh.Vellacor.Endless.Ads;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Holds the home page's current sub-page and starts the next level.</summary>
public sealed class MainPageController : Component
{
    const int NoCustomLevel = -1;

    public static MainPageController? Instance => The<MainPageController>();

    public MainPageStates MainPageState { get; private set; }

    public MainPageStates MainPagePreviousState { get; private set; }

    public MainPageStates CurrentSubState => MainPageState;

    static bool IsAtHome => SaveLoadController.IsGameDataReady && GameStateManager.IsAtHome;

    /// <summary>Listeners must take the new sub-page from the payload: it is stored only after the event.</summary>
    public void ChangeState(MainPageStates newState)
    {
        // Going from the shop to the home tab stores the shop as previous, raises the event with
        // home and shop, and then stores home as current.
        MainPagePreviousState = MainPageState;
        MainPageEventTypes.MainPage_SubStateChanged.Raise(new MainMenuSubStateChangedEParams(newState, MainPageState));
        MainPageState = newState;
    }

    public void ChangePreviousState(MainPageStates newState) => MainPagePreviousState = newState;

    public void PlayLevel()
    {
        // The callback can come later than the press, so the page may have changed or a popup may
        // have opened since.
        if (!IsAtHome || MainPageState != MainPageStates.MainMenu || UIShowController.Instance is { IsShowingUI: true })
            return;

        // Endless hearts skip this check. Without hearts the player gets an offer and no level,
        // and BorrowedHeart below stays untouched.
        if (HeartController.Instance is { isEndlessHeartActive: false } hearts && hearts.HasHeartRanOut())
        {
            hearts.OfferHearts();
            EventTypes.HomePagePlayNotEnoughHeart.Raise();
            return;
        }

        GlobalVariables.GameData.BorrowedHeart = true;
        var levelInput = TheCreated<CustomLevelInputController>();
        // Written on each start, so that -1 replaces a custom level left from an earlier one.
        var customLevel = GlobalVariables.CustomLoadLevel = levelInput?.GetLevel() ?? NoCustomLevel;
        EventTypes.HomePagePlayLevel.Raise();
        MainPageUIController.Instance?.CompletePlayButtonTransitionBeforeLevelLoad();
        // The typed level is cleared only if the load reports success; a refused number stays in
        // the input.
        if (customLevel == NoCustomLevel)
            LevelManager.Instance?.LoadLevel();
        else if (LevelManager.Instance?.CustomLoadLevel(customLevel) == true)
            levelInput?.ResetLevel();
    }

    protected override void WhenActive() => this.Listen(MainPageEventTypes.PlayButtonClicked, OnPlayButtonClicked);

    void OnPlayButtonClicked()
    {
        if (IsAtHome)
            NoInternetBlockingController.Instance?.RequestLevelStart(this, PlayLevel);
    }
}
