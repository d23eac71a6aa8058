using System.Globalization;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The state of the daily bonus: the claim day, the hourly wait, and how many linked bonuses are taken.</summary>
public sealed class DailyBonusController : Component
{
    public const string TimerActiveKey = "TIMERACTIVE";
    public const string BonusIndexKey = "BONUSINDEX";
    public const string LastDayKey = "LASTDAY";
    public const string TimerEndKey = "COLLECTMONEYENDDATE";
    public const int LinkedBonusCount = 4;

    const string KeyPrefix = "DAILYBONUS_";
    const string PurchaseName = "daily_bonus";

    public static DailyBonusController? Instance => The<DailyBonusController>();

    public static bool IsAvailable =>
        GlobalVariables.RemoteConfigRecord is { DailyBonusActive: true } && TutorialController.Instance is not { IsTutorialCompleted: false };

    /// <summary>Midnight of the day of the last day turn, in ticks.</summary>
    public long ClaimDayTicks => (GetDate(LastDayKey) ?? CloudEventClock.Now).Date.Ticks;

    public bool IsTimerActive => GetInt(TimerActiveKey) == 1;

    /// <summary>The home button's turn in the pipeline, which opens the screen.</summary>
    internal HomeTurn OpenTurn { get; set; } = null!;

    /// <summary>The number of linked bonuses claimed on the claim day.</summary>
    public int GetCurrentBonusIndex() => GetInt(BonusIndexKey);

    public List<DailyRewardBonus> GetRewardedRewards() =>
        GlobalVariables.RemoteConfigRecord?.DailyBonusRewards?.rewards is { Count: > 0 } rewards
            ? rewards
            : DailyBonusRewardsRemoteData.CreateDefaultRewards();

    /// <summary>Writes a paid claim into the preferences.</summary>
    /// <exception cref="IOException">They could not be flushed.</exception>
    public void CompleteClaim(DailyBonusClaim claim)
    {
        if (claim.DayTicks != ClaimDayTicks)
            return;

        if (claim.BonusIndex > 0)
        {
            Preferences.SetInt(KeyPrefix + BonusIndexKey, Math.Max(GetCurrentBonusIndex(), claim.BonusIndex));
        }
        else
        {
            Preferences.SetInt(KeyPrefix + TimerActiveKey, 1);
            Preferences.SetText(KeyPrefix + TimerEndKey, TimeConverter.DateTimeToString(new DateTime(claim.TimerEndTicks)));
        }

        SaveLoadController.Instance!.FlushPreferences();
        CloudBackupRuntime.RequestLiveOpsBackup();
        UpdateBonuses();
    }

    /// <summary>Starts a new claim day. On a day that was played before, the bonuses already paid stay taken.</summary>
    public void ResetDailyBonus()
    {
        SetInt(BonusIndexKey, DailyBonusClaimPersistence.HighestBonusIndexOf(ClaimDayTicks));
        DailyBonusTimerController.Instance?.ResetCollectMoneyButton();
        GetSetPlayerDataValues.SetDailyRewardLevel(0);
        UpdateBonuses();
    }

    /// <summary>Shows the stored state on the screen and the home button, where they are built.</summary>
    public void UpdateBonuses()
    {
        if (TheCreated<DailyBonusUIController>() is { Object.IsActive: true } screen)
            screen.Refresh();

        TheCreated<DailyBonusButtonController>()?.Refresh();
    }

    public int GetInt(string key, int fallback = 0) => Preferences.GetInt(KeyPrefix + key, fallback);

    public string GetString(string key, string fallback = "") => Preferences.GetText(KeyPrefix + key, fallback);

    /// <summary>Null if the text is missing or unreadable.</summary>
    public DateTime? GetDate(string key) => DateTime.TryParse(GetString(key), CultureInfo.InvariantCulture, out var date) ? date : null;

    /// <summary>A failed flush loses nothing here: the receipts in the main save restore the state at the next start.</summary>
    public void SetInt(string key, int value)
    {
        Preferences.SetInt(KeyPrefix + key, value);
        Preferences.Flush();
    }

    /// <inheritdoc cref="SetInt"/>
    public void SetString(string key, string value)
    {
        Preferences.SetText(KeyPrefix + key, value);
        Preferences.Flush();
    }

    public void DeleteKey(string key) => Preferences.Delete(KeyPrefix + key);

    /// <summary>Reports a paid claim. The publisher learns of a linked bonus through its ad instead.</summary>
    public void SendClaimEvents(DailyBonusClaim claim, Action? afterEconomyEvent = null)
    {
        var record = ItemReward.ToEconomyRecord(claim.ToReward());
        if (claim.BonusIndex == 0)
            EventManager.Instance?.SendEconomyEventToVrel(PurchaseName, record);

        EventManager.Instance?.SendEconomyEventToTelemetry(PurchaseName, record);
        afterEconomyEvent?.Invoke();
        SendEvent(claim.BonusIndex == 0 ? "FREE" : "REWARDED");
    }

    public void SendEvent(string type)
    {
        var data = EventFunctions.Instance?.AddFixedEvents([]) ?? [];
        data["Type"] = type;
        EventManager.Instance?.SendCustomEvent("DailyBonus_ES", data, sendVrel: true);
    }

    /// <summary>What every other event carries.</summary>
    public static void AddFixedFields(EventData data)
    {
        data.TryAdd("DailyRewardLevel", GetSetPlayerDataValues.GetDailyRewardLevel());
        data.TryAdd("DailyRewardID", GetSetPlayerDataValues.GetDailyRewardID());
        data.TryAdd("DailyRewardTotal", GetSetPlayerDataValues.GetDailyRewardTotal());
    }

    /// <summary>Turns the day if needed and finishes interrupted claims. Returns true when none is left.</summary>
    internal static bool Recover()
    {
        DailyBonusTimerController.Instance?.CheckCurrentDay();
        return DailyBonusClaimPersistence.RecoverPending();
    }

    protected override void WhenActive() => this.Listen([EventTypes.TUTORIAL_COMPLETED, EventTypes.UpdateDailyBonuses], UpdateBonuses);

    protected override void WhenStarted() => DailyBonusPushNotificationController.EnsureChannelCreated();
}
