/*
 * Keeps one record about this install and completes three task sources as it becomes more
 * trustworthy. Initialize publishes the cached or basic record at once, then a background loop
 * adds attribution, waits for GlobalConfigHandler's location, saves the record and marks it as
 * fetched. Callers choose how long to wait: for any record, for this run's attribution, or for the
 * whole refresh. The loop changes the published record in place, so callers who hold it see the
 * updates.
 */
using System.Globalization;
using Newtonsoft.Json;
using Services;

namespace VrelStudios;

/// <summary>Answers device, attribution and location queries from a cached record that each start refreshes.</summary>
public static class WhoAmIService
{
    const string CacheKey = "WhoAmIData";

    static readonly TimeSpan attributionTimeout = TimeSpan.FromSeconds(60);

    static State Current => Runtime.Current.Part<State>();

    static bool EnrichWithAttribution => VrelSettingsService.GetSettings<WhoAmISettings>().EnrichWithAttribution;

    /// <summary>The record as it is now; null before initialisation.</summary>
    public static WhoAmIData? GetDataCache()
    {
        // Result is read only from a completed task, so this never blocks.
        var data = Current.Initialized.Task is { IsCompletedSuccessfully: true } task ? task.Result : null;
        if (data is null)
            VrelLog.LogWarning("[WhoAmI] Data not initialized yet. Returning null");
        else if (data.LastSuccessfulFetch <= 0)
            VrelLog.LogWarning("[WhoAmI] Initial Fetch not completed, returning basic data", VrelLog.LogLevel.Verbose);
        return data;
    }

    public static async Task<WhoAmIData> GetDataAsync(bool useCachedResults = true)
    {
        var state = Current;
        var data = await state.Initialized.Task;
        // Initialized completes before any request, so only this second wait guarantees refreshed
        // data. It lasts as long as the refresh keeps failing.
        if (!useCachedResults && !await state.Fetched.Task)
            VrelLog.LogError("[WhoAmI] failed to initialize. Can't get updated data");
        return data;
    }

    public static async Task<LocationInfo?> GetLocationInfoAsync(bool useCachedResults = true) => (await GetDataAsync(useCachedResults)).LocationInfo;

    public static async Task<AttributionInfo?> GetAttributionInfoAsync()
    {
        // Waits for the attribution fetched in this run, even when the cached record already has
        // one. With enrichment off that source is never completed, so this check prevents an
        // endless wait.
        if (EnrichWithAttribution)
            return (await Current.Attribution.Task).AttributionInfo;

        VrelLog.LogWarning("[WhoAmI] EnrichWithAttribution is off; there is no attribution info.");
        return new AttributionInfo();
    }

    public static async Task<string?> GetPersistentIdAsync()
    {
        var data = await GetDataAsync();
        if (EnrichWithAttribution)
            return (await Current.Attribution.Task).AdId;

        VrelLog.LogWarning("[WhoAmI] EnrichWithAttribution is off; using the device id.");
        return data.DeviceId;
    }

    internal static void Initialize()
    {
        var data = ReadCache() ?? CreateBasicData();
        // Only the first call in a run wins here, so a repeated call can't start a second loop on
        // another record.
        if (Current.Initialized.TrySetResult(data))
            _ = FetchUntilSuccess(data, Current);
    }

    static WhoAmIData? ReadCache()
    {
        try
        {
            return Preferences.Has(CacheKey) ? Json.Read<WhoAmIData>(Preferences.GetText(CacheKey)) : null;
        }
        catch (JsonException error)
        {
            // An unreadable cache is treated like a missing one: Initialize falls back to the
            // basic data, and the next successful fetch overwrites the bad text.
            VrelLog.LogError($"[WhoAmIService] Error: {error.Message}");
            return null;
        }
    }

    /// <summary>
    /// Country name and code stay null until a fetch supplies the location; LastSuccessfulFetch
    /// stays 0, which GetDataCache reports as basic data.
    /// </summary>
    static WhoAmIData CreateBasicData() => new()
    {
        DeviceId = Runtime.Current.Host.Device.InstallationId,
        LocationInfo = new()
        {
            regionName = RegionInfo.CurrentRegion.EnglishName,
            regionCode = RegionInfo.CurrentRegion.TwoLetterISORegionName.ToUpperInvariant(),
        },
    };

    static async Task<AdvertisingInfo> FetchAttribution()
    {
        // Both requests start before either is awaited, so they overlap and share the caller's
        // 60-second limit. Without a source, campaign and network are null.
        var (id, attribution) = (IAttribution.Current.GetDeviceId(), IAttribution.Current.GetAttribution());
        var source = await attribution;
        return new() { AdId = await id, AttributionInfo = new() { Campaign = source?.Campaign, Network = source?.Network } };
    }

    static async Task FetchUntilSuccess(WhoAmIData data, State state)
    {
        for (var attempts = 1; ; attempts++)
        {
            try
            {
                if (EnrichWithAttribution)
                {
                    data.AttributionInfo = await FetchAttribution().WaitAsync(attributionTimeout, Time.Provider);
                    // Completed before the location is awaited, so attribution callers don't
                    // depend on the global configuration. If a later step fails, the retry fetches
                    // attribution again, but this source keeps its first result.
                    state.Attribution.TrySetResult(data.AttributionInfo);
                }

                data.LocationInfo = (LocationInfo?)(await GlobalConfigHandler.Config).Info[GlobalConfigHandler.LocationKey];
                // Set before the record is written, so the cache carries the time as well. Fetched
                // completes last, when location, time and cache are all up to date.
                data.LastSuccessfulFetch = TimeUtils.ToUnixTime(Time.UtcNow);
                Preferences.SetText(CacheKey, Json.Write(data));
                state.Fetched.TrySetResult(true);
                return;
            }
            catch (Exception error)
            {
                VrelLog.LogError($"[WhoAmI] failed to initialize : {error.Message}");
            }

            await TimeUtils.Backoff(attempts);
        }
    }

    sealed class State
    {
        public readonly TaskCompletionSource<WhoAmIData> Initialized = new();
        public readonly TaskCompletionSource<AdvertisingInfo> Attribution = new();
        public readonly TaskCompletionSource<bool> Fetched = new();
    }
}
