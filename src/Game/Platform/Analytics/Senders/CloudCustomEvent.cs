/*
 * Logs a numbered cloud event when a count is a configured milestone, and for two of the names
 * also a plain event whatever the count. SendCustomEventsForCloud takes the milestones from a
 * table that MilestonesOf picks by event name. An exception on the way is caught and reported to
 * the event hub as Error_ES instead of reaching the caller.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Sends running counts to the cloud analytics service, with a numbered event at each milestone.</summary>
public sealed class CloudCustomEvent
{
    Milestones Points => field ??= DataFolder.Assets.Read<Milestones>("analytics/cloud-milestones", static _ => []);

    /// <param name="signedIn">1 or 0; the current state if not given.</param>
    public void SendCustomEventsForCloud(string EventName, int value, int? signedIn = null)
    {
        if (EventManager.Echoes(EventManager.DebugLogTypes.AttributionAndCloudOnly))
            CustomLogger.Log($"SendCustomEventsForCloud====EventName={EventName},{value}", CustomLogger.Color.Yellow);
        // Counts that arrive before the cloud services are ready are dropped, not queued; the
        // debug line above is still written.
        if (!GlobalVariables.CloudServicesInitialized)
            return;

        // The milestone table is first read inside this block, so a failing read is reported like
        // a failing send.
        try
        {
            var parameters = new EventData { ["IsSignedIn"] = signedIn ?? SaveSyncAnalytics.IsSignedIn };
            // With 10 among its points, "level_complete" at 10 logs "level_complete_10" and then
            // "level_complete"; at 11 it logs only the second.
            if (MilestonesOf(EventName).Contains(value))
                ICloudAnalytics.Current.LogEvent($"{EventName}_{value}", parameters);
            if (EventName is "level_complete" or "watch_interstitial")
                ICloudAnalytics.Current.LogEvent(EventName, parameters);
        }
        catch (Exception error)
        {
            EventManager.Instance?.SendWithFixedEvents("Error_ES", new() { ["Message"] = error.ToString(), ["Type"] = "Cloud" });
        }
    }

    List<int> MilestonesOf(string eventName) => eventName switch
    {
        "level_complete" => Points.levelCompletePoints,
        "watch_interstitial" => Points.watchInterstitialPoints,
        "watch_rewarded" => Points.rewardedPoints,
        "Completed_Races" => Points.completedRacePoints,
        "Won_Races" => Points.wonRacePoints,
        "Runnerup_Races" => Points.runnerUpRacesPoints,
        _ => [],
    };

    public sealed class Milestones
    {
        public List<int> levelCompletePoints = [];
        public List<int> watchInterstitialPoints = [];
        public List<int> rewardedPoints = [];
        public List<int> completedRacePoints = [];
        public List<int> wonRacePoints = [];
        public List<int> runnerUpRacesPoints = [];
    }
}
