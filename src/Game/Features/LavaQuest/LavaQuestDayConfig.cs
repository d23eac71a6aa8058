/// <summary>The lava quest of one weekday.</summary>
public sealed class LavaQuestDayConfig
{
    /// <summary>0 is Sunday.</summary>
    public int Day;

    /// <summary>"LAVA", "SKY" or "FOREST", in any letter case.</summary>
    public string? Theme;

    /// <summary>The name of a <see cref="LavaQuestMode"/>, in any letter case.</summary>
    public string? Mode;

    public int StepCount;
    public int RewardVudo;
    public List<int> StageStepCounts = [];
    public List<int> StageRewardCoins = [];

    public bool IsStaged => string.Equals(Mode, nameof(LavaQuestMode.Staged), StringComparison.OrdinalIgnoreCase);

    /// <param name="themes">From Sunday on.</param>
    public static List<LavaQuestDayConfig> CreateClassicWeek(params string[] themes) =>
    [
        .. themes.Select(static (theme, day) =>
            new LavaQuestDayConfig { Day = day, Theme = theme, Mode = nameof(LavaQuestMode.Classic), StepCount = 7, RewardVudo = 4000 }),
    ];
}

public enum LavaQuestMode { Classic, Sequential, Staged }
