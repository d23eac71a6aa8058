using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>What one game earned and spent.</summary>
sealed class EconomyRecord
{
    public string Strategy = "";
    public int Seed;
    public int LevelsPerDay;
    public int Days;
    public int Faults;
    public List<EconomyLevel> Levels = [];
    public List<EconomyChange> Changes = [];
}

/// <summary>One level, with what the player held at its end.</summary>
sealed class EconomyLevel
{
    public int Level;
    public double Seconds;

    /// <summary>The part of the time in which hearts were endless.</summary>
    public double EndlessSeconds;

    /// <summary>Each costs a heart, unless they are endless.</summary>
    public int Restarts;

    public int HeartWaits;
    public int Gold;
    public int Boosters;

    /// <summary>Those of them that help on a stuck board.</summary>
    public int RescueBoosters;
}

/// <summary>Something earned, or spent if the amount is negative.</summary>
sealed class EconomyChange
{
    public int Level;
    public ItemName Item;
    public int Amount;
    public string Source = "";
}
