using Quenmarsh.Vellacor.Endless.Ads;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Records, for the races, when the first level of a session was opened.</summary>
partial class GamePlayUIController
{
    const float RaceSessionDelaySeconds = 3;
    const string RaceSessionKey = "LastSessionIdForRace";
    const string RaceSessionStartKey = "StartSessionTime";

    static void CheckNewSessionForRace()
    {
        if (IsTableChanging || Preferences.GetText(RaceSessionKey) == AdsController.SessionId)
            return;

        Preferences.SetText(RaceSessionKey, AdsController.SessionId);
        Preferences.SetFloat(RaceSessionStartKey, (float)Time.Real);
    }
}
