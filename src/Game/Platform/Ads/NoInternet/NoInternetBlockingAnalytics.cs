/*
 * Keeps one offline period as JSON in the preferences, so it outlives a restart. Shown creates the
 * record or raises its count; Resolve sends an event built from it, if allowed, and then deletes
 * it. Errors while building or sending the event are logged and not passed on, so the level start
 * that follows Resolve still goes ahead.
 */
using Newtonsoft.Json;
using Quenmarsh.Vellacor.Endless.Segmentation;

namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>Records an offline period from the popup's first show on, and reports it when a level starts again.</summary>
public static class NoInternetBlockingAnalytics
{
    const string Tag = "[NoInternetBlockingAnalytics]";
    const string PeriodPrefsKey = "NoInternetBlocking_Period";

    public static void Shown(NoInternetBlockingDecision decision)
    {
        if (!decision.IsActive)
            return;

        // The first show fixes the time, trigger and threshold, and later shows only raise the
        // count. Three shows leave ShowCount at 3 with the ticks of the first.
        var period = LoadPeriod() ?? new OfflinePeriod { FirstShownUtcTicks = Time.UtcNow.Ticks, Trigger = decision.Trigger, Threshold = decision.Threshold };
        period.ShowCount++;
        Preferences.SetText(PeriodPrefsKey, Json.Write(period));
        Preferences.Flush();
    }

    /// <summary>Ends the period. It is reported only if it can be resolved and the block still applies.</summary>
    public static void Resolve(NoInternetBlockingDecision decision, string resolvedBy, bool canResolve)
    {
        if (LoadPeriod() is not { } period)
            return;

        if (canResolve && decision.IsActive && CaptureEventFields(decision, period, resolvedBy) is { } fields)
            Send(fields);

        // The record goes even when nothing was reported, so the next show begins a new period
        // with its own start time.
        Preferences.Delete(PeriodPrefsKey);
        Preferences.Flush();
    }

    /// <summary>
    /// Null for a missing record and for one that isn't valid JSON. Shown then starts a new period,
    /// while Resolve reports nothing.
    /// </summary>
    static OfflinePeriod? LoadPeriod()
    {
        try
        {
            return Preferences.Has(PeriodPrefsKey) ? Json.Read<OfflinePeriod>(Preferences.GetText(PeriodPrefsKey)) : null;
        }
        catch (JsonException)
        {
            AdsLog.Warning($"{Tag} Offline donem kaydi okunamadi.");
            return null;
        }
    }

    static EventData? CaptureEventFields(NoInternetBlockingDecision decision, OfflinePeriod period, string resolvedBy)
    {
        try
        {
            // Trigger and threshold come from the same source, the stored period if it has a
            // trigger and otherwise the decision, so the reported pair belongs together.
            var hasTrigger = period.Trigger != NoInternetBlockingTrigger.None;
            var fields = AdsReports.WithAdSet(new()
            {
                ["Type"] = "Resolved",
                ["Trigger"] = (hasTrigger ? period.Trigger : decision.Trigger).ToString(),
                ["Threshold"] = hasTrigger ? period.Threshold : decision.Threshold,
                ["PlayMinutes"] = decision.PlayMinutes,
                ["RealCheckPoint"] = CampaignInputs.CurrentLevel,
                ["EventDateTime"] = Dates.Write(Time.UtcNow, "dd.MM.yyyy HH:mm"),
            });
            fields["ResolvedBy"] = resolvedBy;
            // Ticks become whole seconds: 95,000,000 ticks are 9 seconds. A device clock that was
            // set back gives 0 instead of a negative time.
            fields["OfflineSec"] = Math.Max(0, (Time.UtcNow.Ticks - period.FirstShownUtcTicks) / TimeSpan.TicksPerSecond);
            fields["ShowCount"] = period.ShowCount;
            return fields;
        }
        catch (Exception error)
        {
            AdsLog.Failure($"{Tag} Olay baglami alinamadi: {error.Message}");
            return null;
        }
    }

    static void Send(EventData fields)
    {
        try
        {
            var payload = AdsReports.WithFixedFields([]);
            foreach (var (name, value) in fields)
                payload[name] = value;

            if (EventManager.Instance?.TrySendBestEffortTelemetryCustomEvent("NoInternet_ES", payload) == false)
                AdsLog.Warning($"{Tag} NoInternet_ES could not be handed over.");
        }
        catch (Exception error)
        {
            AdsLog.Failure($"{Tag} Event hazirlanamadi: {error.Message}");
        }
    }

    /// <summary>
    /// The field names are the keys of the stored JSON, so renaming one loses its value in periods
    /// saved before.
    /// </summary>
    public sealed class OfflinePeriod
    {
        public long FirstShownUtcTicks;
        public int ShowCount;
        public NoInternetBlockingTrigger Trigger;
        public int Threshold;
    }
}
