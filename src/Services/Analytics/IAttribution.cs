namespace Services;

/// <summary>The attribution service, which knows the campaign that brought the player and tracks events by token.</summary>
public interface IAttribution
{
    const string ServiceName = "attribution";

    static IAttribution Current => Service.Of<IAttribution, LocalAttribution>();

    /// <returns>Null or empty if the service has no id for this install.</returns>
    Task<string?> GetDeviceId();

    /// <returns>Null while the install isn't attributed yet.</returns>
    Task<AttributionData?> GetAttribution();

    void Track(AttributionEvent attributionEvent);
}

/// <summary>Where an install came from.</summary>
public sealed record AttributionData
{
    public string? TrackerToken { get; init; }

    public string? TrackerName { get; init; }

    public string? Network { get; init; }

    public string? Campaign { get; init; }

    public string? Adgroup { get; init; }

    public string? Creative { get; init; }

    public string? ClickLabel { get; init; }

    public string? CostType { get; init; }

    public double? CostAmount { get; init; }

    public string? CostCurrency { get; init; }

    /// <summary>Set if the install came through the social network's own referrer.</summary>
    public string? InstallReferrer { get; init; }
}

public sealed record AttributionEvent(string Token)
{
    public Dictionary<string, string> CallbackParameters { get; } = [];

    public Dictionary<string, string> PartnerParameters { get; } = [];
}
