/*
 * Picks from, shuffles and joins lists; a null argument throws, and so does picking from an empty
 * list.
 */
namespace Quenmarsh.Core.Base.Extensions;

public static class ListExtensions
{
    public static T GetRandom<T>(this IList<T>? list) =>
        list is { Count: > 0 } ? list[Chance.Range(0, list.Count)] : throw new InvalidOperationException("List is null or empty");

    /// <summary>Shuffles in place, uniformly.</summary>
    public static void Shuffle<T>(this IList<T> list)
    {
        ArgumentNullException.ThrowIfNull(list);
        for (var i = 0; i < list.Count; i++)
        {
            // Picks from the items not yet placed, including the one at i, so an item may stay.
            // Three items give 3 * 2 * 1 = 6 equally likely paths, one for each order.
            var other = Chance.Range(i, list.Count);
            (list[i], list[other]) = (list[other], list[i]);
        }
    }

    public static List<T> ShuffleAsNew<T>(this IList<T> list)
    {
        ArgumentNullException.ThrowIfNull(list);
        List<T> copy = [.. list];
        copy.Shuffle();
        return copy;
    }

    public static string GetValuesAsString(this IEnumerable<int> values, string separator)
    {
        ArgumentNullException.ThrowIfNull(values);
        return string.Join(separator, values);
    }
}
