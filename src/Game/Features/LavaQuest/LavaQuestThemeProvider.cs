using Quenmarsh.Vellacor.Endless;

namespace LavaQuest;

/// <summary>The land in which the quest plays. It changes with the day.</summary>
public static class LavaQuestThemeProvider
{
    /// <summary>An offered or running quest keeps its theme.</summary>
    public static LavaQuestThemeTypes ActiveTheme =>
        LavaQuestManagerSaveLoad.Instance is { LavaQuestSave: { _lavaQuestState: > LavaQuestStates.Activated } quest } ? quest._lavaQuestThemeType : Get();

    public static LavaQuestThemeTypes Today => GetForDay(LavaQuestRemote.CurrentWindowDay.DayOfWeek);

    /// <summary>Today's theme; after a finished quest, that of the next day.</summary>
    public static LavaQuestThemeTypes Get()
    {
        var hasFinished = LavaQuestManagerSaveLoad.Instance is { LavaQuestSave._lavaQuestState: LavaQuestStates.Disabled };
        return GetForDay(LavaQuestRemote.CurrentWindowDay.AddDays(hasFinished ? 1 : 0).DayOfWeek);
    }

    public static LavaQuestThemeTypes GetForDay(DayOfWeek weekday) => ParseTheme(LavaQuestRemote.Live.GetConfigForDay(weekday)?.Theme);

    public static LavaQuestThemeTypes ParseTheme(string? text) =>
        Enum.TryParse<LavaQuestThemeTypes>(text, ignoreCase: true, out var theme) && Enum.IsDefined(theme) ? theme : LavaQuestThemeTypes.LAVA;

    public static Phrase GetLocalizedName(LavaQuestThemeTypes theme) => Texts.Get($"LavaQuest_Title_{theme}");
}

public enum LavaQuestThemeTypes { LAVA, SKY, FOREST }
