namespace Services;

/// <summary>The mediation service's callbacks for one ad format. Each carries the ad unit id first.</summary>
public sealed class AdCallbacks
{
    public Action<string, AdInfo>? Loaded { get; set; }

    public Action<string, AdError>? LoadFailed { get; set; }

    public Action<string, AdInfo>? Displayed { get; set; }

    public Action<string, AdError, AdInfo?>? DisplayFailed { get; set; }

    public Action<string, AdInfo>? RevenuePaid { get; set; }

    public Action<string, AdInfo>? Clicked { get; set; }

    public Action<string, AdInfo>? RewardReceived { get; set; }

    public Action<string, AdInfo>? Hidden { get; set; }
}

/// <param name="Revenue">In USD.</param>
public sealed record AdInfo(AdFormat Format, string AdUnitIdentifier, string NetworkName, string Placement, double Revenue, string RevenuePrecision);

public enum AdError { Unspecified = -1, NoFill = 204, DisplayFailed = -4205 }
