using System.Globalization;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The refill timer. It counts frames while the game runs, and wall-clock time while it is closed or minimised.</summary>
partial class HeartController
{
    internal const string RemainingTimeKey = preferenceKeyPrefix + "HeartRefilRemainingTime";
    internal const string LastRecordKey = preferenceKeyPrefix + "LastRecordTimeForHeart";

    /// <summary>The text under <see cref="LastRecordKey"/> and the UTC ticks that belong to it, so that travel takes and gives no refill.</summary>
    internal const string LastRecordUtcKey = preferenceKeyPrefix + "LastRecordUtc";

    const double UnreadableDateHours = -8760;

    int remainingTimeToGiveHeartMaxValue;
    float remainingTimeToGiveHeart;

    /// <summary>System sleep is reported as a pause only after it is over, so time away is measured from the last frame.</summary>
    DateTime lastFrameUtc;

    public float GetRemainingTimeToGiveHeart() => remainingTimeToGiveHeart;

    public float GetRemainingTimeToFillFullHeart() => (float)remainingTimeToGiveHeartMaxValue * MissingHearts;

    public void SetRemainingTimeToGiveHeart(float seconds) => remainingTimeToGiveHeart = seconds;

    public void SetMaxRemainingTimeToGiveHeart(int seconds) => remainingTimeToGiveHeartMaxValue = Math.Max(1, seconds);

    public void ResetCounter() => remainingTimeToGiveHeart = remainingTimeToGiveHeartMaxValue;

    /// <summary>Adds one refilled heart, or fills to the cap for an endless period.</summary>
    public void GiveRenewableAmountOfHeart(bool useMaxLimit, bool IsEndlessTimeEnded)
    {
        var before = currentHeartAmount;
        var change = IsEndlessTimeEnded ? MissingHearts : 1;
        if (change > 0)
            ChangeCurrentHeartAmount(change, useMaxLimit);

        if (currentHeartAmount > before)
        {
            KeepWithoutTrade(currentHeartAmount - before, GetMaxHeartAmount());
            ReportEarned(currentHeartAmount - before);
        }

        if (!GlobalVariables.IsIAPRewardVisualPending)
            RaiseCountChanged(change, HeartCountChangeType.Filled, IsEndlessTimeEnded ? GainedType.AfterEndlessHeart : GainedType.Time);
    }

    /// <summary>Stores the refill timer, the current time and the end of endless hearts.</summary>
    public void RecordTimers()
    {
        SetLastRecordTimeHeart();
        SetLastRecordTimeRefillRemainingTime();
        SetLastRecordTimeEndlessHeart();
    }

    public void SetLastRecordTimeHeart() => SetLastRecordTime(Time.UtcNow, Time.LocalNow);

    public void SetLastRecordTimeRefillRemainingTime() => Preferences.SetFloat(RemainingTimeKey, remainingTimeToGiveHeart);

    /// <summary>Stores what a cloud backup reads. Full hearts leave the stored values unchanged.</summary>
    public void FlushCloudBackup(DateTimeOffset clock)
    {
        if (!HasLoadedHeartBalance)
            return;

        if (!IsReadyForRewards)
            throw new InvalidOperationException("Hearts are not ready for capture.");

        var isTimerRunning = currentHeartAmount < maxHeartAmount || !Preferences.Has(LastRecordKey);
        if (isTimerRunning)
        {
            SetLastRecordTimeRefillRemainingTime();
            SetLastRecordTime(clock.UtcDateTime, clock.DateTime);
        }

        if (isTimerRunning || !Preferences.Has(EndlessEndKey))
            SetLastRecordTimeEndlessHeart();
    }

    internal static MProductData EarnedRecord(int hearts)
    {
        var earned = new MProductData(ProcessType.Earned, ProcessName.InGame);
        earned.ReceivedList.Add(new MProduct(ItemType.heart, ItemName.heart, hearts));
        return earned;
    }

    internal static void ReportEarned(int hearts) => EventManager.Instance?.SendEconomyEvent(nameof(ItemName.heart), EarnedRecord(hearts));

    protected override void EachFrame()
    {
        lastFrameUtc = Time.UtcNow;
        EndOrResumeEndlessPeriod();
        if (IsHeartFull)
        {
            ResetCounter();
        }
        else if ((remainingTimeToGiveHeart -= Time.Delta) <= 0)
        {
            ResetCounter();
            GiveRenewableAmountOfHeart(useMaxLimit: true, IsEndlessTimeEnded: false);
        }

        UpdateTimerTextOncePerSecond();
    }

    /// <summary>Frames go on without the focus, so regaining it refills nothing.</summary>
    protected override void WhenFocused(bool focused)
    {
        if (focused)
            EventManager.Instance?.RefreshHeartBalanceForVrelIfReady();
        else
            RecordIfStarted();
    }

    protected override void WhenPaused(bool paused)
    {
        if (paused)
            RecordIfStarted();
        else if (IsReadyForRewards)
            RefillOffline((Time.UtcNow - lastFrameUtc).TotalSeconds);
    }

    protected override void WhenQuitting() => RecordIfStarted();

    /// <summary>Before the start, a record would erase the time that the game was closed.</summary>
    void RecordIfStarted()
    {
        if (IsReadyForRewards)
            RecordTimers();
    }

    void LoadTimer()
    {
        SetMaxRemainingTimeToGiveHeart((int)Config.ChallengeModeHeartSetup.CModeHeartRefillPeriod);
        var stored = Preferences.GetFloat(RemainingTimeKey, remainingTimeToGiveHeartMaxValue);
        remainingTimeToGiveHeart = float.IsFinite(stored) ? stored : remainingTimeToGiveHeartMaxValue;
    }

    void SetLastRecordTime(DateTime utc, DateTime local)
    {
        utcState?.LastRecordUtcTicks = utc.Ticks;
        SaveUtcState();
        var text = TimeConverter.DateTimeToString(local);
        Preferences.SetText(LastRecordKey, text);
        Preferences.SetText(LastRecordUtcKey, string.Create(CultureInfo.InvariantCulture, $"{text}|{utc.Ticks}"));
    }

    double SecondsSinceLastRecord()
    {
        if (utcState is not null)
            return TimeSpan.FromTicks(Time.UtcNow.Ticks - utcState.LastRecordUtcTicks).TotalSeconds;

        if (!Preferences.Has(LastRecordKey))
            return 0;

        var local = Preferences.GetText(LastRecordKey);
        return Preferences.GetText(LastRecordUtcKey).Split('|') is [var text, var utc] && text == local && long.TryParse(utc, CultureInfo.InvariantCulture, out var ticks)
            ? TimeSpan.FromTicks(Time.UtcNow.Ticks - ticks).TotalSeconds
            : (Time.LocalNow - TimeConverter.Parse(local, UnreadableDateHours)).TotalSeconds;
    }

    /// <summary>A clock that was set back gives and takes nothing.</summary>
    void RefillOffline(double elapsed)
    {
        lastFrameUtc = Time.UtcNow;
        if (elapsed > remainingTimeToGiveHeart)
            GiveOfflineHearts(elapsed - remainingTimeToGiveHeart);
        else if (elapsed > 0)
            remainingTimeToGiveHeart -= (float)elapsed;

        RecordTimers();
        SetHeartTimerText();
    }

    /// <param name="overdue">Seconds since the running timer ended.</param>
    void GiveOfflineHearts(double overdue)
    {
        var (furtherHearts, rest) = Math.DivRem((long)overdue, remainingTimeToGiveHeartMaxValue);
        for (var i = 0; i <= furtherHearts && !IsHeartFull; i++)
            GiveRenewableAmountOfHeart(useMaxLimit: true, IsEndlessTimeEnded: false);

        // After a long absence the partial period isn't carried over.
        ResetCounter();
        if (!IsHeartFull && furtherHearts < 2)
            remainingTimeToGiveHeart -= rest;
    }
}
