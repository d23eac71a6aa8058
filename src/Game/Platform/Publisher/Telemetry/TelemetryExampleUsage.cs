/*
 * Maps game moments to telemetry calls. Levels, ads and purchases each send a typed event and then
 * a custom one with named details; soft currency sends a custom event alone, and the tutorial and
 * the player segment set a user attribute before their event. The reporting methods are static and
 * need no instance, while WhenStarted runs only for a component that is in a scene.
 */
namespace Quenmarsh.Telemetry.Examples;

/// <summary>Shows how a game reports through <see cref="TelemetryEvents"/>. No scene of this game holds it.</summary>
public sealed class TelemetryExampleUsage : Component
{
    const string EnvironmentName = "Main";

    public static void OnLevelStarted(int level)
    {
        // The stage text has to be built the same way on start, completion and failure, or the
        // three events of a level couldn't be matched: level 3 gives "Level_3" in each.
        TelemetryEvents.Progression(ProgressionStatus.Started, EnvironmentName, $"Level_{level}");
        TelemetryEvents.Custom("LevelStarted", new EventData { ["level_number"] = level });
    }

    public static void OnLevelCompleted(int level, float seconds)
    {
        // The time goes out as the progression's number and again under its own name in the custom
        // event.
        TelemetryEvents.Progression(ProgressionStatus.Completed, EnvironmentName, $"Level_{level}", seconds);
        TelemetryEvents.Custom("LevelCompleted", new EventData { ["level_number"] = level, ["time_seconds"] = seconds });
    }

    public static void OnLevelFailed(int level, string reason)
    {
        // Without a number the service gets null; the reason travels only in the custom event.
        TelemetryEvents.Progression(ProgressionStatus.Failed, EnvironmentName, $"Level_{level}");
        TelemetryEvents.Custom("LevelFailed", new EventData { ["level_number"] = level, ["reason"] = reason });
    }

    /// <summary>
    /// Earning and spending are told apart by the event's name, and the amount is passed on as
    /// given.
    /// </summary>
    public static void OnSoftCurrencyEarned(int amount, string source) =>
        TelemetryEvents.Custom("SoftCurrencyEarned", new EventData { ["amount"] = amount, ["source"] = source });

    public static void OnSoftCurrencySpent(int amount, string sink) =>
        TelemetryEvents.Custom("SoftCurrencySpent", new EventData { ["amount"] = amount, ["sink"] = sink });

    public static void OnRewardedAdWatched(string network, string unit, string placement, double revenue) =>
        ReportAd(AdImpressionType.Rewarded, "RewardedAdWatched", network, unit, placement, revenue);

    public static void OnInterstitialShown(string network, string unit, string placement, double revenue) =>
        ReportAd(AdImpressionType.Interstitial, "InterstitialShown", network, unit, placement, revenue);

    public static void OnPurchaseSucceeded(string store, string currency, double amount, string productId, string category)
    {
        // Both events carry the amount, so adding them together would count the purchase twice.
        TelemetryEvents.Iap(store, currency, amount, productId, category);
        TelemetryEvents.Custom(
            "Purchase", new EventData { ["store"] = store, ["currency"] = currency, ["amount"] = amount, ["product_id"] = productId, ["category"] = category });
    }

    public static void OnTutorialFinished()
    {
        TelemetryEvents.UserAttribute("has_completed_tutorial", true);
        TelemetryEvents.Custom("Tutorial", new EventData { ["step"] = "finished" });
    }

    public static void SetPlayerSegment(string segment)
    {
        TelemetryEvents.UserAttribute("player_segment", segment);
        TelemetryEvents.Custom("PlayerSegmentChanged", new EventData { ["segment"] = segment });
    }

    protected override void WhenStarted()
    {
        // Starting values, which SetPlayerSegment and OnTutorialFinished replace later.
        TelemetryEvents.UserAttribute("player_segment", "default");
        TelemetryEvents.UserAttribute("has_completed_tutorial", false);
        TelemetryEvents.Custom("FirstSession", new EventData { ["session_index"] = 1, ["platform"] = Runtime.Current.Host.Device.Model });
    }

    /// <summary>
    /// The type and the event name are passed separately, so a caller has to keep the two in step.
    /// </summary>
    static void ReportAd(AdImpressionType type, string eventName, string network, string unit, string placement, double revenue)
    {
        TelemetryEvents.Ad(type, network, unit, placement, revenue);
        TelemetryEvents.Custom(eventName, new EventData { ["network"] = network, ["unit"] = unit, ["placement"] = placement, ["revenue"] = revenue });
    }
}
