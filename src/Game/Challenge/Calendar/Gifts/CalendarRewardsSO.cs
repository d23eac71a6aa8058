namespace Quenmarsh.Calendar;

/// <summary>The contents of the four gift boxes.</summary>
public sealed class CalendarRewardsSO
{
    public List<GiftData> Reward1LevelList = [];
    public List<GiftData> Reward2LevelList = [];
    public List<GiftData> Reward3LevelList = [];
    public List<GiftData> Reward4LevelList = [];
}
