using System.Globalization;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Endless-heart periods, during which no heart is spent.</summary>
partial class HeartController
{
    internal const string EndlessActiveKey = preferenceKeyPrefix + "IsEndlessHeartActive";
    internal const string EndlessEndKey = preferenceKeyPrefix + "LastRecordTimeEndlessHeart";

    /// <summary>The text under <see cref="EndlessEndKey"/> and the UTC ticks that belong to it.</summary>
    const string EndlessEndUtcKey = preferenceKeyPrefix + "EndlessEndUtc";

    internal const string UtcStateKey = preferenceKeyPrefix + HeartUtcState.Suffix;

    public bool isEndlessHeartActive;

    /// <summary>In UTC, so that a period keeps its length when the local time moves.</summary>
    DateTime endlessEndUtc;

    /// <summary>Exists only after a cloud restore, and then takes precedence over the local times.</summary>
    HeartUtcState? utcState;

    public DateTime CurrentEndLocal => utcState is null ? Shift(endlessEndUtc, Clock.Offset) : HeartUtcState.Project(utcState.EndlessEndUtcTicks, Clock);

    /// <summary>Negative once the period is over.</summary>
    public TimeSpan EndlessRemaining => TimeSpan.FromTicks((utcState?.EndlessEndUtcTicks ?? endlessEndUtc.Ticks) - Time.UtcNow.Ticks);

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
        var isUtc = end.Kind == DateTimeKind.Utc;
        utcState?.EndlessEndUtcTicks = isUtc ? end.Ticks : HeartUtcState.Freeze(end.Ticks, Clock);
        endlessEndUtc = isUtc ? end : Shift(end, -Clock.Offset);
        SetEndlessHeartActive(true);
        SetLastRecordTimeEndlessHeart();
        RefreshHeartUI();
        if (refillHearts && !IsHeartFull)
            GiveRenewableAmountOfHeart(useMaxLimit: true, IsEndlessTimeEnded: true);

        EventTypes.HEART_ENDLESS_START.Raise();
    }

    /// <summary>Applies a feature's saved claim of endless hearts. Repeating it is harmless, and an end in the past grants nothing.</summary>
    public void GiveSavedEndlessHeart(string owner, string id, long localEndTicks)
    {
        if (!TryGiveUtcSavedEndlessHeart(owner, id, localEndTicks) && Time.LocalNow.Ticks < localEndTicks)
            GiveEndlessHeartUntil(new DateTime(Math.Max(localEndTicks, NativePurchaseHeartBaseEndTicks)), refillHearts: true);
    }

    /// <returns>False if the claim didn't come from a cloud restore.</returns>
    public bool TryGiveUtcSavedEndlessHeart(string owner, string id, long localEndTicks)
    {
        if (utcState is null || !utcState.TryGetEnd(owner, id, localEndTicks, out var utcEnd))
            return false;

        if (Time.UtcNow.Ticks < utcEnd)
            GiveEndlessHeartUntil(new DateTime(Math.Max(utcEnd, utcState.EndlessEndUtcTicks), DateTimeKind.Utc), refillHearts: true);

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

        utcState?.EndlessEndUtcTicks = Time.UtcNow.Ticks;
        endlessEndUtc = Time.UtcNow;
        SetLastRecordTimeEndlessHeart();
        FinishEndlessPeriod();
    }

    public void SetLastRecordTimeEndlessHeart()
    {
        SaveUtcState();
        var end = TimeConverter.DateTimeToString(CurrentEndLocal);
        Preferences.SetText(EndlessEndKey, end);
        Preferences.SetText(EndlessEndUtcKey, string.Create(CultureInfo.InvariantCulture, $"{end}|{endlessEndUtc.Ticks}"));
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

    /// <summary>An end that was stored without its UTC time counts by today's local time.</summary>
    static DateTime ReadEndlessEnd()
    {
        var end = Preferences.GetText(EndlessEndKey);
        return Preferences.GetText(EndlessEndUtcKey).Split('|') is [var local, var utc] && local == end
            && long.TryParse(utc, CultureInfo.InvariantCulture, out var ticks) && ClaimRules.IsTime(ticks)
                ? new(ticks)
                : Shift(TimeConverter.Parse(end, UnreadableDateHours), -Clock.Offset);
    }

    bool TryStartEndless(DateTime end)
    {
        if (end <= Time.LocalNow)
            return false;

        GiveEndlessHeartUntil(end, refillHearts: true);
        return true;
    }

    void EndEndlessPeriodIfOver()
    {
        if (isEndlessHeartActive && HasEndlessHeartTimeEnd())
            FinishEndlessPeriod();
    }

    void FinishEndlessPeriod()
    {
        SetEndlessHeartActive(false);
        GiveRenewableAmountOfHeart(useMaxLimit: true, IsEndlessTimeEnded: true);
        TrimIfGoldenPassEnded();
        RefreshHeartUI();
        EventTypes.HEART_ENDLESS_END.Raise();
    }

    void LoadEndlessState()
    {
        SetEndlessHeartActive(Preferences.GetFlag(EndlessActiveKey));
        if (Preferences.Has(EndlessEndKey))
            endlessEndUtc = ReadEndlessEnd();

        if (Preferences.Has(UtcStateKey))
            LoadUtcState(Preferences.GetText(UtcStateKey));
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
