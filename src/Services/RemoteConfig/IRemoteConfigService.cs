namespace Services;

/// <summary>The remote-configuration service. Fetched values take effect when activated, and survive restarts.</summary>
public interface IRemoteConfigService
{
    static IRemoteConfigService Current => Service.Of<IRemoteConfigService, LocalRemoteConfigService>();

    FetchInfo Info { get; }

    /// <summary>The keys of the activated values.</summary>
    IEnumerable<string> ServedKeys { get; }

    Task SetConfigSettingsAsync(TimeSpan fetchTimeout, TimeSpan minimumFetchInterval);

    /// <param name="defaults">Each text is only produced when it is read.</param>
    Task SetDefaultsAsync(IReadOnlyDictionary<string, Func<string>> defaults);

    /// <summary>Asks the server unless the last success is younger than the cache expiration. The outcome is in <see cref="Info"/>.</summary>
    Task FetchAsync(TimeSpan cacheExpiration);

    Task ActivateAsync();

    ConfigValue GetValue(string key);

    /// <param name="json">One object of texts, by which later fetches are targeted.</param>
    void SetCustomSignals(string json);
}

public readonly record struct FetchInfo(FetchStatus LastFetchStatus, DateTime FetchTime);

public enum FetchStatus { Pending, Success, Failure }
