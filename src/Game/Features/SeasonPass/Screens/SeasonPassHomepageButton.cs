/*
 * Draws the season pass button on the home screen from the saved season: its bar and count show
 * the stored progress plus the pending keys, less those whose arrival is still to be played.
 * Refresh picks one look by the season's state, while PlayArrival lets a key fly in and then runs
 * FillBar, held in wave. As long as wave runs, it alone moves the bar and the count. At its end
 * FillBar marks the keys as seen, refreshes the button and calls back.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.SeasonPass;

/// <summary>
/// The home button: the time left, the keys of the current step, and the number of rewards that wait. After a win a key flies in and
/// the bar fills. It only shows keys; the track is what applies them.
/// </summary>
public sealed class SeasonPassHomepageButton : HomeEventButton
{
    const float BarWidth = 112;
    const float FillSeconds = 0.5f;
    const float StepPauseSeconds = 0.1f;
    const float KeyScale = 0.6f;
    const float KeyLength = 300;

    ProgressBar bar = null!;
    Sequence? wave;

    public static SeasonPassHomepageButton? Instance => The<SeasonPassHomepageButton>();

    public override ButtonAudioType AudioType => ButtonAudioType.SeasonPass;

    public override bool IsFeatureOpened => IsSeasonPassActiveAndAvailable();

    static SeasonPassSaveData Season => SeasonPassController.Season;

    static SeasonPassRewardSet? Rewards => SeasonPassController.Instance?.RewardSet;

    /// <summary>The most rewards that waited when the player last looked at the track.</summary>
    static SeenRewards Seen => Runtime.Current.Part<SeenRewards>();

    public static bool IsSeasonPassActiveAndAvailable() =>
        Season is { RewardLayoutRequiresReview: false, CurrentState: not SeasonPassState.Disable } && SeasonPassManager.RemoteConfig.IsActive && SeasonPassManager.IsUnlocked;

    /// <summary>The button stops calling until more rewards wait.</summary>
    public static void MarkSeen() => Seen.Count = ComputeClaimableRewardDisplayCount(newKeys: 0);

    /// <summary>The rewards of all steps passed, without those that the last <paramref name="newKeys"/> have reached.</summary>
    public static int ComputeClaimableRewardDisplayCount(int newKeys)
    {
        // Without a reward set, or in a state other than Started, nothing is counted and the alert
        // stays empty.
        if (Rewards is not { } rewards || Season is not { CurrentState: SeasonPassState.Started } season)
            return 0;

        // Step is used as the number of steps passed, so steps 0 to Step - 1 count. Math.Min keeps
        // the range within the reward list.
        var reached = Shown(rewards, newKeys).Step;
        // With three steps passed, a reward on both tracks of each and only the free one of step 0
        // claimed, a VIP sees 2 + 3 = 5 and another player sees 2.
        return Enumerable.Range(0, Math.Min(reached, rewards.Steps.Count)).Sum(step => Count(step, isPaidTrack: false) + (season.IsVip ? Count(step, isPaidTrack: true) : 0));

        // A step adds one per track however many rewards it holds, so a chest counts as one.
        int Count(int step, bool isPaidTrack) => rewards.RewardsOf(step, isPaidTrack).Count > 0 && !season.IsClaimed(step, isPaidTrack) ? 1 : 0;
    }

    public override void Refresh()
    {
        if (!IsSeasonPassActiveAndAvailable())
        {
            ShowHidden();
            return;
        }

        // NewlyAddedKeys is marked as seen only when the fill ends, so drawing from it during a
        // fill would throw the bar back to its start.
        if (wave is not { IsRunning: true })
            ShowProgress(SeasonPassController.Instance!.NewlyAddedKeys);

        // The finished and offered states are tested first, so the reward count matters only in
        // the states that remain. With 2 seen and 3 waiting the button calls; with 2 and 2 it
        // shows the time left.
        if (Season.CurrentState is SeasonPassState.RewardClaimRemaining or SeasonPassState.Completed)
            ShowFinished();
        else if (Season.CurrentState == SeasonPassState.Offered)
            ShowReady(Texts.Get("SeasonPass_Start"));
        else if (ComputeClaimableRewardDisplayCount(SeasonPassController.Instance!.NewlyAddedKeys) > Seen.Count)
            ShowReady();
        else
            ShowTimeLeft(SeasonPassTimeController.GetRemainingTime());
    }

    /// <summary>A key flies in, and the keys of the last levels fill the bar.</summary>
    public void PlayArrival(Action onDone) => PopIn(new SeasonKeyArt(KeyLength, SeasonPassManager.CurrentTheme), LiveOpsPopInAnimation.FlyPositions.TO_RIGHT, count: 1, KeyScale, () =>
        wave = StartSequence(FillBar(onDone)));

    protected override void BuildLook()
    {
        AddButton(new Sign(static (length, _) => new CrownedTicketArt(length)), TreasuryColors.Violet);
        bar = Kit.BackdropBar(Button.HeroObject, BarWidth, Palette.Orange, height: 24).CentredAt(Object.Transform.Width / 2 - 8, 98);
    }

    protected override void WhenActive()
    {
        base.WhenActive();
        this.Listen(SeasonPassEventTypes.StateChanged, Refresh);
        this.Listen(SeasonPassEventTypes.RewardClaimed, Refresh);
    }

    /// <summary>A fill that is cut short has been seen all the same.</summary>
    protected override void WhenInactive()
    {
        if (wave is { IsRunning: true })
            SeasonPassController.Instance?.MarkKeysSeen();
    }

    protected override void OnTapped() => SeasonPassUiController.Instance!.OpenFromButton();

    /// <summary>
    /// With 10 keys pending and 4 of them new, this is the progress after 6. Math.Max covers the
    /// case where fewer keys are pending than are still called new.
    /// </summary>
    static SeasonPassProgress Shown(SeasonPassRewardSet rewards, int newKeys) =>
        SeasonPassProgress.Of(Season).SkipFreeStart(rewards).After(rewards, Math.Max(0, Season.PendingKeys - newKeys));

    /// <summary>
    /// A full track shows a full bar whatever its key count. Otherwise 3 keys of 12 give 0.25; the
    /// cast keeps the division from being a whole-number one, and Math.Max keeps it from dividing
    /// by zero.
    /// </summary>
    static float ShareOf(SeasonPassProgress progress, SeasonPassRewardSet rewards) =>
        progress.IsFull(rewards) ? 1 : (float)progress.Keys / Math.Max(1, rewards.KeysFor(progress.Step));

    void ShowProgress(int newKeys)
    {
        if (Rewards is { } rewards)
            bar.Share = ShareOf(Shown(rewards, newKeys), rewards);

        ShowCount(newKeys);
    }

    void ShowCount(int newKeys)
    {
        var count = ComputeClaimableRewardDisplayCount(newKeys);
        // The mark sinks with the count, so that later rewards call again. If 4 were seen and
        // claims leave 1, the mark drops to 1 and the next reward makes 2 > 1; with the mark still
        // at 4 the button would stay quiet.
        Seen.Count = Math.Min(Seen.Count, count);
        Phrase text = count > 0 ? $"{count}" : "";
        if (Button.Alert.Text != text)
            Button.Alert.Text = text;
    }

    IEnumerator<Wait> FillBar(Action onDone)
    {
        var pass = SeasonPassController.Instance!;
        if (Rewards is { } rewards)
        {
            // Begins with all new keys held back, which is the same progress that ShowProgress
            // drew before the wave.
            var progress = Shown(rewards, pass.NewlyAddedKeys);
            for (var keys = pass.NewlyAddedKeys; keys > 0;)
            {
                var step = progress;
                progress = progress.Fill(rewards, ref keys);
                // Fill also takes the keys it uses out of the local count. A step was filled if
                // the number changed, or if the keys didn't rise, which catches a fill that ends
                // on the same step: 8 keys to 2 is filled, 3 to 7 is not.
                var isFilled = progress.Keys <= step.Keys || progress.Step != step.Step;
                yield return bar.FillTo(isFilled ? 1 : ShareOf(progress, rewards), FillSeconds);
                yield return StepPauseSeconds;
                if (!isFilled)
                    continue;

                // After running to its end, the bar jumps to the share of the new step. The count
                // is then drawn with the keys that are left, so it grows step by step.
                bar.Share = ShareOf(progress, rewards);
                ShowCount(keys);
            }
        }

        // The order matters: Refresh draws from the keys still marked as new, and it skips the bar
        // and the count while wave is running. Both must be settled before it is called.
        pass.MarkKeysSeen();
        wave = null;
        Refresh();
        onDone();
    }

    sealed class SeenRewards
    {
        /// <summary>
        /// Starts at 0, so any waiting reward makes the button call until MarkSeen has run.
        /// </summary>
        public int Count { get; set; }
    }
}
