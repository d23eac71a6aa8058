namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Turns the game's bus events into analytics events. Reports run inside the raiser's call, so each is guarded; the few game rules
/// that hang on the same events are separate listeners, which run whatever the report did.
/// </summary>
public sealed partial class EventListener : Component
{
    const string GamePlayEvent = "GamePlay_ES";

    public readonly SaveLoadLiveOps SaveLoadLiveOps = new();

    public static EventListener? Instance => The<EventListener>();

    // The installer always adds both together with this component.
    static EventManager Hub => EventManager.Instance!;

    static EventFunctions Blocks => EventFunctions.Instance!;

    static int Attempt => GetSetPlayerDataValues.GetAttemptId(LevelAttemptTypes.level_up);

    protected override void WhenActive()
    {
        ListenToGameplay();
        ListenToProgression();
        ListenToBoostersAndHearts();
        ListenToMonetization();
        ListenToChallenges();
        ListenToRaces();
        Report<DDAEvaluationEventParameters>(GameEventManagerDDA.EventTypes.DDAEvaluation, OnDDAEvaluation);
    }

    /// <summary>Sends the fixed block followed by the parameters to the telemetry service.</summary>
    static void Send(string eventName, EventData? parameters = null) => Hub.SendWithFixedEvents(eventName, parameters);

    static void SendGamePlay(string type) => Send(GamePlayEvent, new() { ["Type"] = type });

    void Report(Enum type, Action report) => this.Listen(type, () => AnalyticsGuard.Run(report, type.ToString()));

    void Report<TPayload>(Enum type, Action<TPayload> report) =>
        this.Listen<TPayload>(type, payload => AnalyticsGuard.Run(() => report(payload), type.ToString()));

    /// <summary>For events whose payload is optional or of several types.</summary>
    void ReportAny(Enum type, Action<object?> report) =>
        this.Listen(type, payload => AnalyticsGuard.Run(() => report(payload), type.ToString()));
}
