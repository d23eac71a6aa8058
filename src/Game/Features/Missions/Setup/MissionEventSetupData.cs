using Quenmarsh.Vellacor.Endless;

namespace MissionCenter.Controllers;

/// <summary>The missions and chests of one kind of mission event.</summary>
public sealed class MissionEventSetupData
{
    public bool IsActive;
    public int UnlockLevel;
    public int HideBeforeEndHours;
    public List<MissionRotation>? Rotations;

    /// <summary>Pursuit only: the points at which each chest opens.</summary>
    public List<int>? ChestThresholds;

    /// <summary>Pursuit only: per stage, the points that each mission gives.</summary>
    public List<StageProgressAmount>? StageProgressPoints;

    public MissionEventSetupData() { }

    public MissionEventSetupData(MissionVariant variant, bool isActive, bool? forceOptimized = null)
    {
        var name = (variant == MissionVariant.Center ? "center" : "pursuit") + (forceOptimized == true ? "" : "-legacy");
        var table = BuiltInSetups.Read<MissionEventSetupData>($"missions/{name}");
        (IsActive, UnlockLevel, HideBeforeEndHours) = (isActive, table.UnlockLevel, table.HideBeforeEndHours);
        (Rotations, ChestThresholds, StageProgressPoints) = (table.Rotations, table.ChestThresholds, table.StageProgressPoints);
    }

    public static MissionEventSetupData CreateRemoteConfigDefaultCenter() => new(MissionVariant.Center, isActive: true, forceOptimized: true);

    public static MissionEventSetupData CreateRemoteConfigDefaultPursuit() => new(MissionVariant.Pursuit, isActive: true, forceOptimized: true);

    /// <summary>A copy of the first stage targets that a rotation, or one of its overrides, gives the mission type.</summary>
    public List<int>? GetDefaultTargetPointsForType(string missionTypeStr) => Rotations?
        .SelectMany(static rotation => rotation.overrides.Select(static option => option.overrideMissions).Prepend(rotation.missions))
        .Select(missions => missions.Find(mission => string.Equals(mission.missionType, missionTypeStr, StringComparison.OrdinalIgnoreCase)))
        .FirstOrDefault(static mission => mission?.targetPoints is { Count: > 0 })
        ?.targetPoints.ToList();
}

public enum MissionVariant { None, Center, Pursuit }
