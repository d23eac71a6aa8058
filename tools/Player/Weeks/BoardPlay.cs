using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>Plays the main board, uses a booster when nothing else helps, and sometimes gives up.</summary>
sealed class BoardPlay(WatchedGame game, ScreenChoice choice, Strategy strategy)
{
    const double GiveUpChance = 1 / 1500.0;

    /// <summary>How often the player gives up one level without need.</summary>
    const int MaxWhims = 2;

    /// <summary>In slot prices.</summary>
    const int PlentifulGold = 4;

    const float StuckDetectionSeconds = 3;

    /// <summary>A board that takes this many deals neither ends nor counts as stuck, so the player gives it up.</summary>
    const int MaxDeals = 120;

    readonly MoveSearch search = new(strategy, game.Random);
    readonly Rescue rescue = new(game.Game, game.Tap);
    readonly EarlyHelp earlyHelp = new(game.Game, game.Tap);
    int level;
    int deals;
    int whims;

    /// <summary>
    /// Uses boosters before buying a slot. Before a deal that would fill the board, uses a booster too, or buys a slot if the gold is
    /// plentiful.
    /// </summary>
    public bool SavesGold { get; set; }

    /// <summary>How often nothing could be done without gold or a booster, apart from what the game's stuck panel counts.</summary>
    public int Rescues { get; private set; }

    public void Step()
    {
        if (level != PlayedGame.Level)
            (level, deals, whims) = (PlayedGame.Level, 0, 0);

        var action = search.Next();
        if (SavesGold && action is { Kind: PlayerActionKind.Deal } && PlayedGame.ReadBoard().IsNearlyFull)
        {
            if (earlyHelp.Try())
                return;

            if (PlayedGame.Money >= PlentifulGold * PlayedGame.SlotPrice)
            {
                Do(new PlayerAction(PlayerActionKind.BuySlot));
                return;
            }
        }

        if (SavesGold && action is { Kind: PlayerActionKind.BuySlot } && rescue.Try())
            Rescues++;
        else if (action is null)
            GetUnstuck();
        else if (deals > MaxDeals || (game.RollMishap(GiveUpChance) && ++whims <= MaxWhims))
            GiveUp();
        else
            Do(action.Value);
    }

    /// <summary>Human time per action, including thinking.</summary>
    static float SecondsFor(PlayerActionKind action) => action switch
    {
        PlayerActionKind.Merge => 2,
        PlayerActionKind.Deal => 3,
        _ => 1.3f,
    };

    void Do(PlayerAction action)
    {
        var end = game.PlayedSeconds + SecondsFor(action.Kind);
        deals += action.Kind == PlayerActionKind.Deal ? 1 : 0;
        if (action.Kind == PlayerActionKind.BuySlot)
        {
            Rescues++;
            game.AnnounceSlotPurchase(TableManager.CurrentSlots!.GetFirstLockedSlot()!);
        }

        if (action.Kind == PlayerActionKind.FollowHand && PlayedGame.Hand is { } hand && game.Game.ObjectAt(hand)?.GetInParents<IPointerClick>() is Component target)
            game.Tap(new Tappable(target.Object, hand));
        else
            game.Board.Do(action);

        // After a win there is no next move to think about.
        game.Game.AdvanceUntil(static () => GameStateManager.Instance?.CheckGameState(GameStates.LEVEL_COMPLETE) == true, (float)(end - game.PlayedSeconds));
    }

    void GetUnstuck()
    {
        if (game.Game.AdvanceUntil(() => !game.Board.IsIdle, StuckDetectionSeconds) || search.Next() is not null)
            return;

        Rescues++;
        if (!rescue.Try())
            GiveUp();
    }

    void GiveUp()
    {
        if (Tappable.Of(game.Game, GamePlayUIController.Instance!.RestartButton) is { } restart)
        {
            (choice.GivesUp, deals) = (true, 0);
            game.Tap(restart);
        }

        game.Game.Advance(1);
    }
}
