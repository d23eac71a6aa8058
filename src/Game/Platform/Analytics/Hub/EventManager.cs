using static Quenmarsh.Vellacor.Endless.AnalyticsGuard;
using static Quenmarsh.Vellacor.Endless.EventQueue;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The analytics hub. Each operation captures its context at the call and queues one send per service; none throws. A dictionary
/// is kept by reference until it is sent, so callers must not change it afterwards.
/// </summary>
public sealed partial class EventManager : Component
{
    public readonly AttributionCustomEvent attributionCustomEvent = new();
    public readonly CloudCustomEvent cloudCustomEvent = new();
    public readonly VrelCustomEvent vrelCustomEvent = new();
    public readonly TelemetryCustomEvent telemetryCustomEvent = new();

    public static EventManager? Instance => The<EventManager>();

    public ABAndAttCustomEvent? abAndAttCustomEvent => Object.Get<ABAndAttCustomEvent>();

    public bool CanDispatchRetentionOfferAnalytics => CanDispatchNow(EventToolTypes.telemetry);

    /// <summary>Sends the parameters as they are, without the fixed block.</summary>
    public void SendCustomEvent(string EventName, EventData? additionalData, bool sendVrel = false) => Run(() =>
    {
        var data = WithSignedIn(additionalData ?? []);
        if (sendVrel)
            Enqueue(EventToolTypes.vrel, () => vrelCustomEvent.SendCustomEvent(EventName, data));

        Enqueue(EventToolTypes.telemetry, () =>
        {
            telemetryCustomEvent.SendCustomEvent(EventName, data);
            Echo(EchoFlagOf(EventName), "TELEMETRY=CustomEvent", EventName, data);
        });
    });

    /// <summary>Sends a custom event made of the fixed block followed by the given parameters.</summary>
    public void SendWithFixedEvents(string eventName, EventData? parameters = null, int realCheckPointOverride = 0) => Run(() =>
        SendCustomEvent(eventName, DailyEventManager.MergeDictionaries([FixedBlock(realCheckPointOverride), parameters ?? []])));

    /// <summary>Queues a copy of the event and ignores any failure to send it.</summary>
    /// <returns>True if it was queued.</returns>
    public bool TrySendBestEffortTelemetryCustomEvent(string? eventName, IReadOnlyDictionary<string, object>? eventData)
    {
        if (EventQueue.Instance is null || string.IsNullOrWhiteSpace(eventName))
            return false;

        var isQueued = false;
        Run(() =>
        {
            var copy = WithSignedIn(eventData?.ToDictionary() ?? []);
            Enqueue(EventToolTypes.telemetry, () => TryRun(() => telemetryCustomEvent.SendCustomEvent(eventName, copy)));
            isQueued = true;
        });
        return isQueued;
    }

    /// <summary>Reports a running count, such as "level_complete" or "Won_Races", to the services that track milestones.</summary>
    public void SendCustomEventsForAttributionAndCloud(string EventName, int value) => Run(() =>
    {
        var signedIn = SaveSyncAnalytics.IsSignedIn;
        Enqueue(EventToolTypes.attribution, () =>
        {
            attributionCustomEvent.SendEvent(EventName, value, signedIn);
            Echo(DebugLogTypes.AttributionAndCloudOnly, "ATTRIBUTION=SendEvent", EventName);
        });
        Enqueue(EventToolTypes.cloud, () =>
        {
            cloudCustomEvent.SendCustomEventsForCloud(EventName, value, signedIn);
            Echo(DebugLogTypes.AttributionAndCloudOnly, "CLOUD=SendCustomEvent", EventName);
        });
    });

    /// <summary>Sends immediately, not through the queue.</summary>
    public bool TryDispatchRetentionOfferAnalytics(EventData payload)
    {
        if (!CanDispatchRetentionOfferAnalytics)
            return false;

        if (TryRun(() => telemetryCustomEvent.SendCustomEvent("RetentionOffer_ES", WithSignedIn(payload))) is not { } error)
            return true;

        CustomLogger.Log($"RetentionOffer_ES SDK handoff failed: {error.GetType().Name}", CustomLogger.Color.Red);
        return false;
    }

    public void ABCohort(string experimentName, string experimentCohort) => Run(() =>
    {
        var data = WithSignedIn(new() { ["experimentName"] = experimentName, ["experimentCohort"] = experimentCohort });
        EventQueue.Instance?.AddCohortEvent(() =>
        {
            vrelCustomEvent.AbCohort(experimentName, experimentCohort);
            Echo(DebugLogTypes.ABAttributionAndATTOnly, "VREL=AbCohort", experimentName, data);
        }, EventToolTypes.vrel);
        EventQueue.Instance?.AddCohortEvent(() =>
        {
            telemetryCustomEvent.SendCustomEvent("AB_Tests_ES", data);
            Echo(DebugLogTypes.ABAttributionAndATTOnly, "TELEMETRY=AbCohort", "AB_Tests_ES", data);
        }, EventToolTypes.telemetry);
    });

    public void SendABEvents() => Run(() => abAndAttCustomEvent?.SendABEvents());

    public void SendAttribution() => Run(() => abAndAttCustomEvent?.SendAttribution());

    public void SendAttsStatus()
    {
        if (abAndAttCustomEvent is { } sender)
            StartSequence(sender.SendAttStatus());
    }

    protected override void WhenStarted()
    {
        Run(CheckPredictionEvent);
        SaveSyncAnalytics.SendWaiting();
    }

    static void Enqueue(EventToolTypes type, Action send) => EventQueue.Instance?.AddEvent(send, type);

    static bool CanDispatchNow(EventToolTypes type) => EventQueue.Instance?.CanDispatchImmediately(type) == true;

    static EventData FixedBlock(int realCheckPointOverride = 0) =>
        EventFunctions.Instance?.AddFixedEvents([], realCheckPointOverride: realCheckPointOverride) ?? [];

    static EventData PublisherBlock(int realCheckPointOverride = 0) =>
        EventFunctions.Instance?.AddFixedEventsForVrel(realCheckPointOverride) ?? [];

    static EventData WithSignedIn(EventData data)
    {
        SaveSyncAnalytics.AppendSignedIn(data);
        return data;
    }

    static EventData WithObjective(EventData data, MissionTargetSnapshot objective)
    {
        MissionVudoProgress.AppendVrelGroup(data, objective);
        return data;
    }

    /// <returns>The exception, or null on success.</returns>
    static Exception? TryRun(Action send)
    {
        try
        {
            send();
            return null;
        }
        catch (Exception error)
        {
            return error;
        }
    }
}
