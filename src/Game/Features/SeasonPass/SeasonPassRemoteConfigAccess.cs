using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.SeasonPass;

/// <summary>Holds the season pass's settings for this run.</summary>
public static class SeasonPassRemoteConfigAccess
{
    public static SeasonPassRemoteConfig Current => Runtime.Current.Part<SeasonPassRemoteConfig>();
}
