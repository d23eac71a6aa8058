/*
 * Turns the date text of one preference into an EventDateAnchor that keeps the original text
 * beside the UTC ticks of its moment. Parse picks a reader by EventValueKind. Text that carries
 * its own offset, or is already UTC ticks, stands by itself; local text goes through
 * HeartUtcState.Freeze with the source device's clock, so the time zone of the device that runs
 * this code should not enter. Text that cannot be read ends in InvalidDataException, while an
 * empty or unset date gives an anchor without ticks. The class keeps no state between calls.
 */
using System.Globalization;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Reads the dates that live events store, in all their formats.</summary>
public static class EventSnapshotDates
{
    /// <summary>
    /// As a DateTime pattern it takes text with or without an offset, so ReadInstant checks the
    /// length before it uses the pattern for a DateTimeOffset.
    /// </summary>
    const string RoundTrip = "O";
    /// <summary>
    /// A longer culture name is refused before the platform looks it up.
    /// </summary>
    const int MaxCultureLength = 85;

    /// <summary>The length of a round-trip date without its offset from UTC.</summary>
    const int RoundTripLength = 27;

    /// <summary>
    /// Some culture data puts this narrow no-break space before AM or PM. The local readers turn it
    /// into a plain space before they match a pattern.
    /// </summary>
    const char NarrowSpace = '\u202f';

    /// <summary>
    /// Four plain day patterns, then the round-trip one, so a day may also be stored as a full date
    /// and time.
    /// </summary>
    static readonly string[] dayFormats = ["yyyy-MM-dd", "yyyyMMdd", "yyyy/MM/dd", "yyyy.MM.dd", RoundTrip];
    /// <summary>
    /// All are read with the invariant culture, and the slash pattern has the month first:
    /// 03/04/2024 10:00:00 is the 4th of March.
    /// </summary>
    static readonly string[] localFormats = [Dates.Usual, RoundTrip, "MM/dd/yyyy HH:mm:ss", "yyyy-MM-dd HH:mm:ss"];

    /// <summary>
    /// Needs an exact match with one of the day patterns; null or empty text gives false. With the
    /// round-trip pattern the result can carry a time of day, which is not cut off here.
    /// </summary>
    public static bool TryParseDay(string? text, out DateTime day) =>
        DateTime.TryParseExact(text, dayFormats, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out day);

    /// <summary>The date with the moment that it meant on the source device.</summary>
    /// <param name="key">The preference that holds the date.</param>
    /// <param name="path">The member of the record in it, or empty.</param>
    /// <param name="sourceClock">The source device's time. Its offset from UTC counts for dates without one.</param>
    /// <param name="culture">The culture of a <see cref="EventValueKind.CultureTime"/>.</param>
    /// <exception cref="InvalidDataException">The text is no such date.</exception>
    public static EventDateAnchor Parse(string key, string path, string? text, EventValueKind kind, DateTimeOffset sourceClock, string? culture = null)
    {
        // Original keeps the text as it was stored, also when it is null, empty or unset and the
        // method returns before it sets any ticks.
        var anchor = new EventDateAnchor { Key = key, Path = path, Original = text, DateOnly = kind == EventValueKind.Day };
        // The culture is checked before the test for an empty date, so a CultureTime value without
        // a valid culture fails even if its text is empty.
        var format = kind == EventValueKind.CultureTime ? FindCulture(key, culture) : null;
        if (string.IsNullOrEmpty(text) || text == SlashDate.NotSet)
            return anchor;

        // A day names no moment, so it is only validated and gets 0; the day itself stays in
        // Original, with DateOnly set. RoundtripTime must have an offset, since its reader gives
        // null without one. ReadSlashDate throws its own errors, which do not name the key. Every
        // kind without an arm of its own is read as a local time.
        anchor.UtcTicks = kind switch
        {
            EventValueKind.Day => TryParseDay(text, out _) ? 0 : throw Invalid("event day", key),
            EventValueKind.CultureTime => FreezeCulture(text, format!) ?? throw Invalid("source-culture event time", key),
            EventValueKind.RoundtripTime => ReadInstant(text) ?? throw Invalid("absolute event time", key),
            EventValueKind.UtcTicks => ReadTicks(text) ?? throw Invalid("UTC ticks", key),
            EventValueKind.SlashTime => Freeze(ReadSlashDate(text)),
            _ => FreezeLocal(text) ?? throw Invalid("local event time", key),
        };
        return anchor;

        // Passes on only the ticks, so the Kind of the parsed DateTime has no influence on the
        // result.
        long Freeze(DateTime local) => HeartUtcState.Freeze(local.Ticks, sourceClock);

        // Expects the culture's "G" pattern, its short date with its long time. Only en-US has a
        // second chance through Dates.TryRead, which gets the text with its narrow spaces still in
        // it.
        long? FreezeCulture(string written, CultureInfo its) =>
            DateTime.TryParseExact(written.Replace(NarrowSpace, ' '), "G", its, DateTimeStyles.None, out var local)
            || (its.Name == "en-US" && Dates.TryRead(written, out local))
                ? Freeze(local)
                : null;

        // ReadInstant must come first. The round-trip pattern among the local formats also matches
        // text with an offset, and Freeze would then apply the source device's offset to a time
        // that has its own. For example, 2024-03-05T10:00:00.0000000+02:00 gives the ticks of
        // 08:00 UTC directly, while the same text without +02:00 goes on to Freeze.
        long? FreezeLocal(string written) => ReadInstant(written)
            ?? (DateTime.TryParseExact(
                written.Replace(NarrowSpace, ' '), localFormats, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var local)
                ? Freeze(local)
                : null);
    }

    /// <summary>
    /// The message names the preference but leaves out the text that failed.
    /// </summary>
    static InvalidDataException Invalid(string what, string key) => new($"Invalid {what}: {key}");

    /// <summary>
    /// Accepts a name only in the exact spelling that the platform gives back, so that one culture
    /// has one stored form.
    /// </summary>
    static CultureInfo FindCulture(string key, string? name)
    {
        // Null and empty fail here too; the platform would take an empty name for the invariant
        // culture.
        if (name is not { Length: > 0 and <= MaxCultureLength })
            throw new InvalidDataException($"Source date culture is required: {key}");

        try
        {
            // With predefinedOnly, a well-formed name that the platform has no data for raises
            // CultureNotFoundException instead of giving a made-up culture.
            var culture = CultureInfo.GetCultureInfo(name, predefinedOnly: true);
            // The lookup ignores case but the comparison does not: "en-us" finds the culture named
            // "en-US" and is refused. This exception passes the catch below, which takes only
            // CultureNotFoundException.
            return culture.Name == name ? culture : throw new InvalidDataException("Noncanonical source date culture.");
        }
        catch (CultureNotFoundException error)
        {
            throw new InvalidDataException("Unsupported source date culture.", error);
        }
    }

    /// <summary>Null unless the text has an offset from UTC.</summary>
    static long? ReadInstant(string text) =>
        text.Length > RoundTripLength
        && DateTimeOffset.TryParseExact(text, RoundTrip, CultureInfo.InvariantCulture, DateTimeStyles.None, out var instant)
            ? instant.UtcTicks
            : null;

    /// <summary>
    /// NumberStyles.None allows digits only, so a sign, a space or a separator gives null, as do a
    /// number too large for a long and one that ClaimRules.IsTime turns down.
    /// </summary>
    static long? ReadTicks(string text) =>
        long.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var ticks) && ClaimRules.IsTime(ticks) ? ticks : null;

    /// <summary>
    /// The parts are year, month, day, hour, minute and second, and need no leading zeros:
    /// 2024/3/5/7/8/9 is the 5th of March 2024 at 07:08:09. The result is a local time that the
    /// caller still has to freeze.
    /// </summary>
    static DateTime ReadSlashDate(string text)
    {
        // Exactly six parts are needed, so a date without its time is refused, as is a trailing
        // slash, which adds an empty seventh part.
        if (text.Split('/') is not { Length: 6 } parts)
            throw new InvalidDataException("Invalid event slash date.");

        // An empty part, a sign, a space or a number beyond the range of int is refused here;
        // whether the numbers form a real date is left to the constructor.
        var numbers = Array.ConvertAll(parts, static part =>
            int.TryParse(part, NumberStyles.None, CultureInfo.InvariantCulture, out var number)
                ? number
                : throw new InvalidDataException("Invalid event slash component."));
        // The constructor checks the ranges and the length of the month, so 2023/2/29/0/0/0 fails
        // here and reaches the caller as InvalidDataException, like the other bad dates.
        try
        {
            return new DateTime(numbers[0], numbers[1], numbers[2], numbers[3], numbers[4], numbers[5], DateTimeKind.Unspecified);
        }
        catch (ArgumentOutOfRangeException error)
        {
            throw new InvalidDataException("Invalid event slash date.", error);
        }
    }
}
