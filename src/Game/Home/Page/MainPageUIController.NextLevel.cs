/*
 * Moves the play button on to the next level once the player is back home.
 * QueuePlayButtonAnimation shows the earlier level and puts an action into the popup pipeline;
 * when its turn comes, RunPlayButtonAction stores the level in the preferences and starts the
 * tween sequence. The stored level keeps the same step from being queued twice. However the
 * sequence ends, its OnKill handler tidies the button and gives up the pipeline action.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The play button's animation from the level just won to the next one.</summary>
partial class MainPageUIController
{
    public const string PlayButtonActionID = "PlayButtonAnimation";
    public const string PlayButtonAnimationLevelKey = "PlayButtonAnimationLevel";

    const float TagHideSeconds = 0.83f;
    const float ThemeSwitchSeconds = 0.95f;
    const float AnimationSeconds = 1.5f;

    Tween? playButtonSequence;
    MainPageEventPipelineManager? playButtonPipeline;

    public bool CanAnimatePlayButton => Enabled && PlayButtonUI.Object.IsActive && !GamePauseQuitHandler.IsQuitting;

    static int Level => GetSetPlayerDataValues.GetCheckPointRealStage();

    /// <summary>
    /// The number on the button until the animation. If the program ended between the win and this page, it is that of the next level already.
    /// </summary>
    public static int LevelBeforeAnimation
    {
        get
        {
            // With Level at 12, a visit after any state other than MAIN_MENU gives 11, and a fresh
            // start gives 12. Without a GameStateManager it counts as a fresh start, and the
            // result never falls below 1.
            var hasPlayed = GameStateManager.Instance?.GetGameStates().Any(static state => state != GameStates.MAIN_MENU) == true;
            return Math.Max(1, hasPlayed ? Level - 1 : Level);
        }
    }

    /// <summary>The button names the level that starts. Whoever leaves it again finds the same number.</summary>
    public void CompletePlayButtonTransitionBeforeLevelLoad()
    {
        Preferences.SetInt(PlayButtonAnimationLevelKey, Level);
        PlayButtonUI.SetLevelText(Math.Max(Level, 1));
        PlayButtonUI.CompleteLevelTransitionAnimation();
    }

    public void HardResetAnimation()
    {
        Log.Info("Hard Reset Animation!!");
        PlayButtonUI.ResetMotion();
    }

    public void PlayClickPlayButtonAnimation() => PlayButtonAnimation(removePipelineActionOnComplete: true);

    /// <summary>Developer aid: plays the animation between two looks without touching the pipeline.</summary>
    public void PreviewPlayButtonTransition(DDA_LevelDifficultyType from, DDA_LevelDifficultyType to)
    {
        PlayButtonUI.SetLevelDifficultyButtonVariant(from);
        PlayButtonUI.PrepareForLevelTransitionAnimation();
        PlayButtonAnimation(removePipelineActionOnComplete: false, to);
    }

    public void PlayButtonAnimation(bool removePipelineActionOnComplete, DDA_LevelDifficultyType? previewLevelDifficultyType = null)
    {
        if (!CanAnimatePlayButton)
        {
            // No sequence starts here, so no OnKill would remove the action; it has to leave the
            // queue now.
            ReleasePlayButtonAction();
            return;
        }

        // The pipeline may begin the same action again, and a running animation must not start
        // over.
        if (playButtonSequence is { IsAlive: true })
            return;

        var target = previewLevelDifficultyType ?? MainPagePlayButtonUIController.GetCurrentLevelDifficultyType();
        var isComplete = false;
        PlayButtonUI.PrepareLevelTransitionVisuals(target);
        PlayButtonUI.PlayMotion(ThemeSwitchSeconds, AnimationSeconds);
        var sequence = new TweenRow(PlayButtonUI).Interval(AnimationSeconds).CallAt(ThemeSwitchSeconds, () => ShowNewLevel(target));
        if (target == DDA_LevelDifficultyType.Normal)
            sequence.CallAt(TagHideSeconds, PlayButtonUI.HideLevelDifficultyTagsForNormalTransition);

        // OnKill also does the tidying after a normal end, so isComplete tells the two apart.
        // Killed at 0.5 s, ShowNewLevel hasn't run yet, and the new number and look are set here
        // instead.
        playButtonSequence = sequence.UntilHidden().OnComplete(() => isComplete = true).OnKill(() =>
        {
            if (!isComplete && !GamePauseQuitHandler.IsQuitting)
                CompletePlayButtonTransitionBeforeLevelLoad();

            PlayButtonUI.RestoreLevelTransitionVisuals();
            if (removePipelineActionOnComplete)
                ReleasePlayButtonAction();
        });
    }

    public void ReleasePlayButtonAction()
    {
        // The field is cleared first, so a second call finds null and does nothing. This happens
        // when WhenInactive kills the sequence and then releases as well.
        var pipeline = playButtonPipeline;
        playButtonPipeline = null;
        if (!GamePauseQuitHandler.IsQuitting)
            pipeline?.RemoveAsyncActionFromQueueIfQueued(PlayButtonActionID);
    }

    void QueuePlayButtonAnimation()
    {
        if (MainPageEventPipelineManager.Instance is not { } pipeline || Preferences.GetInt(PlayButtonAnimationLevelKey) == Level || !CanAnimatePlayButton)
            return;

        playButtonPipeline = pipeline;
        PlayButtonUI.PreparePreviousLevelForTransition(LevelBeforeAnimation);
        pipeline.AddAsyncActionToQueue(new MainPageEventPipelineAction(RunPlayButtonAction, OfferPriorities.PlayButtonAnimation, PlayButtonActionID, forced: false));
    }

    void RunPlayButtonAction()
    {
        // Stored at the start, so leaving home midway doesn't replay the step. If the button can't
        // animate now, the old value stays and the next activation can queue it again.
        if (CanAnimatePlayButton)
            Preferences.SetInt(PlayButtonAnimationLevelKey, Level);

        PlayClickPlayButtonAnimation();
    }

    void ShowNewLevel(DDA_LevelDifficultyType target)
    {
        AudioEnum.NextLevelUpdateButton.Raise();
        PlayButtonUI.PlayBurst();
        PlayButtonUI.SetLevelText(Math.Max(Level, 1));
        PlayButtonUI.CompleteLevelTransitionAnimation(target);
    }
}
