using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.AncientAdventure;

/// <summary>The adventure's main page: the way to the gate, and behind it the tiles.</summary>
public sealed partial class AncientAdventureCanvasMain : QueuedPanel, IBackPressed
{
    const float ContinueDelaySeconds = 3;
    const float PromptSeconds = 0.5f;
    const float OpeningPauseSeconds = 0.25f;
    const float HudFadeSeconds = 0.3f;

    public static AncientAdventureCanvasMain? Instance => The<AncientAdventureCanvasMain>();

    public override bool IsFullScreen => true;

    /// <summary>Set before showing: the player has lost a level and falls.</summary>
    public bool PlaysFall { get; set; }

    static AncientAdventureProgress Progress => AncientAdventureManager.Instance!.Progress;

    /// <summary>Leads on from a won stage. Without tiles to turn the page closes, and the reward can be taken later.</summary>
    /// <param name="isTest">The tiles aren't stored and pay nothing. The page closes after them.</param>
    public void StartMiniGame(int stageIndex, bool isTest = false)
    {
        if (!miniGame.StartMiniGame(stageIndex, isTest))
            ChangeActivation(false);
    }

    /// <summary>
    /// Works at once, also during the animation. What it has won or lost is stored. Only the way to the tiles has no close button: until the
    /// player has turned them, no win counts, and the page comes on every visit home.
    /// </summary>
    public override void OnClickCloseButton()
    {
        AncientAdventureEventTypes.OnMainCanvasCloseClicked.Raise();
        ChangeActivation(false);
    }

    /// <summary>The tiles have no close button: the player picks until three are alike.</summary>
    public bool BackPressed()
    {
        if (!miniGame.Object.IsActive && closeButton.Object.IsActive)
            OnClickCloseButton();

        return true;
    }

    protected override void WhenActive()
    {
        miniGame.Hide();
        this.Listen(AncientAdventureEventTypes.OnRewardClaimed, () => ChangeActivation(false));
        this.Listen(AncientAdventureEventTypes.OnMiniGameCelebrationComplete, () =>
        {
            if (AncientAdventureManager.Instance!.MiniGame.CurrentSession is { IsTest: true })
                ChangeActivation(false);
        });
        ResetLook();
        StartSequence(Play());
        base.WhenActive();
    }

    IEnumerator<Wait> Play()
    {
        var (lastSeen, current, target, isFall) = (Progress.LastSeenStreak, Progress.CurrentStreakCount, Progress.TargetStreakCount, PlaysFall);
        PlaysFall = false;
        Progress.MarkProgressSeen();
        var isExplained = !isFall && tutorial.TryPlay(AncientAdventureTutorial.Way, TutorialSteps(target));

        yield return OpeningPauseSeconds;
        yield return Wait.Until(() => !tutorial.IsPlaying);
        yield return StartSequence(stage.PlayCatchUp(lastSeen, current, target, isFall));

        if (!isFall)
            AncientAdventureEventTypes.OnStageAnimationComplete.Raise();

        // Without tiles there must be a way out.
        closeButton.Object.SetActive(true);
        if (Progress.IsCurrentStageComplete)
            yield break;

        if (isExplained)
        {
            // The player has just tapped to continue.
            OnClickCloseButton();
            yield break;
        }

        yield return Wait.Unscaled(ContinueDelaySeconds);

        ShowPrompt();
    }
}
