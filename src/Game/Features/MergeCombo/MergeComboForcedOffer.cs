/*
 * Checks in turn what an offer needs, then opens the running event's screen, hands over to
 * MergeComboOfferController, or logs why nothing happened.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The developer button that offers the combo rush, or opens the screen of the one that is running.</summary>
static class MergeComboForcedOffer
{
    public static void Force(MergeComboController combo)
    {
        // The order decides the outcome: a running event is looked for before the offer
        // controller, so its screen opens even if that controller is missing, and no second cycle
        // is offered over it.
        if (!combo.MergeComboRemoteEnabled)
            Skip("MergeComboController is not enabled.");
        else if (GameEventManagerMergeCombo.Instance is null)
            Skip("GameEventManagerMergeCombo is missing.");
        else if (combo.MergeComboExistAndActive())
            OpenRunningEvent();
        else if (MergeComboOfferController.Instance is { } offers)
            offers.ForceOfferMergeComboStart();
        else
            Skip("MergeComboOfferController is missing.");
    }

    static void OpenRunningEvent()
    {
        // With no state controller the pattern fails too, and the rewards panel opens.
        if (MergeComboStateController.Instance is { State: MergeComboStates.REWARDSREMAINING })
            EventTypesMergeCombo.MergeComboRaceCompleteCanvasOpen.Raise();
        else
            EventTypesMergeCombo.MergeComboRewardsPanelOpen.Raise();
    }

    static void Skip(string reason) => DeveloperLog.Skipped($"ComboRush force offer skipped. {reason}");
}
