/*
 * Reports what happens on the board and in the screens and settings around it. ListenToGameplay
 * connects game events to sends: those without details come from a table, the others have a lambda
 * or handler that picks fields from the payload and adds state from the player data. Two listeners
 * change the game side instead of reporting: one counts extra vudo, the other raises a bought slot
 * on the booster bus, where the booster handlers report it. WithElementCounts is shared with those
 * handlers.
 */
using static Quenmarsh.Vellacor.Endless.GetSetPlayerDataValues;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The board, the tutorial, screens, settings and the application.</summary>
partial class EventListener
{
    /// <summary>A player with less than this share of the next slot's price counts as unable to buy it.</summary>
    const float AffordableShare = 0.9f;

    /// <summary>
    /// Events that need nothing but a type. The text is what gets reported, so it must stay stable
    /// even if the enum member is renamed.
    /// </summary>
    static readonly (EventTypes Event, string Type)[] plainGamePlayEvents =
    [
        (EventTypes.SLOTS_ARE_FULL, "SlotsAreFull"),
        (EventTypes.TUTORIAL_STARTED, "TutorialStarted"),
        (EventTypes.TUTORIAL_COMPLETED, "TutorialCompleted"),
        (EventTypes.RENT_SLOT_AVAILABLE, "RentSlotAvailable"),
        (EventTypes.RENT_SLOT_CLOSED, "RentSlotClosed"),
        (EventTypes.MONEY_2X_ACTIVATED, "2XIncome"),
        (EventTypes.EXTRA_VUDO_OFFERED, "RVExtraCoinsOffered"),
        (EventTypes.EXTRA_VUDO_ADDED, "RVExtraCoinsClaimed"),
        (EventTypes.RESTART_BUTTON_CLICKED, "RestartButtonClicked"),
        (EventTypes.ExitLevelButtonClicked, "ExitButtonClicked"),
        (EventTypes.HomePagePlayLevel, "HomePagePlayLevel"),
        (EventTypes.HomePagePlayNotEnoughHeart, "HomePagePlayNotEnoughHeart"),
    ];

    /// <summary>
    /// Sent with a value of 0 each by OnLevelInitialized. These are the key names in the reported
    /// data.
    /// </summary>
    static readonly string[] newTargetCounters =
    [
        "RentedCount", "DealCount", "MergeCount", "ComboCount", "ShuffleCount", "2XIncomeCount", "ExtraVudoCount", "Free100CoinsCount",
        "VudoMoved", "VudoWrongMove",
    ];

    void ListenToGameplay()
    {
        foreach (var (gameEvent, type) in plainGamePlayEvents)
            Report(gameEvent, () => SendGamePlay(type));

        // A second listener on an event that the table above already reports. This one updates the
        // stored count and sends nothing.
        this.Listen(EventTypes.EXTRA_VUDO_ADDED, static () => SetExtraVudoCount(GetExtraVudoCount() + 1));
        Report<DealEventParameters>(EventTypes.DEAL, OnDeal);
        Report<MergeButtonClickedEventParameters>(EventTypes.MERGE_BUTTON_CLICKED_EVENT, OnMergeButtonClicked);
        Report<MergeEventParameters>(EventTypes.MERGE, OnMerge);
        Report<RentSlotOpenedEventParameters>(EventTypes.RENT_SLOT_OPENED, OnRentSlotOpened);
        Report<SlotOpenedEventParameters>(EventTypes.SLOT_OPENED, OnSlotOpened);
        // Kept apart from the report above, because it raises another game event: OnSlotOpened
        // reports the slot itself, this one leads to the booster reports.
        this.Listen<SlotOpenedEventParameters>(EventTypes.SLOT_OPENED, RaiseSlotBought);
        Report(EventTypes.IAP_PANEL_OPENED, static () => Send("IAPShopOpened"));
        Report(EventTypes.TABLE_CHANGED, static () => Send("TableChanged"));
        Report(EventTypes.SHUFFLE_SHOWED_UP, static () => Send("ShuffleShowedUp"));
        Report(EventTypes.LEVEL_INITIALIZATION_COMPLETE, OnLevelInitialized);
        Report(EventTypes.NOMOREMOVESPANELOPENED, static () => SendStuckPanelEvent("NoMoreMovesPanelOpened"));
        Report(EventTypes.NOMOREMOVESPANELCLOSED, static () => SendStuckPanelEvent("NoMoreMovesPanelClosed"));
        Report<ShuffleButtonClickEventParameters>(EventTypes.SHUFFLE_BUTTON_CLICKED, OnShuffleButtonClicked);
        Report<LevelUpEParams>(EventTypes.CHECKPOINT_REACHED, OnCheckPointReached);

        Report<OnQuitEventParameters>(EventTypes.ONQUIT, static quit => Send("Game_ES", new() { ["QuitType"] = $"{quit.QuitType}", ["Type"] = "OnQuit" }));
        // Takes any payload, since OnUIActivation also has to report an activation that comes
        // without the expected parameters.
        ReportAny(EventTypes.UI_ACTIVATION, OnUIActivation);
        Report<CheckNotificationEParams>(EventTypes.CHECK_NOTIFICATION_CLICK, OnNotificationClick);
        Report<HapticChangedEventParameters>(EventTypes.HAPTIC_CHANGED, static haptic => SendToggle("HapticChanged", haptic.IsHapticOpen));
        Report<ActivationSoundEventParameters>(AudioEnum.Activation_Sound, static sound => SendToggle("SoundsChanged", sound.Value));
        Report<ActivationMusicEventParameters>(AudioEnum.Activation_Music, static music => SendToggle("MusicsChanged", music.Value));
    }

    /// <summary>
    /// A deal is also the moment at which the player is checked for being short of slots.
    /// </summary>
    static void OnDeal(DealEventParameters deal)
    {
        Send(GamePlayEvent, new() { ["SpawnVudoCount"] = deal.SpawnableVudoCount, ["Type"] = "Deal" });
        CustomLowSlotBroker();
    }

    /// <summary>Reports a player who has no more slots than coin values and can't afford another.</summary>
    static void CustomLowSlotBroker()
    {
        // With a next slot price of 1000 the limit is about 900. A player with 850 and 6 opened
        // slots for 6 types gives "BlockerLowSlot", and with 5 slots "BlockerLowSlotExtra". With 7
        // slots, or with 950, nothing is sent.
        var (types, slots) = (GetVudoTypesCount(), GetOpenedSlotCount());
        if (GetNextSlotPrice() * AffordableShare > GetMoney() && slots <= types)
            SendGamePlay(slots == types ? "BlockerLowSlot" : "BlockerLowSlotExtra");
    }

    /// <summary>
    /// Shares the Merge_ES event with OnMerge. The Type tells the click, with its totals, from the
    /// single merges.
    /// </summary>
    static void OnMergeButtonClicked(MergeButtonClickedEventParameters click) => Send("Merge_ES", new()
    {
        ["IsCombo"] = click.IsCombo,
        ["ComboCount"] = click.ComboCount,
        ["VudoMoved"] = click.VudoMoved,
        ["VudoWrongMoved"] = click.VudoWrongMoved,
        ["Type"] = "MergeButtonClicked",
    });

    static void OnMerge(MergeEventParameters merge) => Send("Merge_ES", new()
    {
        ["IsCombo"] = merge.IsCombo,
        ["VudoNumber"] = merge.VudoIndex,
        ["VudoBaseLevel"] = GetVudoBaseLevel(merge.VudoIndex),
        ["Type"] = "MergedEach",
    });

    static void OnRentSlotOpened(RentSlotOpenedEventParameters rent) => Send(GamePlayEvent, new()
    {
        ["IsRewardedWatched"] = rent.IsRewardedAdWatched,
        ["RentFromWhere"] = rent.RentFromWhere.ToString(),
        ["Type"] = "RentSlotOpened",
    });

    /// <summary>
    /// SlotStage is the number behind LockedOpenType, so reordering that enum would change the
    /// meaning of the reported values.
    /// </summary>
    static void OnSlotOpened(SlotOpenedEventParameters slot) =>
        Send(GamePlayEvent, WithElementCounts(new() { ["SlotIndex"] = slot.SlotIndex, ["Type"] = "SlotOpened", ["SlotStage"] = (int)slot.LockedOpenType }));

    /// <summary>A bought slot counts as a booster use for every listener of the booster bus.</summary>
    static void RaiseSlotBought(SlotOpenedEventParameters slot)
    {
        // A slot that came with a checkpoint wasn't bought, so it is left out. For the others,
        // OnBoosterCustomEvents picks up the raised event and, outside a challenge level, sends
        // "SlotBought".
        if (slot.LockedOpenType != LockedOpenType.WithCheckpoint)
            EventTypesBooster.BOOSTER_CUSTOM_EVENT.Raise(new BoostersCustomParameters(BoosterTypes.SLOT_BUY, BoosterSubTypes.USED, Count: 1));
    }

    static void OnLevelInitialized()
    {
        // Either number being 1 is enough, so the zeros are sent at the first level overall and
        // whenever the level within the table is 1.
        if (GetLevel() == 1 || GetLevelInTable() == 1)
            Send("NewTarget", newTargetCounters.ToDictionary(static counter => counter, static _ => (object)0));
    }

    /// <summary>
    /// Opening and closing carry the same counts, read at the moment of each event, so the two can
    /// be compared for a play-on or revive used in between.
    /// </summary>
    static void SendStuckPanelEvent(string type) =>
        Send(GamePlayEvent, WithElementCounts(new() { ["Type"] = type, ["PlayOnCount"] = GetPlayOnUsedCount(), ["ReviveCount"] = GetReviveUsedCount() }));

    static void OnShuffleButtonClicked(ShuffleButtonClickEventParameters click) =>
        Send(GamePlayEvent, new() { ["ShuffleButtonType"] = click.ShuffleButtonType.ToString(), ["Type"] = "ShuffleButtonClicked" });

    /// <summary>
    /// Both kinds of checkpoint arrive through the same game event and are told apart only by the
    /// Type.
    /// </summary>
    static void OnCheckPointReached(LevelUpEParams checkpoint) => Send(GamePlayEvent, new()
    {
        ["Type"] = checkpoint.IsRealCheckPoint ? "CheckPointRealReached" : "CheckPointReached",
        ["TargetDisplayMode"] = TargetDisplayModeHelper.CurrentMode,
    });

    /// <summary>
    /// Any other payload, null included, still sends the event, but with null for its data.
    /// </summary>
    static void OnUIActivation(object? payload) => Send("UIActivation_ES", payload is UIActivationEventParameters screen
        ? new() { ["Type"] = screen.UIActivation.ToString(), ["UI"] = screen.ClassName, ["State"] = screen.GameState.ToString() }
        : null);

    static void OnNotificationClick(CheckNotificationEParams notification) =>
        Send("Notification_ES", new() { ["Title"] = notification.Title, ["Description"] = notification.Description });

    static void SendToggle(string type, bool isOn) => Send(GamePlayEvent, new() { ["Type"] = type, ["Status"] = isOn ? "On" : "Off" });

    /// <summary>
    /// Writes into the dictionary it is given and returns that same one, so callers can wrap it
    /// around an initializer. The slot counts rely on AddSlotElementCounts writing into data, as
    /// its result isn't used.
    /// </summary>
    static EventData WithElementCounts(EventData data)
    {
        data["ElementCount"] = GlobalVariables.SpawnedIngameElementCount;
        Blocks.AddSlotElementCounts(data);
        return data;
    }
}
