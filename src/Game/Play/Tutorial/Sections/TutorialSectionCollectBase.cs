/*
 * Runs the collecting steps of the tutorial by switching between two modes, told apart by
 * isWaitingForMerge. In free play the canvas group is on and OnExecute polls the board for a slot
 * that can merge; in the other mode the canvas group is off and the player is led to MERGE.
 * PointAtMergeButton enters the second mode and AllowFreePlay the first. The end of a merge leads
 * back to free play and tests the goal, which ends the step through Next.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Free play until a coin of the next value exists. Points at MERGE whenever a slot can merge.</summary>
public abstract class TutorialSectionCollectBase : TutorialSectionBase
{
    const float HintDelay = 0.5f;
    const float CheckIntervalSeconds = 0.25f;

    bool isWaitingForMerge;
    /// <summary>
    /// Counts down in free play only. AllowFreePlay sets it to 0.5 s, and each later check follows
    /// after 0.25 s.
    /// </summary>
    float secondsToNextCheck;

    /// <summary>The coin number to collect; the goal is the next number.</summary>
    protected abstract int CollectedLevel { get; }

    protected abstract float ActivationDelay { get; }

    static MergeButton? MergeButton => Hud?.MergeButton;

    public override void OnEnter()
    {
        isWaitingForMerge = false;
        Listen(EventTypes.MERGE_ENDED, OnMergeEnded);
        Listen(EventTypes.MERGE_BUTTON_CLICKED_EVENT, OnMergeClicked);
        MergeButton?.ChangeInteractableForTutorial(false);
        if (HasAnyMergeableSlotOnBoard())
            PointAtMergeButton();
        else
            AllowFreePlay(ActivationDelay);

        AdvanceIfGoalReached();
    }

    public override void OnExecute()
    {
        if (isWaitingForMerge)
            return;

        secondsToNextCheck -= Time.Delta;
        if (secondsToNextCheck > 0)
            return;

        secondsToNextCheck = CheckIntervalSeconds;
        if (HasAnyMergeableSlotOnBoard())
            PointAtMergeButton();
    }

    public override void OnExit()
    {
        MergeButton?.ChangeInteractableForTutorial(false);
        base.OnExit();
    }

    void PointAtMergeButton()
    {
        // Without a button the flag stays false, so OnExecute tries again at its next check
        // instead of waiting for a click that can't come.
        if (MergeButton is not { } button)
            return;

        isWaitingForMerge = true;
        Hud?.ChangeInteractableGamePlayCanvasGroup(false);
        Show(TutorialHint.AtMergeButton(MergeText(CollectedLevel + 1), button) with { Delay = HintDelay });
        CancelDelayedCalls();
        After(HintDelay, () => button.ChangeInteractableForTutorial(true));
    }

    void AllowFreePlay(float delay)
    {
        isWaitingForMerge = false;
        secondsToNextCheck = HintDelay;
        CancelDelayedCalls();
        MergeButton?.ChangeInteractableForTutorial(false);
        Hud?.ChangeInteractableGamePlayCanvasGroup(true);
        Show(new TutorialHint(CollectText(CollectedLevel)) { Around = TutorialHint.OpenedSlots, Delay = delay });
    }

    void OnMergeClicked(object? parameter)
    {
        if (!isWaitingForMerge)
            return;

        // A click that merged nothing goes straight back to free play rather than waiting for
        // MERGE_ENDED.
        if (parameter is MergeButtonClickedEventParameters { SlotSystems.Count: 0 })
        {
            AllowFreePlay(0);
            return;
        }

        CancelDelayedCalls();
        MergeButton?.ChangeInteractableForTutorial(false);
        // isWaitingForMerge stays true until MERGE_ENDED, so the board isn't polled while the
        // merge runs.
        HideHint();
    }

    void OnMergeEnded(object? parameter)
    {
        if (isWaitingForMerge)
            AllowFreePlay(0);

        AdvanceIfGoalReached();
    }

    void AdvanceIfGoalReached()
    {
        // The index is compared with CollectedLevel itself: for 2, a coin whose vudoIndex is 2 in
        // an opened slot ends the step. Without slots the result is null, and the step goes on.
        if (Slots?.SlotSystems.Exists(slot => slot.SlotOpened.GetAllAttachedCoins().Exists(coin => coin.vudoIndex == CollectedLevel)) == true)
            Next();
    }
}

/// <summary>From coins 2 to the first coin 3.</summary>
public sealed class TutorialSectionMergeUntilL3 : TutorialSectionCollectBase
{
    protected override int CollectedLevel => 2;

    protected override float ActivationDelay => 1;
}

/// <summary>From the dealt coins to the first coin 4, which completes the level.</summary>
public sealed class TutorialSectionMergeAfterDeal : TutorialSectionCollectBase
{
    protected override int CollectedLevel => 3;

    protected override float ActivationDelay => 0.5f;
}
