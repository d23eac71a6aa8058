namespace Player;

/// <summary>What happened in one game.</summary>
sealed class GameRecord
{
    public string Strategy = "";
    public int Seed;
    public List<LevelRecord> Levels = [];
}

/// <summary>Statistics of one level.</summary>
sealed class LevelRecord
{
    const int TightRoom = 10;

    public int Level;
    public int HighestCoin;
    public int Difficulty;

    /// <summary>0 = normal, 1 = hard, 2 = very hard.</summary>
    public int Type;
    public int Moves;
    public int Deals;
    public int Merges;
    public int BoughtSlots;
    public int GoldEarned;
    public int GoldSpent;
    public float Seconds;
    public double SecondsWithoutHeart;
    public int PlayOns;

    /// <summary>Each costs a heart.</summary>
    public int Restarts;

    public int BoostersUsed;

    /// <summary>Boosters in stock at the end.</summary>
    public int Boosters;

    /// <summary>Gold held at the end.</summary>
    public int Gold;

    /// <summary>The fewest free places at any time.</summary>
    public int LeastRoom = int.MaxValue;

    /// <summary>How often the board was stuck, followed by play on or a restart.</summary>
    public int StuckCount;

    /// <summary>The board each time it was stuck, and when the level was abandoned.</summary>
    public List<string> StuckBoards = [];

    /// <summary>The kinds of element on the board, and for how many of the player's actions each was there.</summary>
    public Dictionary<string, int> Elements = [];

    /// <summary>The number of slots of each press of MERGE that merged several at once.</summary>
    public List<int> Combos = [];

    public bool IsDone;

    public bool IsTight => LeastRoom < TightRoom;
}
