/*
 * Turns the text a configuration service holds for its keys into typed values of one record, then
 * applies what follows from them: feature setups, balances, ad targeting, the test variant and
 * level tables. A caller hands the service the texts from CreateDefaults, then runs
 * SetRemoteConfigData twice on the same parser, with true before the fetch and false after it.
 * Both passes write into the same Record, so the second overwrites the first in place. The steps
 * of a pass have a fixed order, because later ones use fields that earlier ones filled.
 */
using System.Globalization;
using Quenmarsh.Collection;
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless.Ads;
using Quenmarsh.Vellacor.Endless.Segmentation;
using Quenmarsh.Vellacor.Endless.WinStreak;
using Quenmarsh.Vellacor.Migration;
using static Quenmarsh.Vellacor.Endless.CloudRemoteController;
using Color = Quenmarsh.Vellacor.Endless.CustomLogger.Color;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Reads every remote key, in a fixed order, into one record. A value that can't be used is logged and its key gets the
/// built-in default. The constructor touches no game state, so it can run on a worker thread.
/// </summary>
/// <param name="forcedVersion">The test variant written over the parsed values; null forces nothing.</param>
public sealed partial class RemoteConfigParser(IRemoteConfigService service, ForcedVersion? forcedVersion = null)
{
    const string LocalRemoteAdSetKey = "mid_ads";

    /// <summary>
    /// Kept apart from Record, which the passes change. The functions from CreateDefaults run on
    /// demand, perhaps after a pass, and must still give the built-in values then.
    /// </summary>
    readonly RemoteConfigData builtIn = CreateBuiltInRecord();
    readonly RemoteAdSettingsProfileSO localAdProfile = RemoteAdSettingsProfileSO.LoadLocal();
    /// <summary>
    /// Set at the start of each pass and read by its steps, so one parser can't run two passes at
    /// the same time.
    /// </summary>
    bool isLocalPass;

    /// <summary>
    /// SetRemoteConfigData returns this same object each time. Whoever keeps the result of the
    /// first pass sees its values change during the second.
    /// </summary>
    public RemoteConfigData Record { get; } = CreateBuiltInRecord();

    public DDAStartupMigrationDiagnostics Diagnostics { get; } = new();

    /// <summary>
    /// Field initialisers alone don't make a complete record: the level tables and the collection
    /// rewards are loaded here.
    /// </summary>
    public static RemoteConfigData CreateBuiltInRecord()
    {
        var record = new RemoteConfigData { RemoteAllTables = LoadDefaultLevels.Load() };
        LoadCollectionRewardData.Load(record.CollectionSetup);
        return record;
    }

    /// <summary>The default text of every key but the combo rush's, each produced on demand.</summary>
    public Dictionary<string, Func<string>> CreateDefaults()
    {
        var defaults = RemoteConfigKeys.RecordKeys.ToDictionary(static key => key, key => (Func<string>)(() => BuiltInText(key)));
        defaults.Remove(RemoteConfigKeys.MergeCombo);
        // From here on, keys get a default that isn't the text of the built-in record. The sources
        // are the local ad profile, the win-streak rewards and the balances, read when the text is
        // asked for.
        defaults[RemoteConfigKeys.AdSetConfigs] = () => localAdProfile.GetAllSetConfigsJson();
        defaults[RemoteConfigKeys.WinStreakRewards] = static () => WinStreakRewardsRemoteData.CreateAfterCollectionDefault().ToJson();
        defaults[RemoteConfigKeys.LevelUpPoints] = static () => Json.Write(BalancesController.Instance.levelUpActivationSCO_Element_SawHard);
        defaults[RemoteConfigKeys.OpenSlots] = static () => Json.Write(BalancesController.Instance.openSlotBalance_Element_SawHard);
        foreach (var balance in ElementBalances.All)
            defaults[balance.RemoteKey] = balance.GetRemoteDefault;
        return defaults;
    }

    /// <param name="isLocalValuesUsed">True for the pass before the fetch.</param>
    public RemoteConfigData SetRemoteConfigData(bool isLocalValuesUsed)
    {
        isLocalPass = isLocalValuesUsed;
        Write($"SetRemoteConfigData basladi | durum=devam | isLocalValuesUsed={isLocalPass} | threadId={Environment.CurrentManagedThreadId}"
            + " | sonraki_adim=remote_values_okunacak", Color.Cyan);
        if (isLocalPass)
        {
            CaptureLegacyDifficultySource();
            // The remembered theme, or "normal" when none is stored. Only the local pass does
            // this, so the pass after the fetch doesn't put the old theme back.
            Record.ActiveTheme = Preferences.GetText(CachedActiveThemeKey, RemoteConfigData.DefaultActiveTheme);
        }

        // Must follow the legacy capture, which needs the difficulty value from before activation.
        // The task isn't awaited, so the reads below start at once.
        _ = service.ActivateAsync();
        ReadAdsAndRaces();
        ReadLevelRules();
        ReadEvents();
        ReadDifficultyAndOffers();
        ApplyFeatureSetups();
        ApplyBalances();
        ApplyAdTargeting();
        // Comes after the reads, so that a forced value wins over a served one.
        ApplyForcedVariant();
        // ReadEvents already did this with the values as read. This second run works from the
        // record as the forced variant left it.
        ApplyWinStreakRewardsRemote();
        VersionController.Instance?.InitVersion();
        ApplyLevelTables();

        if (!isLocalPass)
            LogUnknownKeys();
        // Raised last, when the steps above have filled the record. Listeners tell the two passes
        // apart by the argument; without a manager the event is dropped.
        SplashSceneEventManager.Instance?.Raise(new SetRemoteConfigDataEventParameters(isLocalPass), SplashSceneEventTypes.SetRemoteConfigData);
        return Record;
    }

    void CaptureLegacyDifficultySource()
    {
        if (VersionController.Instance is not { } versions)
            return;

        try
        {
            // Looked up here and not inside the lambda, so the lookup happens before
            // ActivateAsync, however late the store asks for the parsed number. An exception
            // thrown in this block is logged and the pass goes on.
            var value = service.GetValue(nameof(Record.DDAVersion));
            LegacyDDASourceStore.CaptureBeforeActivation(
                () => (ConfigValue.ParseLong(value.Text), value.Source), versions.GetRawVersionKeyState(), Runtime.Current.Host.Device.Version);
        }
        catch (Exception error)
        {
            CustomLogger.Log($"Legacy DDA source capture basarisiz; Cloud startup fail-open devam ediyor. Hata={error.Message}", Color.Red, CustomLogger.LogTyle.DDA_Tech);
        }
    }

    void ReadAdsAndRaces()
    {
        // Drops the setup of the built-in record or of the last pass, so that it can't be taken
        // for this pass's. Steps before the ads setup is applied may find null.
        Record.AdsSetupRemote = null!;
        // Read ahead of the others because the profile builder takes it as an argument. Read
        // later, the first pass would build with the built-in 2 whatever was configured.
        ReadValues("CheckPointRewardMultiplier");
        RemoteAdSettingsRuntimeProfileBuilder.BuildInto(
            Record, localAdProfile, TextOf(RemoteConfigKeys.AdSetConfigs), CampaignRulePresets.CurrentRuleSetMode, Record.CheckPointRewardMultiplier);
        // The builder reports its outcome through the source field. A served list that didn't
        // become "remote_authority" was not used, which would otherwise go unnoticed.
        if (IsServed(RemoteConfigKeys.AdSetConfigs) && Record.RuntimeAdSettingsProfileSource != "remote_authority")
            ServedJson.LogRejected(RemoteConfigKeys.AdSetConfigs, "it is not a valid list of ad sets");

        ReadValues("AbAndVariantName", "ABName", "IsInterstitialAdsActive", "IsRewardedAdsActive", "ShopLandingAtNewSession", "ShopLandingAfterInter");
        // Null entries of lists are dropped here instead of refusing the whole value, so the
        // entries behind them move up.
        Read("RaceRewards", text => Record.RaceRewards.SetRewardsFromJson(Normalize("RaceRewards", text, skipNullEntries: true)));
        ReadValues("RaceActive", "RaceFirstStartTarget", "RaceNextStartMinuteCount", "RaceTimeMinuteCount", "RaceType");
        ReadRaceSetups();

        // Keeps whether the read succeeded, not the variant itself, and is set anew in each pass.
        Record.IsTutorialVariantAuthoritative = ReadValue("TutorialVariant");
        ReadValues(
            "NMinus1VudoAddition", "NMinus2VudoAddition", "NMinus3VudoAddition", "NoMoreMovePanel", "AutoActivateFreeSlots", "ChallengeModeActive",
            "CModeHeartCount", "CModeHeartRefillPeriod", "GDPRActive", "PushNotificationActive", "PushNotificationLevel",
            "AppOpenNewUserPeriod", "AppOpenTimePeriod");
        // Must follow BuildInto, since it takes the profile which that call left in the record.
        AdsSetupFallbackService.ApplyAdsSetupFromRemoteOrFallback(Record, Record.RuntimeAdSettingsProfile, TextOf(RemoteConfigKeys.AdsSetup));
        ReadValues("BidTuningSetup");
        ReadLocalizationSetup();
        LogTestGroup();
    }

    void LogTestGroup()
    {
        var rest = $"isLocalValuesUsed={isLocalPass} | sonraki_adim=diger_remote_alanlari_oku";
        Write($"ABName okundu | durum=devam | ABName={Record.ABName} | {rest}", Color.Cyan);
        Write($"AbAndVariantName okundu | durum=devam | AbAndVariantName={Record.AbAndVariantName} | {rest}", Color.Cyan);
        CloudCustomSignalsSetup.LogInGameTestResult(Record.ABName, Record.AbAndVariantName, isLocalPass);
    }

    void ReadLevelRules()
    {
        ReadValues("IsTimeFreezeBoosterActive", "CalendarActive", "CalendarDailyLevelCount", "CalenderOfferVudoIndex", "CalendarOfferLevel");

        // A remembered value must not switch the cloud on before the fetch has been judged.
        if (!isLocalPass)
            ReadValues("CloudAccountsEnabled", "CloudSaveEnabled", "CloudSaveEveryLevels");

        ReadValues("NoAdsOfferType", "WinStreakOfferLevelIndex", "HeartBuyPrice", "AdbreakReward", "HeaderActive", "IngameElementDeal", "NewInGameElementsActive");
        ReadElementsSetup();
        ReadValues(
            "InGameBoostersActive", "NMMPlayPriceEndless", "LevelUpRewardAmount", "InGameUndoPrice", "InGameUndoActivationStage",
            "InGameReversePrice", "InGameReverseActivationStage", "InGameFreeMovePrice", "InGameFreeMoveActivationStage",
            "InGameShufflePrice", "InGameShuffleActivationStage", "InGameHammerPrice", "InGameHammerActivationStage", "InGameRentPrice",
            "BuyBoosterCount", "BoostersStartAmount", "RentBoosterStartAmount", "CheckPointStartMoney");

        (Diagnostics.RawCheckPointBucket, Diagnostics.CheckPointBucketValueSource) = ReadWithSource("CheckPointBucket");
        // The diagnostics above keep the bucket as it was read. Forcing it already here lets the
        // steps that run before ApplyForcedVariant, such as ApplyBalances, find the forced bucket.
        if (forcedVersion is { } version)
            CloudForceVariables.ForceCheckpointBucket(Record, version);
        ReadValues("NMMRestartActive");
    }

    void ReadEvents()
    {
        ReadValues("WinstreakSystemActive", "WinStreakDurationInMinutes", "WinStreakCollectionRewardVersion");
        // Needs the collection reward version read just above.
        ApplyWinStreakRewardsRemote();
        ReadValues(
            "DailyBonusActive", "DailyBonusRewards", "LoginRewardSetup", "HomePageActiveKey", "ComboRewards",
            "ForceToMainMenuAfterCheckPoint", "ForceToMainMenuInEveryCheckPoint", "IsTargetActive", "IsVudoTargetBarActive", "LevelTargetDisplayMode",
            "PiggyBankActive", "PiggyBankMoneyLimit", "PiggyBankRewardAmount", "SpinActive", "SpinOfferCheckPoint", "RVCapLimitForSpin");

        // A multiplier of 0 or -2 becomes 1. The check runs only when the read succeeded.
        if (ReadValue("HatRushSetup") && Record.HatRushSetup.HatRushDifficultyMultiplier <= 0)
            Record.HatRushSetup.HatRushDifficultyMultiplier = 1;
        // Only an exact 0 becomes 1 here; other values stay as they are.
        if (ReadValue(RemoteConfigKeys.MergeCombo) && Record.MergeComboRemoteSetup.PointMultiplier == 0)
            Record.MergeComboRemoteSetup.PointMultiplier = 1;
    }

    void ReadDifficultyAndOffers()
    {
        ReadValues(
            "BuyRentCount", "BuyShuffleCount", "StarterBundleType", "NoAdsDiscountType", "ShopBundleContentVariant", "HotDealsType", "HotDealsOfferLevel",
            "NMMBugFixesActive", "CheckpointPassingBugFixType", "OverrideEconomy1", "PredictionAB");
        ReadDifficulty();
        ReadValues(
            "IgnoreNMMRestrictions", "IncrementalPlayOn", "Music", "Sound", "SoundMusicVolume", "NewbieBundleActivationLevel", "ProfileOfferLevel",
            "HomepageMeta", "VudoOfferType", "SeasonalTheme", "DailyTheme");
        ReadLeaderboardSetup();
        ReadDrillOfferSetup();
        ReadValues("MissionCenterSetup", "MissionPursuitSetup");
        ReadRollingOfferSetup();
        ReadSetup<SeasonPassSetup>("SeasonPassSetup", skipNullEntries: true);
        ReadValues("CollectionSetup", "LiveOpsStagedUnlockSetup", "SegmentedShop", "SessionStartOfferPool");
        // Reading the key may have changed the setup that CreateBuiltInRecord filled with rewards,
        // so they are completed after it.
        LoadCollectionRewardData.Complete(Record.CollectionSetup);
    }

    void ApplyForcedVariant()
    {
        if (forcedVersion is { } version)
            CloudForceVariables.ForceVariables(Record, version);
    }

    /// <summary>
    /// An unknown key is only logged, once per call because Except drops repeats. The local pass
    /// skips this.
    /// </summary>
    void LogUnknownKeys()
    {
        foreach (var key in service.ServedKeys.Except(RemoteConfigKeys.All))
            ServedJson.LogRejected(key, "there is no such key");
    }

    /// <summary>
    /// Scalars use the invariant culture, so 0.5 is written "0.5" on a machine that would show
    /// "0,5", and true becomes "True". Other values are written as JSON.
    /// </summary>
    string BuiltInText(string key) => RemoteConfigKeys.Get(builtIn, key) switch
    {
        string text => text,
        IConvertible scalar => scalar.ToString(CultureInfo.InvariantCulture),
        var setup => Json.Write(setup),
    };
}
