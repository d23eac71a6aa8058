using System.Runtime.CompilerServices;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Keeps failures in reporting away from the game code that caused the report.</summary>
public static class AnalyticsGuard
{
    /// <summary>Runs a report and logs its exception instead of throwing it.</summary>
    public static void Run(Action report, [CallerMemberName] string name = "")
    {
        try
        {
            report();
        }
        catch (Exception error)
        {
            Log.Error($"Analytics failed in {name}", error);
        }
    }
}
