/*
 * Flattens event parameters into one "key=value;" text and sends it as a custom telemetry event.
 * The ad, level, economy and interaction methods set their own keys first and then go through
 * SendCustomEvent. Starting, completing or failing a level also sends a typed progression event,
 * which carries only the kind, an environment and the level number. Ad, level and interaction keys
 * are written into the caller's own parameters, while economy events build a separate set for each
 * item.
 */
using System.Collections;
using System.Text;
using static Quenmarsh.Vellacor.Endless.EventManager;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Sends the hub's events to the telemetry service.</summary>
public sealed class TelemetryCustomEvent
{
    const string FreeCoinsPlacement = "Free100Coins";
    const int FreeCoinsAmount = 100;

    /// <summary>
    /// Null parameters stay null, so an event without data differs from one with an empty set,
    /// which gives an empty text.
    /// </summary>
    public void SendCustomEvent(string eventName, EventData? parameters) =>
        ITelemetry.Current.Custom(eventName, parameters is null ? null : ParseEventValues(parameters));

    /// <summary>Writes "key=value;" for each entry. Collections are written as JSON, as their default text is only a type name.</summary>
    public string ParseEventValues(EventData parameters)
    {
        var text = new StringBuilder();
        // Strings are enumerable too, so they are excluded here to keep them as plain text. Level
        // 3 and Type "Start" give "Level=3;Type=Start;", and a null value gives "Key=;".
        foreach (var (key, value) in parameters)
            text.Append(key).Append('=').Append(value is IEnumerable and not string ? AnalyticsRecord.ToText(value) : value).Append(';');

        return text.ToString();
    }

    /// <summary>
    /// A null interaction sends nothing and leaves the parameters untouched.
    /// </summary>
    public void SendMonetizationUIInteraction(MonetizationUIInteractionEventParameters? interaction, EventData parameters)
    {
        if (interaction is not null)
            SendCustomEvent(MonetizationUIInteractionEventParameters.TelemetryEventName, SetInteractionKeys(parameters, interaction));
    }

    public void SendRewardedEvent(RewardedEventTypes kind, RewardedEventParameters ad, EventData parameters)
    {
        SetAdKeys(parameters, ad.Placement, ad.Network, "Rewarded", SubTypeOf(kind));
        // Collecting from the "Free100Coins" placement reports 100, and from another placement 0.
        // The key is set for COLLECT only, so the other kinds don't claim a reward.
        if (kind == RewardedEventTypes.COLLECT)
            parameters["VirtualCurrency"] = ad.Placement == FreeCoinsPlacement ? FreeCoinsAmount : 0;
        else if (kind is RewardedEventTypes.FAIL or RewardedEventTypes.FAIL_TO_LOAD)
            parameters["ErrorType"] = ad.ErrorType.ToString();

        SendAdEvent("Rewarded", parameters);
    }

    /// <summary>
    /// Works like the rewarded version, but failures carry the numeric ErrorCode here, where
    /// rewarded ads carry the text of ErrorType.
    /// </summary>
    public void SendInterstitialEvent(InterstitialEventTypes kind, InterstitialEventParameters ad, EventData parameters)
    {
        SetAdKeys(parameters, ad.Placement, ad.Network, "Interstitial", SubTypeOf(kind));
        if (kind is InterstitialEventTypes.FAILED_TO_LOAD or InterstitialEventTypes.FAILED_TO_DISPLAY)
            parameters["ErrorCode"] = ad.ErrorCode;

        SendAdEvent("Interstitial", parameters);
    }

    /// <summary>
    /// The mission type serves only as the environment of the typed event; the custom event gets
    /// just what the parameters hold, plus its Type.
    /// </summary>
    public void SendStartProgressionEvent(int levelNumber, EventData parameters, string missionType)
    {
        SendProgression(ProgressionTypes.START, missionType, levelNumber);
        SendLevelEvent("Start", parameters);
    }

    public void SendCompleteProgressionEvent(int levelNumber, EventData parameters, string missionType)
    {
        SendProgression(ProgressionTypes.COMPLETE, missionType, levelNumber);
        SendLevelEvent("Complete", parameters);
    }

    public void SendFailProgressionEvent(int levelNumber, EventData parameters, string missionType)
    {
        SendProgression(ProgressionTypes.FAIL, missionType, levelNumber);
        SendLevelEvent("Fail", parameters);
    }

    /// <summary>
    /// Abandoning sends the custom event alone, without a typed progression event.
    /// </summary>
    public void SendAbandonedProgressionEvent(EventData parameters) => SendLevelEvent("Abandoned", parameters);

    /// <summary>
    /// Timer levels send only the typed event, under a fixed environment that keeps them apart from
    /// missions.
    /// </summary>
    public void SendProgressionEventForTimerLevel(ProgressionTypes kind, int levelNumber) => SendProgression(kind, "TimerLevel", levelNumber);

    public void SendProgressionEventForTimerTableLevel(ProgressionTypes kind, int levelNumber) => SendProgression(kind, "TimerTableLevel", levelNumber);

    /// <summary>Challenge levels share the table timer's environment; the event name isn't sent.</summary>
    public void SendProgressionEventForChallengeLevels(ProgressionTypes kind, string eventName, int levelNumber) =>
        SendProgressionEventForTimerTableLevel(kind, levelNumber);

    /// <summary>Sends one event per item.</summary>
    public void SendEconomyEvent(string purchaseName, MProductData record, EventData parameters)
    {
        // The process decides how received items were gained: an IAP record marks them IAPBought,
        // any other Earned. Spent items are marked Spent in both cases.
        var isPurchase = record.ProcessName == ProcessName.IAP;
        foreach (var item in record.ReceivedList)
            SendItem(ItemData(item, isPurchase ? ProcessType.IAPBought : ProcessType.Earned), "TELEMETRY=Economy_ES_Received");

        foreach (var item in record.SpentList)
        {
            var data = ItemData(item, ProcessType.Spent);
            // The price belongs to what was paid, so only the spent items of a purchase carry it.
            // The same amount goes out under two keys.
            if (isPurchase)
            {
                data["LocalizedPrice"] = item.LocalizedPrice;
                data["LocalizedPriceAmount"] = item.LocalizedPrice;
                data["isoCurrencyCode"] = item.IsoCurrencyCode;
            }

            SendItem(data, "TELEMETRY=Economy_ES_Spent");
        }

        // Starts each item from the shared parameters in a new set, so price keys added for one
        // item don't show up on the next.
        EventData ItemData(MProduct item, ProcessType accrual) => new(parameters)
        {
            ["PurchaseName"] = purchaseName,
            ["ItemName"] = item.ItemName.ToString(),
            ["ItemType"] = item.ItemType.ToString(),
            ["ItemAmount"] = item.Amount,
            ["AccrualType"] = accrual,
        };

        void SendItem(EventData data, string echoLabel)
        {
            SendCustomEvent("Economy_ES", data);
            Echo(DebugLogTypes.EconomyTelemetryOnly, echoLabel, purchaseName, data);
        }
    }

    /// <summary>
    /// Fills and returns the same instance it was given, so the call can stand inside another
    /// call's arguments. A blank type is left out instead of being sent empty.
    /// </summary>
    internal static EventData SetInteractionKeys(EventData data, MonetizationUIInteractionEventParameters interaction)
    {
        data["ui_action"] = interaction.UIAction;
        data["ui_name"] = interaction.UIName;
        data["ui_location"] = interaction.UILocation;
        if (!string.IsNullOrWhiteSpace(interaction.UIType))
            data["ui_type"] = interaction.UIType;

        return data;
    }

    /// <summary>
    /// The cast relies on the telemetry enum being numbered one lower than ProgressionTypes: a kind
    /// with number 2 is sent as 1. Renumbering either enum changes what is reported.
    /// </summary>
    static void SendProgression(ProgressionTypes kind, string environment, int levelNumber) =>
        ITelemetry.Current.Progression((TelemetryProgression)((int)kind - 1), environment, $"{levelNumber}");

    /// <summary>
    /// Placement and network are written even when null, while a null subtype adds no key.
    /// </summary>
    static void SetAdKeys(EventData data, string? placement, string? network, string type, string? subType)
    {
        data["Placement"] = placement;
        data["Network"] = network;
        data["Type"] = type;
        if (subType is not null)
            data["SubType"] = subType;
    }

    /// <summary>
    /// These texts are what the reports receive, and they don't always follow the enum names: FAIL
    /// becomes "RewardVideoShowFail". A kind without a text gives null, and SetAdKeys then leaves
    /// SubType out.
    /// </summary>
    static string? SubTypeOf(RewardedEventTypes kind) => kind switch
    {
        RewardedEventTypes.LOAD => "RewardVideoLoad",
        RewardedEventTypes.SHOW => "RewardVideoShow",
        RewardedEventTypes.CLICK => "RewardVideoClick",
        RewardedEventTypes.END => "RewardVideoEnd",
        RewardedEventTypes.COLLECT => "RewardVideoCollect",
        RewardedEventTypes.FAIL => "RewardVideoShowFail",
        RewardedEventTypes.FAIL_TO_LOAD => "RewardVideoFailedToLoad",
        RewardedEventTypes.START => "RewardVideoStart",
        _ => null,
    };

    static string? SubTypeOf(InterstitialEventTypes kind) => kind switch
    {
        InterstitialEventTypes.LOAD => "InterstitialLoad",
        InterstitialEventTypes.SHOW => "InterstitialShow",
        InterstitialEventTypes.CLICK => "InterstitialClick",
        InterstitialEventTypes.END => "InterstitialEnd",
        InterstitialEventTypes.FAILED_TO_LOAD => "InterstitialFailedToLoad",
        InterstitialEventTypes.FAILED_TO_DISPLAY => "InterstitialFailedToDisplay",
        InterstitialEventTypes.START => "InterstitialStart",
        _ => null,
    };

    /// <summary>
    /// The parameters are flattened a second time for the log, but only when the ads echo is on.
    /// </summary>
    void SendAdEvent(string type, EventData parameters)
    {
        SendCustomEvent("AdWatch_ES", parameters);
        if (Echoes(DebugLogTypes.AdsTelemetryOnly))
            Log.Info($"AdWatch_ES {type} {ParseEventValues(parameters)}");
    }

    /// <summary>
    /// Sets Type just before sending, replacing a Type that the caller may have put in.
    /// </summary>
    void SendLevelEvent(string type, EventData parameters)
    {
        parameters["Type"] = type;
        SendCustomEvent("Progression_ES", parameters);
    }
}
