/*
 * Writes coloured lines to the engine's log, optionally tagged by kind. The overloads end in the
 * plain one, which tests IsEnabled itself, so a direct call is filtered too.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The developer log. Silent in release builds once the level scene is loaded.</summary>
public static class CustomLogger
{
    public const string DDALogPrefix = "[DDA] ";
    public const string DDADesignerLogPrefix = "[DDA-DESIGN] ";
    public const string DDATechLogPrefix = "[DDA-TECH] ";

    public enum Color { Red, Green, Blue, Yellow, Cyan }

    public enum LogTyle { DDA, DDA_Designer, DDA_Tech }

    /// <summary>
    /// Without a LevelManager instance the pattern also matches, so logging stays on until one
    /// reports a release build.
    /// </summary>
    public static bool IsEnabled => !Runtime.IsRunning || LevelManager.Instance is not { BuildType: BuildTypes.RELEASE };

    public static void Log(string? message, Color color)
    {
        if (IsEnabled)
            Engine.Log.Info($"<color={color}>{message}</color>");
    }

    /// <summary>
    /// The handler has already tested IsEnabled on construction; when off, Finish gives an empty
    /// string that the plain overload drops.
    /// </summary>
    public static void Log(ref DeveloperLogText message, Color color) => Log(message.Finish(), color);

    /// <summary>
    /// A red "x" of kind DDA_Tech comes out as "[DDA-TECH] x" in cyan; DDA keeps the caller's
    /// colour.
    /// </summary>
    public static void Log(string? message, Color color, LogTyle logType)
    {
        if (IsEnabled)
            Log(GetTaggedMessage(message ?? "", logType), GetEffectiveColor(color, logType));
    }

    public static string GetTaggedMessage(string safeMessage, LogTyle logType) => logType switch
    {
        LogTyle.DDA => DDALogPrefix + safeMessage,
        LogTyle.DDA_Designer => DDADesignerLogPrefix + safeMessage,
        LogTyle.DDA_Tech => DDATechLogPrefix + safeMessage,
        _ => safeMessage,
    };

    public static Color GetEffectiveColor(Color fallbackColor, LogTyle logType) => logType switch
    {
        LogTyle.DDA_Designer => Color.Green,
        LogTyle.DDA_Tech => Color.Cyan,
        _ => fallbackColor,
    };
}
