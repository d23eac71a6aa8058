/*
 * Measures the splash while it is the current scene and holds back its results until another scene
 * has taken over. Others report to it through Mark and EndTime, and EachFrame sends what has
 * gathered after the splash. Each outcome and the load time go out once in the component's life.
 * Debug events can be sent at any time and share one event name, told apart by their Type.
 */
using System.Globalization;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Reports how long the splash takes and how the configuration fetch ended, and counts the starts.</summary>
public sealed class LogController : Component
{
    public const string SessionCountKey = "PlayerSessionCount";

    const string DebugEvent = "Debug_ES";
    const float WaitReportSeconds = 15;
    const float NotEnded = -1;

    /// <summary>
    /// Outcomes that still wait to be sent, in the order of the enum and not of the calls.
    /// </summary>
    readonly SortedSet<FetchOutcome> outcomes = [];
    readonly HashSet<FetchOutcome> sentOutcomes = [];
    bool isLoadTimeSent;
    /// <summary>
    /// Seconds since the last wait report. The counter holds the number of reports, so both
    /// together give the whole wait.
    /// </summary>
    float timer;
    int counter;

    /// <summary>Each name is the name of its event.</summary>
    public enum FetchOutcome { FireBaseFetchNotSuccessfull, FireBaseFetchSuccessfull, UserLoadedFromDefault, UserLoadedFromRemote }

    public static LogController? Instance => The<LogController>();

    /// <summary>Mirrors every debug event into the log.</summary>
    public bool ShowDebugInfo { get; set; }

    public double StartTime { get; private set; }

    /// <summary>The real time at which the loading bar was asked for the next scene.</summary>
    public double EndTime { get; set; } = NotEnded;

    /// <summary>
    /// Gives one text such as "Type=Vrel_Initialize;Timer=34;". The invariant culture keeps a
    /// decimal point in every language.
    /// </summary>
    public static string ParseEventValuesForTelemetry(EventData parameters) =>
        string.Concat(parameters.Select(static pair => string.Create(CultureInfo.InvariantCulture, $"{pair.Key}={pair.Value};")));

    public static void SendTelemetryEvent(string eventName, EventData parameters)
    {
        SaveSyncAnalytics.AppendSignedIn(parameters);
        try
        {
            ITelemetry.Current.Custom(eventName, ParseEventValuesForTelemetry(parameters));
        }
        catch (Exception error)
        {
            Log.Warning($"The event {eventName} was not sent: {error.Message}");
        }
    }

    /// <summary>The outcome is reported once per run, when the game scene is reached.</summary>
    public void Mark(FetchOutcome outcome)
    {
        if (!sentOutcomes.Contains(outcome))
            outcomes.Add(outcome);
    }

    /// <summary>
    /// After two reports and another 4.5 seconds, the timer sent is (int)(4.5 + 15 * 2) = 34.
    /// </summary>
    public void SendCustomDebugLog(string type) => SendDebug(type, new() { ["Type"] = type, ["Timer"] = (int)(timer + WaitReportSeconds * counter) });

    public void SendCloudCheckDependencyLog(string type, string message, int count) =>
        SendDebug(type, new() { ["Type"] = type, ["Count"] = count, ["Message"] = message });

    protected override void WhenCreated()
    {
        Object.Survive();
        StartTime = Time.Real;
    }

    protected override void WhenStarted() => Preferences.SetInt(SessionCountKey, Preferences.GetInt(SessionCountKey) + 1);

    protected override void EachFrame()
    {
        if (Scenes.Current?.Name == SplashScene.Name)
            SplashSceneWaitTime();
        else if (outcomes.Count > 0 || (!isLoadTimeSent && EndTime != NotEnded))
            ReportSplash();
    }

    void ReportSplash()
    {
        // Add returns false for an outcome that was already sent, so it filters and records in one
        // step.
        foreach (var outcome in outcomes.Where(sentOutcomes.Add))
            SendTelemetryEvent(outcome.ToString(), []);
        outcomes.Clear();

        // Outcomes don't wait for the end time. Without it, the load time is left for a later
        // frame.
        if (isLoadTimeSent || EndTime == NotEnded)
            return;

        isLoadTimeSent = true;
        // The cast drops the fraction: 12.9 seconds are sent as 12.
        SendTelemetryEvent("SplashSceneLoadTime", new() { ["Time"] = (int)(EndTime - StartTime), ["WaitingReason"] = (int)GlobalVariables.WaitingReason });
    }

    /// <summary>
    /// Sends a report after each 15 seconds of waiting, with a rising TryCount. The timer restarts
    /// at 0, so the part of a frame beyond the limit is lost.
    /// </summary>
    void SplashSceneWaitTime()
    {
        timer += Time.Delta;
        if (timer < WaitReportSeconds)
            return;

        timer = 0;
        SendTelemetryEvent(DebugEvent, new() { ["Type"] = "SplashSceneWaitTime", ["TryCount"] = ++counter });
    }

    void SendDebug(string type, EventData parameters)
    {
        SendTelemetryEvent(DebugEvent, parameters);
        if (ShowDebugInfo)
            Log.Error($"{type}:{DebugEvent}:{ParseEventValuesForTelemetry(parameters)}");
    }
}
