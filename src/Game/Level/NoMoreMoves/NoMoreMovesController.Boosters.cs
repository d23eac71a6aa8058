/*
 * Picks the visible booster buttons worth pointing at and lets each draw attention.
 * IndicateBoosters asks IsOfUse whether a booster is unlocked or a slot can be rented, then
 * CanHelpNow whether he owns one that works on this board. CanStartNmmCheck takes a true result to
 * mean that the board isn't stuck, unless the config ignores such help.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Whoever holds a booster that helps isn't stuck: its button draws his eye.</summary>
partial class NoMoreMovesController
{
    const int UntilUsed = -1;
    const int RepeatsAfterDismissal = 10;

    static bool CanRent => Slots?.GetRentedSlot() is { RentableState: RentableSlotState.Buy };

    /// <param name="indicateAnyway">Also those that he would have to buy.</param>
    /// <returns>True if there was one to point at.</returns>
    public static bool IndicateBoosters(bool indicateAnyway = false, int repeatAmount = UntilUsed)
    {
        // The flag skips only the second test: an unlocked hammer with a count of 0 is then
        // pointed at, a locked one still isn't.
        var helpful = Scenes.All<BoosterButtonBase>(hidden: false)
            .FindAll(button => IsOfUse(button.BoosterType) && (indicateAnyway || CanHelpNow(button.BoosterType)));
        helpful.ForEach(button => button.IndicateBooster(repeatAmount));
        return helpful.Count > 0;
    }

    static bool IsOfUse(BoosterTypes booster) => booster switch
    {
        BoosterTypes.SHUFFLE => GetSetPlayerDataValues.GetShuffleUnLocked(),
        BoosterTypes.HAMMER => GetSetPlayerDataValues.GetHammerUnLocked(),
        BoosterTypes.RENT => CanRent,
        _ => false,
    };

    /// <summary>
    /// The last arm serves RENT alone, since IsOfUse has already turned the other types away.
    /// </summary>
    static bool CanHelpNow(BoosterTypes booster) => booster switch
    {
        BoosterTypes.SHUFFLE => GetSetPlayerDataValues.GetShuffleCountBooster() > 0
            && ShuffleController.Instance?.CanShuffle(GlobalVariables.ShuffleBoosterMergeableSlotPercent) == true,
        BoosterTypes.HAMMER => GetSetPlayerDataValues.GetHammerCount() > 0 && Slots?.SlotSystems.Exists(CanBeHit) == true,
        _ => GetSetPlayerDataValues.GetRentCount() > 0,
    };

    /// <summary>
    /// A rentable slot counts only once it is opened, and an empty slot leaves nothing to hit.
    /// </summary>
    static bool CanBeHit(SlotSystem slot) =>
        slot.CurrentActiveSlot is SlotOpened or SlotRentable { RentableState: RentableSlotState.Opened }
        && slot.CurrentActiveSlot is IPointsInSlot points && !points.IsEmptyAllSlots()
        && InGameElementBehaviorLookup.CanUseHammerOnSlot(slot.CurrentActiveSlot);
}
