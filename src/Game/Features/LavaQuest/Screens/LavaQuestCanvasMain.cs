/*
 * Plays one result of the quest on its map, or just shows where the players stand. OnOpened passes
 * OfferType to Open, which draws the starting picture and then queues the later steps through
 * After: the step count, the falling player count, and the move to the next page. Their tweens are
 * kept in one list, so that closing the page stops them. The quest's saved state decides where the
 * page leads, and the methods that change it check it first, because a timer and a tap can reach
 * the same one.
 */
using Quenmarsh.Vellacor.Endless;

namespace LavaQuest;

/// <summary>The running quest: the players jump from step to step towards the prize, and some fall.</summary>
public sealed partial class LavaQuestCanvasMain : LavaQuestPage, IBackPressed
{
    /// <summary>The player's own figure has landed, and the crowd follows.</summary>
    const float PromptDelaySeconds = 2;

    /// <summary>
    /// The delays run side by side from the opening and not one after another. After a won level
    /// the step is counted at 1.5 s, the player count runs from 2.5 s to 4 s, and the page moves on
    /// at 4.25 s, so MoveSeconds must stay above the sum of the two player count values.
    /// </summary>
    const float PromptSeconds = 0.5f;
    const float StepCountedSeconds = 1.5f;
    const float PlayersCountDelaySeconds = 2.5f;
    const float PlayersCountSeconds = 1.5f;
    const float MoveSeconds = 4.25f;
    const float FailSeconds = 5;

    /// <summary>
    /// Holds the delayed steps and the running count, which OnClosed kills so that none of them
    /// acts on a closed page.
    /// </summary>
    readonly List<Tween> timed = [];

    public static LavaQuestCanvasMain? Instance => The<LavaQuestCanvasMain>();

    /// <summary>Why it opens next.</summary>
    public LavaQuestCanvasOfferTypes OfferType { get; set; }

    static LavaQuestStates State => LavaQuestManagerState.State;

    /// <summary>Leads on to whatever follows from the quest's state. The first visit can't be left before it is explained.</summary>
    public void CloseOffer()
    {
        // Until the tutorial has been shown a tap is ignored; the tutorial itself calls this
        // method when it finishes.
        if (!Quest.tutorialShowed)
            return;

        if (State == LavaQuestStates.Completed)
            OnUserMoveOver();
        else if (State is LavaQuestStates.StageComplete or LavaQuestStates.Finished)
            LavaQuestControllerUI.GoOn(this, LavaQuestControllerUI.PageToShow());
        else
            OnClickCloseButton();
    }

    public bool BackPressed()
    {
        // The prompt's scale doubles as the sign that the page may be left: Open sets it to zero,
        // and ShowPrompt lets it grow. A press before that does nothing, yet still counts as
        // handled.
        if (tutorial.Object.IsActive)
            tutorial.NextTutorial();
        else if (topToContinueButton.Object.Transform.Scale.X > 0)
            CloseOffer();

        return true;
    }

    protected override void OnOpened()
    {
        LavaQuestEvents.OnLavaQuestMainPanelOpened.Raise();
        base.OnOpened();
        Screen.ShowWhenPainted(Object, static () => UIManager.Instance?.HideUiForLiveOps());
        Open(OfferType);
        // The type holds for one opening only. Without this reset, a later opening that sets no
        // type would play the last win or fall again.
        OfferType = LavaQuestCanvasOfferTypes.BUTTON;
    }

    protected override void OnClosed()
    {
        timed.ForEach(static tween => tween.Kill());
        timed.Clear();
        UIManager.Instance?.ShowUiAfterLiveOps();
        // On a pause or quit a failed run keeps its Failed state here, so the failure is not
        // reported by this close.
        if (GamePauseQuitHandler.IsPaused || GamePauseQuitHandler.IsQuitting || GameEventManager.Instance is null)
            return;

        ReportFail();
        LavaQuestEvents.OnLavaQuestMainPanelClosed.Raise();
        base.OnClosed();
    }

    /// <summary>Ends the failed run, once. The wait for the next attempt has begun already.</summary>
    static void ReportFail()
    {
        // Both OnFallOver and OnClosed come here. The first call moves the state on to Activated,
        // so the second one finds nothing to report.
        if (State != LavaQuestStates.Failed)
            return;

        LavaQuestEvents.OnLavaQuestProgressionFail.Raise();
        LavaQuestManagerState.Set(LavaQuestStates.Activated, static quest => quest.ResetLiveOpsOnCompleteAndFail(complete: false));
    }

    void Open(LavaQuestCanvasOfferTypes type)
    {
        // With no earlier count known, both numbers are equal, and CountPlayers then shows no
        // loss.
        var (after, before) = (Quest.totalUserCount, LavaQuestController.PlayersBefore ?? Quest.totalUserCount);
        LavaQuestController.MarkShown();
        var isFail = type == LavaQuestCanvasOfferTypes.LEVELFAIL;
        // After a win Quest.level already includes the new step, so the figures start one lower:
        // with level 3 the page opens at 2, and CountStep raises it to 3.
        var level = type == LavaQuestCanvasOfferTypes.LEVELCOMPLETE ? Quest.level - 1 : Quest.level;
        // Standing figures may be on the last step, but moving ones need a step ahead of them.
        // With 7 steps the limit is 7 for BUTTON and 6 otherwise.
        level = Math.Clamp(level, 0, LavaQuestStepCountProvider.Get() - (type == LavaQuestCanvasOfferTypes.BUTTON ? 0 : 1));
        ShowCounters(isFail);
        ShowLevel(level);
        ShowPlayers(before);
        drop.Object.SetActive(false);
        if (type == LavaQuestCanvasOfferTypes.BUTTON)
            figures.Initialize(level, after);
        else
            figures.Move(level, before, after, isFail);

        if (type == LavaQuestCanvasOfferTypes.LEVELCOMPLETE)
        {
            After(StepCountedSeconds, CountStep);
            After(PlayersCountDelaySeconds, () => CountPlayers(before, after));
            After(MoveSeconds, OnUserMoveOver);
        }
        else if (isFail)
        {
            After(FailSeconds, OnFallOver);
        }

        topToContinueButton.Object.Transform.Scale = Vector3.Zero;
        if (Quest.tutorialShowed)
            After(PromptDelaySeconds, ShowPrompt);
        else
            tutorial.Begin(figures, whenFinished: CloseOffer);
    }

    void After(float seconds, Action step) => timed.Add(Tweens.Later(this, seconds, step));

    void ShowPrompt() => topToContinueButton.ScaleTo(1, PromptSeconds).With(Ease.OutBack, Motions.Overshoot);

    void CountStep()
    {
        ShowLevel(Quest.level);
        figures.MarkPassed(Quest.level);
        Pulse(levelBoard);
    }

    void CountPlayers(int before, int after)
    {
        if (before > after)
        {
            // From 100 to 87 players this reads "-13".
            drop.Text = $"-{before - after}";
            drop.Object.SetActive(true);
            drop.Pop();
        }

        timed.Add(Tweens.Value(this, before, after, PlayersCountSeconds, count => ShowPlayers((int)MathF.Round(count))).With(Ease.Linear).OnComplete(() =>
        {
            AudioEnum.LavaQuestUserCountChange.Raise();
            Pulse(usersBoard);
        }));
    }

    void OnUserMoveOver()
    {
        // The timer from Open and a tap through CloseOffer can both get here. Whichever is first
        // sets ShowRewards, so the notifications and the change of page happen once.
        if (State != LavaQuestStates.Completed)
            return;

        LavaQuestManagerState.Set(LavaQuestStates.ShowRewards);
        MissionNotificationManager.Instance?.FireNotifications(MissionType.LavaQuestWin);
        LavaQuestControllerUI.GoOn(this, LavaQuestCanvasReward.Instance!);
    }

    void OnFallOver()
    {
        ReportFail();
        LavaQuestControllerUI.GoOn(this, LavaQuestCanvasCountdown.Instance!);
    }
}
