namespace Player;

/// <summary>What happened in one game.</summary>
sealed class GameRecord
{
    public string Strategy = "";
    public int Seed;
    public List<LevelRecord> Levels = [];
}

/// <summary>What a level took.</summary>
sealed class LevelRecord
{
    public int Level;
    public int HighestCoin;
    public int Moves;
    public int Deals;
    public int Merges;
    public int BoughtSlots;
    public float Seconds;

    /// <summary>How often nothing could be done any more: then he played on for coins, or began anew.</summary>
    public int Locks;

    public bool IsDone;
}
