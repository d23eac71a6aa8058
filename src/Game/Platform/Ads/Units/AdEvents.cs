using VrelStudios;

namespace Quenmarsh.Vellacor.Endless;

// The payloads of the ad events on the main bus. Error members are set for failures only, the revenue for PAID only.

public sealed record InterstitialEventParameters(InterstitialEventTypes InterstitalEventType, int Level, string Placement, string Network, int InterCount)
{
    public string? ErrorCode { get; init; }
    public int? MediationErrorCode { get; init; }
    public string? AdUnitId { get; init; }
    public float Revenue { get; init; }
}

public enum InterstitialEventTypes : byte { LOAD, SHOW, CLICK, END, FAILED_TO_LOAD, FAILED_TO_DISPLAY, START, PAID }

public sealed record RewardedEventParameters(RewardedEventTypes RewardedEventType, int Level, string Placement, string Network, int RewardedCount)
{
    public AdErrorType ErrorType { get; init; }
    public string? ErrorCode { get; init; }
    public int? MediationErrorCode { get; init; }
    public string? AdUnitId { get; init; }
    public float Revenue { get; init; }
    public MissionTargetSnapshot? MissionTarget { get; init; }
}

public enum RewardedEventTypes : byte { LOAD, SHOW, CLICK, END, COLLECT, FAIL, FAIL_TO_LOAD, START, PAID }

public sealed record InterstitialShowedEventParameters(string InterLocation, int InterCount);

/// <param name="RewardedType">Name of an <see cref="AdsRewardType"/>.</param>
/// <param name="RewardedCount">The number of rewarded ads that the player has watched.</param>
public sealed record RewardedAdReceivedEventParameters(string RewardedType, int RewardedCount);
