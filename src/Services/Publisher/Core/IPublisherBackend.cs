using Services;

namespace VrelStudios;

/// <summary>The publisher's servers: the global configuration and the who-am-i queries.</summary>
public interface IPublisherBackend
{
    static IPublisherBackend Current => Service.Of<IPublisherBackend, LocalPublisherBackend>();

    Task<PublisherResponse> FetchGlobalConfig();

    /// <summary>The JSON answer to a who-am-i query such as <c>is_payer?id=…</c>.</summary>
    Task<string> QueryWhoAmI(string query);
}

public sealed record PublisherResponse(string Body, IReadOnlyDictionary<string, string> Headers)
{
    public const string CountryName = "edge-viewer-country-name";
    public const string CountryCode = "edge-viewer-country";
    public const string RegionName = "edge-viewer-country-region-name";
    public const string RegionCode = "edge-viewer-country-region";
    public const string ServerTime = "server_time_millis";
}
