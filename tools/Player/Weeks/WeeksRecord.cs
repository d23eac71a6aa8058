namespace Player;

/// <summary>What happened in one run of several days.</summary>
sealed class WeeksRecord
{
    public Dictionary<string, (int Day, int Level)> Met { get; } = [];

    /// <summary>The level at the end of each day.</summary>
    public List<int> Levels { get; } = [];

    /// <summary>Each change of gold, with the screen that caused it.</summary>
    public List<(int Level, string Source, int Amount)> Gold { get; } = [];

    /// <summary>The level of each board that needed a play-on, a booster or a restart.</summary>
    public List<int> StuckLevels { get; } = [];

    public Dictionary<int, double> SecondsByLevel { get; } = [];

    public int DaysOutOfHearts { get; set; }

    public int Faults { get; set; }
}
