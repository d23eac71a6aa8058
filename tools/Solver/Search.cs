namespace Solver;

/// <summary>The steps that win a level, in the form of a level file: "0>3 2>1 merge".</summary>
public sealed record Solution(int Moves, string Steps);

/// <summary>Finds a shortest solution by A* search.</summary>
public static class Search
{
    const int MaxPositions = 150_000;

    /// <returns>Null if there is no solution, or none was found within <see cref="MaxPositions"/>.</returns>
    public static Solution? Solve(Position start)
    {
        var fewestMoves = new Dictionary<string, int> { [start.Key] = 0 };
        var open = new PriorityQueue<Node, (int Total, int Left)>([(new Node(start, null, 0, 0, 0), (0, 0))]);
        while (fewestMoves.Count < MaxPositions && open.TryDequeue(out var node, out _))
        {
            if (node.Position.IsWon)
                return new(node.Moves, string.Join(' ', node.Steps()));

            var moves = node.Moves + 1;
            foreach (var (from, to, next) in node.Position.Moves())
            {
                var key = next.Key;
                if (fewestMoves.GetValueOrDefault(key, int.MaxValue) <= moves)
                    continue;

                fewestMoves[key] = moves;
                var left = Estimate.MovesLeft(next);
                open.Enqueue(new(next, node, from, to, moves), (moves + left, left));
            }
        }

        return null;
    }

    sealed record Node(Position Position, Node? Previous, int From, int To, int Moves)
    {
        public IEnumerable<string> Steps() => Previous?.Steps().Append($"{From}>{To}{(Position.HasMerged ? " merge" : "")}") ?? [];
    }
}
