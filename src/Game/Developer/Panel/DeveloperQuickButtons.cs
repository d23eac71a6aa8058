/*
 * Creates two groups of cheats once and then switches them every frame. Each shows only in its own
 * game state and while no other UI is showing; the level field also needs the main menu page.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The cheats next to the panel's button: coins and a win in a level, the level jump at home.</summary>
public sealed class DeveloperQuickButtons : Component
{
    SceneObject? inLevel;
    SceneObject? atHome;

    /// <summary>
    /// Looked up at the click, so the buttons can be built before the controller exists.
    /// </summary>
    static GameHackController Cheats => GameHackController.Instance!;

    protected override void BuildLook()
    {
        (string Text, Action Action)[] buttons =
        [
            ("Win", static () => Cheats.OnClickLevelCompleteButton()),
            ("Top", static () => Cheats.OnClickSpawnLastOpenedVudoButton(1)),
            ("Top-1", static () => Cheats.OnClickSpawnLastOpenedVudoMinus1Button(1)),
            ("Top-2", static () => Cheats.OnClickSpawnLastOpenedVudoMinus2Button(1)),
        ];
        inLevel = Object.AddChild("In level");
        inLevel.Transform.Fill();
        foreach (var (index, (text, action)) in buttons.Index())
        {
            // The first place belongs to the developer button, hence index + 1: "Win" stands at x
            // = 100, "Top-2" at 400.
            DeveloperKit.Button(inLevel, text, action, DeveloperOverlay.ButtonWidth, DeveloperOverlay.Height)
                .At((index + 1) * DeveloperOverlay.ButtonWidth, DeveloperOverlay.Top);
        }

        atHome = Kit.Field(Object, "Level", 150, DeveloperOverlay.Height).At(0, DeveloperOverlay.Top + DeveloperOverlay.Height).Object;
        atHome.Add<CustomLevelInputController>();
    }

    protected override void EachFrame()
    {
        var state = GameStateManager.Instance?.GetCurrentGameState();
        // Also true when there is no UIShowController, as the pattern matches only an existing one
        // that shows UI.
        var isUncovered = UIShowController.Instance is not { IsShowingUI: true };
        inLevel?.SetActive(isUncovered && state == GameStates.PLAYING);
        atHome?.SetActive(isUncovered && state == GameStates.MAIN_MENU && MainPageController.Instance?.MainPageState == MainPageStates.MainMenu);
    }
}
