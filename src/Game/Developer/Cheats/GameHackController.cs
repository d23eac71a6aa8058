/*
 * Puts coins on open slots or clears them away, at the press of a developer's button. A spawning
 * cheat takes the first slot with enough room, describes the coins with Plain or Group, and starts
 * Spawn as a sequence, which lays the bundles one after the other, saves the slot and raises the
 * event if there is one. If no slot has room, nothing happens. The wood cheat saves through the
 * same SaveAndRefresh, while DeleteAllCoins works on the whole table.
 */
using HackEvents = Quenmarsh.Vellacor.Endless.GameEventManagerHack.GameHackEventTypes;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The developer panel's cheats. This file holds those that put coins on the table or clear it.</summary>
public sealed partial class GameHackController : Component
{
    /// <summary>
    /// Negative, so that it can't meet a plain coin's index, which SpawnPlain keeps at 0 or above.
    /// </summary>
    const int RainbowIndex = -1;
    const int KeyIndex = -2;
    const int GroupSize = 3;
    const int IcedCoinsAndMoves = 4;
    const int BombMoves = 5;

    public static GameHackController? Instance => The<GameHackController>();

    static bool IsPlaying => GameStateManager.Instance?.CheckGameState(GameStates.PLAYING) == true;

    static LevelValuesVirtual Level => GlobalVariables.CurrentLevelData;

    static int FirstActiveIndex => GameDataContainer.Instance.GetNotClosedOpenedFirstVudo().vudoIndex;

    /// <summary>
    /// Without a table the list is empty, so callers need no null check.
    /// </summary>
    public static List<SlotSystem> GetNotVudoOfferedSlotSystemOnSlotOpened() =>
        TableManager.CurrentSlots?.GetAllOpenedSlots().FindAll(static slot => slot.SlotType == SlotType.SlotOpened && !slot.IsOfferActive) ?? [];

    public void OnClickSpawnLastOpenedVudoButton(int spawnCount)
    {
        if (!IsPlaying)
            return;

        var active = GameDataContainer.Instance.GetNotClosedOpenedCoins().Select(static info => info.vudoIndex);
        // The appended index keeps Max from throwing when no coin is active. With active indexes 3
        // and 5 and 7 as the last opened number, the highest of 3, 5 and 6 is spawned.
        SpawnPlain(active.Append(Math.Max(0, Level.LastOpenedVudoNumber - 1)).Max(), spawnCount);
    }

    /// <summary>
    /// The last opened coin has its number less 1 as index, so less 2 is the coin below it: number
    /// 7 gives index 5.
    /// </summary>
    public void OnClickSpawnLastOpenedVudoMinus1Button(int spawnCount) => SpawnPlain(Level.LastOpenedVudoNumber - 2, spawnCount);

    public void OnClickSpawnLastOpenedVudoMinus2Button(int spawnCount) => SpawnPlain(Level.LastOpenedVudoNumber - 3, spawnCount);

    public static void OnClickVudoOfferButton()
    {
        if (IsPlaying)
            FindSlot(GroupSize)?.SlotOpened.VudoOfferActivationAfterXSameVudo(Level.LastOpenedVudoNumber - 1, GroupSize);
    }

    public void SpawnVudoRainbow() => SpawnInLevel(1, HackEvents.GameHackSpawnRainbowCoins, static () => [Group(VudoUsageType.Rainbow, RainbowIndex, 1)]);

    /// <summary>
    /// Chance.Range leaves out its upper limit, so the coin lies 0 to 6 above the first active one,
    /// and the group has 2 to 8 coins.
    /// </summary>
    public void SpawnStickedVudo() => SpawnInLevel(1, HackEvents.GameHackSpawnStickedCoins, static () =>
        [Group(VudoUsageType.StickedVudo, FirstActiveIndex + Chance.Range(0, 7), Chance.Range(2, 9))]);

    public void SpawnIcedVudo() => SpawnInLevel(1, HackEvents.GameHackSpawnIcedCoins, static () =>
    {
        var iced = Group(VudoUsageType.IcedVudo, FirstActiveIndex, IcedCoinsAndMoves);
        // Both counts start equal, as no move has been used up yet.
        iced.iceVudoMoveCount = iced.iceVudoInitialMoveCount = IcedCoinsAndMoves;
        return [iced];
    });

    /// <summary>
    /// Room for three hidden coins and the plain one after them. With 8 as the last opened number
    /// and a first active index of 2, they get indexes 4 and 7; early on, Math.Max keeps both from
    /// falling below the first active coin.
    /// </summary>
    public void SpawnHiddenVudo() => SpawnInLevel(GroupSize + 1, HackEvents.GameHackSpawnHiddenCoins, static () =>
    [
        Group(VudoUsageType.HiddenVudo, Math.Max(Level.LastOpenedVudoNumber - 4, FirstActiveIndex), GroupSize),
        Plain(Math.Max(Level.LastOpenedVudoNumber - 1, FirstActiveIndex), 1),
    ]);

    public void SpawnBombVudo()
    {
        if (FindSlot(1) is not { } slot)
            return;

        var bombed = Group(VudoUsageType.BombedVudo, FirstActiveIndex, GroupSize);
        bombed.bombVudoMoveCount = BombMoves;
        StartSequence(Spawn(slot, null, bombed));
    }

    /// <summary>The key and the plain coin that covers it go to another slot if one has room.</summary>
    public void SpawnLockedCoinsAndKeyVudo()
    {
        const int KeyPlaces = 2;

        if (FindSlot(GroupSize) is not { } lockSlot)
            return;

        var locked = Group(VudoUsageType.LockedVudo, FirstActiveIndex, GroupSize);
        var key = Group(VudoUsageType.KeyVudo, KeyIndex, 1);
        // Group gave the key an id of its own; taking over that of the locked coins ties the two
        // together.
        key.guiid = locked.guiid;
        if (GetNotVudoOfferedSlotSystemOnSlotOpened().Find(slot => slot != lockSlot && Room(slot) >= KeyPlaces) is { } keySlot)
        {
            StartSequence(Spawn(lockSlot, null, locked));
            StartSequence(Spawn(keySlot, null, key, Plain(FirstActiveIndex, 1)));
        }
        else if (Room(lockSlot) >= GroupSize + KeyPlaces)
        {
            // One sequence for all three bundles, as separate ones on the same slot would run side
            // by side and mix their order. This needs 3 + 2 = 5 free places; with fewer, nothing
            // is spawned.
            StartSequence(Spawn(lockSlot, null, locked, key, Plain(FirstActiveIndex, 1)));
        }
    }

    /// <summary>Covers an empty slot with up to three planks.</summary>
    public static void OnClickCreateWoodCoveredSlot()
    {
        const int SlotsSearched = 10, MaxPlanks = 3;

        var free = GetNotVudoOfferedSlotSystemOnSlotOpened().Where(SlotInGameElementCompatibility.IsFreeOfSlotElements);
        // Looks at no more than the first ten candidates; only a slot with all its places free
        // counts as empty.
        if (free.Take(SlotsSearched).FirstOrDefault(static slot => Room(slot) == SlotPlan.Places) is not { } empty)
            return;

        var planks = new List<SlotWoodData>();
        for (var i = 0; i < MaxPlanks; i++)
        {
            var plank = new SlotWoodData { WoodPlacesCount = Chance.Range(3, SlotPlan.Places), DamageCount = Chance.Range(1, 3) };
            // A plank that no longer fits is dropped, not shortened. If a slot had 10 places,
            // rolls of 5, 6 and 4 would leave 5 and 4, as 5 + 6 is too many.
            if (planks.Sum(static placed => placed.WoodPlacesCount) + plank.WoodPlacesCount <= SlotPlan.Places)
                planks.Add(plank);
        }

        empty.SlotOpened.Planks.CreateWoodSlots(planks);
        SaveAndRefresh(empty);
    }

    public void OnClickDeleteAllCoins()
    {
        if (IsPlaying && TableManager.CurrentSlots is { } table)
            StartSequence(DeleteAllCoins(table));
    }

    public static void OnClickMergeButton()
    {
        if (IsPlaying)
            GamePlayUIController.Instance?.OnClickMergeButton();
    }

    internal Sequence Run(IEnumerator<Wait> steps) => StartSequence(steps);

    internal static int Room(SlotSystem slot) => slot.SlotOpened.GetEmptySlotPlacePointCount();

    internal static PlacedCoinsOnSlot Plain(int vudoIndex, int count) =>
        new() { vudoUsageType = VudoUsageType.InGameVudo, vudoIndex = vudoIndex, count = count };

    internal static PlacedCoinsOnSlot Group(VudoUsageType type, int vudoIndex, int count) =>
        new() { vudoUsageType = type, vudoIndex = vudoIndex, count = count, guiid = Guid.NewGuid().ToString() };

    internal static void SaveAndRefresh(SlotSystem slot)
    {
        slot.SlotOpened.OnSlotSave();
        // New coins or planks can change what may merge, so the slots are marked anew before the
        // table is asked.
        TableManager.CurrentSlots?.ReSetAllSlotsIsMergeable();
        TableManager.CurrentSlots?.HasAnyMergeableSlotSystems();
    }

    /// <summary>Spawns the bundles in order, saves the slot and raises the event.</summary>
    internal static IEnumerator<Wait> Spawn(SlotSystem slot, HackEvents? spawned, params PlacedCoinsOnSlot[] bundles)
    {
        foreach (var bundle in bundles)
        {
            // Passes the inner waits on, so that a bundle is finished before the next begins and
            // the slot is saved only after the last. A SpawnManager must exist by now.
            using var steps = SpawnManager.Instance!.COR_SpawnBundle(slot, bundle, VudoSpawnReason.ByDeal);
            while (steps.MoveNext())
                yield return steps.Current;
        }

        SaveAndRefresh(slot);
        spawned?.Raise();
    }

    static SlotSystem? FindSlot(int room) => GetNotVudoOfferedSlotSystemOnSlotOpened().Find(slot => Room(slot) >= room);

    void SpawnPlain(int vudoIndex, int count)
    {
        if (FindSlot(1) is { } slot)
            StartSequence(Spawn(slot, HackEvents.GameHackSpawnLastCoins, Plain(Math.Max(0, vudoIndex), count)));
    }

    void SpawnInLevel(int room, HackEvents spawned, Func<PlacedCoinsOnSlot[]> bundles)
    {
        // The bundles come as a function, so that level data is read and chance drawn only once a
        // level is running and a slot is found.
        if (IsPlaying && FindSlot(room) is { } slot)
            StartSequence(Spawn(slot, spawned, bundles()));
    }

    IEnumerator<Wait> DeleteAllCoins(SlotController table)
    {
        yield return StartSequence(table.CompleteGlassBlockerRemoval());
        // Drawn up before anything is deleted, as deleting may change the coins it is read from.
        // The rainbow's index is added by hand.
        List<int> indexes = [.. GameDataContainer.Instance.GetNotClosedOpenedCoins().Select(static info => info.vudoIndex), RainbowIndex];
        foreach (var index in indexes)
            table.DeleteVudoTypeForDDATrim(index, indexes);

        foreach (var slot in table.SlotSystems)
            table.TryRemoveClearedGlassBlocker(slot);

        // The loop above may have set off more removals, so it waits once more before the count is
        // reset.
        yield return StartSequence(table.CompleteGlassBlockerRemoval());
        GlobalVariables.SpawnedIngameElementCount = 0;
        // Raised after the reset, so that listeners find a count of 0.
        if (GlobalVariables.RemoteConfigRecord is { IngameElementDeal: true })
            EventTypes.CHECK_INGAME_ELEMENTCOUNT.Raise();
    }
}
