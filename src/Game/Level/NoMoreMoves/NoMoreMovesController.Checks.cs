namespace Quenmarsh.Vellacor.Endless;

/// <summary>When is a board stuck?</summary>
partial class NoMoreMovesController
{
    const float CrowdedFrom = 85;

    /// <summary>In a slot with more free places there is always something to do.</summary>
    const int MostRoom = 4;

    const float BeforeHand = 0.25f;

    /// <summary>Is the board stuck, with nothing left that helps? What does help is pointed at.</summary>
    public bool CanStartNmmCheck()
    {
        if (State is null or GameStates.MAIN_MENU or GameStates.TABLE_CHANGING or GameStates.CHALLENGE_MODE
            || TutorialController.Instance is not { IsTutorialCompleted: true } || Slots is not { } slots || slots.HasAnyMergeableSlotsWithoutEvents())
        {
            return false;
        }

        var all = SlotContents.Of(slots).FindAll(static contents => InGameElementBehaviorLookup.IsSlotInteractionAllowed(contents.Slot));
        var opened = all.FindAll(static contents => contents.Slot.SlotType == SlotType.SlotOpened);
        return IsCrowded(opened) && !all.Exists(static contents => contents is { Room: > 0, Bundles.Count: 0 })
            && !PointAtFirstLockedSlot(slots) && !(IndicateBoosters() && !Config.IgnoreNMMRestrictions)
            && !opened.Exists(static contents => contents.Room > MostRoom || contents.Room > 0 && CheckCoinsAreSame(contents))
            && !PossibleMoves.Exist(all);
    }

    static bool IsCrowded(List<SlotContents> opened)
    {
        var coins = opened.Sum(static contents => contents.Bundles.Sum(static bundle => bundle.count));
        return 100 * coins >= CrowdedFrom * (coins + opened.Sum(static contents => contents.Room));
    }

    /// <summary>Whoever can have another slot isn't stuck.</summary>
    static bool PointAtFirstLockedSlot(SlotController slots)
    {
        if (slots.GetFirstLockedSlot()?.SlotLocked is not { } slot
            || !slot.IsFreeByCheckpointNumber && (Config.IgnoreNMMRestrictions || !slot.CheckHasAmountMoneyToOpenSlot()))
        {
            return false;
        }

        slot.TutorialHandActivation(true, BeforeHand);
        return true;
    }

    /// <summary>Do all coins of a slot go together, so that it can still become full of one value?</summary>
    static bool CheckCoinsAreSame(SlotContents slot) =>
        slot.Bundles.Index().All(upper => slot.Bundles.Take(upper.Index).All(lower => GoTogether(lower, upper.Item)));

    static bool GoTogether(PlacedCoinsOnSlot lower, PlacedCoinsOnSlot upper)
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
