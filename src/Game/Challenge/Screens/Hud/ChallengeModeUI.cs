using static Quenmarsh.Vellacor.Endless.EventTypesChallengeMode;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The HUD of a challenge level: day, goal, limits, MERGE and the three boosters.</summary>
public sealed partial class ChallengeModeUI : Component, IMonetizationUITrackable, IBackPressed
{
    const float StuckCheckSeconds = 1;

    bool hasRaisedMonetizationImpressionThisShow;

    /// <summary>Null until the first challenge level has been opened.</summary>
    public static ChallengeModeUI? Shown => TheCreated<ChallengeModeUI>();

    public string MonetizationLocation => "calendar_level";

    static ChallengeModeGamePlayManager? Flow => ChallengeModeGamePlayManager.Instance;

    IEnumerable<ChallengeBoosterButton> BoosterButtons => [UndoBoosterButton, FreeMoveBoosterButton, ReverseBoosterButton];

    public ChallengeBoosterButton? ButtonOf(BoosterTypes type) => BoosterButtons.FirstOrDefault(button => button.BoosterType == type);

    public void Activation(bool value) => Object.SetActive(value);

    public void ActivationQuitButton(bool value) => QuitButton.Object.SetActive(value);

    public void ActivationRetryButton(bool value) => ChallengeModeRetryButton.Object.SetActive(value);

    public void ActivationReverseBooster(bool value) => ReverseBoosterButton.Object.SetActive(value);

    public void OnClickCloseChallengeLevelButton()
    {
        if (Flow is { IsRunning: true })
            GamePlayUIController.Instance?.ActivationChallengeModeQuitUI(true);
    }

    /// <summary>A cheat: neither limit can fail this attempt any more.</summary>
    public void OnClickDisableTimeFailCondition()
    {
        Flow?.ActivationTimerController(false);
        Flow?.ActivationMoveController(false);
    }

    public bool BackPressed()
    {
        if (ArmedBoosterController.Armed is { } armed)
            armed.Cancel();
        else
            OnClickCloseChallengeLevelButton();

        return true;
    }

    public void RaiseMonetizationImpressionEvent()
    {
        foreach (var button in BoosterButtons.Where(static button => button.OffersAd))
            MonetizationUITracking.RaiseRewardedImpression(MonetizationLocation, button);
    }

    protected override void WhenActive()
    {
        hasRaisedMonetizationImpressionThisShow = false;
        this.Listen([CHALLENGE_LEVEL_OPENED, CHALLENGE_LEVEL_COMPLETED, CHALLENGE_LEVEL_CLOSED], () => ShowQuitAndRetry(quit: false, retry: false));
        this.Listen(CHALLENGE_LEVEL_INITIALIZED, () => ShowQuitAndRetry(quit: true, retry: true));
        this.Listen(CHALLENGE_LEVEL_FAILED, () => ShowQuitAndRetry(quit: false, retry: true));
        this.Listen([CHALLENGE_LEVEL_OPENED, CHALLENGE_LEVEL_INITIALIZED], TryRaiseMonetizationImpressionEventIfNeeded);
        this.Listen(EventTypesBooster.BOOSTER_UPDATE_BUTTONS, TryRaiseMonetizationImpressionEventIfNeeded);
        this.Listen<HasMergeableSlotParemeters>(EventTypes.HAS_MERGEABLE_SLOT, board => MergeButton.ChangeInteractable(board.IsMergeable));
        this.Listen([EventTypesBooster.BOOSTER_FREE_MOVE_WRONG_CLICK, EventTypesBooster.BOOSTER_CAN_NOT_REVERSE], Hint.Shake);
        MergeButton.ChangeInteractable(false);
        stuckHint.Hide();
        Tweens.Every(this, StuckCheckSeconds, PointAtRetryIfStuck).UntilHidden();
        TryRaiseMonetizationImpressionEventIfNeeded();
    }

    /// <summary>The hint follows the armed booster, however that was armed or disarmed.</summary>
    protected override void LateInFrame()
    {
        var armed = ArmedBoosterController.Armed;
        if (armed is null)
            Hint.Hide();
        else if (!Hint.Object.ActiveSelf)
            Hint.Show(armed.Info);

        boosterTiles.SetActive(armed is null);
    }

    /// <summary>Only the limits end a challenge, so a player without a move must be told to try again.</summary>
    void PointAtRetryIfStuck()
    {
        var isStuck = Flow is { IsRunning: true, IsBoardSettled: true } && TableManager.Instance?.challengeLevelTable?.slotController is { } slots
            && !NoMoreMovesController.HasPlayableMove(slots);
        if (isStuck == stuckHint.Object.ActiveSelf)
            return;

        if (isStuck)
            stuckHint.PointAt(ChallengeModeRetryButton);
        else
            stuckHint.Hide();
    }

    void ShowQuitAndRetry(bool quit, bool retry)
    {
        ActivationQuitButton(quit);
        ActivationRetryButton(retry);
    }

    void TryRaiseMonetizationImpressionEventIfNeeded()
    {
        if (hasRaisedMonetizationImpressionThisShow || !BoosterButtons.Any(static button => button.OffersAd))
            return;

        hasRaisedMonetizationImpressionThisShow = true;
        RaiseMonetizationImpressionEvent();
    }
}
