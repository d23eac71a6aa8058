namespace Quenmarsh.Vellacor.Endless;

/// <summary>The checks that decide whether the board is stuck.</summary>
partial class NoMoreMovesController
{
    const float CrowdedPercent = 85;

    /// <summary>A slot with more free places than this always allows a move.</summary>
    internal const int MaxFreePlaces = 4;

    const float HandDelaySeconds = 0.25f;

    /// <summary>No move is left and a slot or booster is highlighted. The highlight stays, however full the board is.</summary>
    public bool IsPointingAtRescue { get; private set; }

    /// <summary>True if the board is stuck and nothing can help. Highlights a slot or booster that can.</summary>
    public bool CanStartNmmCheck(bool trackMissionSteps = false)
    {
        var wasPointing = IsPointingAtRescue;
        IsPointingAtRescue = false;
        var isStuck = IsStuckWithoutRescue(trackMissionSteps);

        // The highlights ignored the last fullness report.
        if (wasPointing && !IsPointingAtRescue)
            ControlAndCheckManager.Instance?.HandleShuffleButton();

        return isStuck;
    }

    bool IsStuckWithoutRescue(bool trackMissionSteps)
    {
        if (State is null or GameStates.MAIN_MENU or GameStates.TABLE_CHANGING or GameStates.CHALLENGE_MODE
            || TutorialController.Instance is not { IsTutorialCompleted: true } || Slots is not { } slots || slots.SlotSystems.Exists(CanMerge))
        {
            return false;
        }

        var all = SlotContents.Of(slots).FindAll(static contents => InGameElementBehaviorLookup.IsSlotInteractionAllowed(contents.Slot));
        var opened = all.FindAll(static contents => contents.Slot.SlotType == SlotType.SlotOpened);
        if (!IsCrowded(opened) || all.Exists(static contents => contents is { Room: > 0, Bundles.Count: 0 }))
            return false;

        var hasMove = opened.Exists(static contents => contents.Room > MaxFreePlaces || contents.Room > 0 && CheckCoinsAreSame(contents))
            || PossibleMoves.Exist(all);
        var hasRescue = PointAtFirstLockedSlot(slots, hasMove)
            || (Config.InGameBoostersActive && IndicateBoosters(trackMissionSteps: trackMissionSteps) && !Config.IgnoreNMMRestrictions);
        IsPointingAtRescue = hasRescue && !hasMove;
        return !hasRescue && !hasMove;
    }

    /// <summary>Asks the coins: after a deal the slot's own flag may be renewed later than this check runs. A running merge counts too.</summary>
    static bool CanMerge(SlotSystem slot) => slot.CurrentActiveSlot is VudoSlot { isMerging: true } or VudoSlot { HoldsMergeableCoins: true };

    static bool IsCrowded(List<SlotContents> opened)
    {
        var coins = opened.Sum(static contents => contents.Bundles.Sum(static bundle => bundle.count));
        return 100 * coins >= CrowdedPercent * (coins + opened.Sum(static contents => contents.Room));
    }

    /// <summary>Points at the first locked slot if it is free or affordable.</summary>
    static bool PointAtFirstLockedSlot(SlotController slots, bool hasMove)
    {
        if (slots.GetFirstLockedSlot()?.SlotLocked is not { } slot
            || !slot.IsFreeByCheckpointNumber && (Config.IgnoreNMMRestrictions || !slot.CheckHasAmountMoneyToOpenSlot()))
        {
            return false;
        }

        // Only one hand shows at a time, and on a stuck board it is this one.
        if (!hasMove)
            slots.GetRentedSlot()?.CloseTutorialHand();

        slot.TutorialHandActivation(true, HandDelaySeconds);
        return true;
    }

    /// <summary>True if the slot's coins are compatible, so that it can still fill up with one value.</summary>
    static bool CheckCoinsAreSame(SlotContents slot) =>
        slot.Bundles.Index().All(upper => slot.Bundles.Take(upper.Index).All(lower => AreCompatible(lower, upper.Item)));

    static bool AreCompatible(PlacedCoinsOnSlot lower, PlacedCoinsOnSlot upper)
    {
        if (lower.vudoUsageType == upper.vudoUsageType)
            return lower.vudoIndex == upper.vudoIndex && (lower.vudoUsageType == VudoUsageType.Rainbow || lower.guiid == upper.guiid);

        return (lower.vudoUsageType, upper.vudoUsageType) switch
        {
            (VudoUsageType.InGameVudo, VudoUsageType.StickedVudo) => lower.vudoIndex == upper.vudoIndex,
            (VudoUsageType.StickedVudo, VudoUsageType.InGameVudo) => true,
            (VudoUsageType.InGameVudo, VudoUsageType.Rainbow) => true,
            (VudoUsageType.Rainbow, VudoUsageType.InGameVudo) => true,
            _ => false,
        };
    }
}
