/*
 * Plays the page's animations as sequences, of which only the latest handed to Present counts.
 * Present stops the one before, and RefreshAfter waits for the new one, redraws the page and
 * carries out a close that was asked for meanwhile. The opening, the fill, the recovery and the
 * unlock all go through it, and they wait for popUpOpenTween before they report that they are
 * done. The pulse of the total and the bubble over a locked cart run beside them and don't hold
 * the page open.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>What plays over the rows. The page stays open until it is over.</summary>
partial class DrillOfferMainPopupController
{
    const float IntroScrollDelaySeconds = 0.25f;
    const float IntroScrollSeconds = 1.6f;
    const float FillDelaySeconds = 0.3f;
    const float FillSeconds = 0.8f / 1.18f;
    const float FillStaggerSeconds = 0.15f;
    const float LeastScrollSeconds = 0.4f;
    const float RecoveryDelaySeconds = 0.875f;
    const float RecoveryScrollSeconds = 0.45f;
    const float RecoveryPauseSeconds = 0.12f;
    const float RecoverySpeed = 1.25f;
    const float UnlockDelaySeconds = 0.25f;
    const float PulseScale = 1.08f;
    const float PulseSeconds = 0.4f;
    const float LockedInfoSeconds = 2.2f;
    const float LockedInfoScrollLimit = 20;

    /// <summary>
    /// While this runs, RefreshUI leaves the rows alone, the buy button is locked and a close is
    /// postponed.
    /// </summary>
    Sequence? presentation;
    /// <summary>
    /// Keeps the padlocks on and the claim buttons off although the tier is bought, until
    /// PlayPremiumUnlock has dropped the padlocks.
    /// </summary>
    bool showsPadlocksForReveal;
    Tween? lockedInfoEnd;
    Tween? totalPulse;
    float lockedInfoScroll;

    /// <summary>Fills the rows of the levels won since the last showing.</summary>
    public void PlayMilestoneClaimSequence(int fromProgress, int toProgress, Action onCompleted) =>
        Present(PlayFill(fromProgress, toProgress, onCompleted));

    /// <summary>Pays the full carts of an ended cycle, one after the other.</summary>
    public void PlayExpiredClaimRecoverySequence(Action onCompleted) => Present(PlayRecovery(onCompleted));

    void Present(IEnumerator<Wait> steps)
    {
        presentation?.Stop();
        presentation = StartSequence(steps);
        // Comes after the assignment, because the head reads IsCloseBlockedByAnimation to lock the
        // buy button and stop the pulse.
        RefreshHead();
        StartSequence(RefreshAfter(presentation));
    }

    IEnumerator<Wait> RefreshAfter(Sequence played)
    {
        yield return played;
        // A newer animation has taken over, and its own RefreshAfter will do the refresh and the
        // close.
        if (played != presentation)
            yield break;

        // It may start the next animation, which drops the padlocks of a tier that was bought.
        RefreshUI();
        // Asks again whether the page is blocked, since the refresh may have begun the unlock. The
        // close then waits for that one's end.
        if (closesAfterAnimation && !IsCloseBlockedByAnimation)
            OnClickCloseButton();
    }

    IEnumerator<Wait> PlayOpening()
    {
        if (PlaysIntroScroll)
        {
            yield return StartSequence(ScrollOverTrack());
        }
        else if (!offer!.Track.HasAnyClaimableMilestoneForPopup)
        {
            ScrollToRow(LatestUndoneRow, 0);
        }

        if (offer!.LastSeenProgress == offer.Progress)
            yield break;

        if (DelaysOpeningFill)
            yield return Wait.Unscaled(FillDelaySeconds);

        // Progress is marked as seen only at the end of the fill, so a fill that is stopped early
        // plays again at the next showing.
        yield return StartSequence(PlayFill(offer.LastSeenProgress, offer.Progress, offer.MarkCurrentProgressAsSeen));
    }

    /// <summary>From the last cart up to the first, so that the player sees what there is to win.</summary>
    IEnumerator<Wait> ScrollOverTrack()
    {
        PlaysIntroScroll = false;
        // OnClosed enables the list too, in case the sequence is stopped before it gets to do so.
        list.Enabled = false;
        list.Stop();
        list.PositionY = 0;
        yield return popUpOpenTween;
        yield return Wait.Unscaled(IntroScrollDelaySeconds);
        yield return list.ScrollTo(new Vector2(0, 1), IntroScrollSeconds).With(Ease.OutCubic).Unscaled().UntilHidden();
        list.Enabled = true;
    }

    IEnumerator<Wait> PlayFill(int from, int to, Action onCompleted)
    {
        // Puts the rows back to the old progress, without claim buttons. It has to come first, as
        // the filter below reads each row's State.
        RefreshRows(from, canClaim: false);
        // Picks the rows whose bar moves. With targets 3, 6 and 10 and progress from 4 to 7, the
        // first stays at 3 while the others go 4 to 6 and 4 to 7. The list then scrolls to the row
        // for 6, the last one that gets full; if none did, it would go to the first that moves.
        var filled = rows.Take(offer!.Track.MilestoneCount)
            .Where(row => Math.Min(from, row.State.Target) != Math.Min(to, row.State.Target))
            .ToList();
        var length = FillSeconds + FillStaggerSeconds * Math.Max(0, filled.Count - 1);
        if ((filled.FindLast(row => row.State.Target > from && row.State.Target <= to) ?? filled.FirstOrDefault()) is { } focus)
            ScrollToRow(focus.State.Index, Math.Max(LeastScrollSeconds, length));

        var animations = new List<Tween>();
        foreach (var row in filled)
        {
            animations.Add(row.PlayFillAnimation(from, to, FillSeconds));
            yield return Wait.Unscaled(FillStaggerSeconds);
        }

        foreach (var animation in animations)
            yield return animation;

        yield return popUpOpenTween;
        onCompleted();
    }

    IEnumerator<Wait> PlayRecovery(Action onCompleted)
    {
        list.Enabled = false;
        yield return popUpOpenTween;
        // Every time in the recovery is divided by its speed, so this wait is 0.875 / 1.25 = 0.7
        // seconds.
        yield return Wait.Unscaled(RecoveryDelaySeconds / RecoverySpeed);
        foreach (var index in offer!.Track.GetPendingExpiredClaimRecoveryMilestoneIndices())
        {
            // Each cart is claimed just before its own animation, so a stop on the way leaves the
            // later ones unclaimed. A refused claim ends the loop, but the list is still enabled
            // and onCompleted still called.
            if (!offer.TryClaimMilestoneForPopup(index, out var reward))
                break;

            ScrollToRow(index, RecoveryScrollSeconds / RecoverySpeed);
            yield return rows[index].PlayClaimCollectAnimation(reward).AtSpeed(RecoverySpeed);
            yield return Wait.Unscaled(RecoveryPauseSeconds / RecoverySpeed);
        }

        list.Enabled = true;
        onCompleted();
    }

    /// <summary>All padlocks fall off together, once per purchase.</summary>
    IEnumerator<Wait> PlayPremiumUnlock()
    {
        yield return popUpOpenTween;
        yield return Wait.Unscaled(UnlockDelaySeconds);
        AudioEnum.SlotOpened.Raise();
        Tween? last = null;
        foreach (var row in rows.Where(static row => row.Object.IsActive && !row.State.IsClaimed))
            last = row.PlayPremiumUnlockAnimation(list.Object);

        // The padlocks start together and fall for equally long, so waiting for one of them is
        // enough.
        yield return last;
        showsPadlocksForReveal = false;
        // The RefreshUI that follows asks Reveal again, and would start another unlock if it still
        // answered that one is ready.
        offer!.Reveal.MarkPremiumUnlockPresentationPlayed();
    }

    int LatestUndoneRow
    {
        get
        {
            var milestones = Enumerable.Range(0, offer!.Track.MilestoneCount).ToList();
            // With five carts of which 0 to 2 are completed, this gives 3. When all are completed
            // and 0 and 1 are claimed, the next line gives 2, and when all are claimed the result
            // is the last, 4.
            var undone = milestones.FindIndex(index => !offer.Track.IsMilestoneCompleted(index));
            var unclaimed = milestones.FindIndex(index => !offer.Track.IsMilestoneClaimed(index));
            return undone >= 0 ? undone : unclaimed >= 0 ? unclaimed : milestones.Count - 1;
        }
    }

    void ScrollToRow(int index, float seconds)
    {
        list.Stop();
        var position = list.PositionOf(rows[index]);
        if (seconds <= 0)
            list.Position = position;
        else
            list.ScrollTo(position, seconds).With(Ease.InOutCubic).Unscaled().UntilHidden();
    }

    /// <summary>Draws attention to gold that can be taken.</summary>
    void PulseTotal(bool isOn)
    {
        // RefreshHead calls this on every timer change, so a pulse that already runs must be left
        // alone or it would keep starting over.
        if (isOn == totalPulse is { IsAlive: true })
            return;

        totalPulse?.Kill();
        // A killed tween leaves the total at whatever size it had reached.
        mole.Total.Object.Transform.Scale = Vector3.One;
        totalPulse = isOn ? mole.Total.ScaleTo(PulseScale, PulseSeconds).With(Ease.InOutSine).Forever(toAndFro: true).Unscaled().UntilHidden() : null;
    }

    /// <summary>Tells how to get the gold of a full cart.</summary>
    void ShowLockedInfo(DrillOfferMilestoneRow row)
    {
        // Without this, a bubble opened 2 seconds after another would be hidden by the first one's
        // timer after only 0.2 seconds.
        lockedInfoEnd?.Kill();
        lockedInfoScroll = list.Content.Transform.AnchoredPosition.Y;
        lockedInfo.PointAt(row.Padlock);
        lockedInfoEnd = Tweens.Later(this, LockedInfoSeconds, lockedInfo.Hide).Unscaled().UntilHidden();
    }

    void HideLockedInfoWhenScrolled()
    {
        if (lockedInfo.Object.ActiveSelf && Math.Abs(list.Content.Transform.AnchoredPosition.Y - lockedInfoScroll) > LockedInfoScrollLimit)
            lockedInfo.Hide();
    }
}
