namespace Quenmarsh.Vellacor.Endless;

/// <summary>The player's hearts: the count and its cap. They are kept in the preferences, not in the save.</summary>
public sealed partial class HeartController : Component
{
    public const string preferenceKeyPrefix = NativeHeartDeliverySave.DefaultPrefix;
    public const string AmountKey = NativeHeartDeliverySave.LegacyCountKey;

    internal const string MaxAmountKey = preferenceKeyPrefix + "MaxHeartAmount";
    internal const string FreeHeartKey = preferenceKeyPrefix + "HasFreeHeartGiven";

    /// <summary>The count before the first <see cref="ChangeWithNextSave"/> that no save on the disk holds, and the save revision at that time.</summary>
    const string BeforeTradeKey = preferenceKeyPrefix + "BeforeTrade";
    const string SaveBeforeTradeKey = preferenceKeyPrefix + "SaveBeforeTrade";

    public int currentHeartAmount;
    public int maxHeartAmount;

    public static HeartController? Instance => The<HeartController>();

    /// <summary>No save on the disk holds the other half of the last <see cref="ChangeWithNextSave"/> yet.</summary>
    internal static bool HasUnsavedTrade => Preferences.Has(BeforeTradeKey) && RevisionOnDisk <= Preferences.GetInt(SaveBeforeTradeKey);

    /// <summary>The save in memory holds it. After a level restart, that is still the same one if the disk refuses.</summary>
    static bool IsTradeInMemory => GlobalVariables.GameData is { } save && Runtime.Current.Part<LastTrade>().Save == save;

    public bool HasLoadedHeartBalance { get; private set; }

    /// <summary>True once the offline refill has run.</summary>
    public bool IsReadyForRewards { get; private set; }

    /// <summary>The count without the heart at stake in the running level.</summary>
    public int OwnHearts => Math.Max(0, currentHeartAmount - (GlobalVariables.GameData.BorrowedHeart ? 1 : 0));

    public bool HasOwnHeart => OwnHearts > 0;

    public bool IsHeartFull => currentHeartAmount >= GetMaxHeartAmount();

    /// <summary>Hearts up to the cap.</summary>
    public int MissingHearts => Math.Max(0, GetMaxHeartAmount() - currentHeartAmount);

    static RemoteConfigData Config => GlobalVariables.RemoteConfigRecord;

    static int SaveRevision => (int)(GlobalVariables.GameData?.SaveRevision ?? 0);

    /// <summary>A save that the disk refuses raises the revision in memory, too.</summary>
    static long RevisionOnDisk => IsTradeInMemory && SaveLoadController.Instance is { } saves ? saves.CloudCommittedRevision : SaveRevision;

    /// <summary>The cap, which the golden pass raises.</summary>
    public int GetMaxHeartAmount() => IsGoldenPassActive ? GoldenPassCap : maxHeartAmount;

    public int GetCurrentHeartAmount() => currentHeartAmount;

    public int GetStoredMaxHeartAmount() => maxHeartAmount;

    public bool HasHeartRanOut() => currentHeartAmount < 1;

    public bool HasAmountMoneytoBuyHeartToFull() =>
        GlobalVariables.CurrentLevelData?.CurrentMoneyAmount >= (GetSetPlayerDataValues.IsRefillType()
            ? maxHeartAmount * MainEconomyController.Instance?.GetHeartPrice()
            : Config.HeartBuyPrice * MissingHearts);

    public bool GetHasFreeHeartGiven()
    {
        if (!Preferences.Has(FreeHeartKey))
            SetFreeHeartGiven(false);

        return Preferences.GetFlag(FreeHeartKey);
    }

    public void SetFreeHeartGiven(bool value) => Preferences.SetFlag(FreeHeartKey, value);

    public void SetMaxHeartAmount(int value)
    {
        maxHeartAmount = value;
        Preferences.SetInt(MaxAmountKey, value);
        SetHeartText();
    }

    public void IncreaseMaxHeartAmount(int value) => SetMaxHeartAmount(GetMaxHeartAmount() + value);

    /// <summary>Adds or removes hearts without raising an event. None are removed during endless hearts.</summary>
    /// <param name="clampMaxLimit">Stops at the cap. A gain never takes away hearts that are already above it.</param>
    public void ChangeCurrentHeartAmount(int value, bool clampMaxLimit = false, bool calledFromStart = false)
    {
        if (value <= 0 && isEndlessHeartActive)
            return;

        var limit = clampMaxLimit ? Math.Max(GetMaxHeartAmount(), value > 0 ? currentHeartAmount : 0) : int.MaxValue;
        SetCurrentHeartAmount((int)Math.Clamp((long)currentHeartAmount + value, 0, limit), value, calledFromStart);
    }

    public void GiveSpesificAmountOfHeart(int value, bool clampMaxLimit = false) => ChangeCurrentHeartAmount(value, clampMaxLimit);

    public void SetCurrentHeartAmount(int amount, int delta, bool calledFromStart = false)
    {
        currentHeartAmount = amount;
        EventManager.Instance?.RefreshHeartBalanceForVrelIfReady();
        if (!calledFromStart && IsHeartFull)
            ClearNotifications();
        else if (!calledFromStart && delta < 0)
            ScheduleNotification_HeartFULL();

        if (IsHeartFull)
            ResetCounter();

        RefreshHeartUI();
        NativeHeartDeliverySave.SaveAmount(amount);

        // Count and timer are stored together, so that a killed process doesn't get the same time twice.
        if (IsReadyForRewards)
            RecordTimers();
    }

    /// <summary>
    /// Changes the count in exchange for something in the next save, such as a restart or gold. If the process ends before that save
    /// is written, the change is rolled back at the next start, together with those before it that no save holds either.
    /// </summary>
    public void ChangeWithNextSave(int value)
    {
        if (!HasUnsavedTrade)
        {
            Preferences.SetInt(BeforeTradeKey, currentHeartAmount);
            Preferences.SetInt(SaveBeforeTradeKey, SaveRevision);
        }

        Runtime.Current.Part<LastTrade>().Save = GlobalVariables.GameData;
        ChangeCurrentHeartAmount(value);

        // If this fails, the caller's save flushes again and reports it.
        Preferences.Flush();
    }

    /// <summary>Hearts that were gained without a trade stay if one is rolled back.</summary>
    /// <param name="limit">A refill ends at the cap.</param>
    internal void KeepWithoutTrade(int gained, int limit = int.MaxValue)
    {
        if (HasUnsavedTrade && Preferences.GetInt(BeforeTradeKey) is var before && before < limit)
            Preferences.SetInt(BeforeTradeKey, Math.Min(before + gained, limit));
    }

    public void RaiseCountChanged(int change, HeartCountChangeType type, GainedType gained = GainedType.None) =>
        EventTypes.HEART_COUNT_CHANGED.Raise(new HeartCountChangedEventParameters(change, type, gained, isEndlessHeartActive));

    public void ScheduleNotification_HeartFULL() => HeartPushNotificationController.ScheduleFull((int)GetRemainingTimeToFillFullHeart());

    public void ClearNotifications() => HeartPushNotificationController.ClearAll();

    /// <summary>Loads everything here, because other components read the count when they start.</summary>
    protected override void WhenCreated()
    {
        LoadEndlessState();
        LoadTimer();
        maxHeartAmount = Preferences.GetInt(MaxAmountKey, Config.ChallengeModeHeartSetup.CModeHeartCount);
        NativeHeartDeliverySave.RepairRecord(GlobalVariables.GameData?.NativePurchases);
        currentHeartAmount = ReadStoredAmount();
        NativeHeartDeliverySave.SaveAmount(currentHeartAmount);
        if (!IsTradeInMemory)
            Preferences.Delete(BeforeTradeKey);

        HasLoadedHeartBalance = true;
    }

    protected override void WhenStarted()
    {
        HeartPushNotificationController.EnsureChannelCreated();
        SetMaxHeartAmount(maxHeartAmount);
        SetCurrentHeartAmount(currentHeartAmount, currentHeartAmount, calledFromStart: true);
        RefillOffline(SecondsSinceLastRecord());
        OfferNewbieBundleIfRunOut();
        ListenToSeasonPass();
        SyncHeartAmountWithSeasonPassGoldenPassCap();
        EventManager.Instance?.RefreshHeartBalanceForVrel();
        IsReadyForRewards = true;
    }

    static int ReadStoredAmount()
    {
        if (HasUnsavedTrade && !IsTradeInMemory)
            return Math.Max(0, Preferences.GetInt(BeforeTradeKey));

        var isNewPlayer = !Preferences.Has(AmountKey) && !Preferences.Has(NativeHeartDeliverySave.Key);
        return Math.Max(0, NativeHeartDeliverySave.ReadAmount(isNewPlayer ? Config.ChallengeModeHeartSetup.CModeHeartCount : 0));
    }

    void OfferNewbieBundleIfRunOut()
    {
        if (!HasHeartRanOut() || isEndlessHeartActive || NewbieBundleController.Instance is not { } newbieBundle)
            return;

        newbieBundle.InitializeSessionCooldownState();
        newbieBundle.OfferNewbieBundleAfterHeartRunOut();
    }

    /// <summary>Outlives the scene, which a level restart reloads.</summary>
    sealed class LastTrade
    {
        public GameData? Save { get; set; }
    }
}
