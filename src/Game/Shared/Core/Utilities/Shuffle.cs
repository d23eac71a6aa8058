namespace Quenmarsh.Vellacor.Utility;

/// <summary>The shuffle used by the deal and the boosters. Deliberately not uniform: it uses exactly the given number of random draws.</summary>
public static class Shuffle
{
    /// <summary>Repeatedly swaps the first item with a random other one.</summary>
    public static void ShuffleList<T>(this IList<T> list, int shuffleAccuracy)
    {
        if (list.Count < 2)
            return;

        for (var i = 0; i < shuffleAccuracy; i++)
        {
            var other = Chance.Range(1, list.Count);
            (list[0], list[other]) = (list[other], list[0]);
        }
    }
}
