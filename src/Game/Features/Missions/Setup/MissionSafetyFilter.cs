using Quenmarsh.Vellacor.Endless;

namespace MissionCenter.Controllers;

/// <summary>The missions that can always be done, to fill gaps with.</summary>
public static class MissionSafetyFilter
{
    public static readonly string[] BackupMissionTypes =
        [nameof(MissionType.LevelComplete), nameof(MissionType.LevelCompleteFirstTry), nameof(MissionType.GoldEarn), nameof(MissionType.LevelCompleteInARow)];

    /// <summary>Off: the alternatives of the rotations already replace what doesn't run.</summary>
    public static bool IsEnabled { get; set; }

    /// <summary>Replaces missions that can't be done today. Does nothing while it is off.</summary>
    public static void FilterAndSanitizeMissions(List<RotationMissionEntry?>? missions, MissionVariant variant)
    {
        if (!IsEnabled || missions is not { Count: > 0 })
            return;

        var present = missions.Select(static mission => mission?.missionType).OfType<string>().ToHashSet(StringComparer.OrdinalIgnoreCase);
        var targets = new MissionEventSetupData(variant, isActive: true);
        foreach (var mission in missions)
        {
            if (mission?.missionType is not { Length: > 0 } old || BackupMissionTypes.Contains(old)
                || (Enum.TryParse<MissionType>(old, ignoreCase: true, out var type) && MissionOverrideEvaluator.IsMissionTypeActive(type))
                || Array.Find(BackupMissionTypes, backup => !present.Contains(backup)) is not { } next)
                continue;

            CustomLogger.Log($"[MissionSafetyFilter] Replacing inactive mission '{old}' with safe backup '{next}'.", CustomLogger.Color.Cyan);
            present.Remove(old);
            present.Add(next);
            (mission.missionType, mission.targetPoints) = (next, targets.GetDefaultTargetPointsForType(next) ?? []);
        }
    }
}
