namespace Player;

/// <summary>A playing strategy: its search depth and how often it is careless.</summary>
/// <param name="Depth">Moves searched ahead.</param>
/// <param name="Careless">The share of decisions in which it only looks at the next move.</param>
/// <param name="CrowdedDepth">Moves searched ahead once the board is crowded and nothing else was found.</param>
/// <param name="SavesMerges">Sorts on while a slot could be merged, so that several merge at once.</param>
sealed record Strategy(string Name, int Depth, double Careless, int CrowdedDepth = 3, bool SavesMerges = false)
{
    public static readonly Strategy Casual = new("casual", 2, 0.4);
    public static readonly Strategy Average = new("average", 2, 0.15);
    public static readonly Strategy Careful = new("careful", 3, 0);

    /// <summary>Never looks further than the next move.</summary>
    public static readonly Strategy OneMove = new("one-move", 1, 1, CrowdedDepth: 1);

    /// <summary>An average player who plays for combos.</summary>
    public static readonly Strategy Combo = new("combo", 2, 0.15, SavesMerges: true);

    public static Strategy? Named(string name) =>
        new[] { Casual, Average, Careful, OneMove, Combo }.FirstOrDefault(strategy => strategy.Name == name);

    /// <summary>The first move of the best improving line, or null. A crowded board gets a deeper second search.</summary>
    public (int From, int To)? Choose(BoardSnapshot board, Random random) =>
        Choose(board, random.NextDouble() < Careless ? 1 : Depth) ?? (board.IsCrowded ? Choose(board, CrowdedDepth) : null);

    /// <summary>Last resort: the move to the best untried board, even if it is worse than the current one.</summary>
    public (int From, int To)? TryAnything(BoardSnapshot board, HashSet<string> tried)
    {
        (int Score, (int From, int To)? Move, string Board) best = (int.MinValue, null, "");
        for (var from = 0; from < board.Slots; from++)
        {
            for (var to = 0; to < board.Slots; to++)
            {
                if (!board.CanMove(from, to))
                    continue;

                var moved = board.Move(from, to);
                var score = Search(board, CrowdedDepth - 1, (from, to)).Score;
                if (score > best.Score && !tried.Contains(board.ToString()))
                    best = (score, (from, to), board.ToString());

                board.UndoMove(from, to, moved);
            }
        }

        tried.Add(best.Board);
        return best.Move;
    }

    /// <summary>The score after the best line of so many moves.</summary>
    public static int BestScore(BoardSnapshot board, int depth) => Search(board, depth, (-1, -1)).Score;

    static (int From, int To)? Choose(BoardSnapshot board, int depth)
    {
        var best = Search(board, depth, (-1, -1));
        return best.Move is { From: >= 0 } move && best.Score > board.Score() ? move : null;
    }

    /// <summary>Each move costs one point, so the shortest line wins and moves are never reversed.</summary>
    static (int Score, (int From, int To) Move) Search(BoardSnapshot board, int depth, (int From, int To) before)
    {
        var best = (Score: board.Score(), Move: (From: -1, To: -1));
        if (depth == 0)
            return best;

        for (var from = 0; from < board.Slots; from++)
        {
            var triedEmpty = false;
            for (var to = 0; to < board.Slots; to++)
            {
                if (!board.CanMove(from, to) || (from, to) == (before.To, before.From))
                    continue;

                // Try only one empty slot, and never for a slot that holds a single value.
                if (board.IsEmpty(to))
                {
                    if (triedEmpty || board.IsUniform(from))
                        continue;

                    triedEmpty = true;
                }

                var moved = board.Move(from, to);
                var score = Search(board, depth - 1, (from, to)).Score - 1;
                board.UndoMove(from, to, moved);
                if (score > best.Score)
                    best = (score, (from, to));
            }
        }

        return best;
    }
}
