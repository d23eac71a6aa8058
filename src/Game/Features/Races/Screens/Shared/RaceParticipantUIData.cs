using Quenmarsh.Vellacor.Endless;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>One racer as the race screens show it.</summary>
public sealed record RaceParticipantUIData
{
    /// <summary>0 for the player; rivals count from 1.</summary>
    public int playerId;

    public string participantId = "";
    public bool isPlayer;

    /// <summary>The score on the vehicle.</summary>
    public float currentTarget;

    public string name = "";
    public int avatarId;
    public int frameId;
    public int badgeId;
    public int nameStyleId;

    /// <summary>Progress towards the goal, from 0 to 1.</summary>
    public float sliderValue;

    /// <summary>The progress that the track shows, usually in whole levels.</summary>
    public float visualSliderValue;

    /// <summary>The rank, from 1.</summary>
    public int order;

    public ProfileIdentitySelection Identity => new(avatarId, frameId, badgeId, nameStyleId);
}
