/*
 * Buffers analytics calls as delegates in two lists and runs them once the service they are meant
 * for is ready. Callers can ask CanDispatchImmediately whether to send directly, or else add to
 * the cohort list or the main list. CheckEvents runs each frame and serves one of them: the cohort
 * list while it holds anything, otherwise the main list, which stays shut until a first cohort has
 * been seen. Quitting flushes both lists without that gate or the pacing.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Holds every analytics send until its service is ready. A/B cohorts go first, one per second, and nothing else is sent before the
/// first cohort. Survives scene loads.
/// </summary>
[Single]
public sealed class EventQueue : Component
{
    public const int DefaultUninitializedEventThreshold = 100;
    public const int AnalyticsUninitializedEventThreshold = 250;

    /// <summary>Bounds the main queue while a waiting cohort keeps it from being served.</summary>
    public const int MaxQueuedEvents = 2000;

    /// <summary>
    /// Sizes the counters in ServeMainQueue, which are indexed by the enum's value: insight is 4,
    /// so there are 5. A tool added after insight would index past the end unless this constant
    /// follows it.
    /// </summary>
    const int ToolCount = (int)EventToolTypes.insight + 1;
    const double CohortIntervalSeconds = 1;

    readonly List<QueueData> eventQueue = [];
    readonly List<QueueData> eventCohortQueue = [];
    /// <summary>
    /// Turns false in the first CheckEvents that finds a cohort and isn't set again, so later
    /// cohorts hold the main queue back only while they are in their own list.
    /// </summary>
    bool waitCohortEvent = true;
    bool hasLoggedOverflow;
    double lastCohortCheckTime;

    public enum EventToolTypes : byte { cloud, attribution, telemetry, vrel, insight }

    public static EventQueue? Instance => The<EventQueue>();

    public bool CloudInitialized { get; set; }

    public bool AttributionInitialized { get; set; }

    public bool VrelInitialized { get; set; }

    public bool InsightInitialized { get; set; }

    public bool MetricsInitialized { get; set; }

    public bool TelemetryInitialized => ITelemetry.Current.IsInitialized;

    public void AddEvent(Action eventAction, EventToolTypes type)
    {
        eventQueue.Add(new QueueData(type, eventAction));
        if (eventQueue.Count <= MaxQueuedEvents)
            return;

        // The new entry is already in, so the 2001st pushes out the oldest, whatever its tool, and
        // the count returns to 2000.
        eventQueue.RemoveAt(0);
        if (!hasLoggedOverflow)
            Log.Warning($"The analytics queue holds {MaxQueuedEvents} events; the oldest are dropped");

        hasLoggedOverflow = true;
    }

    public void AddCohortEvent(Action eventAction, EventToolTypes type) => eventCohortQueue.Add(new QueueData(type, eventAction));

    /// <summary>
    /// The three shared objects must exist before a tool's own flag counts. A tool without a case
    /// here is never ready.
    /// </summary>
    public bool IsInitalized(EventToolTypes type) =>
        GlobalVariables.RemoteConfigRecord is not null && EventManager.Instance is not null && EventFunctions.Instance is not null
        && type switch
        {
            EventToolTypes.cloud => CloudInitialized,
            EventToolTypes.attribution => AttributionInitialized,
            EventToolTypes.telemetry => TelemetryInitialized,
            EventToolTypes.vrel => VrelInitialized,
            EventToolTypes.insight => InsightInitialized,
            _ => false,
        };

    public bool CanDispatchImmediately(EventToolTypes type) => !waitCohortEvent && eventCohortQueue.Count == 0 && IsInitalized(type);

    public void CheckEvents()
    {
        if (eventCohortQueue.Count > 0)
        {
            ServeCohortQueue();
            // Cleared even if the cohort is still waiting. That opens nothing early, because the
            // main queue is reached only on a later frame that finds the cohort list empty.
            waitCohortEvent = false;
        }
        else if (!waitCohortEvent)
        {
            ServeMainQueue();
        }
    }

    protected override void WhenCreated()
    {
        Object.Survive();

        // The splash screen has done this, unless a tool opened the level scene directly.
        if (!TelemetryInitialized)
            ITelemetry.Current.Initialize();
    }

    protected override void EachFrame() => CheckEvents();

    /// <summary>No further frame will run, so everything that can be sent goes now, without the pause between cohorts.</summary>
    protected override void WhenQuitting()
    {
        // Ends at the first cohort whose service isn't ready, which keeps their order. The main
        // queue is then served whatever is left here.
        while (eventCohortQueue.Count > 0 && IsInitalized(eventCohortQueue[0].queueType))
            Send(eventCohortQueue, 0);

        ServeMainQueue();
    }

    void ServeCohortQueue()
    {
        if (Time.Real - lastCohortCheckTime < CohortIntervalSeconds)
            return;

        // Stamped before the readiness test, so a cohort whose service isn't ready is tried again
        // a second later, not on the next frame.
        lastCohortCheckTime = Time.Real;
        if (IsInitalized(eventCohortQueue[0].queueType))
            Send(eventCohortQueue, 0);
    }

    void ServeMainQueue()
    {
        Span<int> waiting = stackalloc int[ToolCount];
        // The index moves on only past an entry that stays, since sending removes the entry and
        // brings the next one into its place.
        for (var index = 0; index < eventQueue.Count;)
        {
            var type = eventQueue[index].queueType;
            if (IsInitalized(type))
            {
                Send(eventQueue, index);
            }
            else if (++waiting[(int)type] > BacklogLimit(type))
            {
                DropBacklog(type, waiting[(int)type]);
                // The drop also removed this tool's earlier entries, which are one fewer than the
                // count, so the index steps back by that many. With 101 cloud entries alone, the
                // limit of 100 is passed at index 100, and 100 - 100 restarts at 0. Without the
                // step, entries of other tools would be skipped.
                index = Math.Max(0, index - (waiting[(int)type] - 1));
                waiting[(int)type] = 0;
            }
            else
            {
                index++;
            }
        }
    }

    void DropBacklog(EventToolTypes type, int count)
    {
        CustomLogger.Log($"[EventQueue] '{type}' tool'una ait init olmayan event sayisi {count} oldu! Siliniyor...", CustomLogger.Color.Red);
        var removed = eventQueue.RemoveAll(entry => entry.queueType == type);
        CustomLogger.Log($"Ayni toola ait {removed} adet init-olmayan event daha silindi.", CustomLogger.Color.Red);
    }

    static int BacklogLimit(EventToolTypes type) =>
        type is EventToolTypes.telemetry or EventToolTypes.vrel ? AnalyticsUninitializedEventThreshold : DefaultUninitializedEventThreshold;

    /// <summary>Removes the entry first, so that one that throws can't block the queue.</summary>
    static void Send(List<QueueData> queue, int index)
    {
        var entry = queue[index];
        queue.RemoveAt(index);
        AnalyticsGuard.Run(entry.eventAction, $"a queued {entry.queueType} event");
    }

    readonly record struct QueueData(EventToolTypes queueType, Action eventAction);
}
