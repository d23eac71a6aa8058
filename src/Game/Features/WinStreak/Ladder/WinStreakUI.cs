/*
 * Runs the ladder screen from opening to closing. LoadLevels compares the count shown last with
 * the saved one, builds the rows with their bars at the old count, and starts one presentation: a
 * climb with claims, a tour from the top, or a short climb. Claims run one gift at a time while
 * input is blocked. A change of the reward profile rebuilds the ladder at once, or after the
 * claims if they are still running.
 */
namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>The ladder screen. It replays the climb since it was last seen, then claims the reached gifts in order.</summary>
public sealed partial class WinStreakUI : QueuedPanel, IBackPressed
{
    const int NotShown = -1;
    const float TourDelaySeconds = 0.6f;
    const float TourSeconds = 4;
    const float ShortClimbSeconds = 1;
    const float BarDelaySeconds = 0.2f;
    const float ClaimClimbSeconds = 3;
    const float ClaimBarDelaySeconds = 0.7f;
    const float NextGiftScrollSeconds = 0.6f;
    const float ChestOpenSeconds = 1.5f;

    /// <summary>The win count that the ladder last showed in this run of the game.</summary>
    static int lastAnimatedWinCount = NotShown;

    Sequence? presentation;
    bool isClaiming;
    bool isRewardProfileRefreshPending;

    public static WinStreakUI? Instance => The<WinStreakUI>();

    public override bool IsFullScreen => true;

    /// <summary>False while the screen plays a presentation that the player has to wait for.</summary>
    public bool CanClose => closeButton.Object.ActiveSelf;

    static WinStreakManager Manager => WinStreakManager.Instance!;
    static SaveLoadController Save => SaveLoadController.Instance!;

    public static void ResetAnimationTracking() => lastAnimatedWinCount = NotShown;

    public override void OnClickCloseButton()
    {
        // A gift that the disk has refused is paid at the next opening.
        if (WinStreakEndlessAdapter.IsFinishedWaiting && !Manager.OwesGift)
            WinStreakTimeController.Instance!.CompleteExpiredSession();

        base.OnClickCloseButton();
        WinStreakEndlessAdapter.Instance!.CheckMainMenuButton();
    }

    /// <summary>
    /// Returns true even when the screen can't close, so a back press during a blocked presentation
    /// ends here.
    /// </summary>
    public bool BackPressed()
    {
        if (CanClose)
            OnClickCloseButton();

        return true;
    }

    protected override void WhenActive()
    {
        Manager.RewardProfileChanged += OnRewardProfileChanged;
        Screen.ShowWhenPainted(Object, static () => UIManager.Instance?.HideUiForLiveOps());
        LoadLevels();
        base.WhenActive();
    }

    protected override void WhenInactive()
    {
        // The flags below are reset here too, because a claim that is cut off never reaches its
        // own reset, and later profile changes would then be put off for good.
        WinStreakManager.Instance?.RewardProfileChanged -= OnRewardProfileChanged;
        UIManager.Instance?.ShowUiAfterLiveOps();
        (isClaiming, isRewardProfileRefreshPending) = (false, false);
        ladder.Clear();
        base.WhenInactive();
    }

    /// <summary>The count to replay from after a start of the game or a new cycle.</summary>
    static int RecallShownCount(int wins) => Save.GetLastShownLevel() is > 0 and var stored ? stored : Manager.CanClaim ? Math.Max(0, wins - 1) : wins;

    void LoadLevels()
    {
        var wins = Save.GetWinCount();

        // After a sign-in, the count belongs to another player, whose climb must not be replayed.
        var isFirstOpening = lastAnimatedWinCount != Save.GetLastShownLevel();
        // RecallShownCount prefers a stored count above 0. Without one, an open gift makes it go
        // one win back, so 5 wins replay from 4; with no open gift it returns the wins themselves
        // and nothing climbs.
        var previous = isFirstOpening ? RecallShownCount(wins) : lastAnimatedWinCount;
        // Has to be read before the next line sets the first-enter flag.
        var showsTour = Save.GetFirstEnter() == 0 || (isFirstOpening && wins == 0);
        Save.SaveFirstEnter(1);
        // Both counts are overwritten only after previous was taken from them. They are saved
        // before the presentation starts, so closing the screen halfway doesn't bring the same
        // climb back.
        Save.SetLastShownLevel(lastAnimatedWinCount = wins);

        ladder.Build(Manager.CurrentWinStrikeLevel.GiftList, wins);
        // After a fall from 7 wins to 3, the minimum puts the bars at 3 straight away; they never
        // run backwards.
        ladder.Rows.ForEach(row => row.SetProgressBarToWinCount(Math.Min(previous, wins)));
        // An open gift goes before the tour, and the tour before the plain climb.
        presentation = StartSequence(Manager.CanClaim ? ClimbAndClaim(previous, wins) : showsTour ? TourFromTop(previous, wins) : Climb(previous, wins));
    }

    IEnumerator<Wait> TourFromTop(int previous, int wins)
    {
        SetInputBlocked(true);
        ladder.JumpToTop();
        yield return TourDelaySeconds;
        yield return ladder.ScrollTo(wins, TourSeconds);
        FillBars(previous, wins);
        SetInputBlocked(false);
    }

    IEnumerator<Wait> Climb(int previous, int wins)
    {
        SetInputBlocked(false);
        ladder.JumpTo(wins);
        ladder.MoveCharacter(previous, wins, ShortClimbSeconds);

        yield return Wait.NextFrame;
        FillBars(previous, wins);
        // Only a real fall is heard; an unchanged count stays silent.
        if (wins < previous)
            AudioEnum.WinStreakFalling.Raise();
    }

    IEnumerator<Wait> ClimbAndClaim(int previous, int wins)
    {
        isClaiming = true;
        SetInputBlocked(true);
        var delay = ClaimBarDelaySeconds;
        foreach (var row in ladder.Rows)
            delay += row.AnimateProgressBarFromPrevious(Math.Min(previous, wins), wins, delay);

        ladder.JumpTo(previous);
        ladder.Character.ActivateAnimators();
        ladder.MoveCharacter(previous, wins, ClaimClimbSeconds);
        // The view stops at the gift to be claimed, which can lie below the win count, while the
        // flame climbs to the count itself.
        yield return ladder.ScrollTo(Manager.GetLastUnClaimedGiftData()?.GiftLevelIndex ?? wins, ClaimClimbSeconds);

        ladder.Character.DeactivateAnimators();
        MissionNotificationManager.Instance?.FireNotifications(MissionType.WinStreakStep);
        yield return StartSequence(ClaimOpenGifts(wins));

        // Runs while isClaiming is still true, so a profile change raised by it is only noted, and
        // the ladder is rebuilt once at the end.
        Manager.CloseCompletedLadder();
        isClaiming = false;
        SetInputBlocked(false);
        if (isRewardProfileRefreshPending)
            OnRewardProfileChanged();
    }

    /// <summary>A gift that can't be paid now stays unclaimed, and is tried again at the next opening.</summary>
    IEnumerator<Wait> ClaimOpenGifts(int wins)
    {
        // The open gift is looked up again in each round. The loop ends when none is left or when
        // no row stands at its level.
        while (Manager.GetLastUnClaimedGiftData() is { } open && ladder.Rows.Find(row => row.DisplayLevel == open.GiftLevelIndex) is { } row)
        {
            row.PlayStepAnimation();
            yield return Wait.Unscaled(ChestOpenSeconds);
            if (!Manager.TryClaimNextGift(out var gift))
            {
                // The step animation ran before the payment, so a refused gift has its chest shut
                // again. Leaving the loop matters too: the same gift would come up again without
                // end.
                row.Chest?.IsOpen = false;
                row.UpdateVisuals(wins);
                yield break;
            }

            yield return ladder.PlayRewardAnimation(row, gift);
            row.UpdateVisuals(wins);
            if (Manager.GetLastUnClaimedGiftData() is { } next)
                yield return ladder.ScrollTo(next.GiftLevelIndex, NextGiftScrollSeconds);
        }
    }

    void FillBars(int previous, int wins) =>
        ladder.Rows.ForEach(row => row.AnimateProgressBarFromPrevious(Math.Min(previous, wins), wins, BarDelaySeconds));

    void OnRewardProfileChanged()
    {
        // Notes the change during a claim, and clears an earlier note otherwise.
        isRewardProfileRefreshPending = isClaiming;
        if (isClaiming)
            return;

        // When ClimbAndClaim itself makes this call, it stops its own sequence, which is harmless
        // because the call is its last step.
        presentation?.Stop();
        ladder.Build(Manager.CurrentWinStrikeLevel.GiftList, Save.GetWinCount());
        ladder.JumpTo(Save.GetWinCount());
        SetInputBlocked(false);
    }

    /// <summary>
    /// CanClose reads the close button's state, so hiding the button also stops BackPressed from
    /// closing the screen.
    /// </summary>
    void SetInputBlocked(bool isBlocked)
    {
        inputBlockerPanel.SetActive(isBlocked);
        ladder.CanBeDragged = !isBlocked;
        closeButton.Object.SetActive(!isBlocked);
        infoButton.Object.SetActive(!isBlocked);
    }
}
