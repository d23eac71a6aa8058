using UiKit;

namespace Solver;

/// <summary>A lower bound of the moves that a position still needs. A run is a stretch of one number; keys and rainbow coins don't count.</summary>
public static class Estimate
{
    const int Numbers = 64;

    /// <summary>In a target level, a number with fewer coins gets two more from the merge below it.</summary>
    const int CoinsBeforeLastPair = SlotPlan.Places - 2;

    public static int MovesLeft(Position position)
    {
        if (position.IsWon)
            return 0;

        Span<int> coins = stackalloc int[Numbers];
        foreach (var slot in position.Slots)
        {
            foreach (var coin in slot ?? "")
                coins[coin.Number] += coin.Kind == CoinKind.Key ? 0 : 1;
        }

        return position.Target == 0 ? ToClear(position, coins) : ToTarget(position, coins);
    }

    static bool Counts(char coin) => coin.Kind is not (CoinKind.Key or CoinKind.Rainbow);

    /// <summary>Every run above another must move, and so must each bottom run beyond the slots that its number fills.</summary>
    static int ToClear(Position position, Span<int> coins)
    {
        var moves = 0;
        foreach (var slot in position.Slots)
        {
            var below = 0;
            foreach (var coin in slot ?? "")
            {
                if (!Counts(coin) || coin.Number == below)
                    continue;

                if (below == 0 && coins[coin.Number] > 0)
                    coins[coin.Number] -= SlotPlan.Places;
                else
                    moves++;

                below = coin.Number;
            }
        }

        return moves;
    }

    /// <summary>The runs of the numbers that must merge have to be joined, and other runs that cover them must move away.</summary>
    static int ToTarget(Position position, Span<int> coins)
    {
        var lowest = position.Target - 1;
        while (lowest > 1 && coins[lowest] + coins[0] < SlotPlan.Places && coins[lowest] <= CoinsBeforeLastPair)
            lowest--;

        var moves = -1;
        foreach (var slot in position.Slots)
        {
            var (below, coversNeeded) = (0, false);
            foreach (var coin in slot ?? "")
            {
                if (!Counts(coin) || coin.Number == below)
                    continue;

                coversNeeded |= coin.Number >= lowest;
                moves += coversNeeded ? 1 : 0;
                below = coin.Number;
            }
        }

        return Math.Max(0, moves);
    }
}
