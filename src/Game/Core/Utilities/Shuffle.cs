namespace Quenmarsh.Vellacor.Utility;

/// <summary>The shuffle of the deal and the boosters. Not uniform on purpose: it takes exactly as many draws as it is told.</summary>
public static class Shuffle
{
    /// <summary>Swaps the first item with a random other one, again and again.</summary>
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
