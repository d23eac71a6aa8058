using Races.RaceCommon.Scripts.Core;
using Races.RaceEngineModule.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;
using static Quenmarsh.Vellacor.Endless.GetSetPlayerDataValues;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The live features' part of the fixed block. Each feature adds its fields in its installer.</summary>
partial class EventFunctions
{
    const string DefaultDrillOfferIdValue = "0";
    const string Unknown = "unknown";

    /// <summary>In the order of the block. The numbers left out here are those of features.</summary>
    readonly List<FeatureFields> features =
    [
        new(3, null, AddLifetimeWins, FixedEventsError),
        new(4, null, AddDays, FixedEventsError),
        new(6, static config => config.PiggyBankActive, AddPiggyBank, FixedEventsError),
        new(13, null, AddLoginRewardFixedEvents, "Error in LoginReward AddFixedEvents: "),
        new(14, null, AppendRaceFixedEvents, FixedEventsError),
    ];

    /// <summary>Lets every event carry these fields: all of them, or none if another feature has taken one of the names.</summary>
    /// <param name="order">The position in the block; without one, they come last.</param>
    /// <param name="isOn">While false, the fields are left out.</param>
    public static void AddFields(
        Func<EventData> read, int order = int.MaxValue, Func<RemoteConfigData, bool>? isOn = null, string errorPrefix = FixedEventsError) =>
        AddFields(data => Merge(data, read()), order, isOn, errorPrefix);

    /// <inheritdoc cref="AddFields(Func{EventData}, int, Func{RemoteConfigData, bool}, string)"/>
    /// <param name="add">Decides itself whether it replaces a value that is there.</param>
    public static void AddFields(
        Action<EventData> add, int order = int.MaxValue, Func<RemoteConfigData, bool>? isOn = null, string errorPrefix = FixedEventsError) =>
        Instance!.Register(new(order, isOn, add, errorPrefix));

    public static void AppendRaceFixedEvents(EventData additionalData)
    {
        if (!RaceCalendarAvailability.IsLegacyConfigured())
        {
            RaceEngine?[] engines = [BigRaceManager.Instance?.Engine, IslandRaceManager.Instance?.Engine, SpaceRaceManager.Instance?.Engine];
            additionalData.TryAdd("RaceStatus", engines.Any(static engine => engine?.CurrentState == RaceEngineState.Active));
        }
        else if (Races.LegacyRace.Runtime.RaceManager.Instance is { } race)
        {
            additionalData.TryAdd("RaceStatus", race.RaceActive);
            additionalData.TryAdd("RaceRanking", race.LastOrder);
        }
    }

    public void AddDrillOfferFixedEvents(EventData additionalData) => AddGroup(additionalData, static data =>
    {
        var offer = DrillOfferController.Instance is { IsFeatureEnabled: true } enabled ? enabled : null;
        var offerId = offer?.GetCurrentOfferId();
        data.TryAdd("OfferID", string.IsNullOrWhiteSpace(offerId) ? DefaultDrillOfferIdValue : offerId);
        data.TryAdd("Segment", offer is null ? Unknown : DrillOfferEventController.GetGlobalFixedSegment(offer));
        data.TryAdd("TriggerSource", offer is null ? Unknown : DrillOfferEventController.GetGlobalFixedTriggerSource(offer));
        data.TryAdd("OfferTime", offer is null ? 0 : DrillOfferEventController.GetGlobalFixedOfferTime(offer));
    }, "Error in DrillOffer fixed events: ");

    public static void AddLoginRewardFixedEvents(EventData? additionalData)
    {
        if (additionalData is null)
            return;

        var state = LoginReward.LoginRewardManager.Instance?.State;
        additionalData["LoginRewardTotalClaim"] = state?.DailyRewardTotalClaimed ?? 0;
        additionalData["LoginRewardDayStreak"] = state?.DailyRewardStreak ?? 0;
    }

    void Register(FeatureFields fields) => features.Insert(features.FindLastIndex(other => other.Order <= fields.Order) + 1, fields);

    void AddFeatures(EventData data)
    {
        foreach (var feature in features)
        {
            if (feature.IsOn is null || (Config is { } config && feature.IsOn(config)))
                AddGroup(data, feature.Add, feature.ErrorPrefix);
        }
    }

    /// <summary>Adds all of a feature's keys, or none if one of them is taken.</summary>
    static void Merge(EventData data, EventData feature)
    {
        if (feature.Keys.FirstOrDefault(data.ContainsKey) is { } taken)
            throw new ArgumentException($"The key {taken} is already present");

        foreach (var (key, value) in feature)
            data.Add(key, value);
    }

    static void AddLifetimeWins(EventData data)
    {
        if (SavedGame is not { } save)
            return;

        data.TryAdd("FirstTryWinsCount", save.FirstTryWinsCount);
        data.TryAdd("RaceWins", save.RaceWinCount);
        data.TryAdd("MaxWinStreak", save.WinstreakMaxWinLifeTime);
        data.TryAdd("HatRushWins", save.HatRushWinCount);
        data.TryAdd("ComboRushWins", save.ComboRushWinCount);
        data.TryAdd("LavaQuestWins", save.LavaQuestWinCount);
    }

    static void AddDays(EventData data)
    {
        if (DailyEventManager.Instance is not { } days)
            return;

        data.TryAdd("Day", days.DaysSinceInstall);
        data.TryAdd("Daily_Series", days.Series);
    }

    static void AddPiggyBank(EventData data)
    {
        data.TryAdd("PiggyPurchasedTotal", GetPiggyBankTotalCount());
        data.TryAdd("PiggyCurrency", GetPiggyBankMoneyAmount());
    }

    sealed record FeatureFields(int Order, Func<RemoteConfigData, bool>? IsOn, Action<EventData> Add, string ErrorPrefix);
}
