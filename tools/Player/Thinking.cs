namespace Player;

/// <summary>
/// Decides what to do next: what the tutorial shows; else take a free slot and merge at once, move while that makes the board better, deal otherwise, and pay
/// for a slot when stuck.
/// </summary>
sealed class Thinking(Mind mind, Random dice)
{
    /// <summary>Then a full board counts as stuck.</summary>
    const int MostTries = 12;

    readonly HashSet<string> tried = [];

    /// <summary>Null when nothing can be done.</summary>
    public Deed? Next()
    {
        if (PlayedGame.Hand is not null)
            return new Deed(DeedKind.FollowHand);

        if (PlayedGame.HasFreeSlot)
            return new Deed(DeedKind.TakeSlot);

        if (PlayedGame.CanMerge)
            return new Deed(DeedKind.Merge);

        var board = PlayedGame.See();
        if (mind.Choose(board, dice) is var (from, to))
            return new Deed(DeedKind.Move, from, to);

        if ((!PlayedGame.CanDeal || board.IsNearlyFull) && tried.Count < MostTries && mind.TryAnything(board, tried) is var (first, second))
            return new Deed(DeedKind.Move, first, second);

        tried.Clear();
        return PlayedGame.CanDeal ? new Deed(DeedKind.Deal)
            : PlayedGame.CanBuySlot ? new Deed(DeedKind.BuySlot)
            : null;
    }
}
