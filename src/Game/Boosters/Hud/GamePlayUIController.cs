namespace Quenmarsh.Vellacor.Endless;

/// <summary>The interface around the board: what the player presses and reads while a level runs.</summary>
public sealed partial class GamePlayUIController : Component
{
    public static GamePlayUIController? Instance => The<GamePlayUIController>();

    /// <summary>Does the step of the tutorial let the player merge?</summary>
    public static bool IsMergeAllowedByTutorial => TutorialController.Instance?.IsCurrentStateValid(
        typeof(TutorialSectionMerge), typeof(TutorialSectionComplete), typeof(TutorialSectionOpenSlot),
        typeof(TutorialSectionDealComplete), typeof(TutorialSectionMergeUntilL3), typeof(TutorialSectionMergeAfterDeal)) != false;

    public void OnClickDealButton() => throw new NotImplementedException();

    public void OnClickMergeButton() => throw new NotImplementedException();

    /// <summary>Lets the whole interface take touches, or none of it.</summary>
    public void ChangeInteractableGamePlayCanvasGroup(bool value) => throw new NotImplementedException();

    public void ChangeDealButtonInteractable(bool value) => throw new NotImplementedException();

    public void ChangeInteractableMergeButton(bool value) => throw new NotImplementedException();

    public void ActivationDealButton(bool value) => throw new NotImplementedException();

    public void ActivationMergeButton(bool value) => throw new NotImplementedException();
}
