/*
 * Listens to changes of the two buttons and, a frame later, compares them with what the board
 * allows. Each Monitor method passes its own test to ScheduleMismatchCheck, and CheckMismatch runs
 * it and decides whether to send an event. Both buttons share isMergeMismatchLogged, which keeps a
 * lasting mismatch down to one report.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Reports to analytics when DEAL and MERGE are both disabled although the board allows one of them.</summary>
partial class GamePlayUIController
{
    /// <summary>
    /// Holds the result of the last completed check, whichever button it was for. After a report
    /// about one button, the other isn't reported until a check has found no mismatch.
    /// </summary>
    bool isMergeMismatchLogged;

    static SlotController? Slots => TableManager.CurrentSlots;

    void MonitorMergeButtonState(object? parameter) => ScheduleMismatchCheck("MergeButton", static () => TutorialSectionBase.HasAnyMergeableSlotOnBoard() && IsMergeAllowedByTutorial);

    void MonitorDealButtonState(object? parameter) => ScheduleMismatchCheck("DealButton", static () => ControlAndCheckManager.Instance?.ControlCanDeal() == true);

    /// <summary>Checks one frame later, when all board events have reached the buttons. At a level's end the whole HUD is disabled on purpose.</summary>
    void ScheduleMismatchCheck(string button, Func<bool> isExpected)
    {
        if (!IsDealOrMergeInteractable && page.Interactable)
            Tweens.Later(this, Time.Delta, () => CheckMismatch(button, isExpected)).Unscaled();
    }

    void CheckMismatch(string button, Func<bool> isExpected)
    {
        var state = GameStateManager.Instance?.GetCurrentGameState();
        // Tests the buttons and the page again, since they may have changed during the frame of
        // waiting. Returning here leaves the flag as it was.
        if (IsDealOrMergeInteractable || !page.Interactable || state is null or GameStates.TABLE_CHANGING or GameStates.CHALLENGE_MODE || Slots is null)
            return;

        var isMismatch = isExpected();
        if (isMismatch && !isMergeMismatchLogged)
            SendBugEvent(button, state.Value);

        // A check without a mismatch rearms the report: the results true, true, false, true send
        // two events.
        isMergeMismatchLogged = isMismatch;
    }

    /// <summary>
    /// Needs Slots to be non-null, which CheckMismatch has tested before it calls this.
    /// </summary>
    static void SendBugEvent(string button, GameStates state)
    {
        CustomLogger.Log($"Sending Bug Event: {button} | Expected: True, Actual: False", CustomLogger.Color.Red);
        EventManager.Instance?.SendWithFixedEvents("Bug_ES", new Dictionary<string, object>
        {
            ["Type"] = button,
            ["CurrentGameState"] = $"{state}",
            ["ExpectedState"] = "True",
            ["ActualState"] = "False",
            ["BoardState"] = Json.Write(new BoardSnapshot { BoardState = [.. Slots!.GetVudoBundleValuesOnAllSlots().SelectMany(static bundles => bundles)] }),
        });
    }

    sealed class BoardSnapshot
    {
        public List<PlacedCoinsOnSlot> BoardState = [];
    }
}
