using System.Collections.Frozen;
using System.Globalization;

namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>The hat rush's state in the preferences, one key per value. Nothing is cached.</summary>
public static class SaveLoadController
{
    public const string GamerDataKey = "HatRushEndlessGameData_";
    public const string OfferKey = Prefix + "Offered";
    public const string IntroKey = "HatRushIntroShowed";

    const string Prefix = "HatRushEndless_";
    const string LastUpdateKey = Prefix + "RaceLastUpdateTime";

    static readonly StoredValues<DataTypes> values = new(Prefix);

    /// <summary>What ends with a race. All else belongs to the player, and the rivals stay until the next race brings others.</summary>
    static readonly FrozenSet<string> raceKeys = new[]
    {
        DataTypes.HATRUSH_START_TIME, DataTypes.HATRUSH_END_TIME, DataTypes.HATRUSH_RANK, DataTypes.SESSION_ACTIVE, DataTypes.HATRUSH_MULTIPLIER,
        DataTypes.HATRUSH_PREV_MULTIPLIER, DataTypes.HATRUSH_SCORE, DataTypes.HATRUSH_SESSION_START_CHECKPOINT, DataTypes.HATRUSH_SESSION_END_CHECKPOINT,
    }.Select(static name => Prefix + name).Append(LastUpdateKey).ToFrozenSet();

    /// <summary>The names are part of the keys.</summary>
    public enum DataTypes : byte
    {
        WIN_COUNT, GIFT_CLAIMED, HATRUSH_START_TIME, HATRUSH_END_TIME, HATRUSH_RANK, LAST_SHOWN_LEVEL, FIRST_ENTER,
        HATRUSH_NEXT_START_DATE, SESSION_ACTIVE, HATRUSH_MULTIPLIER, HATRUSH_PREV_MULTIPLIER, HATRUSH_SCORE, HATRUSH_OFFERCOUNT,
        HATRUSH_SESSION_START_CHECKPOINT, HATRUSH_SESSION_END_CHECKPOINT, HATRUSH_STREAK_TYPE_INDEX, HATRUSH_WINSTREAK_ID,
        HATRUSH_WINSTREAK_LEVEL, HATRUSH_FAILSTREAK_ID, HATRUSH_FAILSTREAK_LEVEL,
    }

    /// <summary>A start offer has been shown at least once.</summary>
    public static bool WasOffered => Preferences.GetInt(OfferKey) == 1;

    public static bool BelongsToRace(string key) => raceKeys.Contains(key);

    public static bool Has(DataTypes type) => values.Has(type);

    public static void Delete(DataTypes type) => values.Delete(type);

    public static int GetDataInt(DataTypes type) => values.GetInt(type);

    public static void SaveDataInt(DataTypes type, int value) => values.SetInt(type, value);

    public static bool IsGiftClaimed(int level) => Preferences.GetInt(GiftKey(level)) == 1;

    public static void SetGiftClaimed(int level) => Preferences.SetInt(GiftKey(level), 1);

    public static DateTime GetTimeData(DataTypes type) => values.GetTime(type);

    public static void SetTimeData(DataTypes type, DateTime time) => values.SetTime(type, time);

    /// <summary>The start of the race, or the moment of its final standings; null if neither is stored.</summary>
    public static DateTime? GetRacerLastUpdateTime() =>
        SlashDate.TryRead(Preferences.GetText(LastUpdateKey), out var time) ? time : null;

    public static void SetRacerLastUpdateTime(DateTime time) => Preferences.SetText(LastUpdateKey, SlashDate.Write(time));

    /// <summary>Empty if the roster is missing. A damaged one is set aside.</summary>
    public static List<HatRushGamerData> GetGamerDatas() => Roster().Value.gamerDatas;

    /// <summary>Also flushes all other values.</summary>
    public static void SetGamerDatas(List<HatRushGamerData> racers)
    {
        var roster = Roster();
        roster.Value = new HatRushGamerDataListWrapper { gamerDatas = racers };
        WarnIfFailed(roster.TrySave());
        CustomLogger.Log(Preferences.GetText(GamerDataKey), CustomLogger.Color.Green);
    }

    public static void Flush() => WarnIfFailed(Preferences.Flush());

    static Stored<HatRushGamerDataListWrapper> Roster() => new(GamerDataKey, static stored => stored.IsValid());

    static string GiftKey(int level) => string.Create(CultureInfo.InvariantCulture, $"{Prefix}{DataTypes.GIFT_CLAIMED}_{level}");

    static void WarnIfFailed(bool isWritten)
    {
        if (!isWritten)
            Log.Warning("The hat rush could not be saved; it goes out with the next flush");
    }
}
