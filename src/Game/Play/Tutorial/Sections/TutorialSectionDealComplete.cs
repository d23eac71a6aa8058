/*
 * Turns the canvas group on and waits for the TARGET_REACHED event that carries the awaited
 * target.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Free play until a target is reached.</summary>
public sealed class TutorialSectionDealComplete : TutorialSectionBase
{
    public int TargetVudoIndex { get; init; }

    public override void OnEnter()
    {
        Listen(EventTypes.TARGET_REACHED, OnTargetReached);
        Hud?.ChangeInteractableGamePlayCanvasGroup(true);
    }

    void OnTargetReached(object? parameter)
    {
        // The new target must be exactly one above the index: a TargetVudoIndex of 3 waits for 4.
        if (parameter is TargetReachEventParameters reached && reached.NewTarget == TargetVudoIndex + 1)
            Next();
    }
}
