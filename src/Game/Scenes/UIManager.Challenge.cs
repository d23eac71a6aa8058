/*
 * Turns challenge events into panels. ListenForChallenges, called when the manager becomes active,
 * subscribes to them; a completion or failure goes through ScheduleChallengeResult, which clears
 * the screen and opens the result after a short delay. The pending tween is the shared state:
 * closing the panels also kills it, so a result can't appear after the level has moved on.
 */
using Quenmarsh.Vellacor.Endless.Ads;
using static Quenmarsh.Vellacor.Endless.EventTypesChallengeMode;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The screens of challenge levels, and the result panels that follow an outcome.</summary>
partial class UIManager
{
    const float ChallengeCompleteDelaySeconds = 0.5f;
    const float ChallengeFailDelaySeconds = 1;

    Tween? challengeResultTween;

    public ChallengeModeUI? ChallengeModeUI => The<ChallengeModeUI>();

    public ChallengeModeLevelFailUI? ChallengeModeFailUI => The<ChallengeModeLevelFailUI>();

    public ChallengeModeLevelComplete? ChallengeModeCompleteUI => The<ChallengeModeLevelComplete>();

    public ChallengeLevelTimeLimitUI? ChallengeModeTimeLimitUI => The<ChallengeLevelTimeLimitUI>();

    public ChallengeModeQuitUI? ChallengeModeQuitUI => The<ChallengeModeQuitUI>();

    /// <summary>An interstitial that is due comes before the panel opens.</summary>
    public void ActivationChallengeModeCompleteUI(bool value)
    {
        // Only opening asks for an ad; closing goes straight to the panel.
        if (value)
            AdsController.Instance?.ShowInterstitalForChallenge(AdsInterstitialLocation.CLEVEL_COMPLETE);

        ChallengeModeCompleteUI?.ChangeActivation(value);
    }

    /// <summary>Closes every popup of the level, and drops a result panel that is still to come.</summary>
    public void CloseChallengePanels()
    {
        // Killed before the panels close, so that a result still waiting for its delay can't
        // reopen one.
        challengeResultTween?.Kill();
        CanvasPanelBase?[] panels =
        [
            TheCreated<ChallengeLevelTimeLimitUI>(), TheCreated<ChallengeModeQuitUI>(), TheCreated<ChallengeModeLevelFailUI>(),
            TheCreated<ChallengeModeLevelComplete>(), TheCreated<BuyBoosterMenu>(),
        ];
        foreach (var panel in panels)
            panel?.ChangeActivation(false);
    }

    void ListenForChallenges()
    {
        // Extra moves or time let the level continue, so a fail panel that is open or still
        // pending has to go.
        this.Listen([CHALLENGE_LEVEL_MOVE_ADDED, CHALLENGE_LEVEL_TIME_ADDED], CloseChallengePanels);
        this.Listen(CHALLENGE_LEVEL_COMPLETED, () => ScheduleChallengeResult(ChallengeCompleteDelaySeconds, OpenChallengeComplete));
        this.Listen<ChallengeLevelFailEventParameters>(
            CHALLENGE_LEVEL_FAILED, fail => ScheduleChallengeResult(ChallengeFailDelaySeconds, () => OpenChallengeFail(fail.FailReason)));
    }

    void ScheduleChallengeResult(float delaySeconds, Action open)
    {
        // Also drops an earlier pending result, so the latest outcome wins: a failure due after 1
        // s is cancelled by a completion 0.3 s later, whose panel then opens at 0.8 s.
        CloseChallengePanels();
        challengeResultTween = Tweens.Later(this, delaySeconds, () =>
        {
            // Checked when the delay ends, not when it starts; a player who has left the challenge
            // meanwhile sees no result.
            if (GameStateManager.IsInChallenge)
                open();
        });
    }

    void OpenChallengeComplete()
    {
        if (!GlobalVariables.RemoteConfigRecord.CalendarActive)
        {
            ActivationChallengeModeCompleteUI(true);
            return;
        }

        // With the calendar active, the results go through the popup queue: the fireworks are
        // offered at 0 to show now, the complete panel at 1 to wait its turn.
        if (CheckpointPrePanel.Instance is { } fireworks)
            UIShowController.Instance?.AddOffer(fireworks, 0, showNow: true, GameStates.CHALLENGE_MODE);

        // The check is passed along as a method because the level's state may have changed by the
        // time the queue reaches the panel.
        if (ChallengeModeCompleteUI is { } panel)
            UIShowController.Instance?.AddOfferWithValidation(panel, 1, IsChallengeComplete, null, showNow: false, GameStates.CHALLENGE_MODE);
    }

    /// <summary>
    /// Without a gameplay manager the comparison is with null and gives false.
    /// </summary>
    static bool IsChallengeComplete() => ChallengeModeGamePlayManager.Instance?.GetChallengeLevelState() == ChallengeLevelStates.Complete;

    /// <summary>
    /// The reason was captured from the failure event, so the delay doesn't change it.
    /// </summary>
    void OpenChallengeFail(ChallengeLevelFailReason reason)
    {
        ChallengeModeFailUI?.ChangeActivation(true);
        ChallengeModeFailUI?.HandleFailReason(reason);
    }
}
