namespace VrelStudios.Ruvar.RemoteStorage;

/// <summary>The log lines of the publisher's storage module. They never name a user.</summary>
static class StorageLog
{
    const string Tag = "[DEZ] ";

    public static void Info(string message) => VrelLog.Log(Tag + message, VrelLog.LogLevel.Minimal);

    public static void Warn(string message) => VrelLog.LogWarning(Tag + message);

    public static void Fail(string message) => VrelLog.LogError(Tag + message);
}
