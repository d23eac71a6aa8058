/*
 * Walks a dictionary recursively and joins its entries as key=value, so {a: 1, b: [1, 2]} at level
 * 0 gives "a=1   b=[1, 2]   ".
 */
using System.Collections;
using System.Text;

/// <summary>Writes nested values on one line, for the log.</summary>
public static class DictionaryExtensions
{
    public static string ToFormattedString(this IDictionary<string, object?>? dictionary, int indentLevel)
    {
        if (dictionary is null)
            return "null";

        var indent = new string(' ', indentLevel * 4);
        var text = new StringBuilder();
        foreach (var (key, value) in dictionary)
        {
            text.Append(indent).Append(key).Append('=');
            // Order matters: dictionaries and strings are also IEnumerable, so the list case would
            // otherwise split a string into characters.
            text.Append(value switch
            {
                IDictionary<string, object?> nested => $"   {nested.ToFormattedString(indentLevel + 1)}",
                string plain => $"{plain}   ",
                IEnumerable items => $"[{string.Join(", ", items.Cast<object?>().Select(item => item?.ToString() ?? "null"))}]   ",
                _ => $"{value?.ToString() ?? "null"}   ",
            });
        }

        return text.ToString();
    }
}
