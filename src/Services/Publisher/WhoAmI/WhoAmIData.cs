namespace VrelStudios;

/// <summary>What the publisher knows about this install: device, attribution and location.</summary>
public sealed class WhoAmIData
{
    /// <summary>Unix seconds; 0 before the first fetch.</summary>
    public long LastSuccessfulFetch;

    public string? DeviceId;
    public AdvertisingInfo? AttributionInfo = new();
    public LocationInfo? LocationInfo = new();
}

/// <summary>The advertising id together with the install's attribution.</summary>
public sealed class AdvertisingInfo
{
    public string? AdId;
    public AttributionInfo? AttributionInfo = new();
}

public sealed class AttributionInfo
{
    public string? Campaign;
    public string? Network;
}

public sealed class LocationInfo
{
    public string? countryName;
    public string? countryCode;
    public string? regionName;
    public string? regionCode;
}

public sealed class WhoAmISettings : IVrelSettingsInfo
{
    public bool EnrichWithAttribution = true;
    public bool FetchRefresh = true;
}
