namespace Quenmarsh.Vellacor.Endless;

/// <summary>Opens the free move's or the reverse's unlock popup at the start of a challenge level, until it is claimed.</summary>
public sealed class TutorialControllerChallengeBoosters : Component
{
    const float CheckDelaySeconds = 0.1f;
    const int ReverseLevelsAfterCalendar = 4;

    /// <summary>The order index of the first level that introduces the free move.</summary>
    public int freeMoveActiveCLevelIndex = 1;

    public static TutorialControllerChallengeBoosters? Instance => The<TutorialControllerChallengeBoosters>();

    /// <summary>The main game's level from which challenges introduce the reverse.</summary>
    public static int ReverseUnlockStage => GlobalVariables.RemoteConfigRecord.CalendarOfferLevel + ReverseLevelsAfterCalendar;

    public void CheckTutorial() => Tweens.Later(this, CheckDelaySeconds, ShowDueTutorial);

    protected override void WhenActive()
    {
        this.Listen(EventTypesChallengeMode.CHALLENGE_LEVEL_OPENED, AdoptFreeMoveUnlock);
        this.Listen<ChallengeLevelInitializedEventParameters>(EventTypesChallengeMode.CHALLENGE_LEVEL_INITIALIZED, OnChallengeLevelInitialized);
    }

    /// <summary>The main game may have unlocked the free move before the challenge save was loaded or written.</summary>
    static void AdoptFreeMoveUnlock() => GlobalVariables.ChallengeGameData?.FreeMoveUnLocked |= GetSetPlayerDataValues.GetFreeMoveUnLocked();

    /// <summary>A timed level is checked when its clock starts.</summary>
    void OnChallengeLevelInitialized(ChallengeLevelInitializedEventParameters level)
    {
        if (level is { TimeBasedLevel: false, MoveBasedLevel: true })
            CheckTutorial();
    }

    void ShowDueTutorial()
    {
        if (ChallengeModeGamePlayManager.Instance is not { IsRunning: true } flow || GlobalVariables.ChallengeGameData is not { } save)
            return;

        if (!save.FreeMoveUnLocked && flow.lastCLevelLevelOrderID >= freeMoveActiveCLevelIndex)
            BoostersTutorialController.SelectedFreeMoveTutorial?.ChangeActivation(true);
        else if (!save.ReverseUnLocked && GetSetPlayerDataValues.GetCheckPointRealStage() >= ReverseUnlockStage)
            BoostersTutorialController.SelectedReverseTutorial?.ChangeActivation(true);
    }
}
