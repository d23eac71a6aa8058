using System.Globalization;
using Quenmarsh.Vellacor.Endless.Timer;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Endless-heart periods, during which no heart is spent.</summary>
partial class HeartController
{
    internal const string EndlessActiveKey = preferenceKeyPrefix + "IsEndlessHeartActive";
    internal const string EndlessEndKey = preferenceKeyPrefix + "LastRecordTimeEndlessHeart";

    /// <summary>The text under <see cref="EndlessEndKey"/>, the UTC ticks that belong to it, and the <see cref="GivenTime"/> behind them.</summary>
    const string EndlessEndUtcKey = preferenceKeyPrefix + "EndlessEndUtc";

    internal const string UtcStateKey = preferenceKeyPrefix + HeartUtcState.Suffix;

    public bool isEndlessHeartActive;

    /// <summary>How much play a kill may give back on a wrong clock.</summary>
    const float SecondsBetweenRecords = 10;

    readonly GivenTime endless = new();

    float unrecordedSeconds;

    /// <summary>Exists only after a cloud restore, and then takes precedence over the stored local times.</summary>
    HeartUtcState? utcState;

    public DateTime CurrentEndLocal => Shift(endless.EndUtc, Clock.Offset);

    /// <summary>Negative once the period is over.</summary>
    public TimeSpan EndlessRemaining => endless.Left;

    /// <summary>The local time from which further endless seconds count.</summary>
    public long NativePurchaseHeartBaseEndTicks => Math.Max(CurrentEndLocal.Ticks, Time.LocalNow.Ticks);

    public bool CanRecordNativeHeartRewards => IsReadyForRewards && NativeHeartDeliverySave.CanRecord();

    static DateTimeOffset Clock => TimeZoneInfo.ConvertTime(new DateTimeOffset(Time.UtcNow.Ticks, TimeSpan.Zero), Time.Zone);

    public bool IsEndlessHeartActive() => isEndlessHeartActive;

    public bool HasEndlessHeartTimeEnd() => EndlessRemaining <= TimeSpan.Zero;

    public void SetEndlessHeartActive(bool value)
    {
        isEndlessHeartActive = value;
        Preferences.SetFlag(EndlessActiveKey, value);
    }

    /// <summary>Starts or extends the period and fills the hearts.</summary>
    public void GiveEndlessHeartForXSecond(int seconds) =>
        GiveEndlessHeartUntil(NativePurchasePersistence.ResolveHeartEndTime(CurrentEndLocal, seconds), refillHearts: true);

    /// <param name="end">Local time, unless its kind is UTC.</param>
    public void GiveEndlessHeartUntil(DateTime end, bool refillHearts)
    {
        endless.ExtendTo(end.Kind == DateTimeKind.Utc ? end : Shift(end, -Clock.Offset));
        SetEndlessHeartActive(true);
        SetLastRecordTimeEndlessHeart();
        RefreshHeartUI();
        if (refillHearts && !IsHeartFull)
            GiveRenewableAmountOfHeart(useMaxLimit: true, IsEndlessTimeEnded: true);

        EventTypes.HEART_ENDLESS_START.Raise();
    }

    /// <summary>Applies a feature's saved claim of endless hearts. Repeating it is harmless, and an end in the past grants nothing.</summary>
    /// <param name="seconds">What the claim pays. If it was made while the clock was ahead, they count from now. 0 if unknown.</param>
    public void GiveSavedEndlessHeart(string owner, string id, long localEndTicks, long seconds)
    {
        if (!TryGiveUtcSavedEndlessHeart(owner, id, localEndTicks, seconds))
            GiveClaimedEndlessHeart(Shift(new DateTime(localEndTicks), -Clock.Offset), seconds);
    }

    /// <returns>False if the claim didn't come from a cloud restore.</returns>
    /// <inheritdoc cref="GiveSavedEndlessHeart"/>
    public bool TryGiveUtcSavedEndlessHeart(string owner, string id, long localEndTicks, long seconds)
    {
        if (utcState is null || !utcState.TryGetEnd(owner, id, localEndTicks, out var utcEnd))
            return false;

        GiveClaimedEndlessHeart(new DateTime(utcEnd), seconds);
        return true;
    }

    /// <summary>Grants a heart item of the purchase being delivered, at most once.</summary>
    /// <param name="amount">Hearts, or seconds if <paramref name="timed"/>.</param>
    /// <param name="ordinal">The item's position in the purchase.</param>
    /// <returns>False if it was delivered before.</returns>
    public bool GiveNativeHeartReward(int amount, int ordinal, bool timed)
    {
        var end = timed ? NativePurchasePersistence.ResolveHeartEndTime(CurrentEndLocal, amount) : default;
        if (NativePurchasePersistence.Current is not { UsesHeartDeliveryReceipts: true } purchase)
            return timed ? TryStartEndless(end) : throw new InvalidOperationException("Legacy heart delivery requires reconciliation.");

        var target = currentHeartAmount + (timed ? MissingHearts : Math.Clamp(amount, 0, MissingHearts));
        var isNew = NativeHeartDeliverySave.Record(purchase, ordinal, target);
        if (isNew && target != currentHeartAmount)
            SetCurrentHeartAmount(target, target - currentHeartAmount);

        if (timed && end > Time.LocalNow && (!isEndlessHeartActive || end > CurrentEndLocal))
            GiveEndlessHeartUntil(end, refillHearts: false);

        return isNew;
    }

    public void EndEndlessHeart()
    {
        if (!isEndlessHeartActive)
            return;

        endless.End(Time.UtcNow);
        SetLastRecordTimeEndlessHeart();
        FinishEndlessPeriod();
    }

    public void SetLastRecordTimeEndlessHeart()
    {
        var endUtc = endless.EndUtc;

        // In whole seconds, as a restore knows it.
        utcState?.EndlessEndUtcTicks = endUtc.Ticks - endUtc.Ticks % TimeSpan.TicksPerSecond;
        SaveUtcState();
        var end = TimeConverter.DateTimeToString(Shift(endUtc, Clock.Offset));
        Preferences.SetText(EndlessEndKey, end);
        Preferences.SetText(EndlessEndUtcKey, string.Create(CultureInfo.InvariantCulture, $"{end}|{endUtc.Ticks}|{endless.Write()}"));
    }

    public void SaveUtcState()
    {
        if (utcState is not null)
            Preferences.SetText(UtcStateKey, utcState.Serialize());
    }

    /// <summary>Drops the timers of claims that the save has forgotten. Only together do they make a valid backup.</summary>
    internal void ForgetTimersWithoutClaim(GameData save)
    {
        var claims = HeartUtcState.RootTimers(save);
        if (utcState?.FrozenTimers.RemoveAll(timer => !claims.Exists(claim => claim.Is(timer.OwnerId, timer.DeliveryId))) > 0)
            SaveUtcState();
    }

    /// <summary>Converts between local time and UTC. The earliest date stands for no period and stays.</summary>
    static DateTime Shift(DateTime time, TimeSpan offset) =>
        time == default ? default : new(Math.Clamp(time.Ticks + offset.Ticks, 0, DateTime.MaxValue.Ticks));

    void GiveClaimedEndlessHeart(DateTime endUtc, long seconds)
    {
        if (endUtc <= Time.UtcNow)
            return;

        var current = Math.Max(endless.EndUtc.Ticks, Time.UtcNow.Ticks);
        var latest = seconds > 0 ? current + seconds * TimeSpan.TicksPerSecond : long.MaxValue;
        GiveEndlessHeartUntil(new DateTime(Math.Max(Math.Min(endUtc.Ticks, latest), current), DateTimeKind.Utc), refillHearts: true);
    }

    bool TryStartEndless(DateTime end)
    {
        if (end <= Time.LocalNow)
            return false;

        GiveEndlessHeartUntil(end, refillHearts: true);
        return true;
    }

    /// <summary>A period that a wrong clock has ended goes on.</summary>
    void EndOrResumeEndlessPeriod()
    {
        endless.Play(Time.UnscaledDelta);
        unrecordedSeconds += endless.IsUsedByPlay ? Time.UnscaledDelta : 0;
        if (unrecordedSeconds > SecondsBetweenRecords)
        {
            unrecordedSeconds = 0;
            SetLastRecordTimeEndlessHeart();
        }

        if (isEndlessHeartActive == EndlessRemaining > TimeSpan.Zero)
            return;

        if (isEndlessHeartActive)
        {
            FinishEndlessPeriod();
            return;
        }

        SetEndlessHeartActive(true);
        RefreshHeartUI();
        EventTypes.HEART_ENDLESS_START.Raise();
    }

    void FinishEndlessPeriod()
    {
        SetEndlessHeartActive(false);
        GiveRenewableAmountOfHeart(useMaxLimit: true, IsEndlessTimeEnded: true);
        ApplyGoldenPassCap();
        RefreshHeartUI();
        EventTypes.HEART_ENDLESS_END.Raise();
    }

    void LoadEndlessState()
    {
        if (Preferences.Has(UtcStateKey))
            LoadUtcState(Preferences.GetText(UtcStateKey));

        if (Preferences.Has(EndlessEndKey) || utcState is not null)
            LoadEndlessEnd();

        // An active period that is over ends in the first frame, with its event.
        SetEndlessHeartActive(Preferences.GetFlag(EndlessActiveKey) || EndlessRemaining > TimeSpan.Zero);
    }

    /// <summary>An end that was stored without its UTC time counts by today's local time.</summary>
    void LoadEndlessEnd()
    {
        var local = Preferences.GetText(EndlessEndKey);
        var stored = Preferences.GetText(EndlessEndUtcKey).Split('|', 3);
        long? storedTicks = stored.Length > 1 && long.TryParse(stored[1], CultureInfo.InvariantCulture, out var ticks) && ClaimRules.IsTime(ticks)
            && (utcState is null ? stored[0] == local : Math.Abs(utcState.EndlessEndUtcTicks - ticks) < TimeSpan.TicksPerSecond)
                ? ticks
                : null;
        if (storedTicks is not null && stored.Length == 3 && endless.TryRead(stored[2]))
            return;

        var end = (utcState?.EndlessEndUtcTicks ?? storedTicks) is { } utc ? new DateTime(utc, DateTimeKind.Utc)
            : Shift(TimeConverter.Parse(local, UnreadableDateHours), -Clock.Offset);
        endless.Restore(Time.UtcNow.AddSeconds(-SecondsSinceLastRecord()), end);
    }

    void LoadUtcState(string json)
    {
        try
        {
            utcState = HeartUtcState.Read(json);
        }
        catch (InvalidDataException error)
        {
            Log.Error("The hearts' UTC state is invalid and was set aside; the local times are used", error);
            utcState = null;
            Preferences.SetText(UtcStateKey + "_Invalid", json);
            Preferences.Delete(UtcStateKey);
        }
    }
}
