/*
 * Runs one attempt per call of TryApplyAsync, which CloudInit awaits before it starts the
 * configuration fetch. An eligible install takes its signals from the cache or else from WhoAmI,
 * hands them to RCSignalsBridge and ends with a status text, of which only "success" counts as
 * applied. Latest holds the state of the current attempt and is shared by the steps, the logs and
 * the measurement. Each wait here is limited, so that a slow answer delays the fetch but doesn't
 * block it.
 */
using VrelStudios;
using Color = Quenmarsh.Vellacor.Endless.CustomLogger.Color;
using Signals = System.Collections.Generic.Dictionary<string, string>;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Before a new install's first fetch, tells the configuration service its campaign, ad network and country.</summary>
public static partial class CloudCustomSignalsSetup
{
    const string CampaignSignalKey = "campaign";
    const string NetworkSignalKey = "network";
    const string CountrySignalKey = "country";
    const string EmptyValue = "none";
    const string NotEligibleStatus = "not_eligible";
    const string EligibilityKey = "CustomSignalEligible_v1";
    const int SignalTimeoutMilliseconds = 8000;
    const int SignalApplyTimeoutMilliseconds = 3000;
    const int TimeoutCheckIntervalMilliseconds = 100;
    const int MaxSignalValueLength = 500;

    /// <summary>
    /// True only for an install that isn't eligible. An attempt that failed or ran out of time
    /// gives false, and CloudInit logs the two differently.
    /// </summary>
    public static bool WasSkippedThisSession => Latest.Status == NotEligibleStatus;

    /// <summary>
    /// Created on first read, so the log methods can use it even before TryApplyAsync has run.
    /// </summary>
    [field: MaybeNull]
    static Attempt Latest { get => field ??= new(); set; }

    /// <summary>True if signals were applied. Never throws: any failure is an attempt without signals.</summary>
    public static async Task<bool> TryApplyAsync()
    {
        // A fresh attempt resets the wait counter and the status, since the splash can be loaded
        // again in the same run.
        Latest = new();
        if (!IsEligibleForCustomSignals())
        {
            Latest.Status = NotEligibleStatus;
            Write("Custom Signal atlandi | durum=normal | neden=kullanici_eligible_degil", Color.Cyan);
            return false;
        }

        CountAttempt();
        try
        {
            // A cached set is the only try of this start: if it fails, WhoAmI isn't asked until
            // the next one.
            return CompleteAttempt(TryGetCachedSignals(out var cached) ? await ApplyCachedAsync(cached) : await ApplyFreshAsync());
        }
        catch (Exception error)
        {
            Write($"Custom Signal olculemedi | durum=degrade | neden=exception | hata={error.GetBaseException().Message}", Color.Red);
            return CompleteAttempt("exception");
        }
    }

    static void Write(string message, Color color) => CustomLogger.Log($"[CloudCustomSignalsSetup] {message}", color);

    /// <summary>Only installs without earlier user data are eligible; decided once.</summary>
    static bool IsEligibleForCustomSignals()
    {
        // The stored answer wins from now on. Otherwise the second start would see the first one's
        // session count and turn a new install into an old one.
        if (Preferences.Has(EligibilityKey))
            return Preferences.GetInt(EligibilityKey) == 1;

        var sessionCount = Preferences.GetInt("TotalSessionCount");
        // Once VrelCore is initialized, one session is allowed for. A count of 1 then still means
        // a new install, while 2, or 1 before the initialization, means earlier use.
        var hasUserData = Preferences.Has("Version_Install") || Preferences.Has("GameVersion") || Preferences.GetInt("TutorialStage") > 0
            || sessionCount > 0 || VrelCore.SessionCount > (VrelCore.IsInitialized ? 1 : 0);
        Preferences.SetFlag(EligibilityKey, !hasUserData);
        Write($"Eligibility belirlendi | eligible={!hasUserData} | existingUserData={hasUserData} | sessionCount={sessionCount}"
            + $" | vrelSessionCount={VrelCore.SessionCount} | vrelCoreInitialized={VrelCore.IsInitialized}", Color.Cyan);
        return !hasUserData;
    }

    /// <returns>The attempt's status.</returns>
    static async Task<string> ApplyCachedAsync(Signals signals)
    {
        (Latest.Source, Latest.Signals) = ("cache", signals);
        Write($"Cache signal kullaniliyor | {Latest.SignalText}", Color.Cyan);
        if (await ApplySignalsWithinTimeoutAsync(signals))
            return SuccessStatus;

        ClearCachedSignals();
        return "apply_failed";
    }

    /// <returns>The attempt's status.</returns>
    static async Task<string> ApplyFreshAsync()
    {
        // Both checks come before any waiting, so an offline start, which CloudInit lets through
        // without VrelCore, goes on at once.
        if (!VrelCore.IsInitialized)
            return Degraded("vrel_core_not_ready", "Custom Signal atlandi | durum=degrade | neden=vrel_core_hazir_degil");
        if (!Runtime.Current.Host.HasNetwork)
            return Degraded("network_unreachable", "Custom Signal atlandi | durum=degrade | neden=network_yok");

        Latest.Source = "fresh";
        Write($"WhoAmI verisi bekleniyor | durum=devam | aktifTimeoutMs={SignalTimeoutMilliseconds}", Color.Cyan);
        // A timeout only stops the waiting, not the request. GetSignalsAsync turns its errors into
        // null, so a request left behind can't fail unobserved.
        var request = GetSignalsAsync();
        if (!await WaitForSignalsWithinFocusedTimeoutAsync(request))
        {
            return Degraded(
                "timeout", $"WhoAmI zaman asimi | durum=degrade | aktifTimeoutMs={SignalTimeoutMilliseconds} | sonraki_adim=remote_default_ile_devam");
        }

        // Null stands for a failed request, and an empty set for answers without a usable value.
        // Both end here.
        if (await request is not { Count: > 0 } signals)
            return Degraded("signal_data_missing", "Custom Signal olculemedi | durum=degrade | neden=signal_verisi_yok");

        Latest.Signals = signals;
        Write($"Custom Signal olculdu | {Latest.SignalText}", Color.Cyan);
        // The country alone doesn't justify an apply. The signals are already in Latest, so the
        // logs still show it.
        if (Latest[CampaignSignalKey] == EmptyValue && Latest[NetworkSignalKey] == EmptyValue)
            return Degraded("attribution_missing", "Custom Signal uygulanmadi | durum=degrade | neden=attribution_yok");
        if (!await ApplySignalsWithinTimeoutAsync(signals))
            return "apply_failed";

        // Reached only after a successful apply, so the cache never holds a set that the service
        // didn't take.
        CacheSignals(signals);
        return SuccessStatus;
    }

    /// <summary>
    /// Only logs and passes the status on. The attempt ends in CompleteAttempt, whichever way it
    /// went.
    /// </summary>
    static string Degraded(string status, string message)
    {
        Write(message, Color.Yellow);
        return status;
    }

    static async Task<Signals?> GetSignalsAsync()
    {
        try
        {
            // Both requests are started before either is awaited, so the wait is that of the
            // slower one. If one fails, the other's answer is dropped as well.
            var (attributionRequest, locationRequest) = (WhoAmIService.GetAttributionInfoAsync(), WhoAmIService.GetLocationInfoAsync());
            var (attribution, location) = (await attributionRequest, await locationRequest);
            var signals = new Signals();
            AddIfNotEmpty(signals, CampaignSignalKey, attribution?.Campaign);
            AddIfNotEmpty(signals, NetworkSignalKey, attribution?.Network?.ToLowerInvariant());
            AddIfNotEmpty(signals, CountrySignalKey, location?.countryCode);
            return signals;
        }
        catch (Exception error)
        {
            Write($"WhoAmI verisi alinamadi | durum=degrade | hata={error.GetBaseException().Message}", Color.Yellow);
            return null;
        }
    }

    static void AddIfNotEmpty(Signals signals, string key, string? value)
    {
        // Null and blank values are left out silently, while unusable ones are logged. The limit
        // applies after trimming: 500 characters pass, 501 don't.
        if (value?.Trim() is not { Length: > 0 } trimmed)
            return;

        if (trimmed.Length > MaxSignalValueLength || trimmed.AsSpan().ContainsAny('{', '}'))
            Write($"Gecersiz signal degeri atlandi | key={key} | length={trimmed.Length}", Color.Yellow);
        else
            signals[key] = trimmed;
    }

    /// <summary>Time without the focus doesn't count.</summary>
    static async Task<bool> WaitForSignalsWithinFocusedTimeoutAsync(Task request)
    {
        // Counts steps rather than clock time: 80 focused steps of 100 ms use up the 8000 ms. A
        // step counts in full if the app has the focus at its end, and without the focus the loop
        // goes on until the request completes.
        while (!request.IsCompleted && Latest.FocusedWaitMilliseconds < SignalTimeoutMilliseconds)
        {
            await Task.Delay(TimeSpan.FromMilliseconds(TimeoutCheckIntervalMilliseconds), Time.Provider);
            if (VrelApplicationHandle.IsFocused)
                Latest.FocusedWaitMilliseconds += TimeoutCheckIntervalMilliseconds;
        }

        // Asks the request and not the counter, so an answer that arrives during the last step
        // still counts.
        return request.IsCompleted;
    }

    /// <summary>
    /// Only a timeout becomes false. Other errors go up to TryApplyAsync, which ends the attempt as
    /// "exception" and leaves the cache as it is.
    /// </summary>
    static async Task<bool> ApplySignalsWithinTimeoutAsync(Signals signals)
    {
        try
        {
            return await RCSignalsBridge.SetCustomSignalsAsync(signals).WaitAsync(TimeSpan.FromMilliseconds(SignalApplyTimeoutMilliseconds), Time.Provider);
        }
        catch (TimeoutException)
        {
            Write($"Custom Signal apply zaman asimi | durum=degrade | timeoutMs={SignalApplyTimeoutMilliseconds}", Color.Yellow);
            return false;
        }
    }

    /// <summary>The outcome of this start's attempt.</summary>
    sealed class Attempt
    {
        public Signals Signals = [];
        public string Source = EmptyValue;
        public string Status = "not_started";
        public int Number;
        public int FocusedWaitMilliseconds;

        public bool IsApplied => Status == SuccessStatus;

        public string SignalText => $"campaign={this[CampaignSignalKey]} | network={this[NetworkSignalKey]} | country={this[CountrySignalKey]}";

        /// <summary>
        /// An absent signal reads as "none", so comparing with EmptyValue tests for absence.
        /// </summary>
        public string this[string key] => Signals.GetValueOrDefault(key, EmptyValue);
    }
}
