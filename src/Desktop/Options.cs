/*
 * Turns the command line into an immutable record. TryRead walks the arguments and hands each name
 * with its value to With, which answers with a changed copy, or null if the value doesn't fit. The
 * first error ends the walk; rules that span several options are checked after it. A property that
 * is still null means that its option wasn't given.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Quenmarsh.Vellacor.Endless;
using Services;
using SkiaSharp;

namespace Desktop;

/// <summary>Command-line options for testers; players need none of them.</summary>
sealed record Options
{
    /// <summary>
    /// Keep this in step with the names in TryRead and the cases in With. TryRead doesn't know
    /// --help, so the caller has to handle it first.
    /// </summary>
    public const string Help =
        """
        Options:
          --data FOLDER             keep everything in this folder instead of the usual one
          --cloud FOLDER            keep accounts and cloud saves in this folder; two computers can share one
          --clock 2026-12-26T10:00  begin at this local time; "Monday 02:05" works too
          --seed N                  draw the same random numbers as every run with this seed
          --developer               switch on the tools of developers, and print the whole log
          --level N, --gold N       with --developer: skip the tutorial and start with this level and gold
          --variant NAME            with --developer: force a test variant of the configuration, e.g. Control
          --config slow             with --developer: make the configuration service slow, failing or offline
          --size 540x960            open the window in this size, from 360x640 on
          --help                    show this list

        F11 switches full screen on and off.
        """;

    public string? DataFolder { get; init; }

    public string? CloudFolder { get; init; }

    /// <summary>
    /// In UTC, although the option is given in local time; With converts it.
    /// </summary>
    public DateTime? Clock { get; init; }

    public int? Seed { get; init; }

    public bool IsDeveloper { get; init; }

    /// <summary>
    /// Shared by --level and --gold: the first of them creates it, the other adds to it, in either
    /// order.
    /// </summary>
    public PreparedSave? Player { get; init; }

    public DeveloperConfig? Config { get; init; }

    public SKSizeI? Size { get; init; }

    /// <summary>
    /// When this returns false, options holds only what was read before the error.
    /// </summary>
    public static bool TryRead(string[] arguments, out Options options, [NotNullWhen(false)] out string? error)
    {
        options = new Options();
        error = null;
        for (var i = 0; i < arguments.Length && error is null; i++)
        {
            var name = arguments[i];
            // A name has to be in the list below to get as far as With. Its value is taken by ++i:
            // for "--seed 5" i goes from 0 to 1, and the loop moves on to 2. As the last argument,
            // "--seed" reaches the end and lacks a value.
            if (name == "--developer")
                options = options with { IsDeveloper = true };
            else if (name is not ("--data" or "--cloud" or "--clock" or "--seed" or "--size" or "--level" or "--gold" or "--variant" or "--config"))
                error = $"There is no option '{name}'.";
            else if (++i == arguments.Length)
                error = $"{name} needs a value.";
            else if (options.With(name, arguments[i]) is { } changed)
                options = changed;
            else
                error = $"{name} can't be '{arguments[i]}'.";
        }

        // Checked after the loop so that --developer may also come behind the options that need
        // it. The ??= keeps an earlier error.
        if (options is { Player: not null, IsDeveloper: false })
            error ??= "--level and --gold need --developer.";
        if (options is { Config: not null, IsDeveloper: false })
            error ??= "--variant and --config need --developer.";

        return error is null;
    }

    /// <summary>
    /// Null refuses the value. The guards on "" matter because Path.GetFullPath throws on an empty
    /// path. Level 0 is refused but gold 0 is accepted, and a seed may be negative. If an option is
    /// repeated, the last value wins.
    /// </summary>
    Options? With(string name, string value) => name switch
    {
        "--data" when value != "" => this with { DataFolder = Path.GetFullPath(value) },
        "--cloud" when value != "" => this with { CloudFolder = Path.GetFullPath(value) },
        "--clock" when PreparedSave.ParseTime(value) is { } clock => this with { Clock = clock.ToUniversalTime() },
        "--seed" when int.TryParse(value, CultureInfo.InvariantCulture, out var seed) => this with { Seed = seed },
        "--level" when ParseCount(value) is >= 1 and var level => this with { Player = (Player ?? new() { SkipsLoginReward = false, SkipsEventOffers = false }) with { Level = level } },
        "--gold" when ParseCount(value) is { } gold => this with { Player = (Player ?? new() { SkipsLoginReward = false, SkipsEventOffers = false }) with { Gold = gold } },
        "--variant" when ParseName<CloudRemoteController.ForcedVersion>(value) is { } variant =>
            this with { Config = (Config ?? new()) with { Variant = variant } },
        "--config" when ParseName<LocalConfigBehavior>(value) is { } behavior => this with { Config = (Config ?? new()) with { Behavior = behavior } },
        "--size" when ParseSize(value) is { } size => this with { Size = size },
        _ => null,
    };

    /// <summary>
    /// Enum.TryParse also accepts numbers, even ones without a member, so IsDefined has to sort
    /// those out.
    /// </summary>
    static T? ParseName<T>(string value) where T : struct, Enum =>
        Enum.TryParse(value, ignoreCase: true, out T parsed) && Enum.IsDefined(parsed) ? parsed : null;

    /// <summary>
    /// NumberStyles.None allows digits only: "-5", "+5" and " 5" give null, as does a number too
    /// large for an int.
    /// </summary>
    static int? ParseCount(string value) => int.TryParse(value, NumberStyles.None, CultureInfo.InvariantCulture, out var count) ? count : null;

    /// <summary>
    /// The pattern wants exactly two parts around a lower-case x: "540x960" gives 540 and 960,
    /// while "540" and "540x960x2" give null. Width and height must each reach their minimum.
    /// </summary>
    static SKSizeI? ParseSize(string value) =>
        value.Split('x') is [var width, var height]
        && int.TryParse(width, NumberStyles.None, CultureInfo.InvariantCulture, out var parsedWidth)
        && int.TryParse(height, NumberStyles.None, CultureInfo.InvariantCulture, out var parsedHeight)
        && parsedWidth >= WindowSettings.LeastSize.Width && parsedHeight >= WindowSettings.LeastSize.Height
            ? new SKSizeI(parsedWidth, parsedHeight)
            : null;
}
