/*
 * Holds the arguments of the mission and power-up events; type, name and ID together identify a
 * mission, so they must be the same in its start and its later events for the time in level to be
 * found.
 */
namespace VrelStudios;

/// <summary>Identifies a level or live-ops mission in an event.</summary>
public class MissionEventArgs
{
    public string? MissionType = "Normal";
    public string? MissionName = "Level";
    public int MissionID;
    /// <summary>
    /// Null makes the sender ask the MissionAttemptRequested handlers.
    /// </summary>
    public int? MissionAttempt;
    public double? UserScore;
    public bool IncrementCounter;
    public bool? IsGamePlay;
}

public sealed class MissionCompletedEventArgs : MissionEventArgs
{
    public Reward? Reward;
}

public sealed class MissionFailedEventArgs : MissionEventArgs
{
    public string? FailReason;
}

public sealed class MissionStepEventArgs : MissionEventArgs
{
    public Reward? Reward;
    public string? StepName;
}

public sealed class PowerUpUsedEventArgs
{
    public string? MissionID;
    public string? MissionType;
    public int MissionAttempt;
    public string? PowerUpName;
    public string? MissionName;
}

/// <summary>
/// The member's name becomes the event's Name, by which events are counted, so renaming one changes
/// what is sent.
/// </summary>
public enum MissionEventType { Undefined, Start, Completed, Failed, Step, Restart, Abandoned }
