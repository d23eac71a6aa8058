/*
 * Picks from and shuffles arrays, treating null as empty when shuffling but throwing when there is
 * nothing to pick.
 */
namespace Quenmarsh.Core.Base.Extensions;

public static class ArrayExtensions
{
    public static T GetRandom<T>(this T[]? array) =>
        array is { Length: > 0 } ? array[Chance.Range(0, array.Length)] : throw new InvalidOperationException("Array is null or empty");

    /// <summary>Shuffles in place, uniformly.</summary>
    public static void Shuffle<T>(this T[]? array) => ((IList<T>)(array ?? [])).Shuffle();

    /// <summary>
    /// Leaves the source order untouched; null gives an empty array.
    /// </summary>
    public static T[] ShuffleAsNew<T>(this T[]? array)
    {
        T[] copy = [.. array ?? []];
        copy.Shuffle();
        return copy;
    }
}
