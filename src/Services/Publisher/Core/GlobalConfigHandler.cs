/*
 * Fetches one configuration response per run and hands it to everyone who awaits Config.
 * Initialize starts a background loop that asks the backend, parses the answer and completes a
 * shared task source held by the current runtime. A failed attempt is logged and retried after a
 * growing delay, so awaiting callers stay pending and never see the fetch's exception. Initialize
 * has to run for Config to complete at all.
 */
using Newtonsoft.Json.Linq;

namespace VrelStudios;

/// <summary>Fetches the publisher's global configuration, retrying until it arrives.</summary>
public static class GlobalConfigHandler
{
    internal const string LocationKey = "location";

    static readonly TimeSpan fetchTimeout = TimeSpan.FromSeconds(30);

    /// <summary>Completes when a fetch has succeeded.</summary>
    public static Task<GlobalConfig> Config => Fetched.Task;

    static TaskCompletionSource<GlobalConfig> Fetched => Runtime.Current.Part<TaskCompletionSource<GlobalConfig>>();

    /// <summary>Waits for the fetch. Null when the key is missing; a value of another shape throws.</summary>
    public static async Task<T?> GetSetting<T>(string key) where T : class =>
        (await Config).Settings.GetValueOrDefault(key) is { } value ? Json.Read<T>(value) : null;

    internal static void Initialize() => _ = FetchUntilSuccess(Fetched);

    static async Task FetchUntilSuccess(TaskCompletionSource<GlobalConfig> result)
    {
        for (var attempts = 1; ; attempts++)
        {
            try
            {
                // Parsing happens inside the try, so a body that can't be read counts as a failed
                // attempt and is fetched again, just like a timeout.
                result.TrySetResult(Parse(await IPublisherBackend.Current.FetchGlobalConfig().WaitAsync(fetchTimeout, Time.Provider)));
                return;
            }
            catch (Exception error)
            {
                VrelLog.LogError($"[Global Config] Fetch failed: {error.Message}");
            }

            await TimeUtils.Backoff(attempts);
        }
    }

    static GlobalConfig Parse(PublisherResponse response)
    {
        var config = new GlobalConfig();
        // A body without a Settings object still gives a valid configuration, with empty settings
        // and the location from the headers.
        if (Json.ReadDocument(response.Body)[nameof(GlobalConfig.Settings)] is JObject settings)
        {
            foreach (var (key, value) in settings)
                config.Settings[key] = value;
        }

        // WhoAmIService casts this entry to LocationInfo, so the key and the type must stay in
        // step with it. A missing header leaves its field null.
        config.Info[LocationKey] = new LocationInfo
        {
            countryName = response.Headers.GetValueOrDefault(PublisherResponse.CountryName),
            countryCode = response.Headers.GetValueOrDefault(PublisherResponse.CountryCode),
            regionName = response.Headers.GetValueOrDefault(PublisherResponse.RegionName),
            regionCode = response.Headers.GetValueOrDefault(PublisherResponse.RegionCode),
        };
        config.Info["serverTime"] = response.Headers.GetValueOrDefault(PublisherResponse.ServerTime);
        return config;
    }
}

public sealed class GlobalConfig
{
    public readonly Dictionary<string, JToken?> Settings = [];
    public readonly Dictionary<string, object?> Info = [];
}
