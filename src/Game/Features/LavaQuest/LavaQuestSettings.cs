using Quenmarsh.Vellacor.Endless;

namespace LavaQuest;

/// <summary>Holds the lava quest's settings for this run.</summary>
public static class LavaQuestSettingsRegistry
{
    public static LavaQuestSettings_SO GetSettings() => Runtime.Current.Part<LavaQuestSettings_SO>();

    /// <summary>Sets the saved quest's theme after the calendar has changed. A quest that was offered keeps its own.</summary>
    public static void RefreshSavedTheme()
    {
        if (LavaQuestManagerSaveLoad.Instance is { LavaQuestSave: { _lavaQuestState: <= LavaQuestStates.Activated } quest } manager
            && quest._lavaQuestThemeType != LavaQuestThemeProvider.Get())
            manager.Change(static quest => quest._lavaQuestThemeType = LavaQuestThemeProvider.Get());
    }
}

/// <summary>The values that the remote configuration writes, and the tables behind it.</summary>
public sealed class LavaQuestSettings_SO
{
    /// <summary>-1 switches the quest off.</summary>
    public int StartCheckpoint = 15;

    public int MinVudoCountToStart = 9;

    /// <summary>Read on first use.</summary>
    public LavaQuestTables Tables => field ??= DataFolder.Assets.Read<LavaQuestTables>("lava-quest/settings", static tables => tables.FindErrors());
}

/// <summary>What applies where the remote setup says nothing, and how fast the players drop out.</summary>
public sealed class LavaQuestTables
{
    const int DaysPerWeek = 7;

    /// <summary>The shared prize of a day without one.</summary>
    public int RewardVudoAmount;

    public List<int> SequentialStepCounts = [];
    public List<int> SequentialRewardCoins = [];
    public List<LavaQuestDayConfig> DefaultDayConfigs = [];
    public List<LavaQuestVariantDropConfig> VariantDropConfigs = [];

    public IEnumerable<string> FindErrors()
    {
        if (RewardVudoAmount <= 0)
            yield return $"{nameof(RewardVudoAmount)} must be above 0";

        if (DefaultDayConfigs.Select(static day => day.Day).Distinct().Count() != DaysPerWeek)
            yield return $"{nameof(DefaultDayConfigs)} needs one entry for each weekday";

        if (VariantDropConfigs.Exists(static config => config.DropTable.Exists(static entry => entry.MinUserCount < 1 || entry.MaxUserCount <= entry.MinUserCount)))
            yield return $"{nameof(VariantDropConfigs)} has a step without players left";
    }
}

/// <summary>The players left after each step of a quest with this many steps.</summary>
public sealed class LavaQuestVariantDropConfig
{
    public int StepCount;
    public List<LavaQuestStepDropEntry> DropTable = [];
}

/// <summary>The count after the step is drawn from the minimum up to, but without, the maximum.</summary>
public sealed class LavaQuestStepDropEntry
{
    public int StepIndex;
    public int MinUserCount;
    public int MaxUserCount;
}
