using System.Globalization;
using SkiaSharp;

namespace Gallery;

/// <summary>The command line of the gallery.</summary>
sealed record Options
{
    const string DefaultLanguage = "en";

    public string? Name { get; init; }

    /// <summary>Draws into this file instead of opening a window.</summary>
    public string? Picture { get; init; }

    /// <summary>Records every sound and tune into this folder.</summary>
    public string? Recordings { get; init; }

    /// <summary>Draws the program's icons into this folder.</summary>
    public string? Icons { get; init; }

    /// <summary>The moments to draw, in seconds; several stand side by side.</summary>
    public float[] Moments { get; init; } = [1.5f];

    /// <summary>Pixels per screen unit.</summary>
    public float Scale { get; init; } = 1;

    /// <summary>Timed taps at screen positions, y down.</summary>
    public IReadOnlyList<(float Second, float X, float Y)> Taps { get; init; } = [];

    public int? Level { get; init; }

    public int? Gold { get; init; }

    public string? Clock { get; init; }

    /// <summary>Language codes, or "pseudo" for longer texts. Only contact sheets show more than one.</summary>
    public string[] Languages { get; init; } = [DefaultLanguage];

    /// <summary>Window sizes in pixels; empty draws the page alone. Only contact sheets show more than one.</summary>
    public SKSizeI[] Windows { get; init; } = [];

    /// <summary>Lays the screens whose names match on contact sheets in this folder.</summary>
    public string? Sheets { get; init; }

    /// <summary>The folder with pictures to compare the screens with, named like them.</summary>
    public string? References { get; init; }

    /// <summary>The exhibit's game, starting in the language given on the command line.</summary>
    public GameDefinition Adjust(GameDefinition game) => Languages is [DefaultLanguage, ..] ? game : game with
    {
        Scenes = [.. game.Scenes.Select(recipe => recipe with
        {
            Build = scene =>
            {
                Texts.ChangeLanguage(Languages[0]);
                recipe.Build(scene);
            },
        })],
    };

    /// <summary>The exhibit's player, with the level, gold and time given on the command line.</summary>
    public PreparedSave Adjust(PreparedSave save) => save with { Level = Level ?? save.Level, Gold = Gold ?? save.Gold, Time = Clock ?? save.Time };

    public static Options? Read(string[] arguments)
    {
        var options = new Options();
        for (var i = 0; i < arguments.Length; i++)
        {
            if (!arguments[i].StartsWith("--", StringComparison.Ordinal) && options.Name is null)
                options = options with { Name = arguments[i] };
            else if (i + 1 < arguments.Length && options.With(arguments[i], arguments[++i]) is { } changed)
                options = changed;
            else
                return null;
        }

        return options;
    }

    Options? With(string option, string value) => option switch
    {
        "--png" => this with { Picture = value },
        "--language" when value.Split(',') is var languages && languages.All(Texts.IsLanguageCode) => this with { Languages = languages },
        "--window" when ReadSizes(value) is { } sizes => this with { Windows = sizes },
        "--sheets" => this with { Sheets = value },
        "--beside" => this with { References = value },
        "--wav" => this with { Recordings = value },
        "--icons" => this with { Icons = value },
        "--level" when Numbers(value) is [>= 1 and var level] => this with { Level = (int)level },
        "--gold" when Numbers(value) is [>= 0 and var gold] => this with { Gold = (int)gold },
        "--clock" when PreparedSave.ParseTime(value) is not null => this with { Clock = value },
        "--at" when Numbers(value) is { Length: > 0 } moments => this with { Moments = moments },
        "--scale" when Numbers(value) is [> 0 and var scale] => this with { Scale = scale },
        "--tap" when Numbers(value) is [var second, var x, var y] => this with { Taps = [.. Taps, (second, x, y)] },
        _ => null,
    };

    /// <summary>Reads "360x640,1920x1080".</summary>
    static SKSizeI[]? ReadSizes(string text)
    {
        var sizes = new List<SKSizeI>();
        foreach (var part in text.Split(','))
        {
            if (Numbers(part.Replace('x', ',')) is not [>= 1 and var width, >= 1 and var height])
                return null;

            sizes.Add(new SKSizeI((int)width, (int)height));
        }

        return [.. sizes];
    }

    static float[]? Numbers(string text)
    {
        var numbers = new List<float>();
        foreach (var part in text.Split(','))
        {
            if (!float.TryParse(part, CultureInfo.InvariantCulture, out var number))
                return null;

            numbers.Add(number);
        }

        return [.. numbers];
    }
}
