/*
 * Checks by tapping, as a player would, that a loaded save can still be played. Play visits the
 * home buttons and footer tabs, then tries to reach the board within a limited number of steps,
 * and plays a few turns there. Visit and Leave close whatever a tap has opened, so that one page
 * doesn't block the next. The caller starts and closes the game.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests;

/// <summary>Opens every page of the home page, and plays some moves.</summary>
public static class ProgressTour
{
    const float FrameLength = 0.1f;
    const int MaxStepsToBoard = 30;

    /// <summary>
    /// Without a GameStateManager the comparison is with null, which counts as not on the board.
    /// </summary>
    static bool IsOnBoard => GameStateManager.Instance?.CheckGameState(GameStates.PLAYING) == true;

    /// <summary>The places of all buttons that a tap reaches, but for those that cost money or show an ad.</summary>
    static List<System.Numerics.Vector2> FindButtons(HeadlessGame game) =>
    [
        .. Scenes.All<IPointerClick>(hidden: false).Cast<Component>()
            .Where(static button => button.Object.GetInParents<IAPUIItem>() is null && button.Object.Get<RewardedAdButtonBase>() is null)
            .Where(button => (game.ObjectAt(button.Object.MiddleOnScreen())?.GetInParents<IPointerClick>() as Component)?.Object == button.Object)
            .Select(static button => button.Object.MiddleOnScreen()),
    ];

    /// <returns>What keeps the player from playing; null for nothing.</returns>
    public static string? Play(HeadlessGame game)
    {
        game.FrameLength = FrameLength;
        game.Advance(3);
        if (!SaveLoadController.IsGameDataReady)
            return "The save isn't loaded.";

        Scenes.All<HomeButton>(hidden: false).ForEach(button => Visit(game, button));
        // False sorts before true, so the main menu's tab comes last and the tour ends on the page
        // with the play button.
        Scenes.All<MainPageFooterItem>(hidden: false).OrderBy(static tab => tab.State == MainPageStates.MainMenu).ToList().ForEach(tab => Visit(game, tab));
        Leave(game);
        for (var step = 0; !IsOnBoard; step++)
        {
            // A player without hearts can't start a level. That is a valid state of a save, so it
            // isn't reported.
            if (HeartController.Instance is { currentHeartAmount: <= 0 })
                return null;

            if (step == MaxStepsToBoard)
                return $"The board is never reached; '{MainPageEventPipelineManager.Instance?.CurrentAsyncAction?.ActionID}' stays open.";

            if (MainPageUIController.Instance is { Object.IsActive: true } home)
                game.Tap(home.PlayButton);

            if (game.AdvanceUntil(static () => IsOnBoard, atMost: 3))
                break;

            Leave(game);
            // The step picks another button each time, to get past a page that Back doesn't close:
            // with 4 buttons, step 5 taps index 1.
            if (FindButtons(game) is { Count: > 0 } buttons)
                game.Tap(buttons[step % buttons.Count]);
        }

        PlayMoves(game);
        return null;
    }

    static void Visit(HeadlessGame game, Component button)
    {
        // An earlier visit may have destroyed or hidden this button since the list was made.
        if (!button.Exists() || !button.Object.IsActive)
            return;

        game.Tap(button.Object.MiddleOnScreen());
        game.Advance(1.5f);
        Leave(game);
    }

    static void Leave(HeadlessGame game)
    {
        const int MaxPages = 4;
        for (var page = 0; page < MaxPages; page++)
        {
            game.OpenPacks(waitSeconds: 0.25f);
            game.Key(InputKey.Back);
            game.Advance(0.4f);
        }
    }

    static void PlayMoves(HeadlessGame game)
    {
        game.Advance(1);
        // Stops early if a tap has led away from the board.
        for (var turn = 0; turn < 3 && IsOnBoard; turn++)
        {
            game.Tap(GamePlayUIController.Instance!.DealButton.Object.MiddleOnScreen());
            game.Advance(1.5f);
            foreach (var slot in TableManager.CurrentSlots?.SlotSystems.Take(4) ?? [])
                game.Tap(slot.OnScreen());

            game.Advance(0.5f);
            game.Tap(GamePlayUIController.Instance!.MergeButton.Object.MiddleOnScreen());
            game.Advance(1.5f);
        }
    }
}
