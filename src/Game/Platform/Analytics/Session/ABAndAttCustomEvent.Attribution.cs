/*
 * Asks the attribution service for the install's attribution, retrying a limited number of times.
 * SendAttribution starts RequestAttribution as a sequence; once a result arrives, AttributionEvent
 * has StoreAttribution save each value in the player data and then sends one event with the
 * outcome.
 */
using Quenmarsh.Vellacor.Growth;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Fetches the install's attribution, stores it in the player data and reports it.</summary>
partial class ABAndAttCustomEvent
{
    const string AttributionEventName = "Attribution_ES";
    /// <summary>
    /// Counts retries, not requests: with a count starting at 0, five failures each send a Retry
    /// event, and a sixth failed request ends the sequence.
    /// </summary>
    const int AttributionTryLimit = 5;
    const float AttributionRetrySeconds = 5;

    /// <summary>
    /// Belongs to the component and is never reset, so a sequence started after the retries ran out
    /// makes a single request.
    /// </summary>
    int attributionTryCount;

    /// <summary>
    /// Throws while there is no game data; its uses are all inside Store, which turns that into an
    /// error marker.
    /// </summary>
    static PlayerData Player => GlobalVariables.GameData.Player;

    public void SendAttribution() => StartSequence(RequestAttribution());

    IEnumerator<Wait> RequestAttribution()
    {
        while (true)
        {
            var date = Today;
            var request = IAttribution.Current.GetAttribution();
            yield return request;
            // A failed or cancelled request and a null result all count as no attribution.
            if (request is { IsCompletedSuccessfully: true, Result: { } attribution })
            {
                AttributionEvent(date, attribution);
                yield break;
            }

            Log.Info("Attribution bilgisi alinamadi.");
            if (attributionTryCount >= AttributionTryLimit)
                yield break;

            attributionTryCount++;
            EventManager.Instance?.SendCustomEvent(
                AttributionEventName, new() { ["Status"] = "Retry", ["Network"] = "Null", ["ExceptionMessage"] = "Adjust.getAttribution is Null" });
            yield return AttributionRetrySeconds;
        }
    }

    static void AttributionEvent(string formattedTime, AttributionData attribution)
    {
        // An install referrer overrides the reported network, so the event and the player data
        // both say "Facebook".
        var network = string.IsNullOrEmpty(attribution.InstallReferrer) ? attribution.Network : "Facebook";
        EventData data;
        try
        {
            data = StoreAttribution(attribution, network);
            data["Status"] = "Success";
            data["ExceptionMessage"] = "";
            data["EventDate"] = formattedTime;
            WhoAmIController.AppendCachedData(data);
        }
        catch (Exception error)
        {
            // Replaces the whole set, so values gathered before the failure aren't sent. The
            // network keeps a trace of itself, as in "Facebook_error".
            data = new() { ["Status"] = "Error", ["ExceptionMessage"] = error.ToString(), ["EventDate"] = formattedTime, ["Network"] = $"{network}_error" };
            CustomLogger.Log("Attribution Event Exception!", CustomLogger.Color.Red);
        }

        EventManager.Instance?.SendCustomEvent(AttributionEventName, data, sendVrel: true);
    }

    /// <returns>The stored values as event parameters, with an error marker for each that failed.</returns>
    static EventData StoreAttribution(AttributionData attribution, string? network)
    {
        var data = new EventData();
        // The event is raised before the campaign is stored, so if raising throws, the campaign
        // isn't saved and its marker is sent.
        Store("Campaign", "Campaign_Error", () =>
        {
            EventTypes.AttributionCampaignReaded.Raise(attribution);
            return Player.Campaign = attribution.Campaign;
        });
        Store("AdGroup", "AdGroup_Error", () => Player.Adgroup = attribution.Adgroup);
        Store("TrackerToken", "TrackerToken_Error", () =>
        {
            Preferences.SetText("AdjustTrackerToken", attribution.TrackerToken);
            return Player.TrackerToken = attribution.TrackerToken;
        });
        Store("CostAmount", "CostAmount_Error", () => Player.CostAmount = attribution.CostAmount);
        // The markers are sent as data, so their exact spelling is what reports have to match.
        Store("CostCurrency", "CostCurreny_Error", () => Player.CostCurrency = attribution.CostCurrency);
        Store("CostType", "CostType_Error", () => Player.CostType = attribution.CostType);
        Store("Creative", "Creative_Error", () => Player.Creative = attribution.Creative);
        Store("Network", "Network_Error", () => Player.Network = network);
        Store("TrackerName", "TrackName_Error", () => Player.TrackerName = attribution.TrackerName);
        return data;

        void Store(string key, string errorMarker, Func<object?> store)
        {
            // Each value has its own try, so one that fails doesn't stop those after it.
            try
            {
                data[key] = store();
            }
            catch (Exception)
            {
                data[key] = errorMarker;
                CustomLogger.Log($"Attribution - {key} Exception!", CustomLogger.Color.Red);
            }
        }
    }
}
