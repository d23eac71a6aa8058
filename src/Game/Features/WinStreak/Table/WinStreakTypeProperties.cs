namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>One kind of streak as it is played: its duration, length and gifts.</summary>
public sealed class WinStreakTypeProperties
{
    public string Name = "";
    public int WinStreakDurationInMinutes = 720;
    public int LevelCount = 50;
    public List<GiftData> GiftList = [];
}
