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
    const float CupSeconds = 0.5f;
    const float RaceSeconds = 3;

    /// <summary>Until the strip has shown the new multiplier.</summary>
    const float MultiplierSeconds = 1.5f;

    bool isPlaying;

    /// <summary>Null until the home page has been shown.</summary>
    public static MergeComboBarInMenuCanvas? Instance => TheCreated<MergeComboBarInMenuCanvas>();

    /// <summary>The bar asks for the first tap.</summary>
    public static bool IsTutorialOpen => Instance is { IsVisible: true } && MergeComboBarClickTutorialCompleted == 0;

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

            ladder.Initialize(delivery.StreakBefore, delivery.Streak);
            var isChanged = delivery.Streak == delivery.StreakBefore;
            if (!isChanged)
            {
                Tweens.Later(this, MultiplierSeconds, () =>
                {
                    ChangeMultiplier(delivery.Streak);
                    isChanged = true;
                }).UntilHidden();
            }

            var fill = progress.Fill(delivery.Before, delivery.After, ShowReward, ThrowCup);
            while (IsVisible && fill.MoveNext())
                yield return fill.Current;

            yield return Wait.Until(() => isChanged || !IsVisible);
            if (delivery.Places is { } places && IsVisible)
            {
                yield return Wait.Until(() => !ladder.IsShowing);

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

    /// <summary>Shows the state of the event, without what the bar has yet to show in its turn.</summary>
    public void Refresh()
    {
        var isShown = MergeComboController.Instance is { MergeComboRemoteEnabled: true }
            && MergeComboStateController.Instance!.State >= MergeComboStates.STARTED;
        view.SetActive(isShown);
        if (!isShown)
            return;

        // The end of the cycle moves them itself. Until then the clock may only be wrong.
        if (MergeComboTimeController.TimeLeft > TimeSpan.Zero)
            MergeComboRaceController.Instance!.UpdateRivalRacers();

        pointer.Object.SetActive(MergeComboBarClickTutorialCompleted == 0 && !HomeTurn.IsOpen<MergeComboTutorialOnHomepage>());
        placeBadge.Object.SetActive(HasRace);
        if (isPlaying)
            return;

        var pending = MergeComboProgress.Instance!.Pending;
        placeBadge.Text = ((pending?.Places?.NumberBeforePointAdded ?? MergeComboRaceController.Instance!.PlayerNumber) + 1).ToLocalizedOrdinal();
        ShowPoints(pending?.Before ?? MergeComboPointsInMenuBar);
        ShowMultiplier(pending?.StreakBefore ?? MergeComboStreakCount);
    }

    void OnButtonClicked() => MergeComboUIController.Instance!.OpenFromHomeBar(MergeComboBarClickTutorialCompleted == 0);

    void ShowPoints(int total) => ShowReward(progress.ShowTotal(total));

    void ShowReward(MergeComboReward milestone) => reward.Art = milestone.ToArt(CupLength);

    void ShowMultiplier(int streak) => multiplier.Text = Texts.Get("HatRush_MultiplierFormat", MergeComboPointsController.MultiplierAt(streak));

    void ChangeMultiplier(int streak)
    {
        ShowMultiplier(streak);
        multiplierPlate.Beat(1.3f);
        Particles.PlayOnce(multiplierPlate, Effects.Sparkles);
    }
}
