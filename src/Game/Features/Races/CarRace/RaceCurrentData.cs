namespace Races.LegacyRace.Runtime;

/// <summary>One racer of the car race's standings.</summary>
public sealed class RaceCurrentData
{
    public const int PlayerRacer = 2;

    /// <summary>0 to 4; 2 is the player.</summary>
    public int PlayerId;

    /// <summary>0.2 at the start and 1 at the target; 0.19 for a racer behind the start.</summary>
    public float SliderValue;

    /// <summary>The rank, from 1 on.</summary>
    public int Order;

    /// <summary>The level reached, with the progress to the next one in tenths.</summary>
    public float CurrentTarget;

    public string Name = "";
    public int AvatarId;
    public int FrameId;
    public int BadgeId;
    public int NameStyleId;

    public bool IsPlayer => PlayerId == PlayerRacer;
}
