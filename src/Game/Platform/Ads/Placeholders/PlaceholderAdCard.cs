/*
 * Counts down from activation and then asks LocalAdMediation to close the ad as watched; the close
 * button and the back key close it as not watched. The card doesn't hide itself: PlaceholderAds
 * does so when the service has no ad showing, and that restores the time scale.
 */
namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>The full-screen placeholder for an ad: a game tip and a countdown. It takes all input, and game time stands still behind it.</summary>
public sealed partial class PlaceholderAdCard : Component, IBackPressed
{
    public const float Seconds = 5;

    static readonly (string TextKey, string Icon)[] tips =
    [
        ("Ads_TipEmptySlot", "light-bulb"), ("Ads_TipCombo", "party-popper"), ("Ads_TipBeforeDeal", "target"), ("Ads_TipHammer", "hammer"),
        ("Ads_TipLockedSlots", "key"),
    ];

    int shownCount;
    float elapsed;
    float timeScaleBefore = 1;

    public bool BackPressed()
    {
        CloseEarly();
        return true;
    }

    protected override void WhenActive()
    {
        (elapsed, timeScaleBefore) = (0, Time.Scale);
        // The earlier scale has been saved by now, so a game that was already paused stays paused
        // after the ad.
        Time.Scale = 0;
        // Tips take turns: the fifth showing uses index 4 and the sixth starts again at 0.
        ShowTip(tips[shownCount++ % tips.Length], LocalAdMediation.Current?.Showing?.Format != AdFormat.Interstitial);
        ShowCountdown();
        Screen.ShowWhenPainted(Object);
    }

    protected override void WhenInactive() => Time.Scale = timeScaleBefore;

    protected override void EachFrame()
    {
        // Unscaled time is needed because the card sets the time scale to 0, which would freeze a
        // scaled countdown.
        elapsed += Time.UnscaledDelta;
        ShowCountdown();
        if (elapsed >= Seconds)
            LocalAdMediation.Current?.Close(wasWatched: true);
    }

    static void CloseEarly() => LocalAdMediation.Current?.Close(wasWatched: false);
}
