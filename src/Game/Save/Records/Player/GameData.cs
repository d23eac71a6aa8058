/*
 * Gathers a player's whole saved state in one object. The parameterless constructor makes an empty
 * root, and the long one makes a new player with settings and player data. ClaimLists ties each
 * claim list to its validator, to the key that tells two claims apart and to an error text, so
 * shared code can go through all of them alike. The remaining methods keep pairs of fields in
 * step, fill in a missing name, or give access to internal fields.
 */
using LavaQuest;
using MissionCenter.Controllers;
using Quenmarsh.AncientAdventure;
using Quenmarsh.Calendar;
using Quenmarsh.Collection;
using Quenmarsh.SeasonPass;
using Races.RaceCommon.Scripts.Core;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The root of a player's save: everything the player has, apart from what features keep in files of their own.</summary>
public sealed class GameData : BaseData
{
    /// <summary>All claims, in the order in which they are checked. The claim guard and the clean-up of old receipts use these rows too.</summary>
    internal static readonly ClaimList[] ClaimLists =
    [
        ClaimList.Of(static save => save.RaceRewards, RaceRewardPersistence.Validate,
            static claim => (claim.RaceId, claim.TransactionId, claim.RewardIndex), "Invalid race reward record."),
        ClaimList.Of(static save => save.LegacyRaceRewards, LegacyRaceRewardReview.Validate,
            static review => (review.RaceId, review.TransactionId), "Duplicate legacy race support record."),
        ClaimList.Of(static save => save.DrillMilestoneClaims, DrillMilestoneClaimPersistence.Validate,
            static claim => (claim.CycleStartUtcTicks, claim.MilestoneTarget, claim.TargetOccurrence), "Duplicate Drill milestone currency receipt."),
        ClaimList.Of(static save => save.LavaQuestClaims, LavaQuestClaimPersistence.Validate, static claim => claim.Id, "Duplicate Lava Quest claim."),
        ClaimList.Of(static save => save.AncientAdventureClaims, AncientAdventureClaimPersistence.Validate,
            static claim => claim.Id, "Duplicate Ancient Adventure claim."),
        ClaimList.Of(static save => save.MissionChestClaims, MissionChestClaimPersistence.Validate,
            static claim => claim.DeliveryId, "Duplicate Mission chest receipt."),
        ClaimList.Of(static save => save.SeasonPassClaims, SeasonPassClaimPersistence.Validate,
            static claim => claim.DeliveryId, "Duplicate Season Pass claim."),
        ClaimList.Of(static save => save.CollectionClaims, CollectionClaimPersistence.Validate,
            static claim => claim.DeliveryId, "Duplicate CollectionClaims receipt."),
        ClaimList.Of(static save => save.CalendarClaims, CalendarClaimPersistence.Validate,
            static claim => claim.DeliveryId, "Duplicate CalendarClaims receipt."),
        ClaimList.Of(static save => save.DailyBonusClaims, DailyBonusClaimPersistence.Validate,
            static claim => claim.Id, "Duplicate DailyBonusClaims receipt."),
        ClaimList.Of(static save => save.EventClaims, EventClaim.Validate, static claim => claim.Id, "Duplicate event claim."),
    ];

    public long SaveRevision;
    public string? MigrationSourceFingerprint;
    public int LocalRecoveryTargetStage;
    public bool LocalRecoveryNeedsFeatureIsolation;

    /// <summary>Missing in an empty root only.</summary>
    public SettingsData Settings = null!;

    /// <inheritdoc cref="Settings"/>
    public PlayerData Player = null!;

    /// <summary>
    /// This and the other field initialisers run before either constructor body, so these objects
    /// already exist when CheckNewFields is called.
    /// </summary>
    public GameSettingsData GameSettingsData = new();
    public QualityData QualityData = new();
    public string ReleaseVersion = "";
    public DDASaveData DDAData = new();
    public List<IAPPlayerData> IAPPlayerDataList = [];
    public List<IAPPlayerDataWithDateTime> IAPPlayerWithDateTimeDataList = [];
    public RetentionOffersSaveData? RetentionOffers;
    public List<EventRewardReviewEvidence>? EventRewardReview;
    /// <summary>
    /// Purchases have no row in ClaimLists, so the checks that go through those rows don't cover
    /// them.
    /// </summary>
    public List<NativePurchaseRecord>? NativePurchases;
    /// <summary>
    /// From here to EventClaims, each list has a row in ClaimLists. A new claim list needs one too,
    /// or the check, the claim guard and the clean-up will pass it by. The lists can be null, which
    /// code that reads them must allow for.
    /// </summary>
    public List<RaceRewardRecord>? RaceRewards;
    public List<LegacyRaceRewardReview>? LegacyRaceRewards;
    /// <summary>
    /// Its row compares cycle start, milestone target and occurrence together, so the same target
    /// can appear twice in one cycle if the occurrence differs.
    /// </summary>
    public List<DrillMilestoneClaim>? DrillMilestoneClaims;
    public List<MissionChestClaim>? MissionChestClaims;
    public List<SeasonPassClaim>? SeasonPassClaims;
    public List<CollectionClaim>? CollectionClaims;
    public List<CalendarClaim>? CalendarClaims;
    public List<DailyBonusClaim>? DailyBonusClaims;
    public List<AncientAdventureClaim>? AncientAdventureClaims;
    public List<LavaQuestClaim>? LavaQuestClaims;
    public List<EventClaim>? EventClaims;
    /// <summary>
    /// Has no row in ClaimLists, unlike the claims above.
    /// </summary>
    public List<DueWin>? DueWins;

    /// <inheritdoc cref="Endless.UnseenClaims"/>
    public List<string>? UnseenClaims;

    public int LevelNumber = 1;
    public int TutorialStage;
    public int TutorialShownCount;
    /// <summary>
    /// Holds the same number as TutorialVariant. Change both through SetTutorialVariant;
    /// SynchronizeTutorialVariant repairs a save in which they differ.
    /// </summary>
    public int TutorialVersion;
    public int TutorialVariant;
    public bool TutorialDataMigratedFromPreferences;
    public int NewInGameElementTutorialsShown;
    /// <summary>
    /// The piggy bank fields are internal, so code in another assembly has to use the get and set
    /// methods at the end of the class.
    /// </summary>
    internal int PiggyBankPreviousMoneyAmount;
    internal int PiggyBankMoneyAmount;
    internal int PiggyBankBorrowedMoney;
    internal bool PiggyBankStarted;

    /// <summary>It has become full, and the player hasn't seen its panel since.</summary>
    public bool IsPiggyBankOfferDue;

    internal bool SpinStarted;
    public int HomePageEntryCount;
    public bool IsStartedWithHomePage;
    public bool IsStartedWithScaledHomePage;
    public bool MigratedToHomePageV1;
    public bool MigratedToHomePageScaledV1;
    public bool PendingHomePageMigrationIntroduction;
    public ScaledEconomyMigrationData? PendingScaledEconomyMigration;
    /// <summary>
    /// Null when no migration is pending. ControlMigrationData.Convert turns 1270 gold into 430: a
    /// tenth is 127, rounded to 130, plus the bonus of 300.
    /// </summary>
    public ControlMigrationData? PendingControlMigration;
    internal bool IsMigrateCompletedFromOldToNewControl;
    public string? UserUniqueIdentifier;
    public string UserName = "";
    /// <summary>
    /// -1 can't be an index, so a player without a choice differs from one who chose entry 0.
    /// </summary>
    public int AvatarIndex = -1;
    public string AvatarGender = "None";
    public int FrameIndex = -1;
    public int BadgeIndex = -1;
    public int NameStyleIndex;
    public int LavaQuestWinCount;
    public int ComboRushWinCount;
    public int HatRushWinCount;
    public int RaceWinCount;
    public int WinstreakWinCount;
    public int WinstreakMaxWinLifeTime;
    public int FirstTryWinsCount;
    public bool BorrowedHeart;
    public Dictionary<AudioEnum, int> preferedAudios = [];
    public bool HasPermanentNoAds;

    /// <summary>The account this save was last bound to.</summary>
    public string? OwnerId;

    /// <summary>The verified owner account; empty if the verification named none.</summary>
    public string? VerifiedOwnerId;

    /// <summary>An empty root: no player yet, only the values that fields begin with.</summary>
    public GameData()
    {
        CheckNewFields();
        // Set after CheckNewFields, so this value stands whatever that call leaves in the field.
        ReleaseVersion = "V1.1.0_31";
    }

    /// <summary>The save of a new player.</summary>
    public GameData(
        float freeCameraCameraMoveFactor,
        float freeCameraMoveFactor,
        Vector3 freeCameraPositionOffset,
        Vector3 freeCameraAngles,
        float freeCameraSpeed,
        Vector3 targetCameraPosOffset,
        Vector3 targetCameraLookOffset,
        float targetCameraFollowSpeed,
        float targeteCameraLookSpeed)
    {
        // A new player's piggy bank begins with this amount, while in an empty root the field
        // begins at 0.
        PiggyBankMoneyAmount = 210;
        // The arguments go by position, and many share a type. Two swapped floats or vectors would
        // still compile, so keep this order equal to that of the SettingsData constructor.
        Settings = new SettingsData(
            freeCameraCameraMoveFactor,
            freeCameraMoveFactor,
            freeCameraPositionOffset,
            freeCameraAngles,
            freeCameraSpeed,
            targetCameraPosOffset,
            targetCameraLookOffset,
            targetCameraFollowSpeed,
            targeteCameraLookSpeed);
        Player = new PlayerData();
        // Called once Settings and Player exist, so it works on a complete record.
        CheckNewFields();
    }

    /// <summary>Synchronises the two stored tutorial variants; the active one wins. True if one changed.</summary>
    public bool SynchronizeTutorialVariant()
    {
        // Nothing to do if both are equal, or if neither holds a variant: numbers below 1 count as
        // none, so 0 and -1 are left as they are.
        if (TutorialVariant == TutorialVersion || (TutorialVariant < 1 && TutorialVersion < 1))
            return false;

        // TutorialVariant is the active one and wins if it is set: 1 and 2 become 1 and 1. If it
        // is 0 and TutorialVersion is 2, both become 2.
        SetTutorialVariant(TutorialVariant < 1 ? TutorialVersion : TutorialVariant);
        return true;
    }

    /// <summary>
    /// Writes both fields at once, which keeps them equal; the value isn't checked.
    /// </summary>
    public void SetTutorialVariant(int value) => TutorialVariant = TutorialVersion = value;

    /// <summary>The player's name; generates a numbered one if there is none.</summary>
    public string GetUsername()
    {
        // A name of spaces alone counts as missing. The generated name is stored in the field, so
        // later calls return the same one instead of drawing a new number.
        if (string.IsNullOrWhiteSpace(UserName))
            UserName = Texts.Get("UserProfile_DefaultPlayerNameFormat", Chance.Range(1000, 9999));

        return UserName;
    }

    public int GetPiggyBankPreviousMoneyAmount() => PiggyBankPreviousMoneyAmount;
    public void SetPiggyBankPreviousMoneyAmount(int value) => PiggyBankPreviousMoneyAmount = value;
    public int GetPiggyBankMoneyAmount() => PiggyBankMoneyAmount;
    /// <summary>
    /// Stores the amount as given; any limit is up to the caller.
    /// </summary>
    public void SetPiggyBankMoneyAmount(int value) => PiggyBankMoneyAmount = value;
    public int GetPiggyBankBorrowedMoney() => PiggyBankBorrowedMoney;
    public void SetPiggyBankBorrowedMoney(int value) => PiggyBankBorrowedMoney = value;
    public bool GetPiggyBankStarted() => PiggyBankStarted;
    public void SetPiggyBankStarted(bool value) => PiggyBankStarted = value;
    public bool GetSpinStarted() => SpinStarted;
    public void SetSpinStarted(bool value) => SpinStarted = value;
    public bool GetIsMigrateCompletedFromOldToNewControl() => IsMigrateCompletedFromOldToNewControl;
    public void SetIsMigrateCompletedFromOldToNewControl(bool value) => IsMigrateCompletedFromOldToNewControl = value;
}
