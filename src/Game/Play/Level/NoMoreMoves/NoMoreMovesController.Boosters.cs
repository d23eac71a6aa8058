/*
 * Highlights the visible booster buttons that could get a player out of a stuck board, and tells
 * the caller whether there were any. IndicateBoosters filters the buttons through IsUsable and
 * CanHelpNow, which read the player data and the slots. With mission tracking on, it also passes
 * new highlights and the stuck board on to the reporting methods.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Highlights boosters that could help; a player who owns one isn't stuck.</summary>
partial class NoMoreMovesController
{
    const int UntilUsed = -1;
    const int RepeatsAfterDismissal = 10;

    static bool CanRent => Slots?.GetRentedSlot() is { RentableState: RentableSlotState.Buy };

    /// <param name="indicateAnyway">Also highlight boosters that would have to be bought.</param>
    /// <returns>True if a booster was highlighted.</returns>
    public static bool IndicateBoosters(bool indicateAnyway = false, int repeatAmount = UntilUsed, bool trackMissionSteps = false)
    {
        var helpful = Scenes.All<BoosterButtonBase>(hidden: false)
            .FindAll(button => IsUsable(button.BoosterType) && (indicateAnyway || CanHelpNow(button.BoosterType)));
        foreach (var button in helpful)
        {
            // Read before the call, because a button that is already highlighted still counts as
            // helpful but must not be reported as new again.
            var wasIndicating = button.IsIndicating;
            button.IndicateBooster(repeatAmount);
            if (trackMissionSteps && !wasIndicating && button.IsIndicating)
                Instance?.ReportNewHighlight(button.BoosterType);
        }

        // When the restrictions are ignored, the stuck check doesn't count a highlighted booster
        // as a rescue, so there is no recoverable board to follow.
        if (trackMissionSteps && helpful.Count > 0 && !Config.IgnoreNMMRestrictions)
            Instance?.ObserveRecoverableStuckBoard();

        return helpful.Count > 0;
    }

    static bool IsUsable(BoosterTypes booster) => booster switch
    {
        BoosterTypes.SHUFFLE => GetSetPlayerDataValues.GetShuffleUnLocked(),
        BoosterTypes.HAMMER => GetSetPlayerDataValues.GetHammerUnLocked(),
        BoosterTypes.RENT => CanRent,
        _ => false,
    };

    /// <summary>
    /// Evaluated only after IsUsable has passed, so RENT is the one type that reaches the default
    /// arm.
    /// </summary>
    static bool CanHelpNow(BoosterTypes booster) => booster switch
    {
        BoosterTypes.SHUFFLE => GetSetPlayerDataValues.GetShuffleCountBooster() > 0
            && ShuffleController.Instance?.CanShuffle(GlobalVariables.ShuffleBoosterMergeableSlotPercent) == true,
        BoosterTypes.HAMMER => GetSetPlayerDataValues.GetHammerCount() > 0 && Slots?.SlotSystems.Exists(CanBeHit) == true,
        _ => GetSetPlayerDataValues.GetRentCount() > 0,
    };

    static bool CanBeHit(SlotSystem slot) =>
        slot.CurrentActiveSlot is SlotOpened or SlotRentable { RentableState: RentableSlotState.Opened }
        && slot.CurrentActiveSlot is IPointsInSlot points && !points.IsEmptyAllSlots()
        && InGameElementBehaviorLookup.CanUseHammerOnSlot(slot.CurrentActiveSlot);
}
