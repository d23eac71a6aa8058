/*
 * Appends the English ordinal suffix to a number; zero and negative numbers come back as plain
 * digits.
 */
using System.Globalization;

namespace Scripts.Utility;

public static class IntExtensions
{
    /// <summary>1st, 2nd, 3rd, 11th…</summary>
    public static string ToOrdinal(this int number)
    {
        var text = number.ToString(CultureInfo.InvariantCulture);
        if (number < 1)
            return text;

        // The teens are tested first: 111 gives (11, 1) and "111th", but 121 gives (21, 1) and
        // "121st".
        return text + (number % 100, number % 10) switch
        {
            (11 or 12 or 13, _) => "th",
            (_, 1) => "st",
            (_, 2) => "nd",
            (_, 3) => "rd",
            _ => "th",
        };
    }
}
