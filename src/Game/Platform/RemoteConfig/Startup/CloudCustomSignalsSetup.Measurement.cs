/*
 * Numbers the attempts and reports each to telemetry, until one that applied its signals has been
 * handed over. CountAttempt runs before an attempt, and CompleteAttempt ends it with a status and
 * starts the report in the background, so the start-up chain doesn't wait for telemetry. A flag in
 * the preferences then stops both the counting and the reports at later starts.
 */
using Color = Quenmarsh.Vellacor.Endless.CustomLogger.Color;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Every attempt is reported until one has applied signals.</summary>
partial class CloudCustomSignalsSetup
{
    const string SuccessStatus = "success";
    const string MeasurementEventName = "CustomSignal_ES";
    const string MeasurementAttemptCountKey = "CustomSignalMeasurementAttemptCount_v1";
    const string MeasurementCompletedKey = "CustomSignalMeasurementCompleted_v1";
    const int TelemetryInitializationPollMilliseconds = 250;

    static bool IsMeasurementCompleted => Preferences.GetInt(MeasurementCompletedKey) == 1;

    public static void LogInGameTestResult(string? abName, string? abAndVariantName, bool isLocalValuesUsed)
    {
        if (isLocalValuesUsed || WasSkippedThisSession)
            return;

        CustomLogger.Log(
            $"[CUSTOM_SIGNAL_TEST] mode=active | status={Latest.Status} | source={Latest.Source} | {Latest.SignalText}"
            + $" | waitMs={Latest.FocusedWaitMilliseconds} | cloudSignalsApplied={Latest.IsApplied}"
            + $" | ABName={abName ?? EmptyValue} | variant={abAndVariantName ?? EmptyValue}",
            Latest.IsApplied ? Color.Green : Color.Yellow);
    }

    static void CountAttempt()
    {
        // With a stored count of 2, this attempt is number 3 and 3 is stored. Once the measurement
        // is completed, the number stays at the last stored count.
        Latest.Number = Preferences.GetInt(MeasurementAttemptCountKey);
        if (!IsMeasurementCompleted)
            Preferences.SetInt(MeasurementAttemptCountKey, ++Latest.Number);
    }

    static bool CompleteAttempt(string status)
    {
        Latest.Status = status;
        // The task isn't awaited, so it has to catch its own errors. It gets the attempt as an
        // argument because a later splash replaces Latest.
        if (!IsMeasurementCompleted)
            _ = SendMeasurementEventWhenTelemetryIsReadyAsync(Latest);

        Write(
            $"Custom Signal adimi tamamlandi | status={status} | attempt={Latest.Number} | waitMs={Latest.FocusedWaitMilliseconds}"
            + $" | cloudSignalsApplied={Latest.IsApplied}",
            Latest.IsApplied ? Color.Green : Color.Yellow);
        return Latest.IsApplied;
    }

    static async Task SendMeasurementEventWhenTelemetryIsReadyAsync(Attempt attempt)
    {
        var parameters = new Dictionary<string, string>
        {
            ["custom_signal_status"] = attempt.Status,
            ["custom_signal_campaign"] = attempt[CampaignSignalKey],
            ["custom_signal_network"] = attempt[NetworkSignalKey],
            ["custom_signal_attempt"] = $"{attempt.Number}",
            ["custom_signal_wait_ms"] = $"{attempt.FocusedWaitMilliseconds}",
            ["custom_signal_applied"] = attempt.IsApplied ? "true" : "false",
            ["custom_signal_source"] = attempt.Source,
            ["IsSignedIn"] = $"{SaveSyncAnalytics.IsSignedIn}",
        };
        try
        {
            // This wait has no limit: the event goes out whenever telemetry is ready, up to one
            // poll interval late.
            while (!ITelemetry.Current.IsInitialized)
                await Task.Delay(TimeSpan.FromMilliseconds(TelemetryInitializationPollMilliseconds), Time.Provider);

            ITelemetry.Current.Custom(MeasurementEventName, parameters);
            if (attempt.IsApplied)
            {
                // Set only after the event was handed over. If that throws, the flag stays unset
                // and the next start's attempt is reported too.
                Preferences.SetFlag(MeasurementCompletedKey, true);
                SplashPreferences.Save();
            }

            CustomLogger.Log(
                $"[CUSTOM_SIGNAL_EVENT] Telemetry SDK'ya teslim edildi | eventName={MeasurementEventName} | status={attempt.Status}"
                + $" | attempt={attempt.Number} | measurementCompleted={attempt.IsApplied} | telemetryInitialized=True",
                Color.Green);
        }
        catch (Exception error)
        {
            CustomLogger.Log(
                $"[CUSTOM_SIGNAL_EVENT] Telemetry SDK'ya teslim edilemedi | eventName={MeasurementEventName} | hata={error.GetBaseException().Message}",
                Color.Red);
        }
    }
}
