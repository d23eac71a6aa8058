/*
 * Compares what the tutorial wants visible with what is active and changes only the difference, so
 * UpdateTutorialUIVisibility can be called repeatedly. Reveal decides on DEAL and MERGE from the
 * position of their steps, and ShowHeader fades in the header's parts once the tutorial no longer
 * hides the page. Nothing changes unless there is a TutorialController with IsNewer set.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>During the tutorial, buttons appear at their step and the rest of the HUD after the first level.</summary>
partial class GamePlayUIController
{
    const float FadeSeconds = 0.5f;
    const float FadeStaggerSeconds = 0.1f;

    /// <summary>Call after each tutorial step.</summary>
    public void UpdateTutorialUIVisibility()
    {
        if (TutorialController.Instance is not { IsNewer: true } tutorial)
            return;

        var isActive = tutorial.HidesPage;
        Reveal(DealButton, typeof(TutorialSectionDeal), isActive);
        Reveal(MergeButton, typeof(TutorialSectionMerge), isActive);
        if (isActive)
            BoostersController.ActivationBoosterMenu(false);

        // The first level ends the tutorial. Until its reward is claimed, the header would show the second one.
        var isWon = GameStateManager.Instance?.CheckGameState(GameStates.LEVEL_COMPLETE) == true;
        // The header's own state tells whether there is work to do. If it is already the opposite
        // of isActive, the switch has been made and must not be animated again.
        if (header.ActiveSelf != isActive || (isWon && !header.ActiveSelf))
            return;

        header.SetActive(!isActive);
        if (!isActive)
            ShowHeader();
    }

    static void FadeIn(SceneObject part, float delay)
    {
        var group = part.Get<Group>() ?? part.Add<Group>();
        // Running tweens are stopped and the start values set before the part is activated, so it
        // neither flashes at full size nor gets pulled by an older animation.
        Tweens.KillOf(part);
        group.Alpha = 0;
        part.Transform.Scale = new Vector3(0.8f, 0.8f, 1);
        part.SetActive(true);
        group.FadeTo(1, FadeSeconds).After(delay).Unscaled();
        part.ScaleTo(1, FadeSeconds).With(Ease.OutBack).After(delay).Unscaled();
    }

    /// <summary>Shows a button from its tutorial step on.</summary>
    static void Reveal(Component button, Type step, bool isTutorial)
    {
        var tutorial = TutorialController.Instance!;
        // With first at 2, stage 1 hides the button, stage 2 fades it in and stage 3 shows it at
        // once. If the list lacks the step, first is -1, and every stage from 0 on shows the
        // button without a fade.
        var first = tutorial.ActiveTutorialList.ToList().FindIndex(section => section.GetType() == step);
        var stage = tutorial.GetTutorialStateNumber();
        var isShown = !isTutorial || stage >= first;
        if (isShown == button.Object.ActiveSelf)
            return;

        if (isShown && isTutorial && stage == first)
            FadeIn(button, FadeSeconds);
        else
            button.Object.SetActive(isShown);
    }

    void ShowHeader()
    {
        var targets = TargetController.Instance;
        targets?.CheckAndSetCurrentTargetUISystem(true);
        // Only children that are already active fade in, so parts hidden for other reasons stay
        // hidden. The third one starts after 0.2 seconds.
        foreach (var (i, part) in header.Children.Where(static part => part.ActiveSelf).ToList().Index())
            FadeIn(part, FadeStaggerSeconds * i);

        if (BoosterMenuUI.Instance is { } boosters && GlobalVariables.RemoteConfigRecord.InGameBoostersActive)
            FadeIn(boosters, FadeSeconds);

        targets?.GetAttachedTargetUISystem()?.SetTargetValues(calledFromLoad: false, delayTime: 0);
    }
}
