/*
 * Answers the publisher SDK's request for extra data about an ad event with the mission and level
 * progress held when that ad was started. TryShow puts a snapshot in the interstitial or rewarded
 * slot before it runs the show, and AdditionalData, registered by Initialize, later turns the slot
 * that fits the event into event data. Threads share the two slots, so their values are read and
 * written under one lock, while show itself runs outside it.
 */
using Quenmarsh.Vellacor.Endless.Ads;
using VrelStudios;

[assembly: StartHook(typeof(VrelAdsMissionProgressContext), nameof(VrelAdsMissionProgressContext.Initialize), StartMoment.BeforeFirstScene)]

namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>Adds the level progress at the start of an ad to the publisher's own events about that ad. They may ask from any thread.</summary>
public static class VrelAdsMissionProgressContext
{
    const string MissionKey = "mission_data";
    const float FullProgress = 100;

    static readonly Lock sync = new();
    static Snapshot? interstitial;
    static Snapshot? rewarded;

    public static void Initialize()
    {
        lock (sync)
            interstitial = rewarded = null;

        VrelAds.AdditionalDataProvider = AdditionalData;
    }

    /// <summary>Runs a show with the current progress on record. A show that doesn't start leaves the previous record.</summary>
    public static bool TryShow(bool isRewarded, EventData? additionalData, Func<bool> show)
    {
        // A mission that Capture rejects still gives an empty snapshot, so that this ad's events
        // carry no data rather than the previous ad's.
        var snapshot = Capture(additionalData?.GetValueOrDefault(MissionKey) as EventData) ?? new Snapshot(null, 0);
        ref var slot = ref isRewarded ? ref rewarded : ref interstitial;
        Snapshot? previous;
        lock (sync)
            (previous, slot) = (slot, snapshot);

        var isShown = false;
        try
        {
            return isShown = show();
        }
        finally
        {
            lock (sync)
            {
                // Also reached when show throws. The reference check keeps a newer show's snapshot
                // from being replaced by the one that preceded this call.
                if (!isShown && ReferenceEquals(slot, snapshot))
                    slot = previous;
            }
        }
    }

    public static EventData? AdditionalData(string eventName)
    {
        // A load has no show on record, so it takes the live game state, and that is read on the
        // main thread alone; other threads get null.
        if (eventName == VrelAds.RewardVideoLoadEvent)
            return Runtime.Current.IsOnMainThread ? Capture(CurrentMission())?.CreateData() : null;

        lock (sync)
        {
            var snapshot = eventName switch { VrelAds.InterstitialRevenuePaidEvent => interstitial, VrelAds.RewardVideoEndEvent => rewarded, _ => null };
            return snapshot?.CreateData();
        }
    }

    static EventData? CurrentMission() => GlobalVariables.GameData?.Player is not { } player ? null : new()
    {
        ["mission_type"] = "main",
        ["mission_name"] = $"main_{player.CheckPointRealStage}",
        ["mission_id"] = player.CheckPointRealStage,
        ["mission_attempt"] = GetSetPlayerDataValues.GetAttemptId(LevelAttemptTypes.level_up),
        ["step_count"] = player.CheckPointStage,
    };

    /// <summary>
    /// Gives null unless progress is finite and both mission id and attempt are positive integers.
    /// A progress of 104.5 is recorded as 100.
    /// </summary>
    static Snapshot? Capture(EventData? mission) =>
        GlobalVariables.GameData?.Player is { ProgressInCPReal: var progress } && float.IsFinite(progress)
        && mission?.GetValueOrDefault("mission_id") is int and > 0 && mission.GetValueOrDefault("mission_attempt") is int and > 0
            ? new Snapshot(new EventData(mission), Math.Clamp(progress, 0, FullProgress))
            : null;

    sealed record Snapshot(EventData? Mission, float Progress)
    {
        public EventData? CreateData() => Mission is null ? null : new()
        {
            [MissionKey] = new EventData(Mission),
            ["gameplay_data"] = new EventData { ["mission_progress"] = Progress },
        };
    }
}
