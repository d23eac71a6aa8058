/*
 * Collects debug lines in one StringBuilder. The public methods shape a key and its values with
 * Pair and Format, append the result through Line and return the same object, so calls can be
 * chained until ToString reads the text. A threshold value turns green once the current value
 * reaches it.
 */
using System.Globalization;
using System.Text;

namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>Builds the rich text of one tab of the ads panel. Missing and negative values read "UNKNOWN".</summary>
sealed class AdsDebugText
{
    const string Unknown = "UNKNOWN";
    const string Separator = "  |  ";

    readonly StringBuilder text = new();

    public AdsDebugText Header(string title) => Line($"<b><color=#FFD95E>{title}</color></b>");

    public AdsDebugText Blank() => Line("");

    public AdsDebugText Value(string key, object? value) => Line(Pair(key, value));

    public AdsDebugText Seconds(string key, float? value) => Line(Pair(key, value) + " sec");

    public AdsDebugText Usage(string key, int? used, int? max) => Value(key, $"{Format(used)} / {Format(max)}");

    /// <summary>
    /// Integer arguments pick this overload, which adds no "sec". Equality counts as reached, so 5
    /// against 5 is green.
    /// </summary>
    public AdsDebugText Threshold(string key, int threshold, int current) =>
        Line(Pair(key, threshold, current >= threshold) + Separator + Pair("Current", current));

    /// <param name="isGate">Also spells out whether it is reached.</param>
    public AdsDebugText Threshold(string key, float threshold, float current, bool isGate = false)
    {
        var isReached = current >= threshold;
        var gate = isGate ? Separator + Pair("Gate", isReached) : "";
        return Line($"{Pair(key, threshold, isReached)} sec{Separator}{Pair("Current", current)} sec{gate}");
    }

    /// <summary>
    /// Prints the comparison as TRUE or FALSE, not the seconds passed.
    /// </summary>
    public AdsDebugText Gate(string name, float threshold, float passed) =>
        Line($"{Pair(name + " Gate", threshold, passed >= threshold)} sec{Separator}{Pair("Passed", passed >= threshold)}");

    public override string ToString() => text.ToString();

    AdsDebugText Line(string line)
    {
        text.Append(line).Append('\n');
        return this;
    }

    static string Pair(string key, object? value, bool isReached = false) =>
        $"<b><color=#8CC6FF>{key}</color></b>: <color={(isReached ? "#66E18F" : "#EAF3FF")}>{Format(value)}</color>";

    /// <summary>
    /// The arms run in order, so negative floats become UNKNOWN before the number arm formats the
    /// rest: 12.34 reads "12.3" and -1 reads "UNKNOWN". Usage passes ready-made text, which falls
    /// to the last arm.
    /// </summary>
    static string Format(object? value) => value switch
    {
        bool flag => flag ? "TRUE" : "FALSE",
        null or int and < 0 or float and < 0 => Unknown,
        float number => number.ToString("F1", CultureInfo.InvariantCulture),
        _ => string.IsNullOrWhiteSpace(value.ToString()) ? Unknown : value.ToString()!,
    };
}
