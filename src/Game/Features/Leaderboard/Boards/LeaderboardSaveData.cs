namespace Quenmarsh.Leaderboard;

/// <summary>Everything the leaderboards save. The cloud snapshot reads these fields by name.</summary>
public sealed class LeaderboardSaveData
{
    /// <summary>The level from which this week's points are counted.</summary>
    public int weeklyStartValue;

    /// <summary>The running week; empty before the first one and while a finished week waits for its claim.</summary>
    public string lastWeeklyId = "";
    public string previousWeeklyId = "";
    public long currentWeeklyPoints;
    public bool lastWeeklyRewardClaimed;

    /// <summary>The level at the last check of the contest; 0 if unknown.</summary>
    public int checkedLevel;

    /// <summary>The week that runs while a finished one waits for its claim, and the level from which its points will count.</summary>
    public string nextWeeklyId = "";
    public int nextWeeklyStartValue;

    /// <summary>The final standings, until they are claimed.</summary>
    public List<LeaderboardEntrySaveData> cachedWeeklyBoard = [];
    public long totalLifetimeScore;
    public string lastCountryCode = "";
    public WeeklyCompetitionSaveData weeklyCompetition = new();

    /// <summary>The rivals of the world board. Country boards are drawn from them.</summary>
    public PersistentBoardData globalBoard = new();

    /// <summary>Always empty, but part of the file format.</summary>
    public PersistentBoardData countryBoard = new();
}

public sealed class LeaderboardEntrySaveData
{
    public string playerId = "";
    public string displayName = "";
    public long score;
    public int rank;
    public string countryCode = "";
    public bool isLocalPlayer;
    public int avatarId;
    public int frameId;
    public int badgeId;
    public int textDisplayId;
}

public sealed class BotData
{
    public string id = "";
    public string name = "";
    public string country = "";
    public int assignedBracketIndex;
    public long score;
    public bool isLazyUser;
    public int avatarId = -1;
    public int frameId = -1;
    public int badgeId = -1;
    public int textDisplayId;
}

public sealed class PersistentBoardData
{
    public List<BotData> bots = [];
    public string lastSimulationTime = "";
}

public sealed class WeeklyCompetitionSaveData
{
    public List<BotData> bots = [];
    public float playerMultiplier = 1;
    public int consecutiveFailures;
    public string lastSimulationTime = "";
}
