namespace Player;

/// <summary>A way to play: how far it looks ahead, and how often it doesn't bother.</summary>
/// <param name="Depth">Moves that it thinks through.</param>
/// <param name="Careless">The share of decisions in which it only looks at the next move.</param>
sealed record Strategy(string Name, int Depth, double Careless)
{
    public static readonly Strategy[] All = [new("careful", 3, 0), new("average", 2, 0.15), new("casual", 2, 0.4)];

    public static Strategy? Named(string name) => All.FirstOrDefault(mind => mind.Name == name);

    /// <summary>Nobody thinks farther ahead, however crowded the board is.</summary>
    const int MostDepth = 3;

    /// <summary>The first of the moves that make the board better; null when it sees none. On a board that gets full everybody looks twice.</summary>
    public (int From, int To)? Choose(BoardSnapshot board, Random dice) =>
        Choose(board, dice.NextDouble() < Careless ? 1 : Depth) ?? (board.IsCrowded ? Choose(board, MostDepth) : null);

    /// <summary>When nothing else is left: the move to the best board that hasn't been tried, be it worse than this one.</summary>
    public (int From, int To)? TryAnything(BoardSnapshot board, HashSet<string> tried)
    {
        (int Worth, (int From, int To)? Move, string Board) best = (int.MinValue, null, "");
        for (var from = 0; from < board.Slots; from++)
        {
            for (var to = 0; to < board.Slots; to++)
            {
                if (!board.CanMove(from, to))
                    continue;

                var moved = board.Move(from, to);
                var worth = Look(board, MostDepth - 1, (from, to)).Worth;
                if (worth > best.Worth && !tried.Contains(board.ToString()))
                    best = (worth, (from, to), board.ToString());

                board.TakeBack(from, to, moved);
            }
        }

        tried.Add(best.Board);
        return best.Move;
    }

    static (int From, int To)? Choose(BoardSnapshot board, int depth)
    {
        var best = Look(board, depth, (-1, -1));
        return best.Move is { From: >= 0 } move && best.Worth > board.Worth() ? move : null;
    }

    /// <summary>Every move costs a little, so that the shortest way wins and nothing is moved to and fro.</summary>
    static (int Worth, (int From, int To) Move) Look(BoardSnapshot board, int depth, (int From, int To) before)
    {
        var best = (Worth: board.Worth(), Move: (From: -1, To: -1));
        if (depth == 0)
            return best;

        for (var from = 0; from < board.Slots; from++)
        {
            var triedEmpty = false;
            for (var to = 0; to < board.Slots; to++)
            {
                if (!board.CanMove(from, to) || (from, to) == (before.To, before.From))
                    continue;

                // One empty slot is as good as another, and none is better than the one that the coins lie alone on.
                if (board.IsEmpty(to))
                {
                    if (triedEmpty || board.IsUniform(from))
                        continue;

                    triedEmpty = true;
                }

                var moved = board.Move(from, to);
                var worth = Look(board, depth - 1, (from, to)).Worth - 1;
                board.TakeBack(from, to, moved);
                if (worth > best.Worth)
                    best = (worth, (from, to));
            }
        }

        return best;
    }
}
