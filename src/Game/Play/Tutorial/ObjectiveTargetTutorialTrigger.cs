using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Points at the objective view once: when the first level's board is nearly won, or else when the second level begins. It waits
/// until no popup or other hint is showing.
/// </summary>
public sealed class ObjectiveTargetTutorialTrigger : Component
{
    const int RequiredVudoNumber = 4;
    const int RequiredVudoCount = 8;
    const float ActivationDelaySeconds = 0.5f;
    const float DismissLockSeconds = 0.5f;
    const float Margin = 12;

    /// <summary>Set from the win of level 1 until the hint is dismissed, so that closing the game in between doesn't lose it.</summary>
    const string PendingKey = "ObjectiveTutorialPending";

    bool isDue;
    double dismissAllowedTime;

    /// <summary>The hint on screen; null while none is shown.</summary>
    TutorialHint? hint;

    public bool HasShown { get; set; }

    public bool IsIndicating => hint is not null;

    static int Stage => GetSetPlayerDataValues.GetCheckPointRealStage();

    static bool IsScreenFree =>
        TutorialController.Instance is { IsHomePageTutorialActive: false, IsRentTutorialActive: false }
        && GameStateManager.Instance?.GetCurrentGameState() is GameStates.PLAYING or GameStates.TUTORIAL
        && UIShowController.Instance is not { IsShowingUI: true };

    protected override void WhenActive()
    {
        BoardVudoCounter.OnBoardChanged += CheckFirstLevel;
        this.Listen(EventTypes.TUTORIAL_STATE_CHANGED, CheckFirstLevel);
        this.Listen<LevelUpEParams>(EventTypes.LEVEL_UP, OnLevelUp);
        this.Listen(EventTypes.TOUCH_SCREEN_EVENT, OnTouchScreen);
        isDue |= Preferences.GetFlag(PendingKey);
    }

    protected override void WhenInactive()
    {
        BoardVudoCounter.OnBoardChanged -= CheckFirstLevel;
        StopIndicating();
    }

    protected override void EachFrame()
    {
        if (isDue && IsScreenFree && TargetUIControllerObjective.ActiveInstance is { } view && view.IsTargetUIVisible())
            BeginIndicating(view);
        else if (IsIndicating && TutorialController.Instance?.CurrentHint != hint)
            StopIndicating();
        else if (IsIndicating && UIShowController.Instance is { IsShowingUI: true })
            Postpone();
    }

    void OnLevelUp(LevelUpEParams levelUp)
    {
        if (!levelUp.IsRealCheckPoint)
            return;

        isDue = !HasShown && Stage == 2;
        if (isDue)
            Preferences.SetFlag(PendingKey, true);
        else
            Preferences.Delete(PendingKey);
    }

    void CheckFirstLevel() => isDue |=
        !HasShown && Stage <= 1
        && TutorialController.Instance?.ActiveSection is TutorialSectionComplete
        && BoardVudoCounter.GetBoardVudoCount(RequiredVudoNumber) >= RequiredVudoCount;

    void BeginIndicating(TargetUIControllerObjective view)
    {
        (isDue, HasShown) = (false, true);
        dismissAllowedTime = Time.Now + ActivationDelaySeconds + DismissLockSeconds;
        GamePlayUIController.Instance?.ChangeInteractableGamePlayCanvasGroup(false);
        var area = view.ObjectiveUIContainer.ScreenArea();
        hint = new(Texts.Get("Objective_Tutorial")) { Around = SKRect.Inflate(area, Margin, Margin), Delay = ActivationDelaySeconds };
        TutorialController.Instance!.UpdateHomePageTutorial(hint);
    }

    void OnTouchScreen()
    {
        if (!IsIndicating || Time.Now < dismissAllowedTime)
            return;

        StopIndicating();
        Preferences.Delete(PendingKey);
    }

    /// <summary>A popup opened during the delay; the hint follows it.</summary>
    void Postpone()
    {
        StopIndicating();
        isDue = true;
    }

    void StopIndicating()
    {
        if (hint is null)
            return;

        if (TutorialController.Instance is { } tutorial && tutorial.CurrentHint == hint)
            tutorial.UpdateHomePageTutorial(null);

        hint = null;
        GamePlayUIController.Instance?.ChangeInteractableGamePlayCanvasGroup(true);
    }
}
