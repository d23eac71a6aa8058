/*
 * Keeps one saved count of the day's booster ads, on top of the placements' own counts.
 * RVCapControllerBase.ClaimReward takes a use with TryConsume, and RVCapAdaptiveController resets
 * the count on a new day.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The daily cap that the six booster placements share.</summary>
public static class RVCapTotalBoosterUsageController
{
    const string UsedCountKey = "RVCap_TotalBooster_UsedCount";

    /// <summary>0 or less means no limit.</summary>
    public static int GetMaxTotalCap() => AdsSetupRemote.Live?.RVCapRemoteData?.TotalBoosterCap ?? 0;

    public static int GetUsedCount() => Preferences.GetInt(UsedCountKey);

    public static void SetUsedCount(int value)
    {
        Preferences.SetInt(UsedCountKey, Math.Max(0, value));
        Preferences.Flush();
    }

    /// <summary>
    /// A cap of 10 with 12 used gives 0, not -2; int.MaxValue stands for no limit, so it doesn't
    /// narrow the clamp in GetCurrentCharges.
    /// </summary>
    public static int GetRemainingUsage() => GetMaxTotalCap() < 1 ? int.MaxValue : Math.Max(0, GetMaxTotalCap() - GetUsedCount());

    public static bool IsTotalCapReached() => GetRemainingUsage() == 0;

    /// <summary>Without a limit nothing is counted.</summary>
    public static bool TryConsume()
    {
        if (IsTotalCapReached())
            return false;

        if (GetMaxTotalCap() > 0)
            SetUsedCount(GetUsedCount() + 1);

        return true;
    }

    public static void ResetUsageForNewDayEvent() => SetUsedCount(0);
}
