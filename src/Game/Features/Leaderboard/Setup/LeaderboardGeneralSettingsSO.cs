namespace Quenmarsh.Leaderboard;

/// <summary>When the leaderboards open, and the ids of the world and country boards.</summary>
public sealed class LeaderboardGeneralSettingsSO
{
    public int UnlockLevel = 10;
    public bool GlobalEnabled = true;
    public string GlobalLeaderboardId = "global";
    public bool CountryEnabled = true;
    public string CountryLeaderboardIdPrefix = "country_";
}
