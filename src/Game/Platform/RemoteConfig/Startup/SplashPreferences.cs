namespace Quenmarsh.Vellacor.Endless;

/// <summary>Writes the preferences during the splash without holding it up.</summary>
static class SplashPreferences
{
    /// <summary>After a failure the values stay in memory, and the next save writes them.</summary>
    public static async void Save()
    {
        if (!await Runtime.Current.Host.Work(Preferences.PrepareFlush()))
            Log.Warning("The preferences could not be written during the splash");
    }
}
