namespace Quenmarsh.Vellacor.Endless;

/// <summary>Writes plain log lines in development builds.</summary>
public sealed class LogManager : Component
{
    public static LogManager? Instance => The<LogManager>();

    public void DebugLog(string text)
    {
        if (LevelManager.Instance is { BuildType: BuildTypes.DEVELOPMENT })
            Log.Info(text);
    }
}
