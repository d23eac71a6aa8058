/*
 * Gives the event hub separate telemetry and Vrel entry points for interstitial and rewarded ad
 * events; their bodies are empty, so calls have no effect.
 */
namespace Quenmarsh.Vellacor.Endless;

[StandIn("analytics")]
partial class EventManager
{
    public void SendInterstitialEventTelemetry(InterstitialEventTypes type, InterstitialEventParameters parameters) { }

    public void SendInterstitialEventVrel(InterstitialEventTypes type, InterstitialEventParameters parameters) { }

    public void SendRewardedEventTelemetry(RewardedEventTypes type, RewardedEventParameters parameters) { }

    public void SendRewardedEventVrel(RewardedEventTypes type, RewardedEventParameters parameters) { }
}
