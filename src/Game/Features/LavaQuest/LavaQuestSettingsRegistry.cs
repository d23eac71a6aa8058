namespace LavaQuest;

/// <summary>Holds the lava quest's settings for this run.</summary>
public static class LavaQuestSettingsRegistry
{
    public static LavaQuestSettings_SO GetSettings() => Runtime.Current.Part<LavaQuestSettings_SO>();

    /// <summary>Sets the saved quest's theme to today's after the calendar has changed.</summary>
    [StandIn("lava quest")]
    public static void RefreshSavedTheme() { }
}

/// <summary>The two values that the remote configuration writes; the fallback days and drop tables come with the quest.</summary>
[StandIn("lava quest")]
public sealed class LavaQuestSettings_SO
{
    /// <summary>-1 switches the quest off.</summary>
    public int StartCheckpoint = 15;

    public int MinVudoCountToStart = 9;
}
