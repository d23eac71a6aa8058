/*
 * Reports an analytics event when both buttons are off although the board and tutorial would allow
 * a press. A button's change event leads to WatchSoon, which waits about a frame, and then to
 * Watch, which tests again and asks the rule passed along with the button's name.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Watches that the player is never left with two grey buttons while the board would let him go on. It reports that and changes nothing.</summary>
partial class GamePlayUIController
{
    /// <summary>
    /// Holds the outcome of the last completed check, whichever button it was for. A lasting
    /// mismatch is thus sent once, and a check without one allows the next report.
    /// </summary>
    bool isMergeMismatchLogged;

    static SlotController? Slots => TableManager.CurrentSlots;

    void MonitorMergeButtonState(object? parameter) => WatchSoon("MergeButton", static () => TutorialSectionBase.HasAnyMergeableSlotOnBoard() && IsMergeAllowedByTutorial);

    void MonitorDealButtonState(object? parameter) => WatchSoon("DealButton", static () => ControlAndCheckManager.Instance?.ControlCanDeal() == true);

    /// <summary>In the next frame the board has told the buttons everything.</summary>
    void WatchSoon(string button, Func<bool> isExpected)
    {
        if (!IsDealOrMergeInteractable)
            Tweens.Later(this, Time.Delta, () => Watch(button, isExpected)).Unscaled();
    }

    void Watch(string button, Func<bool> isExpected)
    {
        var state = GameStateManager.Instance?.GetCurrentGameState();
        // Tested again because a button may have come on during the wait. Leaving here keeps the
        // flag as it was.
        if (IsDealOrMergeInteractable || state is null or GameStates.TABLE_CHANGING or GameStates.CHALLENGE_MODE || Slots is null)
            return;

        var isMismatch = isExpected();
        if (isMismatch && !isMergeMismatchLogged)
            SendBugEvent(button, state.Value);

        isMergeMismatchLogged = isMismatch;
    }

    static void SendBugEvent(string button, GameStates state)
    {
        CustomLogger.Log($"Sending Bug Event: {button} | Expected: True, Actual: False", CustomLogger.Color.Red);
        // Slots can be taken as present because Watch has just checked it.
        EventManager.Instance?.SendCustomEvent("Bug_ES", new Dictionary<string, object>
        {
            ["Type"] = button,
            ["CurrentGameState"] = $"{state}",
            ["ExpectedState"] = "True",
            ["ActualState"] = "False",
            ["BoardState"] = Json.Write(new { BoardState = Slots!.GetVudoBundleValuesOnAllSlots().SelectMany(static bundles => bundles) }),
        });
    }
}
