namespace Quenmarsh.Vellacor.Endless;

/// <summary>Answers all questions that depend on the target display mode.</summary>
public static class TargetDisplayModeHelper
{
    const float ObjectivesDelaySeconds = 1.75f;

    static readonly ModeInfo[] modes =
    [
        new(UsesLegacyTargetConfig: true, ObjectiveUIVariant.None, ProgressionBar: true, LevelCompleteExtraDelay: 0),
        new(UsesLegacyTargetConfig: false, ObjectiveUIVariant.None, ProgressionBar: true, LevelCompleteExtraDelay: 0),
        new(UsesLegacyTargetConfig: false, ObjectiveUIVariant.Card, ProgressionBar: false, ObjectivesDelaySeconds),
        new(UsesLegacyTargetConfig: false, ObjectiveUIVariant.Bar, ProgressionBar: false, ObjectivesDelaySeconds),
    ];

    /// <summary>The configured mode; one that doesn't exist counts as the first.</summary>
    public static int CurrentMode => Config is { LevelTargetDisplayMode: var mode } && mode >= 0 && mode < modes.Length ? mode : 0;

    public static bool IsTargetAreaActive => Config is { IsTargetActive: true };

    public static bool ShowVudoTargetBar => Current.UsesLegacyTargetConfig && Config is { IsVudoTargetBarActive: true };

    public static bool ShowVudoTargetBarBackgroundLine => Current.UsesLegacyTargetConfig && IsTargetAreaActive;

    public static bool ShowProgressionBar => Current.ProgressionBar;

    public static ObjectiveUIVariant ObjectiveVariant => Current.ObjectiveVariant;

    public static bool ShowObjectiveUI => ObjectiveVariant != ObjectiveUIVariant.None;

    /// <summary>Seconds that level completion waits for the objective animation.</summary>
    public static float LevelCompleteExtraDelay => Current.LevelCompleteExtraDelay;

    /// <summary>A coin of a new value flies on to its place in the bar.</summary>
    public static bool PlayVudoFlightToVudoTargetBar => ShowVudoTargetBar && ShowVudoTargetBarBackgroundLine;

    static RemoteConfigData? Config => GlobalVariables.RemoteConfigRecord;

    static ModeInfo Current => modes[CurrentMode];

    /// <param name="UsesLegacyTargetConfig">The bar follows its own two switches in the configuration; otherwise it never shows.</param>
    readonly record struct ModeInfo(bool UsesLegacyTargetConfig, ObjectiveUIVariant ObjectiveVariant, bool ProgressionBar, float LevelCompleteExtraDelay);
}

public enum ObjectiveUIVariant { None, Card, Bar }
