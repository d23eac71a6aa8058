namespace Quenmarsh.Vellacor.Endless;

/// <summary>Chooses the language; for now the game is always in English.</summary>
[StandIn("localisation")]
public sealed class LocalizationManager : Component
{
    public static LocalizationManager? Instance => The<LocalizationManager>();

    /// <summary>Called by the splash after each pass over the configuration.</summary>
    public void RefreshFromRemoteConfig() { }
}
