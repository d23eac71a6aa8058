namespace Solver;

public enum CoinKind { Plain, Hidden, Tied, Bomb, Lock, Key, Rainbow }

/// <summary>
/// A coin packed into a character, so that a slot is a string from bottom to top. Neighbouring equal characters form one group.
/// A key has the number of its lock's coins, and a rainbow coin has 0.
/// </summary>
public static class Coin
{
    const int NumberBits = 8;

    public static char Of(CoinKind kind, int number) => (char)(((int)kind << NumberBits) | number);

    extension(char coin)
    {
        public CoinKind Kind => (CoinKind)(coin >> NumberBits);

        public int Number => coin & ((1 << NumberBits) - 1);

        public char AsPlain => Of(CoinKind.Plain, coin.Number);
    }

    /// <summary>Where the group that ends at a place begins.</summary>
    public static int GroupStart(string slot, int place)
    {
        while (place > 0 && slot[place - 1] == slot[place])
            place--;

        return place;
    }

    /// <summary>The groups of a slot from bottom to top.</summary>
    public static IEnumerable<(char Coin, int Count)> Groups(string slot) =>
        Enumerable.Range(0, slot.Length).GroupBy(place => GroupStart(slot, place)).Select(group => (slot[group.Key], group.Count()));
}
