/*
 * Carries a review request from level-up to prompt in two flags, one in memory and one stored. The
 * level-up sets both, and closing the panel clears them and starts a delayed request. At the next
 * start a stored flag that is still set starts that request directly. Once the store call has
 * succeeded, another stored flag blocks further requests.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Requests the store's review prompt once, after the reward panel of the third level closes. A player who quit before that is asked at
/// the next start.
/// </summary>
public sealed class IARManager : Component
{
    const string ShownKey = "HasReviewShowed";
    const string PendingReviewKey = "IAR_PendingReview";
    const int StageToAskAfter = 3;
    const float DelaySeconds = 2;

    /// <summary>The minimum play time of the session before the prompt.</summary>
    const float MinPlaySeconds = 30;

    /// <summary>
    /// Seconds since this component began to run, summed frame by frame.
    /// </summary>
    float timer;
    bool isReviewPending;

    public static IARManager? Instance => The<IARManager>();

    static bool IsPendingStored
    {
        get => Preferences.GetFlag(PendingReviewKey);
        set => Preferences.SetFlag(PendingReviewKey, value);
    }

    public bool HasReviewShowed() => Preferences.GetFlag(ShownKey);

    public void SetReviewShowed(bool value) => Preferences.SetFlag(ShownKey, value);

    public void RequestReview()
    {
        if (!HasReviewShowed())
            Tweens.Later(this, DelaySeconds, DeleyadRequest);
    }

    protected override void WhenActive()
    {
        this.Listen<LevelUpEParams>(EventTypes.LEVEL_UP, OnLevelUp);
        this.Listen(EventTypes.LEVELUP_PANEL_CLOSED, OnPanelClosed);
    }

    protected override void WhenStarted()
    {
        if (!IsPendingStored || HasReviewShowed())
            return;

        isReviewPending = true;
        RequestReview();
    }

    protected override void EachFrame() => timer += Time.Delta;

    void OnLevelUp(LevelUpEParams levelUp)
    {
        // Both conditions must hold: a level-up to stage 3 that isn't a real checkpoint is
        // ignored.
        if (HasReviewShowed() || levelUp is not { IsRealCheckPoint: true, CheckPointRealStage: StageToAskAfter })
            return;

        isReviewPending = true;
        // Stored at once, so the request outlives a quit before the panel closes.
        IsPendingStored = true;
    }

    void OnPanelClosed()
    {
        // The event also comes without a request waiting, as after other levels.
        if (!isReviewPending)
            return;

        isReviewPending = false;
        IsPendingStored = false;
        RequestReview();
    }

    void DeleyadRequest()
    {
        // Checked again because the prompt may have been shown during the delay. The stored flag
        // lifts the play time limit: at the next start the timer is only at about 2 seconds here,
        // yet the request goes ahead.
        if (HasReviewShowed() || (timer < MinPlaySeconds && !IsPendingStored))
            return;

        StartSequence(StartInAppReviewProcess());
        // Cleared only now, since the check above reads it.
        IsPendingStored = false;
    }

    IEnumerator<Wait> StartInAppReviewProcess()
    {
        var request = IReviews.Current.Ask();
        yield return request;
        // A failed or cancelled call, or a false result, leaves the review unmarked, so it can be
        // requested again.
        if (request is { IsCompletedSuccessfully: true, Result: true })
            SetReviewShowed(true);
    }
}
