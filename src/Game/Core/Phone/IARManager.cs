/*
 * The request is armed by a matching LEVEL_UP, both in memory and in the preferences, and released
 * by LEVELUP_PANEL_CLOSED, which clears both marks and starts the delay. WhenStarted enters the
 * same delay if the saved mark is still set from an earlier run. Both ways end in DeleyadRequest,
 * which checks again before the question is put.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Lets the shop ask once for a review: after the third level's reward, when the player has closed it. Whoever quit before
/// that is asked at the next start.
/// </summary>
public sealed class IARManager : Component
{
    const string ShownKey = "HasReviewShowed";
    const string PendingReviewKey = "IAR_PendingReview";
    const int StageToAskAfter = 3;
    const float Delay = 2;

    /// <summary>Who has only just come isn't asked.</summary>
    const float PlayedBefore = 30;

    float timer;
    bool isReviewPending;

    public static IARManager? Instance => The<IARManager>();

    static bool IsKeptForLater
    {
        get => Preferences.GetFlag(PendingReviewKey);
        set => Preferences.SetFlag(PendingReviewKey, value);
    }

    public bool HasReviewShowed() => Preferences.GetFlag(ShownKey);

    public void SetReviewShowed(bool value) => Preferences.SetFlag(ShownKey, value);

    public void RequestReview()
    {
        if (!HasReviewShowed())
            Tweens.Later(this, Delay, DeleyadRequest);
    }

    protected override void WhenActive()
    {
        this.Listen(EventTypes.LEVEL_UP, OnLevelUp);
        this.Listen(EventTypes.LEVELUP_PANEL_CLOSED, OnPanelClosed);
    }

    protected override void WhenStarted()
    {
        if (!IsKeptForLater || HasReviewShowed())
            return;

        isReviewPending = true;
        RequestReview();
    }

    protected override void EachFrame() => timer += Time.Delta;

    void OnLevelUp(object? parameter)
    {
        // A missing parameter or one of another type fails the pattern too, and so arms nothing.
        if (HasReviewShowed() || parameter is not LevelUpEParams { IsRealCheckPoint: true, CheckPointRealStage: StageToAskAfter })
            return;

        isReviewPending = true;
        IsKeptForLater = true;
    }

    void OnPanelClosed(object? parameter)
    {
        if (!isReviewPending)
            return;

        isReviewPending = false;
        IsKeptForLater = false;
        RequestReview();
    }

    void DeleyadRequest()
    {
        // After a panel closes, the saved mark is already gone, so play time counts: closed at 20
        // s, checked at 22 s, nothing is asked. From WhenStarted the mark is still set and lets
        // the request through after 2 s.
        if (HasReviewShowed() || (timer < PlayedBefore && !IsKeptForLater))
            return;

        StartSequence(StartInAppReviewProcess());
        IsKeptForLater = false;
    }

    IEnumerator<Wait> StartInAppReviewProcess()
    {
        var question = IReviews.Current.Ask();
        yield return question;
        // A failed or negative answer leaves the shown flag unset, so a later matching level can
        // arm the request again.
        if (question is { IsCompletedSuccessfully: true, Result: true })
            SetReviewShowed(true);
    }
}
