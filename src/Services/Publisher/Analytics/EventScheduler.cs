/*
 * Turns event factories into sent events. Before Start, Schedule queues each action; Start loads
 * the country filter, sends game_started and then runs the queue in order, and from then on
 * actions run at once. Send filters the event, adds the common parameters from the state held
 * here, and passes it to the attribution service and the analytics log.
 */
using System.Globalization;
using System.Text;
using Services;

namespace VrelStudios;

/// <summary>Queues the publisher's events until the SDK is ready, then adds the common parameters and sends them.</summary>
sealed class EventScheduler
{
    const int MaxEventBytes = 12 * 1024;

    readonly Queue<Action> waiting = new();
    readonly Dictionary<string, int> countsByName = [];
    readonly EventsFilter filter = new();
    /// <summary>
    /// The number of events sent so far, so the first event carries 0. Events that the filter drops
    /// don't use up a number.
    /// </summary>
    int sequenceId;

    public bool IsReady { get; private set; }

    public Balances Balances { get; } = new();

    public OrderedDictionary<string, string> Cohorts { get; } = [];

    public Dictionary<string, object> InitializationInfo { get; } = [];

    /// <summary>The mission started last.</summary>
    public object? GlobalMission { get; set; }

    public double? UserScore { get; set; }

    public void Start()
    {
        // The filter is loaded first because game_started already passes through it. IsReady is
        // set before the queue is emptied, otherwise Schedule would put each action back into it.
        filter.Load();
        IsReady = true;
        Fire(() => new(EventType.Game, "game_started", [], InitializationInfo));
        while (waiting.TryDequeue(out var action))
            Schedule(action);
    }

    public void Schedule(Action action)
    {
        if (IsReady)
            VrelLog.Guard(action, "Vrel Analytics: an event was not sent");
        else
            waiting.Enqueue(action);
    }

    /// <summary>
    /// The factory runs when the event is sent, not when it is reported, so a queued event reads
    /// its arguments and the clock at Start.
    /// </summary>
    public void Fire(Func<VrelGameEventBase> create) => Schedule(() => Send(create()));

    void Send(VrelGameEventBase gameEvent)
    {
        if (!filter.Accepts(gameEvent.Name))
            return;

        AddCommonParameters(gameEvent);
        var formatted = AnalyticsRecord.ToText(gameEvent.Parameters);
        SendToAttribution(gameEvent);
        // Both counters move only after the text is built and the attribution call has returned,
        // so an exception in either leaves no gap in the numbering.
        sequenceId++;
        countsByName[gameEvent.Name] = countsByName.GetValueOrDefault(gameEvent.Name) + 1;
        AnalyticsLog.Current.Write(VrelAnalytics.ServiceName, gameEvent.PayloadName, gameEvent.Parameters);

        VrelLog.Log($"Sending '{gameEvent.Name}' event - EventParams ({gameEvent.Parameters.Count})\n{formatted}");
        // Only a warning: the event has gone out whole by now. The limit is 12288 bytes of UTF-8,
        // not characters.
        if (Encoding.UTF8.GetByteCount(formatted) is > MaxEventBytes and var size)
            VrelLog.LogWarning($"Vrel Analytics: '{gameEvent.Name}' event data exceeds 12KB ({size / 1024f:F2} KB). Data may be truncated!");
    }

    static void SendToAttribution(VrelGameEventBase gameEvent)
    {
        var tracked = new AttributionEvent("custom_event") { CallbackParameters = { ["evName"] = gameEvent.PayloadName } };
        // Strings go out unchanged and null becomes an empty string; other values are written as
        // record text.
        foreach (var (key, value) in gameEvent.Parameters)
            tracked.CallbackParameters[key] = value is null or string ? $"{value}" : AnalyticsRecord.ToText(value);
        IAttribution.Current.Track(tracked);
    }

    /// <summary>
    /// Assigning by key replaces a parameter of the same name that the event brought along, such as
    /// the userScore of an abandoned mission once a score is known. The eventSequenceId counts per
    /// event name: the third event of a name carries 2.
    /// </summary>
    void AddCommonParameters(VrelGameEventBase gameEvent)
    {
        var parameters = gameEvent.Parameters;
        parameters["timeInApp"] = (int)Time.Unscaled;
        parameters["timestamp"] = Time.UtcNow.ToString(CultureInfo.InvariantCulture);
        parameters["sequenceId"] = sequenceId;
        parameters["eventSequenceId"] = countsByName.GetValueOrDefault(gameEvent.Name);
        parameters["user_global_mission"] = GlobalMission;
        if (Cohorts.Count > 0)
            parameters["abCohort"] = Json.Write(Cohorts.ToDictionary());
        parameters["balances"] = Balances;
        if (UserScore is { } score)
            parameters["userScore"] = score;
        parameters["additionalData"] = gameEvent.AdditionalData;
    }
}
