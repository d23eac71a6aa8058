using System.Globalization;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Calendar;

/// <summary>The challenge calendar's state in the preferences: the marks of each day, the gift cycle and the claim being delivered.</summary>
public sealed class SaveLoadController : Component
{
    public const string CompleteCountKey = "Calendar_Level_Complete_Count";
    public const string GiftCycleKey = "Calendar_GiftCycle";
    public const string PendingClaimKey = "Calendar_PendingClaim";
    public const int NoValue = -1;

    const string Prefix = "Calendar_";
    const string LastAssaignLevelKey = Prefix + "LastAssaignLevelIndex";

    /// <summary>The member names are part of preference keys.</summary>
    public enum DataTypes : byte { IS_PLAYED, IS_COMPLETED, ASSAIGN_LEVEL }

    public static SaveLoadController? Instance => The<SaveLoadController>();

    /// <summary>The id of the current gift cycle; created on first use, without a flush.</summary>
    public string GiftCycle => Preferences.GetText(GiftCycleKey) is { Length: > 0 } id ? id : StartGiftCycle();

    public bool HasGiftCyclePreferences => Preferences.Has(GiftCycleKey) || Preferences.Has(PendingClaimKey);

    static IEnumerable<int> DayLevels => Enumerable.Range(0, Math.Max(0, GlobalVariables.RemoteConfigRecord.CalendarDailyLevelCount));

    /// <exception cref="IOException">The preferences could not be written.</exception>
    public static void SavePreferences() => Vellacor.Endless.SaveLoadController.Instance!.FlushPreferences();

    public bool GetLevelIsPlayed(DateTime date, int dayLevel) => GetData(date, DataTypes.IS_PLAYED, dayLevel) == 1;

    public bool GetLevelIsComplete(DateTime date, int dayLevel) => GetData(date, DataTypes.IS_COMPLETED, dayLevel) == 1;

    /// <summary>The order index of the day level's challenge level, or <see cref="NoValue"/>.</summary>
    public int GetAssaignLevel(DateTime date, int dayLevel) => GetData(date, DataTypes.ASSAIGN_LEVEL, dayLevel);

    public bool GetAllLevelIsComplete(DateTime date) => DayLevels.All(level => IsMarked(date, DataTypes.IS_COMPLETED, level));

    /// <summary>The first day level without the mark; 0 if all have it.</summary>
    public int GetLastValueForNotComplete(DateTime date, DataTypes type = DataTypes.IS_COMPLETED) =>
        DayLevels.FirstOrDefault(level => !IsMarked(date, type, level));

    public int GetCompletedLevelCount(DateTime date) => DayLevels.Count(level => GetLevelIsComplete(date, level));

    public void SetLevelIsPlayed(DateTime date, int dayLevel, int value) => Preferences.SetInt(KeyOf(date, DataTypes.IS_PLAYED, dayLevel), value);

    public void SetLevelIsComplete(DateTime date, int dayLevel, int value) => Preferences.SetInt(KeyOf(date, DataTypes.IS_COMPLETED, dayLevel), value);

    public void SetAssaignLevel(DateTime date, int dayLevel, int value) => Preferences.SetInt(KeyOf(date, DataTypes.ASSAIGN_LEVEL, dayLevel), value);

    public int GetLastAssaignLevelIndex() => Preferences.GetInt(LastAssaignLevelKey, NoValue);

    public void SetLastAssaignLevelIndex(int value) => Preferences.SetInt(LastAssaignLevelKey, value);

    public int GetLevelCompleteCountForGift() => Preferences.GetInt(CompleteCountKey);

    public void IncreaseLevelCompleteCount() => Preferences.SetInt(CompleteCountKey, GetLevelCompleteCountForGift() + 1);

    public void ResetGiftData()
    {
        Preferences.SetInt(CompleteCountKey, 0);
        StartGiftCycle();
        SavePreferences();
    }

    /// <summary>Brings a save from before gift cycles into its current cycle, without a flush.</summary>
    public void PrepareLegacyGiftCycle(int cycleLength)
    {
        if (cycleLength > 0)
            Preferences.SetInt(CompleteCountKey, GetLevelCompleteCountForGift() % cycleLength);

        _ = GiftCycle;
    }

    public void SavePendingClaim(CalendarClaim claim)
    {
        Preferences.SetText(PendingClaimKey, Json.Write(claim));
        SavePreferences();
    }

    /// <summary>A damaged claim is logged and set aside: the main save has its own list of claims.</summary>
    public CalendarClaim? LoadPendingClaim() =>
        Preferences.Has(PendingClaimKey) && new Stored<CalendarClaim>(PendingClaimKey, CalendarClaimPersistence.IsValid).Value is { Milestone: > 0 } claim
            ? claim
            : null;

    public void ClearPendingClaim(string deliveryId)
    {
        if (LoadPendingClaim()?.DeliveryId != deliveryId)
            return;

        Preferences.Delete(PendingClaimKey);
        SavePreferences();
    }

    protected override void WhenActive() => this.Listen(EventTypesCalendar.ON_LEVEL_COMPLETE, OnLevelComplete);

    static string KeyOf(DateTime date, DataTypes type, int dayLevel) =>
        string.Create(CultureInfo.InvariantCulture, $"{Prefix}{type}_{date.Day}_{date.Month}_{date.Year}_{dayLevel}");

    static int GetData(DateTime date, DataTypes type, int dayLevel) => Preferences.GetInt(KeyOf(date, type, dayLevel), NoValue);

    static bool IsMarked(DateTime date, DataTypes type, int dayLevel) => GetData(date, type, dayLevel) is not (NoValue or 0);

    static string StartGiftCycle()
    {
        var id = Guid.NewGuid().ToString("N");
        Preferences.SetText(GiftCycleKey, id);
        return id;
    }

    void OnLevelComplete()
    {
        IncreaseLevelCompleteCount();
        GiftBoxController.Instance?.PrepareReachedMilestones();
        CloudBackupRuntime.RequestLiveOpsBackup();
    }
}
