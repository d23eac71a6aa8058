using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.SeasonPass;

/// <summary>Copies each parsed setup into the season pass's settings.</summary>
public static class SeasonPassRemoteSetupApplier
{
    public static void ApplyRemoteSetup(SeasonPassSetup? setup)
    {
        if (setup is not null)
            SeasonPassRemoteConfigAccess.Current.ApplyFromSeasonPassSetup(setup);
    }
}
