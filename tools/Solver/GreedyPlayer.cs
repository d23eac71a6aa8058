namespace Solver;

/// <summary>Always makes a move that looks best right now, never looks ahead and never returns to a position.</summary>
public static class GreedyPlayer
{
    public const int Attempts = 20;

    /// <summary>Stands in for the move limit of a level that only has a clock.</summary>
    const int MaxMoves = 100;

    /// <summary>How many of its attempts win. They differ in their choice between equally good moves.</summary>
    public static int Wins(Level level)
    {
        var limit = level.MovementCounter ? level.MoveLeft : MaxMoves;
        var start = LevelFile.ToPosition(level);
        return Enumerable.Range(1, Attempts).Count(seed => Play(start, limit, new RandomSource((ulong)seed)));
    }

    static bool Play(Position position, int limit, RandomSource random)
    {
        HashSet<string> seen = [position.Key];
        for (var move = 0; move < limit && !position.IsWon; move++)
        {
            var options = position.Moves().Select(static option => option.Result).Where(next => !seen.Contains(next.Key));
            if (options.MinBy(next => (Estimate.MovesLeft(next), random.Value())) is not { } best)
                return false;

            seen.Add((position = best).Key);
        }

        return position.IsWon;
    }
}
