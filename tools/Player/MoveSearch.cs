namespace Player;

/// <summary>Chooses the next action: follow the tutorial, take a free slot, merge, make an improving move, deal, or buy a slot.</summary>
sealed class MoveSearch(Strategy strategy, Random random)
{
    /// <summary>Non-improving moves to try before a full board counts as stuck.</summary>
    const int MaxTries = 12;

    /// <summary>Shutters and rainbow coins can spoil a planned line; a board that comes up this often ends the sorting.</summary>
    const int MaxVisits = 3;

    readonly HashSet<string> tried = [];
    readonly Dictionary<string, int> visits = [];

    /// <summary>Null when nothing can be done.</summary>
    public PlayerAction? Next()
    {
        if (PlayedGame.Hand is not null)
            return new PlayerAction(PlayerActionKind.FollowHand);

        if (PlayedGame.HasFreeSlot)
            return new PlayerAction(PlayerActionKind.TakeSlot);

        if (PlayedGame.CanMerge && !strategy.SavesMerges)
            return new PlayerAction(PlayerActionKind.Merge);

        var board = PlayedGame.ReadBoard();
        var seen = board.ToString();
        visits[seen] = visits.GetValueOrDefault(seen) + 1;
        if (visits[seen] <= MaxVisits && strategy.Choose(board, random) is var (from, to))
            return new PlayerAction(PlayerActionKind.Move, from, to);

        if (PlayedGame.CanMerge)
            return new PlayerAction(PlayerActionKind.Merge);

        if ((!PlayedGame.CanDeal || board.IsNearlyFull) && tried.Count < MaxTries && strategy.TryAnything(board, tried) is var (first, second))
            return new PlayerAction(PlayerActionKind.Move, first, second);

        tried.Clear();
        visits.Clear();
        return PlayedGame.CanDeal ? new PlayerAction(PlayerActionKind.Deal)
            : PlayedGame.CanBuySlot ? new PlayerAction(PlayerActionKind.BuySlot)
            : null;
    }
}
