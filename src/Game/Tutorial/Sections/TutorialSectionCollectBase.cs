/*
 * Alternates between two phases, told apart by isWaitingForMerge, until an opened slot holds a
 * coin whose vudoIndex is CollectedLevel. In free play the table takes input while OnExecute keeps
 * looking for a possible merge; when there is one, PointAtMergeButton locks the table and offers
 * the merge button. The end of the merge, or a click that merged nothing, leads back through
 * LetPlay. The subclasses supply the number and the delay of the first hint.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The player plays freely until there is a coin of a value, and is shown the merge button whenever he can merge.
/// </summary>
public abstract class TutorialSectionCollectBase : TutorialSectionBase
{
    const float HintDelay = 0.5f;
    const float BetweenLooks = 0.25f;

    bool isWaitingForMerge;
    float untilLook;

    /// <summary>The number on the coins that are to be collected; the next one is the aim.</summary>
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
            LetPlay(ActivationDelay);

        // The board may hold the coin already. This comes last because Next can end the step, and
        // the hints and listeners set up above are then cleared by OnExit.
        GoOnWhenReached();
    }

    public override void OnExecute()
    {
        if (isWaitingForMerge)
            return;

        // LetPlay sets this to 0.5, so the first look comes half a second after play resumes and
        // the later ones 0.25 seconds apart. Each look recalculates the mergeable state of all
        // slots, which is too much for every frame.
        untilLook -= Time.Delta;
        if (untilLook > 0)
            return;

        untilLook = BetweenLooks;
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
        // isWaitingForMerge is still false here, so OnExecute tries again at its next look.
        if (MergeButton is not { } button)
            return;

        isWaitingForMerge = true;
        Hud?.ChangeInteractableGamePlayCanvasGroup(false);
        Show(TutorialHint.AtButton(MergeText(CollectedLevel + 1), button) with { Delay = HintDelay });
        StopWaiting();
        // The button unlocks after the same half second that delays the hint, so it can't be
        // pressed before the hint is due.
        After(HintDelay, () => button.ChangeInteractableForTutorial(true));
    }

    void LetPlay(float delay)
    {
        isWaitingForMerge = false;
        untilLook = HintDelay;
        StopWaiting();
        MergeButton?.ChangeInteractableForTutorial(false);
        Hud?.ChangeInteractableGamePlayCanvasGroup(true);
        Show(new TutorialHint(CollectText(CollectedLevel)) { Around = TutorialHint.OpenedSlots, Delay = delay });
    }

    void OnMergeClicked(object? parameter)
    {
        if (!isWaitingForMerge)
            return;

        // No merge follows such a click, so free play resumes here instead of in OnMergeEnded.
        if (parameter is MergeButtonClickedEventParameters { SlotSystems.Count: 0 })
        {
            LetPlay(0);
            return;
        }

        // isWaitingForMerge stays true and the table stays locked while the merge runs;
        // OnMergeEnded releases both.
        StopWaiting();
        MergeButton?.ChangeInteractableForTutorial(false);
        ShowNothing();
    }

    void OnMergeEnded(object? parameter)
    {
        if (isWaitingForMerge)
            LetPlay(0);

        GoOnWhenReached();
    }

    void GoOnWhenReached()
    {
        // The hint names CollectedLevel + 1, but the check uses CollectedLevel: with 2, the merge
        // hint shows 3 and a vudoIndex of 2 ends the step. Without slots the comparison with true
        // fails and the step goes on.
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
