namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Describes a level for analytics as a number of coins of one value: the next real checkpoint, or the table's last target if that
/// comes first.
/// </summary>
public static class MissionVudoProgress
{
    const int MergeRequiredVudoCount = SlotPlan.Places;
    const int CompletedProgressionPct = 100;

    /// <summary>Tolerance for rounding errors when truncating to a whole percent.</summary>
    const float ProgressionPctEpsilon = 0.001f;

    /// <summary>The last mission queried, kept so that it is still known after its level ends.</summary>
    static (int RealStage, int VudoNumber, int RequiredCount)? cached;

    static LevelValuesVirtual? Level => GlobalVariables.CurrentLevelData;

    public static bool TryGetCurrent(out int vudoNumber, out int requiredCount)
    {
        (vudoNumber, requiredCount) = (0, 0);
        if (LevelUpPointsController.Instance?.GetRealLevelUpPoint(GetSetPlayerDataValues.GetLastReachedCheckPointRealStageIndex()) is not { } point)
            return false;

        (vudoNumber, requiredCount) = (point.VudoNumber, point.PointNumber);
        if (TryGetTableTransitionGate(out var gate, out var gateCount) && gate < vudoNumber)
            (vudoNumber, requiredCount) = (gate, gateCount);

        CacheCurrent(vudoNumber, requiredCount);
        return true;
    }

    /// <summary>The table's last target, once it is the one to reach.</summary>
    public static bool TryGetTableTransitionGate(out int vudoNumber, out int requiredCount)
    {
        (vudoNumber, requiredCount) = (0, 0);
        if (TargetController.Instance?.GetAttachedTargetSystem() is not { targets: { Count: > 0 } targets }
            || Level?.CurrentTargetIndex != targets.Count - 1 || targets[^1] is not { isTargetReached: false } last)
            return false;

        (vudoNumber, requiredCount) = (last.targetNumberValue, Math.Max(1, last.requiredItemCountForTargetReach));
        return vudoNumber > 0;
    }

    public static void CacheCurrent(int vudoNumber, int requiredCount) =>
        cached = (GetSetPlayerDataValues.GetCheckPointRealStage(), vudoNumber, requiredCount);

    /// <summary>The mission of a level that has just ended.</summary>
    public static bool TryGetCompleted(int completedRealStage, out int vudoNumber, out int requiredCount)
    {
        if (cached is { } last && last.RealStage == completedRealStage)
        {
            (vudoNumber, requiredCount) = (last.VudoNumber, last.RequiredCount);
            return true;
        }

        var point = LevelUpPointsController.Instance?.GetRealLevelUpPoint(GetSetPlayerDataValues.GetLastReachedCheckPointRealStageIndex() - 1);
        (vudoNumber, requiredCount) = (point?.VudoNumber ?? 0, point?.PointNumber ?? 0);
        return point is not null;
    }

    public static MissionTargetSnapshot CaptureForProgression(int completedRealStage) => Capture(completedRealStage, includeIsNMM: false);

    public static MissionTargetSnapshot CaptureForLevelStart() =>
        Capture(0, includeIsNMM: false) is { IsValid: true } mission ? mission with { ProgressionPct = 0 } : default;

    /// <summary>A snapshot for an action in a level; invalid outside of one.</summary>
    public static MissionTargetSnapshot CaptureForAction() => IsInMainLevel() ? Capture(0, includeIsNMM: true) : default;

    public static bool IsInMainLevel() =>
        GameStateManager.Instance?.GetCurrentGameState() is GameStates.PLAYING or GameStates.TUTORIAL or GameStates.LEVEL_FAIL;

    /// <summary>Returns an invalid snapshot on error, so that analytics never stops the game.</summary>
    /// <param name="completedRealStage">The level that has ended; 0 for the one in play.</param>
    public static MissionTargetSnapshot Capture(int completedRealStage, bool includeIsNMM)
    {
        try
        {
            return Resolve(completedRealStage, includeIsNMM);
        }
        catch (Exception error)
        {
            Log.Error($"Error in MissionVudoProgress Capture: {error.Message}");
            return default;
        }
    }

    /// <inheritdoc cref="Capture"/>
    public static MissionTargetSnapshot Resolve(int completedRealStage, bool includeIsNMM)
    {
        var isCurrent = completedRealStage < 1;
        var isKnown = isCurrent
            ? TryGetCurrent(out var vudoNumber, out var target)
            : TryGetCompleted(completedRealStage, out vudoNumber, out target);
        if (!isKnown || target <= 0)
            return default;

        // One coin is made of a full slot of the value below.
        if (target == 1 && vudoNumber > 1)
            (vudoNumber, target) = (vudoNumber - 1, MergeRequiredVudoCount);

        return new MissionTargetSnapshot(
            target,
            isCurrent ? Math.Clamp(CountCoins(vudoNumber), 0, target) : target,
            vudoNumber > 1 ? CountCoins(vudoNumber - 1) : null,
            isCurrent ? (int)(Math.Clamp(GetSetPlayerDataValues.GetProgressInCPReal(), 0, CompletedProgressionPct) + ProgressionPctEpsilon) : CompletedProgressionPct,
            includeIsNMM ? IsNoMoreMovesPanelOpened() : null,
            isCurrent ? GetSetPlayerDataValues.GetCheckPointRealStage() : completedRealStage,
            GetSetPlayerDataValues.GetAttemptId(LevelAttemptTypes.level_up));
    }

    public static int CountCoins(int vudoNumber) =>
        BoardVudoCounter.TryGetBoardVudoCount(vudoNumber, out var count) ? count : CountLevelDataCoins(vudoNumber);

    /// <summary>Counts from the save, for when there is no board.</summary>
    public static int CountLevelDataCoins(int vudoNumber) =>
        Level is null ? 0 : CanonicalCheckpointProgress.CountSaved(GamePlayManager.SavedSlots, vudoNumber);

    /// <summary>Adds the mission fields of the game's own events.</summary>
    public static void AppendMissionFields(IDictionary<string, object>? payload, MissionTargetSnapshot mission)
    {
        if (payload is null || !mission.IsValid)
            return;

        payload["MissionVudoTarget"] = mission.VudoTarget;
        payload["MissionVudoValue"] = mission.VudoValue;
    }

    /// <summary>Adds the mission group of the publisher's events.</summary>
    public static void AppendVrelGroup(IDictionary<string, object>? payload, MissionTargetSnapshot mission)
    {
        if (payload is null || !mission.IsValid)
            return;

        var group = new Dictionary<string, object>
        {
            ["mission_vudo_target"] = mission.VudoTarget,
            ["mission_vudo_value"] = mission.VudoValue,
            ["mission_progression_pct"] = mission.ProgressionPct,
        };
        if (mission.SubVudoValue is { } subVudoValue)
            group["mission_sub_vudo_value"] = subVudoValue;

        if (mission.IsNMM is { } isNMM)
            group["is_nmm"] = isNMM ? 1 : 0;

        if (!payload.ContainsKey("mission_data"))
            (group["mission_id"], group["mission_attempt"]) = (mission.MissionId, mission.MissionAttempt);

        payload["mission_target"] = group;
    }

    static bool IsNoMoreMovesPanelOpened() => NoMoreMovesController.noMoreMovesPanelOpened;
}
