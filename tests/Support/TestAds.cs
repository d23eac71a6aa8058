using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Ads;
using Quenmarsh.Vellacor.Endless.RVCap;
using Services;

namespace Game.Tests;

/// <summary>Controls the local ad service in a running game.</summary>
public static class TestAds
{
    public static LocalAdMediation Service => LocalAdMediation.Current!;

    public static bool IsShowing => Service.Showing is not null;

    /// <summary>Watches the ad on screen to its end.</summary>
    public static void WatchAd(this PlayedLevel level)
    {
        Assert.True(IsShowing, "No ad is showing.");
        Assert.True(level.Game.AdvanceUntil(static () => !IsShowing, PlaceholderAdCard.Seconds + 1));
    }

    /// <summary>Closes the ad on screen before its end.</summary>
    public static void SkipAd(this PlayedLevel level)
    {
        Assert.True(IsShowing, "No ad is showing.");
        level.Frame();
        level.Tap(The<PlaceholderAdCard>()!.CloseButton);
    }

    /// <summary>Changes the live setup and every ad set, so that the change outlasts re-evaluations.</summary>
    public static void Configure(Action<AdsSetupRemote> change)
    {
        var config = GlobalVariables.RemoteConfigRecord;
        change(config.AdsSetupRemote);
        foreach (var set in config.RuntimeAdSettingsProfile!.AdSetConfigs)
            change(set.RuntimeSettings!.AdsSetupRemote!);

        RVCapAdaptiveController.Instance!.CheckCanAdaptiveRVCaps();
    }
}
