/*
 * Registers the win streak's popups and transitions as turns of the home page, each with a
 * priority, a condition and a routine to run. The conditions ask the adapter, the manager and the
 * timer for the state at that moment. Most routines only open a screen, but the one for the
 * cycle's end also pays the open gifts, closes the cycle and then shows what was paid.
 */
using GiftBox.Common;
using LiveOpCalendar;

namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>The win streak's turns in the home pipeline.</summary>
public sealed class WinStreakTurns : Component
{
    public static WinStreakTurns? Instance => The<WinStreakTurns>();

    public HomeTurn Offer { get; private set; } = null!;
    public HomeTurn Reactivation { get; private set; } = null!;

    /// <summary>The ladder, after a tap on the home button.</summary>
    public HomeTurn Open { get; private set; } = null!;

    /// <summary>The flame that flies into the home button after a win.</summary>
    public HomeTurn Arrival { get; private set; } = null!;

    /// <summary>The ladder, when a gift waits. It is asked for on every arrival, so that a crash can't make the player miss one.</summary>
    public HomeTurn AutoOpen { get; private set; } = null!;

    /// <summary>Pays what an expired cycle still owes, and closes it.</summary>
    public HomeTurn CycleEnd { get; private set; } = null!;

    static WinStreakEndlessAdapter Adapter => WinStreakEndlessAdapter.Instance!;
    static WinStreakManager Manager => WinStreakManager.Instance!;
    static WinStreakTimeController Timer => WinStreakTimeController.Instance!;

    public static void Install(Scene scene)
    {
        // The conditions below are lambdas, so the other components are looked up when a turn is
        // checked and not during this call.
        var turns = scene.Add<WinStreakTurns>();
        turns.Offer = HomeTurn.Install(
            scene, WinStreakEndlessAdapter.WinstreakRewardPanelActionId, OfferPriorities.WinstreakOfferPriority, forced: true,
            static () => Adapter.ShouldShowPendingInitialOfferIcon(), static () => ShowOffer(isReactivation: false));
        turns.Reactivation = HomeTurn.Install(
            scene, WinStreakEndlessAdapter.WinstreakReactivationPanelActionId, OfferPriorities.WinstreakOfferPriority, forced: true,
            static () => Adapter.NeedsReactivation, static () => ShowOffer(isReactivation: true));
        turns.Open = HomeTurn.Install(
            scene, "WinstreakButton", OfferPriorities.WinstreakButtonClickOfferPriority, forced: false,
            static () => Manager.IsHomeButtonVisible, ShowLadder);
        turns.Arrival = HomeTurn.Install(
            scene, "WinStreakHomepageButton", OfferPriorities.WinstreakTransitionPriority, forced: false, static () => Manager.IsHomeButtonVisible,
            static () => HomeTurn.Transition(OfferPriorities.WinstreakTransitionPriority, WinStreakButtonController.Instance!.PlayArrival));
        turns.AutoOpen = HomeTurn.Install(
            scene, "WinstreakAutoOpen", OfferPriorities.WinstreakCompletePriority, forced: true,
            static () => Adapter.WinStreakIsActiveForLevelComplete() && Manager.CanClaim, ShowLadder);
        // While the finished state is to be shown, this turn stays out, and the cycle is closed by
        // CompleteExpiredSession instead.
        turns.CycleEnd = HomeTurn.Install(
            scene, "WinstreakCycleEnd", OfferPriorities.WinstreakCompletePriority, forced: true,
            static () => Timer.HasExpired && !WinStreakManager.WinStreakShowFinishedState, EndCycle);
        turns.Offer.CanWait = turns.Reactivation.CanWait = static () => true;
        turns.Offer.Introduces = LiveOpKey.WinStreak;
        turns.AutoOpen.RequestsOnArrival = turns.CycleEnd.RequestsOnArrival = true;
    }

    static IEnumerator<Wait> ShowLadder() => HomeTurn.Popup(WinStreakUI.Instance);

    static IEnumerator<Wait> EndCycle()
    {
        // Collects visible rewards only; the others are paid too but don't appear in the popup.
        List<ItemReward> paid = [];
        // Each call pays the lowest open step. With 10 wins and open gifts on steps 5 and 10, it
        // pays 5, then 10, and the third call returns false. A payment that fails ends the loop as
        // well.
        while (Manager.TryClaimNextGift(out var gift))
            paid.AddRange(gift.ToRewards().Where(static reward => reward.IsVisible));

        // Must follow the payments, as a cycle that still owes a gift isn't closed. If the last
        // gift has completed a full ladder, the cycle is closed already and this does nothing.
        Timer.CheckAndRefreshExpiredDuration();
        if (paid.Count == 0)
            yield break;

        var isShown = false;
        GiveRewardPopup.ShowGranted(ItemReward.AddUp(paid), () => isShown = true, title: Texts.Get("WinStreak_Title"));
        // Leaving the main page also ends the wait, so the turn can't hang on a popup that never
        // reports back.
        yield return Wait.Until(() => isShown || !HomeTurn.IsOnMainPage);
    }

    /// <summary>The turn lasts until the ladder that follows the offer has closed.</summary>
    static IEnumerator<Wait> ShowOffer(bool isReactivation)
    {
        // Both offer turns share one canvas, so the kind of offer is set before its page opens.
        WinStreakOfferCanvas.Instance!.IsReactivationOffer = isReactivation;
        return HomeTurn.Pages(WinStreakOfferCanvas.Instance, HomeTurn.IsOpen<WinStreakUI>);
    }
}
