/*
 * Fixes the form in which the player's settings travel and decides whether a text has exactly that
 * form. Validate works on the parsed JSON, not on an instance, so that missing, extra and wrongly
 * typed members show. It checks the members that both versions share, then the language by
 * version, then the two nullable flags.
 */
using System.Text.RegularExpressions;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The player's settings in a snapshot. The fields are written in this order.</summary>
public sealed partial class PortableSettings
{
    public const string OwnerId = "player-settings";

    const int LanguageVersion = 1;
    const int LanguageCodeVersion = 2;
    const int MaxLanguage = 128;
    const int MaxCodeLength = 35;

    /// <summary>Those of a new device, in the older form, which every release can read.</summary>
    public const string DefaultJson =
        """{"Version":1,"Sounds":true,"Musics":true,"Vibration":true,"Language":null,"MuteVibration":null,"ClearGameplayScreen":null}""";

    /// <summary>
    /// The fields from here on are the eight members that Validate counts for version 2, so a new
    /// field needs a new count there.
    /// </summary>
    public int Version = LanguageCodeVersion;
    public bool Sounds;
    public bool Musics;
    public bool Vibration;

    /// <summary>Null until the game has chosen one.</summary>
    public string? LanguageCode;

    /// <summary>1 if the player chose the language.</summary>
    public int LanguageManuallyChanged;

    public int? MuteVibration;
    public int? ClearGameplayScreen;

    /// <exception cref="InvalidDataException">The text isn't exactly such settings, of this or the version before.</exception>
    public static void Validate(string? json)
    {
        Require(!string.IsNullOrEmpty(json), "Player settings were not read.");
        var settings = Parse(json);
        Require(
            settings[nameof(Version)] is { Type: JTokenType.Integer } && IsFlag(nameof(Sounds)) && IsFlag(nameof(Musics)) && IsFlag(nameof(Vibration)),
            "Invalid portable settings.");
        switch (settings[nameof(Version)])
        {
            // Json.NET holds a parsed integer as a long, so the pattern needs the cast to match.
            // The count of 7, with each member checked by name, leaves no room for an unknown one.
            case JValue { Value: (long)LanguageVersion }:
                Require(
                    settings.Count == 7 && settings.TryGetValue("Language", out var language) && language is JValue { Value: null or (>= 0L and <= MaxLanguage) },
                    "Invalid portable language.");
                break;
            case JValue { Value: (long)LanguageCodeVersion }:
                // The code may be null only while the manual flag is 0: "pt-BR" passes with 0 or
                // 1, null with 1 fails.
                Require(
                    settings.Count == 8 && settings.TryGetValue(nameof(LanguageCode), out var code)
                        && settings[nameof(LanguageManuallyChanged)] is JValue { Value: 0L or 1L } isManual
                        && (code is JValue { Value: string { Length: <= MaxCodeLength } text } && CodePattern.IsMatch(text)
                            || code is JValue { Value: null } && isManual.Value is 0L),
                    "Invalid portable language code.");
                break;
            default:
                throw new InvalidDataException("Unsupported portable settings version.");
        }

        // TryGetValue tells a missing member, which fails, from one that holds null, which passes.
        foreach (var name in (string[])[nameof(MuteVibration), nameof(ClearGameplayScreen)])
            Require(settings.TryGetValue(name, out var value) && value is JValue { Value: null or 0L or 1L }, "Invalid portable setting: " + name);

        bool IsFlag(string name) => settings[name] is { Type: JTokenType.Boolean };
    }

    /// <summary>
    /// Matches "en" and "zh-Hans" but not "en_US". The closing \z refuses a trailing line break,
    /// which $ would let through.
    /// </summary>
    [GeneratedRegex("^[a-zA-Z]{2,3}(?:-[a-zA-Z0-9]{2,8})*\\z")]
    private static partial Regex CodePattern { get; }

    static JObject Parse(string json)
    {
        try
        {
            return Json.ReadDocument(json);
        }
        catch (JsonException error)
        {
            // Callers then meet one exception type, whether the JSON or its content is at fault.
            throw new InvalidDataException("Malformed portable settings.", error);
        }
    }
}
