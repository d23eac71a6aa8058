using Quenmarsh.Vellacor.Endless.DDASystem.DDAControllers;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Chooses the stage whose slot elements a level gets, and places them. The stage changes only when the next level starts.</summary>
public static class InGameElementStage
{
    static bool currentLevelNeedsDDASetup;

    static PlayerData? Player => GlobalVariables.GameData?.Player;

    public static int GetActiveStage() => Player switch
    {
        null => 1,
        { ActiveInGameElementStage: > 0 and var stage } => stage,
        var player => Math.Max(1, player.CheckPointStage),
    };

    /// <summary>Stores the stage if the save has none yet.</summary>
    public static void Initialize()
    {
        if (Player is { ActiveInGameElementStage: < 1 })
            SetCurrentStageAsActive();
    }

    public static void SetCurrentStageAsActive() =>
        GetSetPlayerDataValues.SetActiveInGameElementStage(Math.Max(1, GetSetPlayerDataValues.GetCheckPointStage()));

    /// <summary>A level was won. If the program ends before the next one starts, that one starts when its table is built.</summary>
    public static void MarkNextLevelDue() => Player?.IsNextLevelDue = true;

    /// <summary>Starts a level that is still due. Returns true if the level changed and must be saved.</summary>
    public static bool StartDueLevel()
    {
        if (Player is not { IsNextLevelDue: true })
            return false;

        StartCurrentLevel();
        return true;
    }

    /// <summary>A new level starts: it takes the stage of the checkpoint reached, and that stage's slot elements.</summary>
    public static void StartCurrentLevel()
    {
        CancelPendingDDASetup();
        if (Player is null)
            return;

        Player.IsNextLevelDue = false;
        SetCurrentStageAsActive();
        ApplyToCurrentLevel();
    }

    public static DDAIGEParams? GetDDAInGameElements() => DDAController.ActiveConfig?.IGE;

    public static void MarkCurrentLevelForDDASetup() => currentLevelNeedsDDASetup = true;

    public static void CancelPendingDDASetup() => currentLevelNeedsDDASetup = false;

    /// <summary>Applies the difficulty engine's elements once to a marked level. Stays pending until the engine has a configuration.</summary>
    /// <returns>True if the level changed and must be saved.</returns>
    public static bool ApplyPendingDDASetup(bool applyToCurrentSlots)
    {
        if (!currentLevelNeedsDDASetup || GlobalVariables.RemoteConfigRecord is { DDAVersion: not 0 } && DDAController.ActiveConfig is null)
            return false;

        CancelPendingDDASetup();
        if (GetDDAInGameElements() is not { } dda)
            return false;

        ApplyToCurrentLevel(dda, applyToCurrentSlots);
        return true;
    }

    public static void ApplyToCurrentLevel() => ApplyToCurrentLevel(GetDDAInGameElements(), applyToCurrentSlots: true);

    /// <summary>Clears the level's slot elements and places those of the active stage. Earlier elements take the free slots first.</summary>
    public static void ApplyToCurrentLevel(DDAIGEParams? dda, bool applyToCurrentSlots)
    {
        if (GlobalVariables.CurrentLevelData is not { } level)
            return;

        var stage = GetActiveStage();
        var limits = dda?.PerTypeLimits ?? InGameElementPerTypeLimitResolver.GetActiveLimits();
        var coinShutters = level.GetShutteredVudoInitialState();
        foreach (var record in level.AllRecords())
            ResetRecord(record, coinShutters);

        ShutteredSlotStageController.SyncLevelData(level, stage, dda?.ShutteredSlot, limits, includeCheckpoint: true);
        FrozenSlotStageController.SyncLevelData(level, stage, dda?.FrozenSlot, limits, resetProgress: true);
        GlassBlockerStageController.SyncLevelData(level, stage, dda?.GlassBlocker, limits, resetExistingBlockers: true);
        ColoredSlotStageController.SyncLevelData(level, stage, dda?.ColoredSlot, limits, resetProgress: true);
        RopeSlotStageController.SyncLevelData(level, stage, applyPlacement: true, dda?.RopeSlot, limits, resetProgress: true);
        WoodenSlotStageController.SyncLevelData(level, stage, applyPlacement: true, dda?.WoodenSlot, limits, resetProgress: true);
        ColoredSlotStageController.InitializeColors(level);
        if (applyToCurrentSlots && TableManager.CurrentSlots is { } table)
            ApplyToTable(level, table, coinShutters);
    }

    public static void InitializeCurrentColoredSlots()
    {
        if (GlobalVariables.CurrentLevelData is not { } level)
            return;

        ColoredSlotStageController.InitializeColors(level);
        foreach (var (slot, record) in (TableManager.CurrentSlots?.SlotSystems ?? []).Zip(level.Slots))
            slot.RestoreColoredSlotState(record);
    }

    static void ResetRecord(SlotVirtual record, ShutterState coinShutters)
    {
        record.SetElements(new SlotVirtual());
        record.VudoShutterStates =
            [.. (record.VudoUsageTypes ?? []).Select(type => type == VudoUsageType.ShutteredVudo ? coinShutters : ShutterState.Open)];
    }

    static void ApplyToTable(LevelValuesVirtual level, SlotController table, ShutterState coinShutters)
    {
        foreach (var (slot, record) in table.SlotSystems.Zip(level.Slots).ToList())
        {
            slot.SetElements(record);
            slot.RemoveInvalidVudoOffer();
            if (slot.CurrentActiveSlot is not VudoSlot holder)
                continue;

            holder.GetAllSpesificCoins(VudoUsageType.ShutteredVudo).ForEach(coin => coin.SetShutterState(coinShutters, animate: false));

            // Glass that went with the old level may have covered a hidden coin.
            holder.CheckHiddenCoins();
        }

        table.RefreshMergeableSlots();
    }
}
