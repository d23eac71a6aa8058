namespace Engine;

/// <summary>The program's log.</summary>
public static class Log
{
    /// <summary>Raised for every line; the host writes them to standard output and the log file.</summary>
    [field: KeepOnRestart]
    public static event Action<LogLine>? Written;

    public static void Info(string text) => Write(LogLevel.Info, text);

    public static void Warning(string text) => Write(LogLevel.Warning, text);

    public static void Error(string text) => Write(LogLevel.Error, text);

    public static void Error(string text, Exception error) => Written?.Invoke(new LogLine(LogLevel.Error, $"{text}: {error}", IsException: true));

    static void Write(LogLevel level, string text) => Written?.Invoke(new LogLine(level, text));
}

public enum LogLevel { Info, Warning, Error }

public readonly record struct LogLine(LogLevel Level, string Text, bool IsException = false);
