/*
 * Works out a decision from the remote configuration, no-ads ownership, level and play minutes. A
 * recorded activation that equals a current threshold keeps the block on; otherwise the level is
 * tested first and then the minutes. Activations are stored as JSON per ad set and written only if
 * saveActivation is true, so callers can ask without side effects.
 */
using Newtonsoft.Json;
using Quenmarsh.Vellacor.Endless.Segmentation;

namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>Decides whether levels need a connection. Once activated for an ad set, the block stays while its threshold is unchanged.</summary>
public static class NoInternetBlockingPolicy
{
    const string ActivationPrefsPrefix = "NoInternetBlocking_Activation:";

    public static NoInternetBlockingDecision Evaluate(RemoteConfigData? config, bool ownsNoAds, int realCheckpoint, bool isConnected, bool saveActivation)
    {
        var minutes = CampaignPlaytimeResolver.ResolvePlayMinutesA();
        var inactive = new NoInternetBlockingDecision(false, false, isConnected, NoInternetBlockingTrigger.None, 0, minutes);
        var setKey = AdSetKeys.Tracked(config);
        if (config?.AdsSetupRemote is not { NoInternetBlockingEnabled: true } setup || ownsNoAds || setKey == "")
            return inactive;

        var byLevel = new Activation { Trigger = NoInternetBlockingTrigger.Level, Threshold = setup.NoInternetBlockingLevelThreshold };
        var byTime = new Activation { Trigger = NoInternetBlockingTrigger.Time, Threshold = setup.NoInternetBlockingPlayMinutesThreshold };
        var history = LoadHistory(ActivationPrefsPrefix + setKey);
        // Compares trigger and threshold by value. With Level 10 recorded, the block applies even
        // at level 3 while the threshold is 10; once it is raised to 15, the record no longer
        // matches and level 15 must be reached.
        if (history.Activations.Find(stored => stored?.Threshold > 0 && (stored == byLevel || stored == byTime)) is { } earlier)
            return new(true, false, isConnected, earlier.Trigger, earlier.Threshold, minutes);

        // Level wins if both are reached: with thresholds 10 and 30, level 12 and 45 minutes give
        // Level and 10.
        if ((byLevel.IsReachedBy(realCheckpoint) ? byLevel : byTime.IsReachedBy(minutes) ? byTime : null) is not { } reached)
            return inactive;

        if (saveActivation)
        {
            // Added to the earlier activations instead of replacing them, so a threshold that
            // returns to an old value is active again at once.
            history.Activations.Add(reached);
            Preferences.SetText(ActivationPrefsPrefix + setKey, Json.Write(history));
            Preferences.Flush();
        }

        return new(true, true, isConnected, reached.Trigger, reached.Threshold, minutes);
    }

    public static ActivationHistory LoadHistory(string activationKey)
    {
        if (Preferences.GetText(activationKey) is not { Length: > 0 } json)
            return new();

        try
        {
            // A JSON null or a missing list is treated like broken JSON, so callers get a usable
            // list. Single entries may still be null.
            return Json.ReadStrict<ActivationHistory>(json) is { Activations: not null } history ? history : throw new JsonException();
        }
        catch (JsonException)
        {
            AdsLog.Warning("[NoInternetBlockingPolicy] Aktivasyon kaydi okunamadi; mevcut esikler yeniden degerlendirilecek.");
            return new();
        }
    }

    /// <summary>
    /// Evaluate relies on the value equality of a record. A further field here would take part in
    /// that comparison and could stop stored activations from matching.
    /// </summary>
    public sealed record Activation
    {
        public NoInternetBlockingTrigger Trigger;
        public int Threshold;

        /// <summary>A threshold of 0 or less is switched off.</summary>
        public bool IsReachedBy(int value) => Threshold > 0 && value >= Threshold;
    }

    public sealed class ActivationHistory
    {
        public List<Activation?> Activations = [];
    }
}

public enum NoInternetBlockingTrigger { None, Level, Time }

/// <param name="IsNewActivation">The threshold was reached in this evaluation, not in a recorded one.</param>
public readonly record struct NoInternetBlockingDecision(
    bool IsActive, bool IsNewActivation, bool IsConnected, NoInternetBlockingTrigger Trigger, int Threshold, int PlayMinutes)
{
    /// <summary>
    /// An active block alone stops nothing; it takes a missing connection as well.
    /// </summary>
    public bool ShouldBlock => IsActive && !IsConnected;
}
