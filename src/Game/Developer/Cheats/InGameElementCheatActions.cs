/*
 * Puts test elements on the current table while a level is being played. Each public method checks
 * the feature switch, the game state and the table, then looks for a fitting slot, and logs the
 * first reason that stops it. Elements that belong to a slot are applied at once and then saved,
 * through AddOverCoins or AddWithColor. Shuttered coins and the glass blocker spawn coins over
 * time, so they run as sequences on the GameHackController passed in. CanAdd has to pass before
 * anything touches Table.
 */
using static Quenmarsh.Vellacor.Endless.GameHackController;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Puts a slot element on the table at once, or logs why it can't.</summary>
public static class InGameElementCheatActions
{
    /// <summary>
    /// These names serve both as button labels on the developer panel and as the element's name in
    /// the log.
    /// </summary>
    public const string ShutteredVudoGroup = "Shuttered Vudo Group";
    public const string ShutteredSlot = "Shuttered Slot";
    public const string FrozenSlot = "Frozen Slot";
    public const string GlassBlocker = "Glass Blocker";
    public const string ColoredSlot = "Colored Slot";
    public const string WoodenSlot = "Wooden Slot";
    public const string RopeSlot = "Rope Slot";

    /// <summary>
    /// Sets both the room a slot must have and the size of the spawned group. The failure text in
    /// SpawnShutteredVudoGroup spells out the 3, so change them together.
    /// </summary>
    const int ShutteredVudoCount = 3;
    const int FrozenSlotMergeCount = 3;
    const int WoodenSlotDurability = 3;
    const int RopeSlotStartingCount = 3;
    /// <summary>
    /// Tells where a row ends when looking for neighbours: with 5 per row, slots 4 and 9 have no
    /// right neighbour.
    /// </summary>
    const int SlotsPerRow = 5;

    /// <summary>
    /// The null mark only quiets the compiler. CanAdd is what establishes that there is a table.
    /// </summary>
    static SlotController Table => TableManager.CurrentSlots!;

    static List<VudoInfo>? VudoInfos => GlobalVariables.CurrentLevelData.VudoInfos;

    public static void SpawnShutteredVudoGroup(GameHackController sequenceRunner)
    {
        // The second check runs only if the first passes, so a refused call logs one reason, and
        // the vudo data is not read before the game is known to be playing.
        if (!CanAdd(ShutteredVudoGroup, InGameElementsActivation.IsShutterVudoGroupActive) || !TryGetActiveVudoIndex(ShutteredVudoGroup, out var index))
            return;

        if (Table.SlotSystems.Find(static slot => IsAvailableSlot(slot) && Room(slot) >= ShutteredVudoCount) is { } found)
            sequenceRunner.Run(SpawnShuttered(sequenceRunner, found, index));
        else
            LogFailure(ShutteredVudoGroup, "requires_an_open_slot_with_3_empty_places_no_vudo_offer_and_no_other_slot_element");
    }

    public static void AddShutteredSlot() =>
        AddOverCoins(ShutteredSlot, InGameElementsActivation.IsShutterSlotActive, static slot => slot.SetShutter(true, ShutterState.Closed, animate: false));

    public static void AddFrozenSlot() =>
        AddOverCoins(FrozenSlot, InGameElementsActivation.IsFrozenSlotActive, static slot => slot.SetFrozenSlot(true, FrozenSlotMergeCount, FrozenSlotMergeCount));

    public static void AddWoodenSlot() =>
        AddOverCoins(WoodenSlot, InGameElementsActivation.IsWoodenSlotActive, static slot => slot.SetWoodenSlot(true, WoodenSlotDurability, WoodenSlotDurability));

    /// <summary>
    /// A negative colour means that none could be chosen. The slot is then left untouched and the
    /// false result makes AddWithColor log the failure.
    /// </summary>
    public static void AddColoredSlot() => AddWithColor(ColoredSlot, InGameElementsActivation.IsColoredSlotActive, static slot =>
    {
        var color = ColoredSlotColorSelection.SelectInitialColor(ColoredSlotColorSource.ActiveVudoGroup, 0, -1, IndexOf(slot), VudoInfos);
        if (color >= 0)
            slot.SetColoredSlot(true, ColoredSlotColorSource.ActiveVudoGroup, 0, ColoredSlotColorUpdateTrigger.EveryMerge, color);

        return color >= 0;
    });

    /// <summary>
    /// The slot picks the colour itself, so success is read back afterwards by asking whether it
    /// now has a rope.
    /// </summary>
    public static void AddRopeSlot() => AddWithColor(RopeSlot, InGameElementsActivation.IsRopeSlotActive, static slot =>
    {
        slot.SetRopeSlotFromColorRule(RopeSlotColorSource.ActiveVudoGroup, 0, -1, IndexOf(slot), VudoInfos, RopeSlotStartingCount, RopeSlotStartingCount);
        return slot.GetHasRopeSlot();
    });

    /// <summary>Takes the first pair of neighbours in a row with the most slots that already hold coins.</summary>
    public static void AddGlassBlocker(GameHackController sequenceRunner)
    {
        if (!CanAdd(GlassBlocker, InGameElementsActivation.IsGlassBlockerActive) || !TryGetActiveVudoIndex(GlassBlocker, out var index))
            return;

        // Stopping at Count - 1 keeps the right neighbour inside the list. With 10 slots, left
        // runs from 0 to 8, and 4 is dropped because slot 5 starts the next row. MaxBy keeps the
        // earliest pair on a tie and gives null when no pair qualifies.
        var pair = Enumerable.Range(0, Table.SlotSystems.Count - 1)
            .Where(static left => left % SlotsPerRow != SlotsPerRow - 1)
            .Select(static left => Table.SlotSystems.GetRange(left, 2))
            .Where(static slots => slots.All(CanUseForGlassBlocker))
            .MaxBy(static slots => slots.Count(HasCoins));
        if (pair is null)
            LogFailure(GlassBlocker, "requires_two_horizontal_neighbor_open_slots_with_room_for_glass_coins");
        else
            sequenceRunner.Run(AddGlassBlockerPair(sequenceRunner, pair, index));
    }

    static IEnumerator<Wait> SpawnShuttered(GameHackController runner, SlotSystem slot, int vudoIndex)
    {
        var group = Group(VudoUsageType.ShutteredVudo, vudoIndex, ShutteredVudoCount);
        // Set before the spawn, so that the coins are created from a group that is already closed.
        group.shutterState = ShutterState.Closed;
        yield return runner.Run(Spawn(slot, null, group));
        // Reached only after the spawn has been waited for, so the log line marks the end of the
        // sequence.
        LogSuccess(ShutteredVudoGroup, slot);
    }

    static IEnumerator<Wait> AddGlassBlockerPair(GameHackController runner, List<SlotSystem> pair, int vudoIndex)
    {
        // Glass needs a coin beneath it, so an empty slot gets one first. Slots that already hold
        // coins use what they have.
        foreach (var slot in pair.Where(static slot => !HasCoins(slot)))
            yield return runner.Run(Spawn(slot, null, Plain(vudoIndex, 1)));

        var info = GameDataContainer.Instance.GetVudoByEnum(vudoIndex);
        // A result of 0 means no glass was placed. The sequence ends there, before the front coins
        // are spawned.
        if (GlassBlockerDealPlacement.Apply([.. pair.Select(slot => new SlotDealInfo(slot, 1, info))], Table, maxBlockerCount: 1, coverage: -1) == 0)
        {
            LogFailure(GlassBlocker, "glass_pair_was_not_created_correctly");
            yield break;
        }

        // These coins go in after the glass so that they end up in front of it. An empty slot has
        // then taken 2 coins and a filled one 1, which is the room CanUseForGlassBlocker asks for.
        foreach (var slot in pair)
            yield return runner.Run(Spawn(slot, null, Plain(vudoIndex, 1)));

        DeveloperLog.Done($"[InGameElementCheat] {GlassBlocker} added | slots={IndexOf(pair[0])},{IndexOf(pair[1])}");
    }

    static void AddOverCoins(string name, bool isEnabled, Action<SlotSystem> apply)
    {
        // No message is needed here, since FindAvailableSlot has already logged why it found
        // nothing.
        if (FindAvailableSlot(name, isEnabled, preferSlotWithCoins: true) is not { } slot)
            return;

        apply(slot);
        // Must follow apply, or the save and the redraw would miss the new element.
        SaveAndRefresh(slot);
        LogSuccess(name, slot);
    }

    /// <summary>
    /// Differs from AddOverCoins in that the element may fail for want of a colour. tryApply
    /// reports this, and a false result returns before the save.
    /// </summary>
    static void AddWithColor(string name, bool isEnabled, Predicate<SlotSystem> tryApply)
    {
        if (FindAvailableSlot(name, isEnabled, preferSlotWithCoins: false) is not { } slot)
            return;

        if (!tryApply(slot))
        {
            LogFailure(name, "no_active_vudo_color_is_available");
            return;
        }

        SaveAndRefresh(slot);
        LogSuccess(name, slot);
    }

    static SlotSystem? FindAvailableSlot(string name, bool isEnabled, bool preferSlotWithCoins)
    {
        if (!CanAdd(name, isEnabled))
            return null;

        var available = Table.SlotSystems.FindAll(IsAvailableSlot);
        if (available.Count == 0)
            LogFailure(name, "requires_an_open_slot_without_vudo_offer_or_another_slot_element");

        // Without the preference the search matches nothing and the first available slot is taken.
        // If slots 2, 4 and 7 are available and only 4 holds coins, the preference gives 4, and
        // without it the result is 2. An empty list gives null, with the reason logged just above.
        return available.Find(slot => preferSlotWithCoins && HasCoins(slot)) ?? available.FirstOrDefault();
    }

    static bool CanAdd(string name, bool isEnabled)
    {
        // The order matters: the state check uses the manager found by the test before it, and the
        // first failing test supplies the reason.
        var reason = !isEnabled ? "feature_disabled_in_ingame_elements_setup"
            : GameStateManager.Instance is not { } states ? "game_state_manager_missing"
            : !states.CheckGameState(GameStates.PLAYING) ? "game_is_not_in_playing_state"
            : TableManager.CurrentSlots is null ? "active_table_or_slot_controller_missing"
            : null;
        if (reason is not null)
            LogFailure(name, reason);

        return reason is null;
    }

    static bool TryGetActiveVudoIndex(string name, out int vudoIndex)
    {
        // The default of -1 marks an empty list. The usual default of 0 would pass as a real
        // index.
        vudoIndex = ColoredSlotColorSelection.GetActiveVudoIndexes(VudoInfos).FirstOrDefault(-1);
        if (vudoIndex < 0)
            LogFailure(name, "no_active_vudo_group_is_available");

        return vudoIndex >= 0;
    }

    /// <summary>
    /// Does not look at free places, so callers that spawn coins must also check Room.
    /// </summary>
    static bool IsAvailableSlot(SlotSystem slot) =>
        slot.SlotType == SlotType.SlotOpened && !slot.IsOfferActive && SlotInGameElementCompatibility.IsFreeOfSlotElements(slot);

    /// <summary>Each slot needs a coin under the glass and one in front of it.</summary>
    static bool CanUseForGlassBlocker(SlotSystem slot) => IsAvailableSlot(slot) && Room(slot) >= (HasCoins(slot) ? 1 : 2);

    static bool HasCoins(SlotSystem slot) => slot.SlotOpened.GetFullSlotPlacePointsCount() > 0;

    static int IndexOf(SlotSystem slot) => Table.GetSlotSystemIndexByGivenSlotSystem(slot);

    static void LogSuccess(string name, SlotSystem slot) => DeveloperLog.Done($"[InGameElementCheat] {name} added | slot={IndexOf(slot)}");

    static void LogFailure(string name, string reason) => DeveloperLog.Skipped($"[InGameElementCheat] {name} not added | reason={reason}");
}
