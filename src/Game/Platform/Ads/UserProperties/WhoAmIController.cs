/*
 * Fetches device, location and attribution data when the component starts, retrying until a
 * location is there, then caches and reports it once. Other code reads the result through the
 * static Append methods, which add nothing while it is missing. The payer flag has its own path:
 * Fetch keeps asking in the background until AcceptPayerAnswer has settled it. The component
 * survives scene changes, so the cache and the running sequence last beyond the scene that created
 * it.
 */
using Quenmarsh.Vellacor.Endless.Ads;
using VrelStudios;

namespace Quenmarsh.Vellacor.Growth;

/// <summary>Asks the publisher SDK once per run about the device, its location and attribution, and whether the player is a payer.</summary>
public sealed class WhoAmIController : Component
{
    const float FetchDelaySeconds = 1;
    const float IsPayerRetryDelaySeconds = 30;

    /// <summary>"Not a payer" counts only once it has been answered this often.</summary>
    const int IsPayerFalseConfirmationCount = 2;

    EventData? cachedFields;
    /// <summary>
    /// Null until an answer is settled, which is also what keeps the loop in Fetch running.
    /// </summary>
    bool? cachedIsPayer;
    int isPayerFalseResultCount;

    public static WhoAmIController? Instance => The<WhoAmIController>();

    /// <summary>Adds the cached fields and the payer flag; nothing before the data has arrived.</summary>
    public static void AppendCachedData(EventData payload)
    {
        if (Instance?.cachedFields is not { } fields)
            return;

        // Blank fields are skipped so they can't wipe a value in the payload; the others replace
        // what is there. The payer flag below, by contrast, gives way to an existing one.
        foreach (var (key, value) in fields.Where(static field => !string.IsNullOrWhiteSpace(field.Value as string)))
            payload[key] = value;

        TryAppendCachedIsPayer(payload);
    }

    public static void TryAppendCachedIsPayer(EventData payload)
    {
        if (Instance?.cachedIsPayer is { } isPayer)
            payload.TryAdd("IsTDSPayer", isPayer);
    }

    protected override void WhenCreated() => Object.Survive();

    protected override void WhenStarted() => StartSequence(Fetch());

    IEnumerator<Wait> Fetch()
    {
        WhoAmIData? data;
        while (true)
        {
            // The delay comes first, so the initial request is made a second after the start and
            // each retry waits as long again.
            yield return FetchDelaySeconds;
            var request = WhoAmIService.GetDataAsync(useCachedResults: true);
            yield return request;
            if ((data = request.Result) is { LocationInfo: not null })
                break;

            AdsLog.Warning("WhoAmI data is not ready yet. Retrying WhoAmI_ES.");
        }

        // Without an advertising id the payer question is left to the background loop, so that the
        // report isn't held up.
        if (!string.IsNullOrWhiteSpace(data.AttributionInfo?.AdId))
        {
            var question = WhoAmISharedService.IsPayer();
            yield return question;
            AcceptPayerAnswer(question.Result, "");
        }

        // Cached and reported before the payer loop, which may take several rounds; until it ends,
        // events carry these fields without IsTDSPayer.
        Cache(data);
        Report(data);
        while (cachedIsPayer is null)
        {
            yield return IsPayerRetryDelaySeconds;
            var attempt = AskPayerInBackground();
            yield return attempt;
            // A null result leaves the count of "not a payer" answers as it was, and the loop
            // waits another 30 seconds.
            if (attempt.Result is { } isPayer)
                AcceptPayerAnswer(isPayer, " in background");
        }
    }

    /// <summary>Null while the advertising id is unknown.</summary>
    static async Task<bool?> AskPayerInBackground()
    {
        string? adId = null;
        try
        {
            await WhoAmIService.GetAttributionInfoAsync();
            adId = (await WhoAmIService.GetDataAsync()).AttributionInfo?.AdId;
        }
        catch (Exception error)
        {
            // A failure leaves adId null, so the method returns null and Fetch asks again later.
            AdsLog.Warning("WhoAmI AttributionInfo is not available yet for IsPayer: " + error.Message);
        }

        if (!string.IsNullOrWhiteSpace(adId))
            return await WhoAmISharedService.IsPayer();

        AdsLog.Warning("WhoAmI IsPayer prerequisites are not ready yet. Retrying fetch.");
        return null;
    }

    void AcceptPayerAnswer(bool isPayer, string where)
    {
        // True is accepted at once. A first false only raises the count to 1; a second raises it
        // to 2 and is cached. Answers from the first question and the background share the count.
        if (isPayer || ++isPayerFalseResultCount >= IsPayerFalseConfirmationCount)
        {
            cachedIsPayer = isPayer;
            AdsLog.Success($"WhoAmI IsPayer fetched{where}: {isPayer}");
        }
        else
        {
            AdsLog.Warning($"WhoAmI IsPayer returned false{where}. Waiting for confirmation before caching.");
        }
    }

    void Cache(WhoAmIData data) => cachedFields = new()
    {
        ["WhoAmIDeviceID"] = data.DeviceId ?? "",
        ["WhoAmICountryName"] = data.LocationInfo?.countryName ?? "",
        ["WhoAmIRegionName"] = data.LocationInfo?.regionName ?? "",
        ["WhoAmIAdID"] = data.AttributionInfo?.AdId ?? "",
        ["WhoAmICampaign"] = data.AttributionInfo?.AttributionInfo?.Campaign ?? "",
        ["WhoAmINetwork"] = data.AttributionInfo?.AttributionInfo?.Network ?? "",
    };

    static void Report(WhoAmIData data)
    {
        var payload = AdsReports.WithFixedFields([]);
        payload["DeviceID"] = data.DeviceId ?? "";
        payload["CountryName"] = data.LocationInfo?.countryName ?? "";
        payload["RegionName"] = data.LocationInfo?.regionName ?? "";
        // AdID, Campaign and Network are left out of the event altogether when there is no
        // attribution; the three fields above are sent as "" instead.
        if (data.AttributionInfo is { AttributionInfo: { } attribution, AdId: var adId })
        {
            payload["AdID"] = adId ?? "";
            PublishAttribution(payload, "Campaign", attribution.Campaign ?? "");
            PublishAttribution(payload, "Network", attribution.Network ?? "");
        }

        AdsReports.Send("WhoAmI_ES", payload);
    }

    static void PublishAttribution(EventData payload, string name, string value)
    {
        if (!string.IsNullOrWhiteSpace(value))
            ICloudAnalytics.Current.SetUserProperty("WhoAmI_" + name, value);

        // A blank value still goes into the event and overwrites the preference; only the user
        // property is left untouched.
        payload[name] = value;
        Preferences.SetText("CloudUserProperty_WhoAmI_" + name, value);
    }
}
