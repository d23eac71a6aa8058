namespace Races.RaceCommon.Scripts.Core;

/// <summary>The names and looks of a run's bots, stored as JSON.</summary>
public sealed class RacerOpponentSaveData
{
    /// <summary>The number of the race they belong to.</summary>
    public int version;

    public List<RacerOpponentData> opponents = [];

    /// <summary>The rival with this id, else the one at the index, else null.</summary>
    public RacerOpponentData? FindOpponent(string participantId, int fallbackIndex) =>
        opponents.Find(rival => rival.participantId == participantId) ?? opponents.ElementAtOrDefault(fallbackIndex);
}

public sealed class RacerOpponentData
{
    public string participantId = "";
    public string name = "";
    public int avatarId;
    public int frameId;

    /// <summary>-1 for none.</summary>
    public int badgeId;

    public int nameStyleId;
}
