namespace Races.LegacyRace.Runtime;

/// <summary>The names and looks of the car race's four opponents, stored as JSON under "RacerOpponentsData".</summary>
public sealed class RacerOpponentSaveData
{
    /// <summary>The number of the race they belong to.</summary>
    public int version;

    public List<RacerOpponentData> opponents = [];
}

public sealed class RacerOpponentData
{
    public string name = "";
    public int avatarId;
    public int frameId;
    public int badgeId;
    public int nameStyleId;
}
