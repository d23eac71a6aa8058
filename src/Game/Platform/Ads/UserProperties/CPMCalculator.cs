/*
 * Collects interstitial revenues in memory until five have arrived, then averages them into a CPM
 * and passes it, rounded to tens, to setSegment. A stored flag then makes AddAdRevenue ignore
 * further revenue.
 */
using System.Globalization;
using Quenmarsh.Vellacor.Endless.Ads;

namespace Quenmarsh.Vellacor.Endless.Segmentation;

/// <summary>Estimates the value of a thousand impressions from the first interstitials of one run, once per player.</summary>
public sealed class CPMCalculator(Action<string> setSegment)
{
    const int RequiredAdCount = 5;
    const string CalculatedKey = "CPMStatus_Calculated";

    readonly List<double> revenues = [];

    public static int RoundToNearestTen(int value) => value - value % 10 + (value % 10 >= 5 ? 10 : 0);

    /// <param name="revenue">In USD.</param>
    public void AddAdRevenue(double revenue)
    {
        if (Preferences.GetFlag(CalculatedKey))
            return;

        revenues.Add(revenue);
        if (revenues.Count >= RequiredAdCount)
            CalculateCPM();
    }

    void CalculateCPM()
    {
        var cpm = revenues.Average() * 1000;
        AdsLog.Success($"[CPMCalculator] Estimated CPM: {cpm} USD");
        // The cast drops the fraction before rounding: an average of 0.01496 gives 14.96, then 14,
        // then "10". The flag is set last, so if setSegment throws, the next revenue tries again.
        setSegment(RoundToNearestTen((int)cpm).ToString(CultureInfo.InvariantCulture));
        Preferences.SetFlag(CalculatedKey, true);
    }
}
