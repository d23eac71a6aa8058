using Quenmarsh.Leaderboard;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>
/// One board as a scrolling list. Only the rows in view exist, and the player's row is pinned to the foot while it is out of view.
/// When the player's weekly rank has changed since the list last showed it, their row moves to its new place.
/// </summary>
public sealed partial class LeaderboardListUI : Component
{
    const int PlayersRowCount = 100;
    const int AutoFocusTopRankThreshold = 50;
    const float SettleSeconds = 0.1f;
    const float OpenDelaySeconds = 0.15f;
    const float MovementEpsilon = 0.5f;
    const float RankAnimDelay = 0.5f;
    const float RankAnimDuration = 0.5f;
    const float RankMoveScale = 1.1f;

    // Static, as a level between two visits reloads the scene.
    static string lastKnownContest = "";
    static int lastKnownLocalRank;

    List<LeaderboardEntry> entries = [];
    int localIndex = -1;

    /// <summary>The index that the player's row comes from; null without an overtaking.</summary>
    int? swapFrom;
    float swapShare;
    bool hasDeferredRefresh;

    public LeaderboardType SourceType { get; set; }

    /// <summary>True from the old order until the player's row has arrived.</summary>
    public bool HasPreparedWeeklyRankTransition => swapFrom is not null;

    static LeaderboardManager Manager => LeaderboardManager.Instance!;

    bool IsWeekly => SourceType == LeaderboardType.WeeklyContest;

    int RowCount => IsWeekly ? Manager.WeeklySettings.WeeklyGroupSize : PlayersRowCount;

    public void RefreshFromSnapshot() => Refresh(focusesPlayer: false);

    protected override void WhenActive() => Refresh(focusesPlayer: true);

    protected override void WhenInactive()
    {
        slideIn?.Kill(complete: true);
        EndSwap();
    }

    void Refresh(bool focusesPlayer)
    {
        hasDeferredRefresh = HasPreparedWeeklyRankTransition;
        if (!Object.IsActive || hasDeferredRefresh)
            return;

        var snapshot = Manager.SnapshotOf(SourceType);
        entries = [.. snapshot?.Entries.Take(RowCount) ?? []];
        localIndex = entries.FindIndex(static entry => entry.IsLocalPlayer);
        if (IsWeekly && snapshot is not null)
            PrepareSwap($"{snapshot.BoardId} {entries.Select(static entry => entry.PlayerId).Min(StringComparer.Ordinal)}");

        ShowEntries(snapshot?.LocalEntry);
        if (focusesPlayer)
            ScrollToSlot(localIndex >= 0 && (IsWeekly || localIndex < AutoFocusTopRankThreshold) ? SlotOf(localIndex) : 0);

        Arrange();
        if (HasPreparedWeeklyRankTransition)
            StartSequence(AnimateRankChange(followsPlayer: focusesPlayer));
    }

    /// <summary>Nothing moves in a new week, after a sign-in, or to or from a rank that the list doesn't show.</summary>
    /// <param name="contest">The week and one of its rivals, as each player has others.</param>
    void PrepareSwap(string contest)
    {
        var oldIndex = lastKnownLocalRank - 1;
        if (contest == lastKnownContest && localIndex >= 0 && oldIndex >= 0 && oldIndex < entries.Count && oldIndex != localIndex)
            (swapFrom, swapShare) = (oldIndex, 0);
        else
            (lastKnownContest, lastKnownLocalRank) = (contest, localIndex + 1);
    }

    /// <summary>An overtaking that is left before it starts to move plays on the next visit.</summary>
    IEnumerator<Wait> AnimateRankChange(bool followsPlayer)
    {
        LockScroll(true);
        for (var (stillSince, place) = (Time.Unscaled, Object.Transform.Position); Time.Unscaled - stillSince < SettleSeconds;)
        {
            yield return Wait.NextFrame;
            if (Vector3.Distance(place, Object.Transform.Position) > MovementEpsilon)
                stillSince = Time.Unscaled;

            place = Object.Transform.Position;
        }

        yield return Wait.Unscaled(OpenDelaySeconds + RankAnimDelay);
        lastKnownLocalRank = localIndex + 1;
        LocalRow.ScaleTo(RankMoveScale, RankAnimDuration / 2).With(Ease.OutBack).Unscaled();
        yield return Tweens.Value(LocalRow, 0, 1, RankAnimDuration, share =>
        {
            swapShare = share;
            if (followsPlayer)
                ScrollToSlot(SlotOf(localIndex));

            Arrange();
        }).With(Ease.InSine).Unscaled();

        if (localIndex < swapFrom)
            Kit.SoundPlayer(this, "item-pops");

        yield return LocalRow.ScaleTo(1, RankAnimDuration / 2).With(Ease.InQuad).Unscaled();
        EndSwap();
        if (hasDeferredRefresh)
            RefreshFromSnapshot();
        else
            Arrange();
    }

    void EndSwap()
    {
        swapFrom = null;
        Tweens.KillOf(LocalRow);
        LocalRow.Object.Transform.Scale = Vector3.One;
        LockScroll(false);
    }

    /// <summary>Where an entry stands now, in rows from the top. The rows that the player passes each move by one.</summary>
    float SlotOf(int index)
    {
        if (swapFrom is not { } from || index < Math.Min(from, localIndex) || index > Math.Max(from, localIndex))
            return index;

        return float.Lerp(index == localIndex ? from : index + Math.Sign(localIndex - from), index, swapShare);
    }
}
