/*
 * Formats measurements as rows of one console table. Compare and Check turn numbers into text and
 * judge the target, and Print aligns the columns and marks a miss; without a target, nothing is
 * missed.
 */
using System.Globalization;

namespace Bench;

/// <summary>Prints measurements beside their targets.</summary>
static class Report
{
    /// <param name="ratioAtMost">Null for no target.</param>
    public static void Compare(string what, double ours, double bare, string unit, double? ratioAtMost = null) =>
        Print(what, Text(ours, unit), Text(bare, unit), Text(ours / bare), ratioAtMost is { } most ? $"at most {Text(most)}" : "", !(ours / bare > ratioAtMost));

    public static void Check(string what, double ours, string unit, double atMost) =>
        Print(what, Text(ours, unit), "", "", $"at most {Text(atMost, unit)}", ours <= atMost);

    public static void Print(string what, string ours, string bare, string ratio, string target, bool isMet = true) =>
        Console.WriteLine($"{what,-36}{ours,12}{bare,12}{ratio,8}   {target}{(isMet ? "" : ": MISSED")}");

    /// <summary>
    /// Sorts the caller's list in place. An even count yields the upper middle value, the third of
    /// four; an empty list throws.
    /// </summary>
    public static double Median(List<double> values)
    {
        values.Sort();
        return values[values.Count / 2];
    }

    static string Text(double value, string unit = "") =>
        string.Create(CultureInfo.InvariantCulture, $"{value:0.###} {unit}").TrimEnd();
}
