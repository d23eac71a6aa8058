/*
 * Carries the configured values from the parser to the game as plain public fields, whose
 * initialisers are the built-in defaults. The parser fills one instance in two passes, and the
 * gate on the splash makes sure that a record exists before the game scene loads. Most fields
 * belong to a remote key, but the names can differ: the parser asks for HomePageActiveKey, while
 * the field is HomePageActive. Some fields are results worked out during a pass and have no key.
 * RemoteConfigParser.CreateBuiltInRecord gives a complete default record, because it also loads
 * tables and rewards that no initialiser here provides.
 */
using LiveOpCalendar;
using MissionCenter.Controllers;
using Quenmarsh.AncientAdventure;
using Quenmarsh.Collection;
using Quenmarsh.MergeCombo;
using Quenmarsh.RollingOffer;
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless.Ads;
using Quenmarsh.Vellacor.Endless.HatRush;
using Quenmarsh.Vellacor.Endless.LoginReward;
using Quenmarsh.Vellacor.Endless.Segmentation;
using Quenmarsh.Vellacor.Endless.WinStreak;
using Quenmarsh.Vellacor.Migration;
using Races.LegacyRace.Remote;
using Races.RaceEngineModule.Scripts.Data;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Every remotely configured value. A new record holds the built-in defaults.</summary>
public sealed class RemoteConfigData
{
    public const int DefaultCloudSaveEveryLevels = 3;
    /// <summary>
    /// Also the theme used when the preferences hold none.
    /// </summary>
    public const string DefaultActiveTheme = "normal";

    public string AbAndVariantName = "Default";
    public string ABName = "Default";
    public bool IsRewardedAdsActive = true;
    /// <summary>
    /// The parser asks for this as IsInterstitialAdsActive, so the field's name can't serve as the
    /// key.
    /// </summary>
    public bool IsInterstitialActive = true;
    public string ShopLandingAfterInter = "1/6/11/17/24";
    public bool ShopLandingAtNewSession = true;
    public SessionStartOfferPoolRemoteData SessionStartOfferPool = new();
    public bool RaceActive = true;
    public int RaceFirstStartTarget = 9;
    public int RaceNextStartMinuteCount = 30;
    public int RaceTimeMinuteCount = 30;
    public int RaceType = 1;
    /// <summary>
    /// The parser fills this object in place through SetRewardsFromJson, so it must not be null
    /// when a pass starts.
    /// </summary>
    public RaceRemoteRewards RaceRewards = new();

    public BigRaceSetup BigRaceSetup = new();
    public IslandRaceSetup IslandRaceSetup = new();
    public SpaceRaceSetup SpaceRaceSetup = new();

    public int TutorialVariant = 1;
    /// <summary>
    /// False on a new record, so the built-in variant 1 doesn't count as authoritative until a pass
    /// has read the key.
    /// </summary>
    public bool IsTutorialVariantAuthoritative;

    public int NMinus1VudoAddition = 2;
    public int NMinus2VudoAddition = 2;
    public int NMinus3VudoAddition;

    public int AutoActivateFreeSlots;
    public bool NoMoreMovePanel = true;
    public bool ChallengeModeActive;
    public LocalizationSetup LocalizationSetup = new();
    public bool PushNotificationActive = true;
    public int PushNotificationLevel = 2;
    public bool GDPRActive;
    public int AppOpenNewUserPeriod = 4;
    public float AppOpenTimePeriod = 90;
    /// <summary>
    /// The pass before the fetch leaves this and the next two fields alone. A fresh record
    /// therefore has accounts on and saving off until the fetch has been judged.
    /// </summary>
    public bool CloudAccountsEnabled = true;
    public bool CloudSaveEnabled;
    public int CloudSaveEveryLevels = DefaultCloudSaveEveryLevels;
    public int NoAdsOfferType = 1;
    /// <summary>
    /// Null during part of each pass in spite of its type, so don't read it from a record that is
    /// still being parsed.
    /// </summary>
    public AdsSetupRemote AdsSetupRemote = new();
    public BidTuningSetup BidTuningSetup = new();
    public int AdbreakReward = 10;
    /// <summary>
    /// Only a placeholder here: CreateBuiltInRecord replaces it with the default levels. A record
    /// made with new alone lacks them.
    /// </summary>
    public RemoteTables RemoteAllTables = new();
    public ChallengeModeHeartSetup ChallengeModeHeartSetup = new();
    public bool IsTimeFreezeBoosterActive;
    public bool CalendarActive = true;
    /// <summary>
    /// The parser asks for the key in this same spelling, so a change of one needs a change of the
    /// other.
    /// </summary>
    public int CalenderOfferVudoIndex = 7;
    public int CalendarOfferLevel = 12;
    public int CalendarDailyLevelCount = 1;
    public int HeartBuyPrice = 50;
    public bool HeaderActive = true;
    public bool IngameElementDeal = true;
    public bool NewInGameElementsActive;
    public InGameElementsSetup InGameElementsSetup = InGameElementsSetup.CreateDefault();
    public bool InGameBoostersActive = true;
    public int NMMPlayPriceEndless = 250;
    public int LevelUpRewardAmount = 10;

    /// <summary>
    /// Each of the five boosters from here on has a price and an activation stage. The built-in
    /// stages are spaced by two: shuffle 2, hammer 4, free move 6, reverse 8, undo 10. Renting has
    /// a price but no stage.
    /// </summary>
    public int InGameUndoPrice = 50;
    public int InGameUndoActivationStage = 10;

    public int InGameReversePrice = 80;
    public int InGameReverseActivationStage = 8;

    public int InGameFreeMovePrice = 110;
    public int InGameFreeMoveActivationStage = 6;

    public int InGameShufflePrice = 250;
    public int InGameShuffleActivationStage = 2;

    public int InGameHammerPrice = 90;
    public int InGameHammerActivationStage = 4;

    public int InGameRentPrice = 250;
    public int BuyBoosterCount = 3;

    public int BoostersStartAmount = 1;
    public int RentBoosterStartAmount = 1;

    public int CheckPointStartMoney = 300;
    public bool NMMRestartActive = true;
    /// <summary>
    /// A forced variant can replace this right after it is read; the parser's Diagnostics keep the
    /// value from before.
    /// </summary>
    public int CheckPointBucket = 7;
    public bool WinstreakSystemActive = true;
    public int WinStreakOfferLevelIndex = 22;
    /// <summary>
    /// 2880 minutes are 48 hours.
    /// </summary>
    public int WinStreakDurationInMinutes = 2880;
    /// <summary>
    /// The parser reads this before it applies the win-streak rewards.
    /// </summary>
    public int WinStreakCollectionRewardVersion;
    /// <summary>
    /// A new record starts from CreateDefault, but the default text that CreateDefaults gives for
    /// the rewards key comes from CreateAfterCollectionDefault. Check both when changing the
    /// default rewards.
    /// </summary>
    public WinStreakRewardsRemoteData WinStreakRewardsRemote = WinStreakRewardsRemoteData.CreateDefault();
    public bool DailyBonusActive = true;
    public DailyBonusRewardsRemoteData DailyBonusRewards = DailyBonusRewardsRemoteData.CreateDefault();
    /// <summary>
    /// Kept as JSON text, not as an object. The built-in text is compact and has the feature
    /// switched off.
    /// </summary>
    public string LoginRewardSetupJSON = LoginRewardRemoteSetup.CreateBuiltInDefaultJson(prettyPrint: false, isActive: false);
    public int CheckPointRewardMultiplier = 2;
    public bool HomePageActive = true;
    public int ComboRewards = 1;
    public LeaderboardSetup LeaderboardSetup = LeaderboardSetup.CreateLiveopsOptimizationSetup();
    public int ForceToMainMenuAfterCheckPoint = 8;
    public int ForceToMainMenuInEveryCheckPoint = 1;
    public bool IsTargetActive = true;
    public bool IsVudoTargetBarActive = true;
    public int LevelTargetDisplayMode;
    public bool PiggyBankActive;
    public int PiggyBankMoneyLimit = 1200;
    public int PiggyBankRewardAmount;
    public bool SpinActive;
    public int SpinOfferCheckPoint;
    public int RVCapLimitForSpin = 4;
    /// <summary>
    /// After a successful read the parser raises a difficulty multiplier of 0 or less to 1.
    /// </summary>
    public HatRushSetup HatRushSetup = new();
    /// <summary>
    /// CreateDefaults gives no text for this key, so this object is where its built-in values come
    /// from.
    /// </summary>
    public MergeComboRemoteSetup MergeComboRemoteSetup = MergeComboRemoteSetup.CreateDefault();

    public int BuyRentCount = 1;
    public int BuyShuffleCount = 1;

    public int StarterBundleType;
    public int NoAdsDiscountType;
    public int ShopBundleContentVariant;

    public int HotDealsType = 1;
    public int HotDealsOfferLevel = 26;

    public bool NMMBugFixesActive;
    public int CheckpointPassingBugFixType = 1;
    public int OverrideEconomy1 = 4;
    public bool PredictionAB;
    public CloudPredictionSettings PredictionSettings = CloudPredictionSettings.CreateDefault();

    /// <summary>
    /// This flag and the ten after it start false, which means no prediction rather than its
    /// opposite: on a new record IsLikelySpend7d and IsNotLikelySpend7d80p are both false.
    /// </summary>
    public bool IsLikelySpend7d;
    public bool IsLikelyFirstSpend7d;
    public bool IsNotLikelySpend7d80p;
    public bool IsNotLikelySpend7d60p;
    public bool IsLikelyChurn7d;
    public bool IsLikelyChurnPurchaser7d;
    public bool IsLikelyTopSpend28d95p;
    public bool IsLikelyTopSpend28d80p;
    public bool IsLikelySpend7d95p;
    public bool IsNotLikelySpend7d90p;
    public bool IsNotLikelySpend7d95p;

    /// <summary>
    /// The legacy capture uses this field's name as the key, through nameof. Renaming the field
    /// would make it look up another key.
    /// </summary>
    public int DDAVersion;
    public int DDA5GlobalDifficulty = 1;
    public DDARemoteSettingsData DDASettings = DDARemoteSettingsData.CreateDefault();
    /// <summary>
    /// RemoteConfigController.Load also takes the key from this field's name. The local pass puts
    /// the remembered theme here.
    /// </summary>
    public string ActiveTheme = DefaultActiveTheme;

    /// <summary>The theme of each month, from January on.</summary>
    public string SeasonalThemeJSON = """{"seasonalThemeTypes":["BASIC","BASIC","BASIC","BASIC","BASIC","BASIC","BASIC","BASIC","BASIC","HALLOWEEN","FALLFEAST","CHRISTMAS"]}""";

    /// <summary>
    /// Kept as JSON text, with a switch for each of three days, all on.
    /// </summary>
    public string DailyThemeJSON = """{"EarlyBirdBlackFriday":true,"BlackFriday":true,"CyberMonday":true}""";
    public bool IgnoreNMMRestrictions;
    public bool IncrementalPlayOn;
    public int NewbieBundleActivationLevel = 7;
    public int ProfileOfferLevel = 9;
    public LavaQuestRemote LavaQuestRemote = LavaQuestRemote.CreateDefault();
    public LiveOpsCalendarBasicDTO LiveOpsCalendarBasicRemote = LiveOpsCalendarBasicDTO.CreateRemoteConfigDefault();
    public CloudCampaignInfoList CampaignInfoList = new();
    public CampaignAdSetAssignmentSettings CampaignAdSetAssignmentSettings = CampaignAdSetAssignmentSettings.CreateDefault();

    /// <summary>
    /// Null on a new record. The profile builder supplies it during a pass, and the ads setup step
    /// then takes it as input.
    /// </summary>
    public RemoteAdSettingsProfileSO? RuntimeAdSettingsProfile;
    /// <summary>
    /// The parser compares this with "remote_authority" to find out whether a served list of ad
    /// sets was used, so that text must stay the same on both sides.
    /// </summary>
    public string? RuntimeAdSettingsProfileSource;
    public string? RuntimeAppliedAdSetKey;
    public string? RuntimeAppliedAdSetBaseKey;
    public bool RuntimeRVAttemptQA;

    public int Music = 1;
    public int Sound = 1;

    public SoundDatas SoundDatas = new();
    public string HomepageMeta = "Raccoon";
    public int VudoOfferType = 3;
    public DrillOfferSetup DrillOfferSetup = DrillOfferSetup.CreateLiveopsOptimizationSetup();

    /// <summary>
    /// This and the next field share a type but start from different defaults, so each needs its
    /// own object.
    /// </summary>
    public MissionEventSetupData MissionCenterSetupData = MissionEventSetupData.CreateRemoteConfigDefaultCenter();
    public MissionEventSetupData MissionPursuitSetupData = MissionEventSetupData.CreateRemoteConfigDefaultPursuit();

    public RollingOfferSetup RollingOfferSetup = RollingOfferSetup.CreateProjectDefaults();
    public SeasonPassSetup SeasonPassSetup = SeasonPassLiveopsOptimizationsBalance.CreateSetup();
    /// <summary>
    /// CreateBuiltInRecord loads the rewards into this object, and the parser completes them again
    /// after reading the key. The constructor call here sets only the switch and the unlock level.
    /// </summary>
    public CollectionSetup CollectionSetup = new(isActive: true, CollectionSetup.DefaultUnlockLevel);
    public AncientAdventureSetup AncientAdventureSetup = new();
    public LiveOpsStagedUnlockSetup LiveOpsStagedUnlockSetup = LiveOpsStagedUnlockSetup.CreateDefault();
    public SegmentedShopRemoteData SegmentedShop = new(isActive: true);
}
