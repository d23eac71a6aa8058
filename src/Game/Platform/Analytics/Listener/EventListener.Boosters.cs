/*
 * Turns booster, rewarded cap and heart events into analytics sends. ListenToBoostersAndHearts
 * ties each game event to a static handler, which builds the data from the payload and the current
 * game state. A booster event is described once by DescribeBooster and then takes one of two
 * routes: a use goes through the hub's BoosterUsedEvents, anything else is sent as a custom event.
 * Outside challenge levels both routes also report to the gameplay event.
 */
using Quenmarsh.Vellacor.Endless.RVCap;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Boosters, the daily caps of rewarded ads, and hearts.</summary>
partial class EventListener
{
    const string BoostersEvent = "Boosters_ES";

    /// <summary>
    /// The text is sent as the SubType, so changing it changes the reported data. A new row is
    /// enough to have another cap reported.
    /// </summary>
    static readonly (RVCapEventTypes Event, string SubType)[] rewardedCaps =
    [
        (RVCapEventTypes.BOOSTER_SHUFFLE_RVCAP_COUNT_CHANGED, "Shuffle"),
        (RVCapEventTypes.BOOSTER_HAMMER_RVCAP_COUNT_CHANGED, "Hammer"),
        (RVCapEventTypes.BOOSTER_FREEMOVE_RVCAP_COUNT_CHANGED, "FreeMove"),
        (RVCapEventTypes.BOOSTER_UNDO_RVCAP_COUNT_CHANGED, "Undo"),
        (RVCapEventTypes.BOOSTER_REVERSE_RVCAP_COUNT_CHANGED, "Reverse"),
        (RVCapEventTypes.RENT_RVCAP_COUNT_CHANGED, "Rent"),
        (RVCapEventTypes.REVIVE_RVCAP_COUNT_CHANGED, "Revive"),
        (RVCapEventTypes.HEART_RVCAP_COUNT_CHANGED, "Heart"),
        (RVCapEventTypes.SPIN_RVCAP_COUNT_CHANGED, "Spin"),
    ];

    void ListenToBoostersAndHearts()
    {
        Report<BoostersCustomParameters>(EventTypesBooster.BOOSTER_CUSTOM_EVENT, OnBoosterCustomEvents);
        Report<HeartCountChangedEventParameters>(EventTypes.HEART_COUNT_CHANGED, OnHeartCountChanged);
        // Each pass of the loop has its own subType, so each lambda keeps the text of its own row.
        foreach (var (capEvent, subType) in rewardedCaps)
            Report<RVCapEParams>(capEvent, cap => OnRewardedCapChanged(subType, cap));
    }

    static void OnBoosterCustomEvents(BoostersCustomParameters booster)
    {
        // Read once, so that the description and the choice of events below agree.
        var isChallenge = GameStateManager.IsInChallenge;
        var data = DescribeBooster(booster, isChallenge);
        if (booster.BoosterSubType == BoosterSubTypes.USED)
        {
            // A target that came with the event wins; the current progress is captured only when
            // there is none.
            var objective = booster.MissionTarget ?? MissionVudoProgress.CaptureForAction();
            Hub.BoosterUsedEvents(
                BoostersEvent, EventFunctions.MainMissionType, EventFunctions.MainMissionPrefix, Attempt, booster.BoosterType, data, objective,
                sendVrel: true);
            if (!isChallenge)
                OnBoosterUsedInGame(booster.BoosterType);
        }
        else
        {
            // The same dictionary goes to both events, so the gameplay event carries the full
            // booster description too.
            Hub.SendCustomEvent(BoostersEvent, data);
            if (!isChallenge)
                Hub.SendCustomEvent(GamePlayEvent, data);
        }
    }

    static EventData DescribeBooster(BoostersCustomParameters booster, bool isChallenge)
    {
        var data = Blocks.AddFixedEvents([]);
        data["Type"] = booster.BoosterType.ToString();
        data["SubType"] = booster.BoosterSubType.ToString();
        data["PurchasedSubType"] = booster.BoosterPurchasedSubType.ToString();
        data["Count"] = $"{booster.Count}";
        // The result isn't kept, so this relies on the call writing its keys into data.
        if (isChallenge)
            Blocks.AddFixedEventsForChallengeLevels(data);

        data["IsCalendar"] = isChallenge ? 1 : 0;
        // Element counts are left out in challenge levels and for a booster that the player
        // couldn't pay for.
        return isChallenge || booster.BoosterSubType == BoosterSubTypes.NOT_ENOUGH_MONEY ? data : WithElementCounts(data);
    }

    static void OnBoosterUsedInGame(BoosterTypes booster)
    {
        // A rent is sent without data. A bought slot arrives here because RaiseSlotBought raises
        // it as a booster use. Other boosters need an entry in BoosterInfo, whose name forms the
        // type: a Name of "Undo" would give "UndoBoosterUsed". By the time an unknown booster
        // throws, BoosterUsedEvents has already been called.
        if (booster == BoosterTypes.RENT)
            Send(GamePlayEvent);
        else if (booster == BoosterTypes.SLOT_BUY)
            SendGamePlay("SlotBought");
        else
            SendGamePlay($"{BoosterInfo.Find(booster)?.Name ?? throw new ArgumentException("Unknown booster")}BoosterUsed");
    }

    static void OnRewardedCapChanged(string subType, RVCapEParams cap) =>
        Send(GamePlayEvent, new() { ["Type"] = "RVCap", ["SubType"] = subType, ["RVCapMaxCount"] = $"{cap.RVCap}", ["RVCapCount"] = $"{cap.RVCount}" });

    /// <summary>The event is also raised without a change, for the counters to refresh.</summary>
    static void OnHeartCountChanged(HeartCountChangedEventParameters change)
    {
        if (change.ChangeAmount == 0)
            return;

        var changeType = change.HeartCountChangeType.ToString();
        // The gameplay event takes the size of the change and Heart_ES the signed value: losing
        // one heart gives an Amount of 1 and a PurchaseLevel of -1.
        Send(GamePlayEvent, new() { ["Type"] = "HeartCountChanged", ["Amount"] = Math.Abs(change.ChangeAmount), ["SubType"] = changeType });
        Send("Heart_ES", new()
        {
            ["Type"] = changeType,
            ["GainedType"] = change.GainedType.ToString(),
            ["PurchaseStep"] = GetSetPlayerDataValues.GetHeartPurchaseStepCount(),
            ["PurchaseLevel"] = change.ChangeAmount,
            ["EndlessHeartActive"] = change.IsEndlessHeartActive,
        });
    }
}
