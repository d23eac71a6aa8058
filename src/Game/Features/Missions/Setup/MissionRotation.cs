namespace MissionCenter.Controllers;

/// <summary>The missions and chests of one event.</summary>
public sealed class MissionRotation
{
    public List<RotationMissionEntry> missions = [];

    /// <summary>Alternatives to the missions, in priority order.</summary>
    public List<RotationOverrideOption> overrides = [];

    public List<ChestWrapper> chests = [];
}

public sealed class RotationMissionEntry
{
    public string? missionType;

    /// <summary>The target of each stage.</summary>
    public List<int> targetPoints = [];
}

public sealed class RotationOverrideOption
{
    public List<RotationMissionEntry> overrideMissions = [];
    public List<string> overrideConditions = [];
}

public sealed class ChestWrapper
{
    public List<ChestReward>? rewards;
}

public sealed class StageProgressAmount
{
    /// <summary>One entry per mission position.</summary>
    public List<int>? amount;
}
