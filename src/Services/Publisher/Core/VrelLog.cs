namespace VrelStudios;

/// <summary>The publisher SDK's log. The core settings decide which levels are written.</summary>
public static class VrelLog
{
    public enum LogLevel { None, Minimal, Verbose }

    public static void Log(string message, LogLevel level = LogLevel.Verbose) => Write(Engine.Log.Info, message, level);

    public static void LogWarning(string message, LogLevel level = LogLevel.Minimal) => Write(Engine.Log.Warning, message, level);

    public static void LogError(string message, LogLevel level = LogLevel.Minimal) => Write(Engine.Log.Error, message, level);

    public static bool IsEnabled(LogLevel level) => VrelSettingsService.GetSettings<VrelCoreSettings>().LogLevel switch
    {
        LogLevel.Verbose => true,
        LogLevel.Minimal => level == LogLevel.Minimal,
        _ => false,
    };

    /// <summary>Runs the action and logs its exception instead of passing it on.</summary>
    internal static void Guard(Action? action, string failure)
    {
        try
        {
            action?.Invoke();
        }
        catch (Exception error)
        {
            LogError($"{failure}: {error}");
        }
    }

    static void Write(Action<string> write, string message, LogLevel level)
    {
        if (IsEnabled(level))
            write(message);
    }
}
