/*
 * Runs the season track: it draws the saved progress, turns pending keys into steps and answers
 * taps on reward cards. OnOpened draws the state before the keys and starts Present, which builds
 * the track, plays the intro if asked, and lets CollectKeys run the bar and then save. The field
 * shown is the progress on screen and runs ahead of the saved one meanwhile. Cards call Explain,
 * PresentClaim and OnClaimRefused, and the RewardClaimed event redraws the steps or opens the
 * padlocks after a purchase.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.SeasonPass;

/// <summary>
/// The track with its free and golden rewards. Opening it is what moves earned keys onto the steps: they run up while the player
/// watches, and are saved as a whole.
/// </summary>
public sealed partial class SeasonPassMainCanvas : SeasonPassPage, IBackPressed
{
    const float SliderSeconds = 0.4f;
    const float StepPauseSeconds = 0.15f;
    const float NextStepPauseSeconds = 0.45f;
    const float StepFillSeconds = 0.3f;
    const float InfoSeconds = 3.5f;
    const float GoldCounterSeconds = 2.4f;
    const float PresentationSeconds = 1;
    const float ConfirmationDelaySeconds = 0.25f;
    const int FlyingCoins = 5;

    SeasonPassProgress shown;
    /// <summary>
    /// Kept so that a new bubble can stop the old timer. With taps at 0 and 3 seconds, the first
    /// timer would otherwise hide the second bubble after half a second.
    /// </summary>
    Tween? infoEnd;
    Tween? goldCounterEnd;
    /// <summary>
    /// Whether the pass was owned at the last look. OnRewardClaimed compares against it to tell a
    /// new pass from a plain claim.
    /// </summary>
    bool hadPass;

    public static SeasonPassMainCanvas? Instance => The<SeasonPassMainCanvas>();

    /// <summary>Runs over the whole track once, from its end to the player's step.</summary>
    public bool PlaysIntro { get; set; }

    public ScrollView List => track.List;

    static SeasonPassSaveManager Saves => SeasonPassSaveManager.Instance!;

    static SeasonPassRewardSet? Rewards => SeasonPassController.Instance?.RewardSet;

    public bool BackPressed()
    {
        OnClickCloseButton();
        return true;
    }

    public void CloseAllInformationPanels() => info.Hide();

    /// <summary>Tells why a reward can't be taken now, or what a chest holds.</summary>
    public void Explain(SeasonPassRewardCard card)
    {
        // It can be taken as soon as the open card pack is closed.
        if (card is { State: SeasonRewardState.Claimable, IsChest: false })
            return;

        var owns = Saves.Data.IsVip;
        if (card.State == SeasonRewardState.Claimed)
            AudioEnum.Navigation.Raise(new ButtonClickAudioEventData(ButtonAudioType.Standard));
        else
            (card.IsGolden && !owns ? AudioEnum.SeasonPassLockOfferClick : AudioEnum.SeasonPassOpenOfferClick).Raise();

        // A chest lists its contents in any state, even when it can be claimed, and needs no
        // bubble.
        if (card.IsChest)
        {
            RewardTooltip.Toggle(card, card.Items);
            return;
        }

        // Without the pass, a golden card that the keys have reached asks only for activation, and
        // one further on asks for keys and activation. A free card, or a golden one with the pass,
        // lacks only keys.
        info.Text = card.State == SeasonRewardState.Claimed ? Texts.Get("SeasonPass_Tooltip_ClaimedDescription")
            : !card.IsGolden || owns ? Texts.Get("SeasonPass_Tooltip_CollectKeysDescription")
            : Texts.Get(card.IsReached ? "SeasonPass_Tooltip_ActivateFormat" : "SeasonPass_Tooltip_CollectAndActivateFormat", SeasonPassManager.ThemeName);
        info.PointAt(card);
        infoEnd?.Kill();
        infoEnd = Tweens.Later(this, InfoSeconds, info.Hide).Unscaled().UntilHidden();
    }

    /// <summary>The rewards that are flying at the moment.</summary>
    public List<ItemReward> PresentedRewards { get; } = [];

    /// <summary>Gold flies to a counter that shows meanwhile; everything else rises from its card.</summary>
    public void PresentClaim(SeasonPassRewardCard card, IReadOnlyList<ItemReward> rewards)
    {
        CloseAllInformationPanels();
        AudioEnum.RewardClaim.Raise();
        PresentedRewards.AddRange(rewards);
        // Each claim waits equally long, so the oldest entries leave first. With 2 rewards at 0 s
        // and 3 at 0.4 s, the first 2 go at 1 s and the other 3 at 1.4 s.
        Tweens.Later(this, PresentationSeconds, () => PresentedRewards.RemoveRange(0, rewards.Count)).Unscaled();
        if (rewards.Where(static reward => reward.Item == ItemName.money).Sum(static reward => reward.Amount) is > 0 and var paid)
        {
            gold.Object.SetActive(true);
            // The balance already holds the payment, so the counter starts below it: 700 after a
            // gain of 200 counts up from 500.
            MoneyVirtualController.Instance?.SpawnMoneyAndCountUp(card, FlyingCoins, GetSetPlayerDataValues.GetMoney() - paid);
            // A second claim restarts the time, so the counter doesn't vanish under coins still in
            // flight.
            goldCounterEnd?.Kill();
            goldCounterEnd = Tweens.Later(this, GoldCounterSeconds, () => gold.Object.SetActive(false)).Unscaled().UntilHidden();
        }

        // Numbered after the filter, so the rising rewards get 0, 1, 2 without gaps for gold or
        // hidden ones.
        foreach (var (index, reward) in rewards.Where(static reward => reward is { IsVisible: true, Item: not ItemName.money }).Index())
            RisingReward.Add(Object, reward, card.MiddleOnScreen(), index);
    }

    /// <summary>While a full disk refuses the reward that the tutorial lights, nothing else could be tapped.</summary>
    public void OnClaimRefused() => claimTutorial.Object.SetActive(false);

    protected override void WhenActive()
    {
        this.Listen(SeasonPassEventTypes.RewardClaimed, OnRewardClaimed);
        // Taken anew whenever the page becomes active, so a pass bought while it was hidden
        // doesn't open the padlocks later.
        hadPass = Saves.Data.IsVip;
        this.Listen(SeasonPassEventTypes.CollectKey, RefreshVisualsImmediate);
        base.WhenActive();
    }

    protected override void OnOpened()
    {
        if (Saves.Data.NewLevelsCount != 0)
        {
            Saves.Data.NewLevelsCount = 0;
            Saves.SaveData();
        }

        // This counts pending keys as if they were applied, so the rewards that the coming
        // animation reaches are marked as seen too.
        SeasonPassHomepageButton.MarkSeen();
        title.Text = SeasonPassManager.SeasonName;
        gold.Object.SetActive(false);
        info.Hide();
        claimTutorial.Object.SetActive(false);
        // Must be set before the redraw below, which reads it.
        shown = SeasonPassProgress.Of(Saves.Data);
        RefreshVisualsImmediate();
        base.OnOpened();
        if (Rewards is not null)
            StartSequence(Present());
    }

    static void OnInfoButtonClicked() => SeasonPassRules.Show();

    static void OnBuyPassClicked()
    {
        if (!Saves.Data.IsVip)
            SeasonPassUiController.Instance!.ShowBuy(SeasonPassAnalytics.IntroductionLocation);
    }

    void OnRewardClaimed()
    {
        RefreshVisualsImmediate();
        // When the pass is new, the steps aren't redrawn at once: that would replace the padlocks
        // before they could open. OpenPadlocks redraws them at its end.
        if (Saves.Data.IsVip == hadPass)
            track.RefreshAllSteps();
        else
            StartSequence(OpenPadlocks());

        hadPass = Saves.Data.IsVip;
        if (Saves.Data.ClaimedNormalRewards.Contains(0))
            claimTutorial.Object.SetActive(false);
    }

    /// <summary>After a purchase, once the player has closed its confirmation.</summary>
    IEnumerator<Wait> OpenPadlocks()
    {
        // Gives the confirmation time to appear. The wait below also passes when no confirmation
        // exists yet, so without the delay it could end too early.
        yield return ConfirmationDelaySeconds;
        yield return Wait.Until(static () => TheCreated<IAPSuccessUI>() is not { Object.IsActive: true });
        AudioEnum.SlotOpened.Raise();
        yield return track.OpenPadlocks();
        track.RefreshAllSteps();
    }

    IEnumerator<Wait> Present()
    {
        var playsIntro = PlaysIntro;
        // Cleared before the first wait, so the intro isn't repeated even if the page closes in
        // the middle of it.
        PlaysIntro = false;
        track.Build();
        if (playsIntro)
            yield return StartSequence(track.ScrollFromEnd());

        if (Saves.Data.PendingKeys > 0)
            yield return StartSequence(CollectKeys(Rewards!));

        // Comes last, when pending keys have been applied and the first reward may have become
        // claimable.
        if (playsIntro)
            claimTutorial.TryShowAfterIntro(track);
    }

    /// <summary>Nothing is saved until all keys have run up, so closing the page early plays them again the next time.</summary>
    IEnumerator<Wait> CollectKeys(SeasonPassRewardSet rewards)
    {
        // The start is kept apart from shown, which moves on in the loop, because the steps are
        // lit from it afterwards.
        var start = shown = SeasonPassProgress.Of(Saves.Data).SkipFreeStart(rewards);
        for (var keys = Saves.Data.PendingKeys; keys > 0;)
        {
            // The number of keys is read for the step before Fill, as the bar must run to the end
            // of that step even if Fill moves on.
            var (before, required) = (shown, rewards.KeysFor(shown.Step));
            shown = shown.Fill(rewards, ref keys);
            // Keys that change nothing would keep the loop going for ever.
            if (shown == before)
                break;

            // From 7 keys to 0, the step was filled and the bar runs from 7 to its full number.
            // From 3 to 6 on the same step, it runs only to 6 and the effects are left out.
            var isFilled = shown.Step != before.Step || shown.Keys <= before.Keys;
            AudioEnum.WinStreakBarIncrease.Raise(new LiveOpsProgressionBarAudioEventData(SliderSeconds, 0, Ease.OutQuad));
            yield return Tweens.Value(this, before.Keys, isFilled ? required : shown.Keys, SliderSeconds, value =>
                ShowBar(value / Math.Max(1, required), (int)MathF.Round(value), required)).With(Ease.OutQuad).UntilHidden();
            if (!isFilled)
                continue;

            yield return StepPauseSeconds;
            AudioEnum.SeasonPassLevelReached.Raise();
            // Played before the redraw, which may swap the coin for the vault, so the sparkles
            // appear on the sign that was just reached.
            Particles.PlayOnce(levelObj.ActiveSelf ? levelObj : bonusBankObj, Effects.Sparkles);
            RefreshVisualsImmediate();
            yield return NextStepPauseSeconds;
        }

        Save(rewards);
        // Read back from the saved season, so the screen and the save agree again.
        shown = SeasonPassProgress.Of(Saves.Data);
        yield return StartSequence(track.AnimateStepsSequentially(start.Step, shown.Step, StepFillSeconds));
        RefreshVisualsImmediate();
    }

    static void Save(SeasonPassRewardSet rewards)
    {
        var season = Saves.Data;
        // The end is worked out from the saved season in one go and doesn't depend on how far the
        // animation got.
        var reached = SeasonPassProgress.Of(season).After(rewards, season.PendingKeys);
        // True only for the save that crosses the limit. With a limit of 1000, going from 900 to
        // 1000 reports it, and staying at 1000 doesn't. It compares the old amount, so it has to
        // come before Apply.
        var fillsBank = season.BonusBankMoney < rewards.BonusBankLimit && reached.Bank >= rewards.BonusBankLimit;
        CustomLogger.Log(
            $"[SeasonPass] AnimateSequence: Consuming {season.PendingKeys} keys. Setting PendingKeys to 0. Final State -> Level: {reached.Step}, Keys: {reached.Keys}",
            CustomLogger.Color.Yellow);
        season.Apply(reached);
        Saves.SaveData();
        if (fillsBank)
            SeasonPassAnalytics.SendSimple("Complete");
    }

    void RefreshVisualsImmediate()
    {
        if (Rewards is not { } rewards)
            return;

        // OnOpened sets shown without skipping the free start, so it is skipped here for drawing.
        var progress = shown.SkipFreeStart(rewards);
        var (isInBank, required) = (progress.IsInBank(rewards), rewards.KeysFor(progress.Step));
        levelObj.SetActive(!isInBank);
        bonusBankObj.SetActive(isInBank);
        targetLevel.Text = $"{progress.Step}";
        bonusBankAccumulated.Text = Kit.Amount(rewards.BonusBankMoney);
        // A full track reads as complete, such as "20/20", whatever keys are left over.
        var keys = progress.IsFull(rewards) ? required : progress.Keys;
        ShowBar((float)keys / Math.Max(1, required), keys, required);
        buyPassButton.Object.SetActive(!Saves.Data.IsVip);
        activated.SetActive(Saves.Data.IsVip);
    }
}
