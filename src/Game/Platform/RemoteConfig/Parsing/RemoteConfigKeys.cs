/*
 * Ties remote key names to public fields of RemoteConfigData by reflection, so that the parser can
 * read, reset and write a setting knowing only its key. Two static tables drive it: keysByField
 * holds the names that differ, and fieldsByKey, built from it once, serves TypeOf, Get and Set.
 * OwnerOf redirects the challenge heart fields to their nested object. RangeOf gives the limits
 * that the parser checks an integer against before it is stored.
 */
using System.Collections.Frozen;
using System.Reflection;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The remote keys and the record fields they fill. A key has its field's name unless it is listed here.</summary>
public static class RemoteConfigKeys
{
    public const string AdSetConfigs = "AdSetConfigsJson";
    public const string AdsSetup = "AdsSetup";
    public const string Tables = "TableLevelsData";
    public const string WinStreakRewards = "WinStreakRewardsJSON";
    public const string MergeCombo = "MergeComboSetup";
    public const string Calendar = "LiveOpsCalendarBasic";
    public const string LevelUpPoints = "LevelUpPointsBalance";
    public const string OpenSlots = "OpenSlotBalance";

    /// <summary>
    /// The highest price times the largest pack is 1,000,000 * 1000 = 1,000,000,000, which still
    /// fits in an int.
    /// </summary>
    const int MaxPrice = 1_000_000;
    const int MaxPackSize = 1000;

    /// <summary>The calendar goes through all levels of each day that it shows.</summary>
    const int MaxLevelsPerDay = 100;

    /// <summary>
    /// Must stay above fieldsByKey: static fields are initialised in the order they are written,
    /// and that initialiser looks names up here. Renaming a record field that has no entry here
    /// also changes the remote key it is read from.
    /// </summary>
    static readonly FrozenDictionary<string, string> keysByField = new Dictionary<string, string>
    {
        [nameof(RemoteConfigData.IsInterstitialActive)] = "IsInterstitialAdsActive",
        [nameof(RemoteConfigData.HomePageActive)] = "HomePageActiveKey",
        [nameof(RemoteConfigData.AdsSetupRemote)] = AdsSetup,
        [nameof(RemoteConfigData.RemoteAllTables)] = Tables,
        [nameof(RemoteConfigData.WinStreakRewardsRemote)] = WinStreakRewards,
        [nameof(RemoteConfigData.LoginRewardSetupJSON)] = "LoginRewardSetup",
        [nameof(RemoteConfigData.MergeComboRemoteSetup)] = MergeCombo,
        [nameof(RemoteConfigData.PredictionSettings)] = "PredictionSettingsV4",
        [nameof(RemoteConfigData.SeasonalThemeJSON)] = "SeasonalTheme",
        [nameof(RemoteConfigData.DailyThemeJSON)] = "DailyTheme",
        [nameof(RemoteConfigData.LavaQuestRemote)] = "LavaQuest",
        [nameof(RemoteConfigData.LiveOpsCalendarBasicRemote)] = Calendar,
        [nameof(RemoteConfigData.CampaignInfoList)] = "CampaignInfo",
        [nameof(RemoteConfigData.SoundDatas)] = "SoundMusicVolume",
        [nameof(RemoteConfigData.MissionCenterSetupData)] = "MissionCenterSetup",
        [nameof(RemoteConfigData.MissionPursuitSetupData)] = "MissionPursuitSetup",
        [nameof(RemoteConfigData.AncientAdventureSetup)] = "AncientAdventure",
    }.ToFrozenDictionary();

    /// <summary>
    /// Fields that start with "Runtime" and the two named ones get no key. The fields inside
    /// ChallengeModeHeartSetup stand in for the object itself, under their own names. Two fields
    /// with the same key would throw when the class is initialised.
    /// </summary>
    static readonly FrozenDictionary<string, FieldInfo> fieldsByKey = typeof(RemoteConfigData).GetFields(BindingFlags.Instance | BindingFlags.Public)
        .Where(static field => !field.Name.StartsWith("Runtime", StringComparison.Ordinal))
        .Where(static field => field.Name is not (nameof(RemoteConfigData.IsTutorialVariantAuthoritative) or nameof(RemoteConfigData.ChallengeModeHeartSetup)))
        .Concat(typeof(ChallengeModeHeartSetup).GetFields())
        .ToFrozenDictionary(static field => keysByField.GetValueOrDefault(field.Name, field.Name));

    /// <summary>The keys that fill a field of the record.</summary>
    public static IEnumerable<string> RecordKeys => fieldsByKey.Keys;

    /// <summary>
    /// Adds the keys that are read without a record field behind them, such as the balance lists,
    /// so TypeOf, Get and Set can't be called for everything listed here.
    /// </summary>
    public static IEnumerable<string> All =>
        [.. RecordKeys, AdSetConfigs, LevelUpPoints, OpenSlots, .. ElementBalances.All.Select(static balance => balance.RemoteKey)];

    public static Type TypeOf(string key) => fieldsByKey[key].FieldType;

    public static object? Get(RemoteConfigData record, string key) => fieldsByKey[key].GetValue(OwnerOf(record, key));

    /// <summary>
    /// The value must already fit the field's type, and the key must be one of RecordKeys;
    /// otherwise this throws, which the parser's Guard turns into a rejected key.
    /// </summary>
    public static void Set(RemoteConfigData record, string key, object? value) => fieldsByKey[key].SetValue(OwnerOf(record, key), value);

    /// <summary>The values an integer key may have. Prices and pack sizes are limited so that no cost is negative or overflows.</summary>
    public static (int Min, int Max) RangeOf(string key) => key switch
    {
        "BuyBoosterCount" or "BuyRentCount" or "BuyShuffleCount" => (1, MaxPackSize),
        "CalendarDailyLevelCount" => (1, MaxLevelsPerDay),
        "CModeHeartCount" or "CModeHeartRefillPeriod" or "CloudSaveEveryLevels" => (1, int.MaxValue),
        "DDAVersion" => (0, int.MaxValue),
        "BoostersStartAmount" or "RentBoosterStartAmount" or "CheckPointStartMoney" => (0, MaxPrice),
        "DDA5GlobalDifficulty" => (-1, 3),
        _ when key.Contains("Price", StringComparison.Ordinal) => (0, MaxPrice),
        _ => (int.MinValue, int.MaxValue),
    };

    /// <summary>
    /// Reflection needs an instance of the type that declares the field, so the record's nested
    /// setup must exist before a heart key is read or written.
    /// </summary>
    static object OwnerOf(RemoteConfigData record, string key) =>
        fieldsByKey[key].DeclaringType == typeof(ChallengeModeHeartSetup) ? record.ChallengeModeHeartSetup : record;
}
