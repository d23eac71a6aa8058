namespace Player;

/// <summary>
/// Decides what to do next: what the tutorial shows; else take a free slot and merge at once, move while that makes the board better, deal otherwise, and pay
/// for a slot when stuck.
/// </summary>
sealed class MoveSearch(Strategy mind, Random dice)
{
    /// <summary>Then a full board counts as stuck.</summary>
    const int MostTries = 12;

    readonly HashSet<string> tried = [];

    /// <summary>Null when nothing can be done.</summary>
    public PlayerAction? Next()
    {
        if (PlayedGame.Hand is not null)
            return new PlayerAction(PlayerActionKind.FollowHand);

        if (PlayedGame.HasFreeSlot)
            return new PlayerAction(PlayerActionKind.TakeSlot);

        if (PlayedGame.CanMerge)
            return new PlayerAction(PlayerActionKind.Merge);

        var board = PlayedGame.See();
        if (mind.Choose(board, dice) is var (from, to))
            return new PlayerAction(PlayerActionKind.Move, from, to);

        if ((!PlayedGame.CanDeal || board.IsNearlyFull) && tried.Count < MostTries && mind.TryAnything(board, tried) is var (first, second))
            return new PlayerAction(PlayerActionKind.Move, first, second);

        tried.Clear();
        return PlayedGame.CanDeal ? new PlayerAction(PlayerActionKind.Deal)
            : PlayedGame.CanBuySlot ? new PlayerAction(PlayerActionKind.BuySlot)
            : null;
    }
}
