/*
 * Offers the game one method per event. Each builds its parameters inside a function given to the
 * scheduler, which runs it at once or, before Initialize, when the queue is emptied. Balances and
 * early initialization info are instead written straight into the scheduler's state. The ad events
 * share SendAd, and the mission events are in the other part of the class.
 */
using AdditionalData = System.Collections.Generic.IReadOnlyDictionary<string, object>;

namespace VrelStudios;

/// <summary>Reports ad, economy, shop, UI and mission events to the publisher. No operation throws.</summary>
public static partial class VrelAnalytics
{
    /// <summary>The name under which the events appear in the analytics log.</summary>
    public const string ServiceName = "publisher";

    /// <summary>
    /// The scheduler belongs to the current Runtime, so the queue, counters and balances do too.
    /// </summary>
    static EventScheduler Scheduler => Runtime.Current.Part<EventScheduler>();

    public static void InterstitialLoadFail(AdFailEventArgs args, AdditionalData? additionalData = null) =>
        SendAd("interstitial_load_fail", AdType.Interstitial, args, additionalData);

    public static void InterstitialShow(AdEventArgs args, AdditionalData? additionalData = null) =>
        SendAd("interstitial_show", AdType.Interstitial, args, additionalData);

    public static void InterstitialShowFail(AdFailEventArgs args, AdditionalData? additionalData = null) =>
        SendAd("interstitial_show_fail", AdType.Interstitial, args, additionalData);

    public static void InterstitialClick(AdEventArgs args, AdditionalData? additionalData = null) =>
        SendAd("interstitial_clicked", AdType.Interstitial, args, additionalData);

    public static void RewardVideoLoadFail(AdFailEventArgs args, AdditionalData? additionalData = null) =>
        SendAd("reward_video_load_fail", AdType.RV, args, additionalData);

    public static void RewardVideoShow(AdEventArgs args, AdditionalData? additionalData = null) =>
        SendAd("reward_video_show", AdType.RV, args, additionalData);

    public static void RewardVideoShowFail(AdFailEventArgs args, AdditionalData? additionalData = null) =>
        SendAd("reward_video_show_fail", AdType.RV, args, additionalData);

    public static void RewardVideoClick(AdEventArgs args, AdditionalData? additionalData = null) =>
        SendAd("reward_video_clicked", AdType.RV, args, additionalData);

    /// <summary>
    /// The transaction is kept by reference until the event is sent, so a change made to it while
    /// it is queued shows up in the event.
    /// </summary>
    public static void Economy(Transaction transaction, string? placement, AdditionalData? additionalData = null) =>
        Scheduler.Fire(() => new(EventType.EconomyEvent, "economy", new() { ["transaction"] = transaction, ["placement"] = placement }, additionalData));

    public static void ShopEntered(string? shopName, string? shopID, string? shopType, AdditionalData? additionalData = null) =>
        Scheduler.Fire(() => new(EventType.InGame, "shop_entered", new()
        {
            ["shopName"] = shopName,
            ["shopID"] = shopID,
            ["shopType"] = shopType,
        }, additionalData));

    public static void ProductViewed(string? productName, string? productID, AdditionalData? additionalData = null) =>
        Scheduler.Fire(() => new(EventType.InGame, "product_viewed_event", new()
        {
            ["viewedProductName"] = productName,
            ["viewedProductID"] = productID,
        }, additionalData));

    /// <summary>
    /// The fields are read when the event is built, so use a new arguments object for each call
    /// rather than refilling one.
    /// </summary>
    public static void UiInteraction(UiInteractionEventArgs args, AdditionalData? additionalData = null) =>
        Scheduler.Fire(() => new(EventType.InGame, "ui_interaction", new()
        {
            ["uiType"] = args.UiType,
            ["uiAction"] = args.UiAction,
            ["uiName"] = args.UiName,
            ["uiLocation"] = args.UiLocation,
        }, additionalData));

    /// <summary>
    /// The attempt is sent as given; the attempt provider of the mission events is not asked here.
    /// </summary>
    public static void PowerUpUsed(PowerUpUsedEventArgs args, AdditionalData? additionalData = null) =>
        Scheduler.Fire(() => new(EventType.InGame, "powerup_used", new()
        {
            ["missionID"] = args.MissionID,
            ["missionName"] = args.MissionName,
            ["missionAttempt"] = args.MissionAttempt,
            ["powerUpName"] = args.PowerUpName,
            ["missionType"] = args.MissionType,
        }, additionalData));

    /// <summary>
    /// Takes effect at once, even before the SDK is ready. Events still in the queue therefore go
    /// out with the balances known when they are sent, not those at the time of the report.
    /// </summary>
    public static void SetCurrencyBalance(string type, string name, double balance) => SetBalance(Scheduler.Balances.currencies, type, name, balance);

    public static void SetItemBalance(string type, string name, double balance) => SetBalance(Scheduler.Balances.items, type, name, balance);

    /// <summary>Records the player's cohort, which every later event carries.</summary>
    public static void AbCohort(string? experimentName, string? experimentCohort, AdditionalData? additionalData = null)
    {
        // A valid cohort is scheduled, not stored directly, so it keeps its place among the queued
        // events: those reported earlier go out without it, those reported later carry it. Because
        // game_started is sent before the queue is emptied, it doesn't carry a cohort set through
        // here. A second cohort for the same experiment replaces the first.
        if (string.IsNullOrEmpty(experimentName) || string.IsNullOrEmpty(experimentCohort))
            VrelLog.LogError($"AbCohort: {(string.IsNullOrEmpty(experimentName) ? "experimentName" : "experimentCohort")} cannot be null or empty");
        else
            Scheduler.Schedule(() => Scheduler.Cohorts[experimentName] = experimentCohort);
    }

    /// <summary>Adds a value to the game-started event, or sends it as a debug event when that has been sent.</summary>
    public static void AddInitializationInfo(string key, object value)
    {
        if (!Scheduler.IsReady)
        {
            // Start passes this dictionary to game_started as its additional data, so values must
            // arrive before then. The last value set for a key wins.
            Scheduler.InitializationInfo[key] = value;
            return;
        }

        VrelLog.LogWarning("GameStarted event already fired. Sending Debug event with additional initialization info...");
        // The value travels as additional data here too, so it has the same place as in
        // game_started.
        Scheduler.Fire(() => new(
            EventType.Debug, "debug_event", new() { ["message"] = "late_initialization_info" }, new Dictionary<string, object> { [key] = value }));
    }

    /// <summary>
    /// Must run once per Runtime, since each call sends game_started. Until it runs, events only
    /// pile up in the queue.
    /// </summary>
    internal static void Initialize() => Scheduler.Start();

    /// <summary>
    /// Builds the parameters shared by the ad events. Failure details are recognised by the type of
    /// args, so a failure has to be passed as AdFailEventArgs for its reason to be sent; a reward
    /// is added last and left out when null.
    /// </summary>
    internal static void SendAd(string name, AdType type, AdEventArgs args, AdditionalData? additionalData, Reward? reward = null) => Scheduler.Fire(() =>
    {
        var parameters = new OrderedDictionary<string, object?>
        {
            ["adType"] = type.ToString(),
            ["levelNum"] = args.Level,
            ["adProvider"] = args.Network ?? AdEventArgs.UnknownNetwork,
            ["placement"] = args.Placement ?? AdEventArgs.NoPlacement,
        };
        // The position differs by ad type. For RV the order is adType, adErrorType, levelNum,
        // adProvider, placement; for the other types adErrorType follows placement.
        if (args is AdFailEventArgs failure)
            parameters.Insert(type == AdType.RV ? 1 : parameters.Count, "adErrorType", failure.Reason.ToString());
        if (reward is not null)
            parameters["reward"] = reward;
        return new(EventType.Ad, name, parameters, additionalData);
    });

    /// <summary>
    /// Keeps one entry per type and name by removing the old one and adding the new one at the end.
    /// Setting coins to 50 and then to 0 leaves a single entry with amount 0; a zero balance is not
    /// dropped. The type is part of the match, so equal names under different types stay apart.
    /// </summary>
    static void SetBalance(List<Balance> balances, string type, string name, double amount)
    {
        balances.RemoveAll(balance => balance.type == type && balance.name == name);
        balances.Add(new Balance { type = type, name = name, amount = amount });
    }
}
