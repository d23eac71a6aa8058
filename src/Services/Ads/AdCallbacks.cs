/*
 * Holds one delegate slot per ad event, so that a subscriber can fill a set of its own and attach
 * it in one call. LocalAdMediation keeps one set per AdFormat and invokes a slot only if it isn't
 * null. Add merges a second set into this one and hands back the action that takes it out again.
 */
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

    /// <summary>
    /// LocalAdMediation raises this before Hidden, so a handler of Hidden can already know whether
    /// the reward was earned.
    /// </summary>
    public Action<string, AdInfo>? RewardReceived { get; set; }

    public Action<string, AdInfo>? Hidden { get; set; }

    /// <summary>Adds all of another set's callbacks to these.</summary>
    /// <returns>The action that removes them again.</returns>
    public Action Add(AdCallbacks other)
    {
        (Loaded, LoadFailed) = (Loaded + other.Loaded, LoadFailed + other.LoadFailed);
        (Displayed, DisplayFailed) = (Displayed + other.Displayed, DisplayFailed + other.DisplayFailed);
        (RevenuePaid, Clicked) = (RevenuePaid + other.RevenuePaid, Clicked + other.Clicked);
        (RewardReceived, Hidden) = (RewardReceived + other.RewardReceived, Hidden + other.Hidden);
        // Reads the other set again when it runs, so that set's slots must still hold the
        // delegates that were added. Subtracting null or a delegate that isn't there changes
        // nothing.
        return () =>
        {
            (Loaded, LoadFailed) = (Loaded - other.Loaded, LoadFailed - other.LoadFailed);
            (Displayed, DisplayFailed) = (Displayed - other.Displayed, DisplayFailed - other.DisplayFailed);
            (RevenuePaid, Clicked) = (RevenuePaid - other.RevenuePaid, Clicked - other.Clicked);
            (RewardReceived, Hidden) = (RewardReceived - other.RewardReceived, Hidden - other.Hidden);
        };
    }
}

/// <param name="Revenue">In USD.</param>
public sealed record AdInfo(AdFormat Format, string AdUnitIdentifier, string NetworkName, string Placement, double Revenue, string RevenuePrecision);

public enum AdError { Unspecified = -1, NoFill = 204, DisplayFailed = -4205 }
