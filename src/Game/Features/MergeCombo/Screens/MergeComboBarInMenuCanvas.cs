using static Quenmarsh.Vellacor.Endless.MergeComboSaveLoadController;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The combo rush's bar on the home page. It shows the points brought home filling it, a cup for each full bar, and then the race. All of
/// that has happened before: the bar only shows it.
/// </summary>
public sealed partial class MergeComboBarInMenuCanvas : Component
{
    const float RefreshSeconds = 1;
    const float LightningSeconds = 1.25f;
    const float FlightSeconds = 0.5f;
    const float FillSeconds = 1;
    const float ShortFillSeconds = 0.5f;
    const float QuickFillSeconds = 0.25f;
    const float CupSeconds = 0.5f;
    const float RaceSeconds = 3;
    const int QuickFrom = 3;

    /// <summary>More full bars than that aren't all shown.</summary>
    const int MaxShownCups = 3;

    bool isPlaying;

    /// <summary>Null until the home page has been shown.</summary>
    public static MergeComboBarInMenuCanvas? Instance => TheCreated<MergeComboBarInMenuCanvas>();

    /// <summary>The bar asks for the first tap.</summary>
    public static bool IsTutorialOpen => Instance is { IsVisible: true } && MergeComboBarClickTutorialCompleted == 0;

    static MergeComboRewardsSO Ladder => MergeComboSettingsProvider.GetSettings().GetRewardSO();

    static bool HasRace => MergeComboController.Instance!.MergeComboRaceActive;

    bool IsVisible => view.IsActive;

    /// <summary>Shows what a won level has brought: points, the multiplier, cups and places.</summary>
    public IEnumerator<Wait> Play(MergeComboProgress.Delivery delivery)
    {
        isPlaying = true;
        try
        {
            ShowPoints(delivery.Before);
            ShowMultiplier(delivery.StreakBefore);
            if (delivery.Points > 0)
            {
                AudioEnum.ComboRushItemShowHamePage.Raise();
                PopLightning(delivery.Points);
                yield return LightningSeconds + FlightSeconds;
            }

            ShowMultiplier(delivery.Streak);
            if (delivery.Streak != delivery.StreakBefore)
                multiplierPlate.Beat(1.3f);

            var fill = Fill(delivery.Before, delivery.After);
            while (IsVisible && fill.MoveNext())
                yield return fill.Current;

            if (delivery.Places is { } places && IsVisible)
            {
                EventTypesMergeCombo.MergeComboRacerNumberChange.Raise(places);
                yield return RaceSeconds;
            }
        }
        finally
        {
            isPlaying = false;
            Refresh();
        }
    }

    protected override void WhenActive()
    {
        foreach (var type in (EventTypesMergeCombo[])
            [EventTypesMergeCombo.MergeComboStateChanged, EventTypesMergeCombo.MergeComboActivated, EventTypesMergeCombo.MergeComboRewardClaimed])
            this.Listen(type, Refresh);

        this.Listen<MergeComboRaceParameters>(EventTypesMergeCombo.MergeComboRacerNumberChange, ShowRace);
        Refresh();
        Tweens.Every(this, RefreshSeconds, Refresh).Unscaled().UntilHidden();
    }

    protected override void WhenInactive() => isPlaying = false;

    void Refresh()
    {
        var isShown = MergeComboController.Instance is { MergeComboRemoteEnabled: true }
            && MergeComboStateController.Instance!.State >= MergeComboStates.STARTED;
        view.SetActive(isShown);
        if (!isShown)
            return;

        MergeComboRaceController.Instance!.UpdateRivalRacers();
        pointer.Object.SetActive(MergeComboBarClickTutorialCompleted == 0);
        placeBadge.Object.SetActive(HasRace);
        if (isPlaying || MergeComboProgress.Instance!.Pending is not null)
            return;

        placeBadge.Text = (MergeComboRaceController.Instance.PlayerNumber + 1).ToLocalizedOrdinal();
        ShowPoints(MergeComboPointsInMenuBar);
        ShowMultiplier(MergeComboStreakCount);
    }

    void OnButtonClicked() => MergeComboUIController.Instance!.OpenFromHomeBar(MergeComboBarClickTutorialCompleted == 0);

    void ShowPoints(int total)
    {
        var (milestone, points) = Ladder.Locate(total);
        progress.Show(points, milestone.MergeComboPoint);
        reward.Art = HasRace ? new ComboCupArt(CupLength, 5) : milestone.ToReward().Icon.At(0.8f * CupLength, SkiaSharp.SKColors.White);
    }

    void ShowMultiplier(int streak) => multiplier.Text = Texts.Get("HatRush_MultiplierFormat", MergeComboPointsController.MultiplierAt(streak));

    /// <summary>Fills the bar milestone by milestone; each full one throws a cup.</summary>
    IEnumerator<Wait> Fill(int from, int to)
    {
        var skipped = Ladder.CountFull(to) - MaxShownCups;
        from = Math.Max(from, Ladder.MergeComboRewards.Take(skipped).Sum(static milestone => milestone.MergeComboPoint));
        while (from < to)
        {
            var (milestone, points) = Ladder.Locate(from);
            var room = milestone.MergeComboPoint - points;
            if (room <= 0)
                yield break;

            var added = Math.Min(room, to - from);
            var rest = to - from - added;
            var seconds = rest > QuickFrom * milestone.MergeComboPoint / 2 ? QuickFillSeconds : rest > 0 ? ShortFillSeconds : FillSeconds;
            AudioEnum.ComboRushProgressionBarFill.Raise(new LiveOpsProgressionBarAudioEventData(seconds, 0, Ease.Linear));
            Tweens.Value(this, points, points + added, seconds, shown => progress.Show(shown, milestone.MergeComboPoint)).UntilHidden();
            yield return seconds;
            from += added;
            if (added < room)
                yield break;

            AudioEnum.LiveOpsMainPageProgressionBarComplete.Raise();
            ThrowCup();
            yield return CupSeconds;
            ShowPoints(from);
        }
    }
}
