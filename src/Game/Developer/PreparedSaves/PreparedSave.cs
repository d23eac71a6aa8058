using System.Collections.Immutable;
using System.Globalization;
using LiveOpCalendar;

namespace Composition;

/// <summary>
/// A player to start tests, the gallery or the window with: <c>new PreparedSave(45, "Monday 02:05", Gold: 5000)</c>.
/// The player has finished the tutorial, and from level 2 on starts on the home page.
/// </summary>
/// <param name="Time">A weekday and time in the week of 7 December 2026, when the live calendar runs, or a date such as "2026-12-26T10:00".</param>
/// <param name="Gold">Null keeps the starting amount.</param>
public sealed record PreparedSave(int Level = 1, string? Time = null, int? Gold = null)
{
    const string StagedUnlockKey = "LiveOpsStagedUnlockSetup";

    static readonly DateTime firstMonday = new(2026, 12, 7);

    /// <summary>A fresh installation, tutorial included.</summary>
    public static PreparedSave NewPlayer => new() { SkipsTutorial = false, SkipsSpinOffer = false, SkipsLoginReward = false, SkipsEventOffers = false };

    /// <summary>Keeps the spin wheel from opening by itself.</summary>
    public bool SkipsSpinOffer { get; init; } = true;

    /// <summary>Keeps the login reward's boxes from opening by themselves.</summary>
    public bool SkipsLoginReward { get; init; } = true;

    /// <summary>Keeps the timed events from offering themselves.</summary>
    public bool SkipsEventOffers { get; init; } = true;

    /// <summary>The events that offer themselves in spite of <see cref="SkipsEventOffers"/>.</summary>
    public ImmutableList<LiveOpKey> OfferedEvents { get; init; } = [];

    public bool SkipsTutorial { get; init; } = true;

    /// <summary>The tutorial that a level 1 player has finished. After the second one, most of the page stays hidden in level 1.</summary>
    public int FirstLevelTutorial { get; init; } = 1;

    /// <summary>Starts on the board instead of the home page.</summary>
    public bool InLevel { get; init; }

    /// <summary>Configuration values by key, served in place of the files in <c>assets/config/live</c>.</summary>
    public ImmutableDictionary<string, string> Config { get; init; } = [];

    /// <param name="value">A string is served as it stands, like a file's content; anything else as JSON.</param>
    public PreparedSave Serve(string key, object value) => this with { Config = Config.SetItem(key, value as string ?? Json.Write(value)) };

    /// <summary>A copy of the game definition that starts with this player.</summary>
    public GameDefinition ApplyTo(GameDefinition game) =>
        game with { Scenes = [.. game.Scenes.Select(recipe => recipe with { Build = scene => Build(scene, recipe) })] };

    /// <summary>Runs a game without a window, with this player and at this time.</summary>
    public HeadlessGame Start(GameDefinition game, HeadlessHost? host = null)
    {
        host ??= new HeadlessHost();
        if (Time is not null)
            host.Utc = TimeZoneInfo.ConvertTimeToUtc(ParseTime(Time) ?? throw new FormatException($"'{Time}' is not a time."), host.Zone);

        return new HeadlessGame(ApplyTo(game), host);
    }

    /// <summary>Parses the forms of <see cref="Time"/> to a local time; null if the text is neither.</summary>
    public static DateTime? ParseTime(string text)
    {
        var culture = CultureInfo.InvariantCulture;
        if (DateTime.TryParseExact(text, ["yyyy-MM-ddTHH:mm", "yyyy-MM-ddTHH:mm:ss"], culture, DateTimeStyles.None, out var date))
            return date;

        return text.Split(' ') is [var day, var clock]
            && Enum.TryParse<DayOfWeek>(day, ignoreCase: true, out var weekday) && TimeOnly.TryParse(clock, culture, out var time)
            ? firstMonday.AddDays((weekday - DayOfWeek.Monday + 7) % 7) + time.ToTimeSpan()
            : null;
    }

    Dictionary<string, string> ServedValues()
    {
        var values = Config.ToDictionary();

        // A player who got here level by level has met every feature, so none of them waits in the staged unlock queue.
        if (Level > 1)
            values.TryAdd(StagedUnlockKey, """{ "enabled": false }""");

        // A served tutorial variant replaces the saved one.
        if (Level == 1 && SkipsTutorial)
            values.TryAdd("TutorialVariant", $"{FirstLevelTutorial}");
        return values;
    }

    void Build(Scene scene, SceneRecipe recipe)
    {
        ConfigOverrides.Values = ServedValues();
        recipe.Build(scene);
        scene.Add<PreparedSaveLoader>(loader => loader.Prepared = this);
    }
}
