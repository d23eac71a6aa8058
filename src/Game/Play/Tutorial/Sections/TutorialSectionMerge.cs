/*
 * Turns the canvas group off and leads the player to MERGE. For a newer controller, OnExecute
 * first polls the board until a slot can merge, and calls Next if none turns up in time; otherwise
 * the button is pointed at on entry. A click on MERGE then ends the step.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Asks the player to merge. Skipped if no slot can merge.</summary>
public sealed class TutorialSectionMerge : TutorialSectionBase
{
    const float MergeCheckDelay = 0.15f;
    const float MergeWaitMinTime = 0.5f;
    const float MergeWaitTimeout = 4;

    bool isWaitingForMergeableBoard;
    float waited;
    float untilCheck;

    /// <summary>The coin number that the merge produces.</summary>
    public int? TutorialVudoLevel { get; init; }

    public override void OnEnter()
    {
        Listen(EventTypes.MERGE_BUTTON_CLICKED_EVENT, OnMergeClicked);
        Hud?.ChangeInteractableGamePlayCanvasGroup(false);
        if (Controller.IsNewer)
            (isWaitingForMergeableBoard, waited, untilCheck) = (true, 0, MergeCheckDelay);
        else
            PointAtButton(hintDelay: 0, pressDelay: 0);
    }

    public override void OnExecute()
    {
        if (!isWaitingForMergeableBoard)
            return;

        waited += Time.Delta;
        untilCheck -= Time.Delta;
        if (untilCheck > 0)
            return;

        untilCheck = MergeCheckDelay;
        if (HasAnyMergeableSlotOnBoard())
        {
            isWaitingForMergeableBoard = false;
            PointAtButton(hintDelay: 0.35f, pressDelay: 0.75f);
        }
        else if (waited >= MergeWaitTimeout || (waited >= MergeWaitMinTime && ControlAndCheckManager.Instance is not { GetIsBoardActionInProgress: true }))
        {
            // With a check about every 0.15 s, an idle board is given up at the first check past
            // 0.5 s, at roughly 0.6 s. A board still in action gets until just after 4 s. A
            // missing manager counts as idle.
            isWaitingForMergeableBoard = false;
            Next();
        }
    }

    public override void OnExit()
    {
        isWaitingForMergeableBoard = false;
        Hud?.MergeButton.ChangeInteractableForTutorial(false);
        base.OnExit();
    }

    void PointAtButton(float hintDelay, float pressDelay)
    {
        if (Hud?.MergeButton is not { } button)
        {
            // With no button to press, no click could ever end the step.
            Next();
            return;
        }

        var text = TutorialVudoLevel is { } level ? MergeText(level) : Texts.Get("Tutorial_ClickToMerge");
        var hint = TutorialHint.AtMergeButton(text, button);
        // The hint is shown in two stages: first without a hand, then in full at the moment the
        // button starts to respond, so the hand doesn't invite a press too early.
        Show(hint with { Delay = hintDelay, Hand = null });
        button.LightUp();
        After(pressDelay, () =>
        {
            button.ChangeInteractableForTutorial(true);
            Show(hint);
        });
    }

    void OnMergeClicked(object? parameter)
    {
        // For a newer controller, a click that merged nothing leaves the step and its hint in
        // place, and the player can press again.
        var mergedNothing = parameter is MergeButtonClickedEventParameters { SlotSystems.Count: 0 };
        if (!mergedNothing || !Controller.IsNewer)
            Next();
    }
}
