/*
 * Keeps state in public static fields that other classes read and assign directly, without locks,
 * change events or a common reset. The save, the configuration and the level are declared non-null
 * but start as null, so the compiler doesn't warn of an early read, and code that can run before
 * loading must check them itself. A field keeps its value until something assigns it, across level
 * changes too, so a new switch needs its own place where it is cleared.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Process-wide state: the save, the current level, the active configuration and some switches.</summary>
public static class GlobalVariables
{
    /// <summary>Null until the save is loaded.</summary>
    public static GameData GameData = null!;

    /// <inheritdoc cref="GameData"/>
    public static ChallengeGameData ChallengeGameData = null!;

    /// <summary>Null until the splash screen shows.</summary>
    public static RemoteConfigData RemoteConfigRecord = null!;

    /// <summary>How the configuration was fetched, for the difficulty migration report.</summary>
    public static DDAStartupMigrationDiagnostics? DDAStartupMigrationDiagnostics;

    public static bool IsTutorialVariant2;

    /// <summary>The slot whose front coins are lifted.</summary>
    public static SlotBase? HoldedSlotBase;

    /// <summary>
    /// Nothing here keeps this, IsFreeMoveActive and IsReverseActive from being true together; they
    /// are independent flags.
    /// </summary>
    public static bool IsHammerActive;
    public static bool IsFreeMoveActive;
    /// <summary>
    /// Starts at 0, so the number alone doesn't tell whether a coin is held, whereas HoldedSlotBase
    /// starts as null.
    /// </summary>
    public static int HoldedVudoIndex;
    public static int HoldedVudoOrder;
    public static VudoUsageType HoldedVudoUsageType;
    public static string? HoldedVudoGuiId;
    public static bool IsReverseActive;
    public static float RentSlotCloseTimerInitialValue = 60;
    public static float TargetUIImageMovementDuration = 0.25f;
    public static float VudoMovementTimeWithoutTransition = 0.35f;
    public static float VudoTransitionHeight = 1f;
    public static VudoTransitionSpeedType VudoTransitionSpeed;
    public static int VudoTransitionDelay = 1;
    public static float EarningMoneyMultiplierValue = 1f;
    public static int InitialMeshMergeCounterValue = 3;

    /// <summary>The level in play; null until there is one.</summary>
    public static LevelValuesVirtual CurrentLevelData = null!;

    public static bool IsRestarted;
    public static RestartLocation RestartLocation;
    public static string? CloudInstallationToken;
    public static bool IsGDPRPopupOpen;
    public static string? PushMessagingToken;
    public static bool PushNotificationPermissionAsked;
    public static bool PushNotificationPermissionDeniedInSessionForHeart;
    public const string PushNotificationAskCountKey = "PushNotificationAskCount";
    public static float LastLoadingBarFillAmount;
    public static bool AlwaysActiveBombCoins = true;
    public static bool IsAllAdsInitialized;
    public static bool CloudServicesInitialized;
    /// <summary>
    /// Starts at 0 with each launch; nothing here carries it over to the next one.
    /// </summary>
    public static int SessionRVCount;
    public static int SessionInterCount;
    public static string? AttributionId;
    public static float CheckPointOpenDelay = 1f;
    public static float IGEFillBarDuration = 1f;
    /// <summary>
    /// These percentages are whole numbers. Divide by 100f for a fraction, as integer division
    /// turns 50 and 25 into 0.
    /// </summary>
    public static int ShuffleBoosterMergeableSlotPercent = 100;
    public static int PlayOnMergeableSlotPercent = 50;
    public static int ReviveMergeableSlotPercent = 25;
    public static int SpawnedIngameElementCount;

    /// <summary>
    /// False at each launch, although Android keeps a channel once it is created, so false doesn't
    /// prove that the device has none.
    /// </summary>
    public static bool HeartNotificationAndroidChannelExists;
    public static bool DailyBonusNotificationAndroidChannelExists;

    public static bool HeartPushNotificationAskedInSession;
    public static int ReachedCheckPointCountInLevel;
    /// <summary>
    /// Starts at -1, unlike the other int fields without a value of their own, so comparing with 0
    /// doesn't show whether it was set.
    /// </summary>
    public static int CustomLoadLevel = -1;
    public static int HatRushInitialOrder = 50;
    public static bool IsAdMediationInitialized = true;
    public static float CheckPointBarFillDuration = 0.5f;
    public static bool CanOfferShop = true;
    public static bool IsSupportDeskActive;
    public static bool AncientAdventureFailPendingOnRestart;
    public static bool IsIAPRewardVisualPending;
    public const string QuitFromInGameKey = "QuitFromInGame";
    public static bool DebugForceNoAdsDisabled;
    public static int StartingLevelFromSettingsPanel;

    /// <summary>Which service the splash screen stopped waiting for.</summary>
    public static SecenePassingWaitingReason WaitingReason;
}

public enum VudoTransitionSpeedType { Normal, Slow }

/// <summary>
/// None has to stay first: the RestartLocation field has no initial value and so starts with the
/// member that equals 0.
/// </summary>
public enum RestartLocation { None, NoMoreMoves, Settings, MainScreen, LevelQuit, GameQuit, ReturnHomePage }

/// <summary>
/// NONE equals 0 and is therefore what WaitingReason holds until something is assigned.
/// </summary>
public enum SecenePassingWaitingReason : byte { NONE, FIRE_BASE, TELEMETRY }
