namespace Quenmarsh.Vellacor.Endless;

/// <summary>The outcome of a cheat: written to the log and shown at the bottom of the developer panel.</summary>
public static class DeveloperLog
{
    public static string LastLine { get; private set; } = "";

    public static void Clear() => LastLine = "";

    public static void Done(string line) => CustomLogger.Log(LastLine = line, CustomLogger.Color.Green);

    public static void Skipped(string line) => CustomLogger.Log(LastLine = line, CustomLogger.Color.Yellow);

    public static void Failed(string line) => CustomLogger.Log(LastLine = line, CustomLogger.Color.Red);
}
