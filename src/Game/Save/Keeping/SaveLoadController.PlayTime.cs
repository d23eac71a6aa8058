/*
 * Keeps the total play time in the preferences: a stored start mark is compared with the clock at
 * each flush, and then moved to now.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Total play time.</summary>
partial class SaveLoadController
{
    internal const string TotalPlaySecondsKey = "TotalPlaySeconds";
    const string PlaySessionStartRealtimeKey = "PlaySessionStartRealtime";

    /// <summary>Adds the time since the last call to the total.</summary>
    public void FlushCurrentSessionPlaytime()
    {
        var start = Preferences.GetFloat(PlaySessionStartRealtimeKey, -1);
        // A missing mark reads as -1 and adds nothing. Neither does a mark ahead of the clock: 20
        // - 500 is negative.
        var played = (float)Time.Real - start;
        if (start >= 0 && played > 0)
            Preferences.SetFloat(TotalPlaySecondsKey, played + Math.Max(Preferences.GetFloat(TotalPlaySecondsKey), 0));

        SetPlaySessionStartRealtime();
    }

    /// <summary>
    /// Called alone on resume, so that the time spent paused isn't counted.
    /// </summary>
    public void SetPlaySessionStartRealtime()
    {
        Preferences.SetFloat(PlaySessionStartRealtimeKey, (float)Time.Real);
        Preferences.FlushSoon();
    }
}
