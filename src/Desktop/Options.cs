using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using SkiaSharp;

namespace Desktop;

/// <summary>What testers can set on the command line; players need none of it.</summary>
sealed record Options
{
    public const string Help =
        """
        Options:
          --data FOLDER             keep everything in this folder instead of the usual one
          --clock 2026-12-26T10:00  begin at this local time
          --seed N                  draw the same random numbers as every run with this seed
          --developer               switch on the tools of developers
          --size 540x960            open the window in this size, from 360x640 on
        """;

    public string? DataFolder { get; init; }

    public DateTime? Clock { get; init; }

    public int? Seed { get; init; }

    public bool IsDeveloper { get; init; }

    public SKSizeI? Size { get; init; }

    public static bool TryRead(string[] arguments, out Options options, [NotNullWhen(false)] out string? fault)
    {
        options = new Options();
        fault = null;
        for (var i = 0; i < arguments.Length && fault is null; i++)
        {
            var name = arguments[i];
            if (name == "--developer")
                options = options with { IsDeveloper = true };
            else if (name is not ("--data" or "--clock" or "--seed" or "--size"))
                fault = $"There is no option '{name}'.";
            else if (++i == arguments.Length)
                fault = $"{name} needs a value.";
            else if (options.With(name, arguments[i]) is { } changed)
                options = changed;
            else
                fault = $"{name} can't be '{arguments[i]}'.";
        }

        return fault is null;
    }

    Options? With(string name, string value) => name switch
    {
        "--data" when value != "" => this with { DataFolder = Path.GetFullPath(value) },
        "--clock" when TimeOf(value) is { } clock => this with { Clock = clock },
        "--seed" when int.TryParse(value, CultureInfo.InvariantCulture, out var seed) => this with { Seed = seed },
        "--size" when SizeOf(value) is { } size => this with { Size = size },
        _ => null,
    };

    static DateTime? TimeOf(string value) =>
        DateTime.TryParseExact(
            value, ["yyyy-MM-ddTHH:mm", "yyyy-MM-ddTHH:mm:ss"], CultureInfo.InvariantCulture,
            DateTimeStyles.AssumeLocal | DateTimeStyles.AdjustToUniversal, out var time)
            ? time
            : null;

    static SKSizeI? SizeOf(string value) =>
        value.Split('x') is [var width, var height]
        && int.TryParse(width, NumberStyles.None, CultureInfo.InvariantCulture, out var wide)
        && int.TryParse(height, NumberStyles.None, CultureInfo.InvariantCulture, out var high)
        && wide >= WindowSettings.LeastSize.Width && high >= WindowSettings.LeastSize.Height
            ? new SKSizeI(wide, high)
            : null;
}
