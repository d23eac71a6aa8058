/*
 * Shows the weekly rank bubble, keeps it pulsing and closes it again. Both public ways of showing
 * end in Show, which activates the object, fills the text, aims at the tab and plays Open; when
 * that completes, the pulse starts and, if a time was given, a timer that calls Hide. Tweens and
 * timer are bound to this component, so Tweens.KillOf(this) stops them together, and each new
 * phase begins with it. The object's active state tells whether the popup is visible.
 */
namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>The bubble over the ranks tab that announces a new weekly rank. It takes no input and hides by itself.</summary>
public sealed partial class LeaderboardWeeklyRankPopupController : Component, ILanguageChanged
{
    const float OpenSeconds = 0.42f;
    /// <summary>
    /// 0.273 s, so the bubble is opaque before it has finished moving and scaling.
    /// </summary>
    const float FadeInSeconds = 0.65f * OpenSeconds;
    const float RevealSeconds = 0.24f;
    const float RevealDelaySeconds = 0.06f;
    const float RevealStaggerSeconds = 0.05f;
    /// <summary>
    /// With the opening of 0.42 s and the closing of 0.22 s, a popup shown for this time lasts 3.39
    /// s in all.
    /// </summary>
    const float VisibleSeconds = 2.75f;
    const float MinVisibleSeconds = 0.1f;
    const float CloseSeconds = 0.22f;
    const float PulseSeconds = 0.9f;
    const float OpenStartScale = 0.84f;
    const float OpenOvershoot = 1.2f;
    const float BackdropStartScale = 0.92f;
    const float RevealStartScale = 0.9f;
    const float CloseEndScale = 0.92f;
    const float PulseScale = 1.035f;
    const float OpenYOffset = 72;
    const float RevealYOffset = 18;
    const float CloseYOffset = 26;

    public static bool IsAnyVisible => TheCreated<LeaderboardWeeklyRankPopupController>() is { Object.IsActive: true };

    /// <summary>-1 if none was shown.</summary>
    public int LastShownRank { get; private set; } = -1;

    /// <summary>False if the scene has no such popup.</summary>
    public static bool TryShowAnyAvailable(int weeklyRank)
    {
        // True means that a popup was found. Show itself does nothing while the popup's parent is
        // inactive.
        var popup = The<LeaderboardWeeklyRankPopupController>();
        popup?.ShowForRank(weeklyRank);
        return popup is not null;
    }

    public static void HideAllVisible(bool immediate)
    {
        var popup = TheCreated<LeaderboardWeeklyRankPopupController>();
        if (immediate)
            popup?.HideImmediate();
        else
            popup?.Hide();
    }

    /// <param name="visibleSeconds">Counted from the end of the opening.</param>
    public void ShowForRank(int weeklyRank, float visibleSeconds = VisibleSeconds) => Show(weeklyRank, Math.Max(MinVisibleSeconds, visibleSeconds));

    /// <summary>
    /// A null time starts no hide timer, so the bubble stays until Hide, HideImmediate or the
    /// closing of the page.
    /// </summary>
    public void ShowPersistent(int weeklyRank) => Show(weeklyRank, visibleSeconds: null);

    public void Hide()
    {
        if (!Object.IsActive)
            return;

        // Stops the endless pulse and a waiting hide timer, which would otherwise run on beside
        // the closing tweens.
        Tweens.KillOf(this);
        new TweenRow(this)
            .Join(group.FadeTo(0, CloseSeconds).With(Ease.InSine))
            .Join(body.SlideYTo(CloseYOffset, CloseSeconds).With(Ease.InQuad))
            .Join(body.ScaleTo(CloseEndScale, CloseSeconds).With(Ease.InBack))
            .Unscaled()
            .OnComplete(HideImmediate);
    }

    public void HideImmediate() => Object.SetActive(false);

    public void LanguageChanged()
    {
        // -1 means that no rank is set, so there is no text to write. Show also calls this method
        // to fill in the text of a new rank, after setting LastShownRank.
        if (LastShownRank < 1)
            return;

        var ordinal = $"<size=140%>{LastShownRank.ToLocalizedOrdinal()}</size>";
        LocalizedTwoLayerTextHelper.SetTwoLayerTextByKey(normalText, highlightedText, "Leaderboard_YouMovedUpToFormat", ordinal);
    }

    /// <summary>When the home page closes, the popup must not come back with it.</summary>
    protected override void WhenInactive()
    {
        // Also drops the waiting timer, so no Hide from this showing can fire into a later one.
        Tweens.KillOf(this);
        Object.SetActive(false);
    }

    void Show(int weeklyRank, float? visibleSeconds)
    {
        // The object could not become visible under an inactive parent. LastShownRank keeps its
        // value then.
        if (Object.Parent is not { IsActive: true })
            return;

        Object.SetActive(true);
        // A popup that is already open is restarted: its old timer must not close the new one
        // early, and Open sets the start poses again.
        Tweens.KillOf(this);
        LastShownRank = weeklyRank < 1 ? -1 : weeklyRank;
        LanguageChanged();
        PointAtTab();
        Kit.SoundPlayer(this, "item-pops");
        // The visible time counts from here because the timer is created only when the opening has
        // completed.
        Open().Unscaled().OnComplete(() =>
        {
            new TweenRow(this).Append(message.ScaleTo(PulseScale, PulseSeconds).With(Ease.InOutSine)).Forever(toAndFro: true).Unscaled();
            if (visibleSeconds is { } seconds)
                Tweens.Later(this, seconds, Hide).Unscaled();
        });
    }

    TweenRow Open()
    {
        group.Alpha = 0;
        // The poses are set before the tweens run, so the first frame already shows the small,
        // shifted start and not the resting state.
        SetPose(body, OpenStartScale, -OpenYOffset);
        SetPose(backdrop, BackdropStartScale, 0);
        var opening = new TweenRow(this)
            .Join(group.FadeTo(1, FadeInSeconds).With(Ease.OutSine))
            .Join(body.SlideYTo(0, OpenSeconds).With(Ease.OutCubic))
            .Join(body.ScaleTo(1, OpenSeconds).With(Ease.OutBack, OpenOvershoot))
            .Join(backdrop.ScaleTo(1, OpenSeconds).With(Ease.OutBack));
        foreach (var (index, part) in ((SceneObject[])[trophy, message]).Index())
        {
            // The trophy (index 0) starts at 0.06 s and ends at 0.30 s; the message (index 1) runs
            // from 0.11 s to 0.35 s. Both finish within the opening's 0.42 s, so the pulse doesn't
            // compete with the message's own scaling.
            var start = RevealDelaySeconds + index * RevealStaggerSeconds;
            SetPose(part, RevealStartScale, -RevealYOffset);
            opening.Insert(start, part.ScaleTo(1, RevealSeconds).With(Ease.OutBack));
            opening.Insert(start, part.SlideYTo(0, RevealSeconds).With(Ease.OutCubic));
        }

        return opening;
    }

    /// <summary>
    /// Only Y is replaced: the trophy and the message have their own X offsets, which must survive.
    /// </summary>
    static void SetPose(SceneObject part, float scale, float y) =>
        (part.Transform.Scale, part.Transform.AnchoredPosition) = (new Vector3(scale), part.Transform.AnchoredPosition with { Y = y });
}
