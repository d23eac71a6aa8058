/*
 * Decides which entries of a deal's plan become special groups or get glass. The constructor draws
 * the chances once per deal: one for elements as a whole, one for glass and one for each available
 * kind. DealGlassBlockers has to run first, as ChooseGroup passes over entries with glass;
 * ChooseGroup is then asked entry by entry, and ChooseCover after a hidden group. Glass and groups
 * share one budget, groupLimit less groupsOnTable, while each Kind keeps its own tries. With the
 * element switch off that budget is zero and only hidden groups remain possible.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Draws the element chances of one deal, and turns entries of its plan into special groups or lays glass over them.</summary>
sealed class ElementDeal
{
    /// <summary>Hidden and iced groups need this much room per coin, so that other coins fit on top.</summary>
    const float RoomPerCoveredCoin = 1.5f;
    const int MaxCoverCoins = 2;

    readonly Kind iced, sticked, shuttered, hidden, rainbow;
    readonly bool allowsElements;
    readonly bool allowsGlass;
    readonly int groupLimit;
    readonly DealLimits limits;
    int groupsOnTable;

    public ElementDeal(DealLimits limits)
    {
        this.limits = limits;
        var checks = ControlAndCheckManager.Instance;
        groupLimit = IsSwitchedOn ? Level.GetMaxInGameElementGroupCountByDeal() : 0;
        groupsOnTable = groupLimit > 0 ? checks?.CountElementGroups() ?? 0 : 0;
        if (groupLimit > 0 && groupsOnTable >= groupLimit)
            CustomLogger.Log($"You have already{groupLimit} ingame element on scene!", CustomLogger.Color.Red);

        // The chance is drawn only while there is room below the limit. With a limit of 0 this is
        // false, which rules out glass as well.
        allowsElements = groupsOnTable < groupLimit
            && DealCalculations.IsRandomUnderThreshold(InGameElementsController.Instance?.GetIngameElementDealPercent() ?? 0);

        hidden = new(
            HiddenVudoActivationController.Instance?.IsActivated() == true && checks?.CanDealHiddenVudoAfterOpenXAmountSlot() == true,
            Level.GetPercentageOfHiddenVudoDeal(), Level.GetMaxHiddenVudoGroupCountWithDeal(), Level.GetMaxHiddenVudoCountWithDeal());
        rainbow = new(
            RainbowVudoActivationController.Instance?.IsActivated() == true && checks?.CanDealRainbowVudoAfterOpenXAmountSlot() == true,
            Level.GetPercentageOfRainbowVudoDeal(), Level.GetMaxRainbowVudoGroupCountWithDeal(), Level.GetMaxRainbowVudoCountWithDeal());
        iced = new(
            IcedVudoActivationController.Instance?.IsActivated() == true && checks?.CanDealIcedVudoAfterOpenXAmountSlot() == true
                && DDAController.ActiveConfig is null or { CanDealIcedVudo: true },
            Level.GetPercentageOfIcedVudoDeal(), Level.GetMaxIcedVudoGroupCountWithDeal(), Level.GetMaxIcedVudoCountWithDeal());
        sticked = new(
            StickedVudoActivationController.Instance?.IsActivated() == true && checks?.CanDealStickedVudoAfterOpenXAmountSlot() == true,
            Level.GetPercentageOfStickedVudoDeal(), Level.GetMaxStickedVudoGroupCountWithDeal(), Level.GetMaxStickedVudoCountWithDeal());
        shuttered = new(
            Level.GetPercentageOfShutteredVudoDeal() > 0,
            Level.GetPercentageOfShutteredVudoDeal(), Level.GetMaxShutteredVudoGroupCountWithDeal(), Level.GetMaxShutteredVudoCountWithDeal());
        allowsGlass = allowsElements && Level.GetMaxGlassBlockerCountWithDeal() > 0 && Level.GetPercentageOfGlassBlockerDeal() is > 0 and var chance
            && DealCalculations.IsRandomUnderThreshold(chance);
    }

    public int GlassBlockerCount { get; private set; }

    static LevelValuesVirtual Level => GlobalVariables.CurrentLevelData;

    static bool IsSwitchedOn => GlobalVariables.RemoteConfigRecord is { IngameElementDeal: true };

    public void DealGlassBlockers(List<SlotDealInfo> plan, SlotController table)
    {
        if (!allowsGlass)
            return;

        // Glass takes what is left of the shared limit: a maximum of 3, with a limit of 5 and 4 on
        // the table, gives 1.
        var most = Math.Min(Level.GetMaxGlassBlockerCountWithDeal(), groupLimit - groupsOnTable);
        GlassBlockerCount = GlassBlockerDealPlacement.Apply(plan, table, most, Level.GetGlassBlockerCoveredVudoPercentage());
        groupsOnTable += GlassBlockerCount;
        if (GlassBlockerCount > 0)
            EventTypes.CHECK_INGAME_ELEMENTCOUNT.Raise();
    }

    /// <summary>The special group that replaces the entry's ordinary coins; null for none. With the element switch off, only hidden coins come.</summary>
    public PlacedCoinsOnSlot? ChooseGroup(SlotDealInfo entry)
    {
        // The cast holds because Plan keeps only slots with points and placements swap only among
        // such slots. Room is read from the slot as it is now, since a swap may have moved the
        // entry after its count was worked out.
        var room = ((IPointsInSlot)entry.slotSystem.CurrentActiveSlot!).GetEmptySlotPlacePointCount();
        if (!IsSwitchedOn)
            return TryHidden(entry, room);
        if (entry.hasGlassBlocker || !allowsElements || groupsOnTable >= groupLimit)
            return null;

        // The first kind to accept wins, and the kinds after it keep their tries. A kind that fits
        // but wasn't drawn still loses one before the next is asked.
        var group = TryIced(entry, room) ?? TrySticked(entry, room) ?? TryShuttered(entry, room) ?? TryHidden(entry, room) ?? TryRainbow(entry, room);
        groupsOnTable += group is null ? 0 : 1;
        return group;
    }

    /// <summary>One or two ordinary coins for the top of a hidden group.</summary>
    public PlacedCoinsOnSlot ChooseCover()
    {
        // Positions start at 1, which passes over the lowest dealt value unless the position wraps
        // round: with three values, 1 gives the second and 3 the lowest again.
        var position = Chance.Range(1, Level.LastOpenedVudoNumber - 3);
        var value = DealGetSpawnableVudoInfo.CalculateAndGetSpawnableVudoInfo(position, withDifficulty: true).vudoIndex;
        // Resolve charges these coins to the same limits as ordinary ones and can cut the count to
        // 0.
        return new() { vudoIndex = value, count = limits.Resolve(Chance.Range(1, MaxCoverCoins + 1), value) };
    }

    static PlacedCoinsOnSlot Group(VudoUsageType type, SlotDealInfo entry, int count) =>
        new() { vudoUsageType = type, vudoIndex = entry.VudoIndex, count = count, guiid = Guid.NewGuid().ToString() };

    PlacedCoinsOnSlot? TryIced(SlotDealInfo entry, int room)
    {
        var size = iced.SizeFor(entry, min: 2);
        if (!iced.Try(fits: size * RoomPerCoveredCoin <= room))
            return null;

        // ResolveGroup uses up the tutorial's extra coins, so it is called only once the try has
        // succeeded.
        var group = Group(VudoUsageType.IcedVudo, entry, limits.ResolveGroup(size, entry.VudoIndex));
        group.iceVudoMoveCount = group.iceVudoInitialMoveCount = Chance.Range(GlobalVariables.InitialMeshMergeCounterValue, Level.GetMaxIcedCounter() + 1);
        return group;
    }

    PlacedCoinsOnSlot? TrySticked(SlotDealInfo entry, int room)
    {
        var size = sticked.SizeFor(entry, min: 2);
        return sticked.Try(fits: size <= room) ? Group(VudoUsageType.StickedVudo, entry, limits.ResolveGroup(size, entry.VudoIndex)) : null;
    }

    PlacedCoinsOnSlot? TryShuttered(SlotDealInfo entry, int room)
    {
        // An entry that can't take shutters leaves here without using a try.
        if (!shuttered.HasTriesLeft || !InGameElementBehaviorLookup.CanEnterShutteredSlot(entry.slotSystem, VudoUsageType.ShutteredVudo))
            return null;

        var min = Level.GetMinShutteredVudoCountWithDeal();
        // A level minimum below 1 means sizing by the plan; otherwise the size is random: with a
        // minimum of 3, MaxCoins 6 and room 5 it is 3 to 5. The plan's size ignores room, hence
        // the check below.
        var size = min < 1 ? shuttered.SizeFor(entry, min: 1) : Chance.Range(min, Math.Min(shuttered.MaxCoins, room) + 1);
        if (!shuttered.Try(fits: size <= Math.Min(shuttered.MaxCoins, room)))
            return null;

        // Shuttered and hidden groups keep their size as it is; no deal limit is applied to them.
        var group = Group(VudoUsageType.ShutteredVudo, entry, size);
        group.shutterState = Level.GetShutteredVudoInitialState();
        return group;
    }

    PlacedCoinsOnSlot? TryHidden(SlotDealInfo entry, int room)
    {
        var size = hidden.SizeFor(entry, min: 0);
        return hidden.Try(fits: size * RoomPerCoveredCoin <= room) ? Group(VudoUsageType.HiddenVudo, entry, size) : null;
    }

    PlacedCoinsOnSlot? TryRainbow(SlotDealInfo entry, int room)
    {
        var size = rainbow.SizeFor(entry, min: 1);
        // Strictly less leaves at least one place free: 3 coins need room for 4.
        return rainbow.Try(fits: size < room)
            ? new() { vudoUsageType = VudoUsageType.Rainbow, vudoIndex = entry.VudoIndex, count = size, guiid = SpawnManager.RainbowGroup }
            : null;
    }

    /// <summary>One kind of special coin in this deal. Its chance is drawn once; each entry that fits uses up a try either way.</summary>
    sealed class Kind
    {
        readonly bool isDrawn;
        int triesLeft;

        public Kind(bool isAvailable, float percentage, int maxGroups, int maxCoins)
        {
            triesLeft = isAvailable ? maxGroups : 0;
            isDrawn = triesLeft > 0 && DealCalculations.IsRandomUnderThreshold(percentage);
            MaxCoins = maxCoins;
        }

        public int MaxCoins { get; }

        public bool HasTriesLeft => triesLeft > 0;

        public int SizeFor(SlotDealInfo entry, int min) => DealCalculations.Clamp(entry.SpawnableVudoCount, min, MaxCoins);

        /// <summary>
        /// The count goes down only after fits holds. With 2 tries in a drawn kind, the first two
        /// fitting entries succeed and the third finds 0 and fails; the count then drops below 0,
        /// which HasTriesLeft also reads as none.
        /// </summary>
        public bool Try(bool fits) => fits && triesLeft-- > 0 && isDrawn;
    }
}
