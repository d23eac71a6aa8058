/// <summary>The lava quest's unlock level, its winners and the quest of each weekday.</summary>
public sealed partial class LavaQuestRemote
{
    public int StartLevel;
    public int MinVudoCountToStart;
    public int MinPlayerWon;
    public int MaxPlayerWon;
    public int FailCooldownMinutes;
    public List<int> SequentialStepCounts = [];
    public List<int> SequentialRewardCoins = [];
    public List<LavaQuestDayConfig> DayConfigs = [];

    public static LavaQuestRemote CreateDefault() => new()
    {
        StartLevel = 15,
        MinVudoCountToStart = 9,
        MinPlayerWon = 8,
        MaxPlayerWon = 16,
        FailCooldownMinutes = 30,
        DayConfigs = LavaQuestDayConfig.CreateClassicWeek("LAVA", "SKY", "SKY", "FOREST", "FOREST", "LAVA", "LAVA"),
    };

    /// <summary>Fills in the values that a served setup left out.</summary>
    public void Normalize()
    {
        MinPlayerWon = MinPlayerWon == 0 ? 8 : MinPlayerWon;
        MaxPlayerWon = MaxPlayerWon == 0 ? 13 : MaxPlayerWon;
        FailCooldownMinutes = FailCooldownMinutes < 1 ? 30 : FailCooldownMinutes;
    }
}
