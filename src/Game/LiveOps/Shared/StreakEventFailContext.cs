/// <summary>Where the player was when an event's run of wins broke.</summary>
public enum StreakEventFailContext : byte
{
    MainMenu = 0,
    InLevel = 1,
}
