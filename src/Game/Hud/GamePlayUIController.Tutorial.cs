namespace Quenmarsh.Vellacor.Endless;

/// <summary>New players see little at first: the page's parts come when the tutorial reaches them, the rest after the first level.</summary>
partial class GamePlayUIController
{
    const float FadeSeconds = 0.5f;
    const float BetweenFades = 0.1f;

    /// <summary>To be called whenever the tutorial has gone on.</summary>
    public void UpdateTutorialUIVisibility()
    {
        if (TutorialController.Instance is not { IsNewer: true } tutorial)
            return;

        var isActive = tutorial.HidesPage;
        Reveal(DealButton, typeof(TutorialSectionDeal), isActive);
        Reveal(MergeButton, typeof(TutorialSectionMerge), isActive);
        if (head.ActiveSelf != isActive)
            return;

        head.SetActive(!isActive);
        if (!isActive)
            ShowHead();
    }

    /// <summary>Comes into sight, one a little after the other.</summary>
    static void FadeIn(SceneObject part, float delay)
    {
        var group = part.Get<Group>() ?? part.Add<Group>();
        Tweens.KillOf(part);
        group.Alpha = 0;
        part.Transform.Scale = new Vector3(0.8f, 0.8f, 1);
        part.SetActive(true);
        group.FadeTo(1, FadeSeconds).After(delay).Unscaled();
        part.ScaleTo(1, FadeSeconds).With(Ease.OutBack).After(delay).Unscaled();
    }

    /// <summary>A button is there from its own step on.</summary>
    static void Reveal(Component button, Type step, bool isTutorial)
    {
        var tutorial = TutorialController.Instance!;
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

    void ShowHead()
    {
        var targets = TargetController.Instance;
        targets?.CheckAndSetCurrentTargetUISystem(true);
        foreach (var (i, part) in head.Children.Where(static part => part.ActiveSelf).ToList().Index())
            FadeIn(part, BetweenFades * i);

        targets?.GetAttachedTargetUISystem()?.SetTargetValues(calledFromLoad: false, delayTime: 0);
    }
}
