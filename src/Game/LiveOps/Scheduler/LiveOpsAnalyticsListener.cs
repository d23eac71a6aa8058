/*
 * Forwards the scheduler's events to telemetry while the component is active. Activation registers
 * four handlers with the current LiveOpsManager and deactivation takes them off again. The
 * handlers add their own parameters and pass through Send, which puts the live op's id in front
 * and drops events with an empty id.
 */
using Quenmarsh.Telemetry;

namespace Quenmarsh.LiveOps;

/// <summary>Reports the scheduler's activations, clicks, claims and state changes to telemetry.</summary>
public sealed class LiveOpsAnalyticsListener : Component
{
    LiveOpsManager? manager;

    public string EnvironmentName { get; set; } = "LiveOps";

    protected override void WhenActive()
    {
        // Kept in the field so that WhenInactive unregisters from this same manager, whatever
        // Instance is by then. Without a manager here nothing is registered until the next
        // activation.
        manager = LiveOpsManager.Instance;
        manager?.ActivatedEvent.RegisterListener(OnActivated);
        manager?.ClickedEvent.RegisterListener(OnClicked);
        manager?.RewardClaimedEvent.RegisterListener(OnRewardClaimed);
        manager?.StateChangedEvent.RegisterListener(OnStateChanged);
    }

    protected override void WhenInactive()
    {
        manager?.ActivatedEvent.UnregisterListener(OnActivated);
        manager?.ClickedEvent.UnregisterListener(OnClicked);
        manager?.RewardClaimedEvent.UnregisterListener(OnRewardClaimed);
        manager?.StateChangedEvent.UnregisterListener(OnStateChanged);
    }

    static void Send(string eventName, string id, EventData parameters)
    {
        if (id != "")
            TelemetryEvents.Custom(eventName, new EventData(parameters.Prepend(new("liveops_id", id))));
    }

    static void OnStateChanged(LiveOpRuntimeState state) =>
        Send("LiveOps_StateChanged", state.id, new() { ["state"] = state.state, ["start_utc"] = state.startUtcTicks, ["end_utc"] = state.endUtcTicks });

    void OnActivated(string id)
    {
        // Send checks the id itself, but the progression event goes out directly and needs its own
        // check.
        if (id == "")
            return;

        TelemetryEvents.Progression(ProgressionStatus.Started, EnvironmentName, id);
        Send("LiveOps_Activated", id, new() { ["environment"] = EnvironmentName });
    }

    void OnClicked(string id) => Send("LiveOps_Click", id, new() { ["environment"] = EnvironmentName, ["source"] = "click" });

    void OnRewardClaimed(string id) => Send("LiveOps_RewardClaimed", id, new() { ["environment"] = EnvironmentName });
}
