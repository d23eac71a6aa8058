/*
 * Shows the stored daily bonus state and turns claims into rewards on the screen. Refresh reads
 * DailyBonusController and passes the rewards, the current bonus index and the timer state to the
 * pieces that BuildLook made. A click on the hourly button first stores the claim through
 * DailyBonusClaimPersistence, and GiveReward then shows and reports it. In the reward list entry 0
 * is the hourly reward and entry n belongs to row n - 1.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The daily bonus screen: the hourly reward and the chain of bonuses for rewarded ads.</summary>
public sealed partial class DailyBonusUIController : QueuedPanel, IMonetizationUITrackable
{
    public const string MonetizationLocationValue = "daily_bonus";

    const int HomepageHeartRewardFlyCount = 8;
    const float HomepageHeartRewardFlyDuration = 0.9f;
    const int GoldFlyCount = 5;
    const float ResetTextSeconds = 1;

    public static DailyBonusUIController? Instance => The<DailyBonusUIController>();

    public string MonetizationLocation => MonetizationLocationValue;

    static DailyBonusController State => DailyBonusController.Instance!;

    static DailyBonusTimerController Timer => DailyBonusTimerController.Instance!;

    /// <summary>Shows the stored state.</summary>
    public void Refresh()
    {
        SetRewardItems();
        SetLinkedBonusIndex(State.GetCurrentBonusIndex());
        UpdateCollectButtonState();
        UpdateResetTimerText();
    }

    /// <summary>
    /// Changes the text alone; whether the chip can be seen is up to UpdateCollectButtonState.
    /// </summary>
    public void SetTimerText(string text) => timer.Text = text;

    public void OnClickGetRewardButton()
    {
        var reward = State.GetRewardedRewards()[0];
        // The order matters: no claim is tried before the game data is ready, and a refused claim
        // leaves without a notification or a reward.
        if (!SaveLoadController.IsGameDataReady
            || !DailyBonusClaimPersistence.TryClaim(0, reward.rewardType, reward.Amount, State.ClaimDayTicks, out var claim))
            return;

        DailyBonusPushNotificationController.Schedule(DailyBonusClaimPersistence.HourlyWait.TotalSeconds);
        GiveReward(claim);
    }

    /// <summary>Shows and reports a claim that is already paid.</summary>
    /// <param name="sendRewardedEvent">Announces the ad of a linked bonus.</param>
    public void GiveReward(DailyBonusClaim claim, Action? sendRewardedEvent = null)
    {
        // If the panel takes the reward, it gets Report as its callback; otherwise the reward
        // flies and Report runs here at once.
        if (RewardPanelHandler.TryShowRewardPanel(claim.ToReward(), Report))
            return;

        AudioEnum.RewardClaim.Raise();
        // Bonus 0 flies from the hourly icon, bonus 3 from row 2. An index beyond the list falls
        // back to the last row.
        var from = claim.BonusIndex == 0 ? hourlyIcon : linkedBonusList[Math.Min(claim.BonusIndex, linkedBonusList.Count) - 1].Icon;
        FlyReward(claim.ToReward(), from, GoldFlyCount);
        Report();

        void Report() => State.SendClaimEvents(claim, sendRewardedEvent);
    }

    internal static void FlyReward(ItemReward reward, IPlaced from, int goldPieces, bool playsGoldSound = false)
    {
        // Without the flight controller the animation is left out; GiveReward still reports the
        // claim.
        if (MoneyVirtualController.Instance is not { } flights)
            return;

        // Hearts use their own fixed count and ignore both goldPieces and playsGoldSound.
        if (reward.IsHeart)
            flights.SpawnDailyRewardHeartVirtualOnHomepage(from.MiddleOnScreen(), HomepageHeartRewardFlyCount, null, flights.HeartTransformPoint, HomepageHeartRewardFlyDuration);
        else if (playsGoldSound)
            flights.SpawnMoneyVirtualOnHomepage(from.MiddleOnScreen(), goldPieces, null, flights.MoneyTransformPoint);
        else
            flights.SpawnMoneyVirtualAndSetForCanvas(from, goldPieces);
    }

    protected override void WhenActive()
    {
        base.WhenActive();
        // Repeats each second so that the reset countdown keeps moving while the screen is shown.
        Tweens.Every(this, ResetTextSeconds, UpdateResetTimerText).UntilHidden();
        GameEventManagerDailyBonus.EventTypes.DailyBonusOpened.Raise();
    }

    /// <summary>While an earlier claim can't be finished, no opening is reported; the buttons then refuse new claims.</summary>
    protected override void OnOpened()
    {
        if (DailyBonusController.Recover())
            base.OnOpened();

        // Runs even when recovery fails, so the screen shows the stored state in either case.
        Refresh();
    }

    protected override void OnClosed()
    {
        base.OnClosed();
        GameEventManagerDailyBonus.EventTypes.DailyBonusClosed.Raise();
    }

    void SetRewardItems()
    {
        // Needs at least the hourly entry. With 4 rewards, rows 0 to 2 are filled and shown, and
        // later rows are hidden.
        var rewards = State.GetRewardedRewards();
        ShowHourlyReward(rewards[0].ToReward());
        foreach (var (index, item) in linkedBonusList.Index())
        {
            item.Object.SetActive(index + 1 < rewards.Count);
            if (index + 1 < rewards.Count)
                item.SetItem(rewards[index + 1]);
        }
    }

    /// <summary>
    /// The index counts the linked bonuses already used: at 2, rows 0 and 1 are Used, row 2 is Open
    /// and the rest are Lock. Once it reaches the number of rows, none is Open.
    /// </summary>
    void SetLinkedBonusIndex(int index)
    {
        foreach (var (i, item) in linkedBonusList.Index())
            item.SetItemState(i < index ? DailyBonusItemState.Used : i == index ? DailyBonusItemState.Open : DailyBonusItemState.Lock);

        linkedBonusUI.UpdateLinkedBonusUI(index, OfferedCount);
    }

    /// <summary>
    /// Leaves out the hourly entry and never exceeds the rows: 4 rewards offer 3 linked bonuses if
    /// there are that many rows.
    /// </summary>
    int OfferedCount => Math.Min(linkedBonusList.Count, State.GetRewardedRewards().Count - 1);

    void UpdateCollectButtonState()
    {
        var isWaiting = State.IsTimerActive;
        // Sets the text before the chip appears, so it doesn't show an old duration.
        if (isWaiting)
            SetTimerText(Timer.GetDurationTime(""));

        timer.Object.SetActive(isWaiting);
        getRewardValue.Object.SetActive(!isWaiting);
        hourlyText.Text = Texts.Get(isWaiting ? "DailyBonus_NextGift" : "DailyBonus_Hourly");
        ShowCuckoo(!isWaiting);
    }

    /// <summary>
    /// Counts down to the reset once the offered bonuses are used up, and until then asks the
    /// player to watch.
    /// </summary>
    void UpdateResetTimerText() => resetTimerText.Text = State.GetCurrentBonusIndex() >= OfferedCount
        ? Texts.Get("DailyBonus_ResetFormat", Timer.GetResetDurationTime())
        : Texts.Get("DailyBonus_WatchHint");
}
