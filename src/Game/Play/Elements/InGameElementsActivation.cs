namespace Quenmarsh.Vellacor.Endless;

/// <summary>Which elements exist at the moment, by the configuration in force.</summary>
public static class InGameElementsActivation
{
    static RemoteConfigData? Config => GlobalVariables.RemoteConfigRecord;

    static InGameElementsSetup? Setup => Config?.InGameElementsSetup;

    public static bool AreNewInGameElementsActive => Config is { IngameElementDeal: true, NewInGameElementsActive: true };

    public static bool IsShutterSlotActive => AreNewInGameElementsActive && Setup is null or { IsShutterSlotActive: true };

    public static bool IsShutterVudoGroupActive => AreNewInGameElementsActive && Setup is null or { IsShutterVudoGroupActive: true };

    public static bool IsFrozenSlotActive => AreNewInGameElementsActive && Setup is null or { IsFrozenSlotActive: true };

    public static bool IsGlassBlockerActive => AreNewInGameElementsActive && Setup is null or { IsGlassBlockerActive: true };

    public static bool IsColoredSlotActive => AreNewInGameElementsActive && Setup is null or { IsColoredSlotActive: true };

    /// <summary>Wood and ropes do not depend on the new-elements switch.</summary>
    public static bool IsWoodenSlotActive => Setup is null or { IsWoodenSlotActive: true };

    /// <inheritdoc cref="IsWoodenSlotActive"/>
    public static bool IsRopeSlotActive => Setup is null or { IsRopeSlotActive: true };

    /// <summary>Maps a shuttered coin to an ordinary one while shuttered groups are off.</summary>
    public static VudoUsageType GetActiveVudoUsageType(VudoUsageType type) =>
        type == VudoUsageType.ShutteredVudo && !IsShutterVudoGroupActive ? VudoUsageType.InGameVudo : type;
}
