namespace Races.LegacyRace.Runtime;

/// <summary>The older single race. It is in no scene yet.</summary>
[StandIn("races")]
public sealed class RaceManager : Component
{
    public static RaceManager? Instance => The<RaceManager>();

    public bool RaceActive => Preferences.GetFlag("Race_Active");

    public int LastOrder => Preferences.GetInt("Race_LastOrder");

    /// <summary>Recreates the race's button after a challenge level.</summary>
    public void InitializeRaceButton() { }
}
