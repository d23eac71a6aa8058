/*
 * Turns the challenge and gold rush records into JSON text and back, with one shared StrictJson
 * that knows the member names of each record and the message for each kind of error. Writing,
 * reading and copying all go through it, so they follow the same lists. Reading a gold rush of an
 * older version takes one more step, which fills in absent members on the parsed object so that
 * the strict reading can accept it. That step runs only if the caller asks for it and the type is
 * DrillOfferSaveData.
 */
using Newtonsoft.Json.Linq;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The strict form of the challenge levels and the gold rush.</summary>
public static class ChallengeDrillJson
{
    const int MaxTextLength = 2048;

    /// <summary>
    /// An older record must hold these itself. If they were filled in like the other members, a
    /// record that had lost its Progress would pass as one with progress 0, and the loss would go
    /// unnoticed.
    /// </summary>
    static readonly string[] legacyIdentity =
    [
        nameof(DrillOfferSaveData.HasUnlocked), nameof(DrillOfferSaveData.IsCycleActive), nameof(DrillOfferSaveData.PremiumUnlocked),
        nameof(DrillOfferSaveData.Progress), nameof(DrillOfferSaveData.ClaimedMilestonesMask), nameof(DrillOfferSaveData.CurrentTierIndex),
        nameof(DrillOfferSaveData.CycleStartUtcTicks), nameof(DrillOfferSaveData.CycleEndUtcTicks),
    ];

    /// <summary>
    /// Nested types such as ChallengeLevelInfo need an entry of their own, beside that of the
    /// record that holds them. The names are those of the fields, odd spellings included, so
    /// whoever adds or renames a field of these types has to change the list here too.
    /// </summary>
    static readonly StrictJson json = new(
        new()
        {
            Size = "Missing or oversized Challenge/Drill payload.",
            Trailing = "Trailing Challenge/Drill data.",
            Malformed = "Malformed Challenge/Drill data.",
            OutOfRange = "Challenge/Drill number is out of range.",
            Null = "Null Challenge/Drill value.",
            Text = "Invalid Challenge/Drill text.",
            Flag = "Challenge/Drill boolean expected.",
            Integer = "Challenge/Drill integer expected.",
            Enumeration = "Unknown Challenge/Drill enum.",
            List = "Invalid Challenge/Drill list.",
            Members = "Missing or unknown Challenge/Drill fields.",
            MissingMember = "Missing field: ",
            UnknownType = "Unknown Challenge/Drill type.",
            TooLong = "Challenge/Drill payload is too large.",
            ContractChanged = "Challenge/Drill contract changed: ",
        },
        MaxTextLength,
        [
            StrictRecord.Of<ChallengeSnapshot>("Version OwnerUserId GenerationId CatalogHash PurchasePayloadSha256 LevelIds Data"),
            StrictRecord.Of<DrillSnapshot>("Version OwnerUserId GenerationId Source ChallengePayloadSha256 PurchasePayloadSha256 Data Claims"),
            StrictRecord.Of<ChallengeGameData>(
                """
                ChallangeLevelData ChallengeLevelCompleteCount ChallengeLevelGiftCount FreeMoveUnLocked ReverseUnLocked
                FailCountAfterCBundleOffer CBundleOfferCount
                """),
            StrictRecord.Of<ChallengeLevelData>("LevelDatas"),
            StrictRecord.Of<ChallengeLevelInfo>("UnlockLevel PlayedCount CompleteHardLevelToUnlock IsCompleted levelHardness levelProgressEnum"),
            StrictRecord.Of<DrillMilestoneClaim>("CycleStartUtcTicks MilestoneTarget TargetOccurrence RewardAmount"),
            StrictRecord.Of<DrillOfferSaveData>(
                """
                HasUnlocked IsCycleActive PremiumUnlocked PendingExpiredClaimRecovery HasShownCycleOffer WasPurchasedInCycle
                HasPendingMilestoneNotification ReengagementEligible PendingNmmPurchaseContext LastChanceWindowActive LastChancePopupPending
                PendingLastChanceStartOnMainMenu PendingFirstWinAutoOpen PendingMilestoneForceAutoOpen PendingPremiumUnlockAutoOpen
                HomePageEntryDismissedForCycle PendingInitialUnlockProgress Progress LastSeenProgress ClaimedMilestonesMask
                MilestoneClaimCycleStartUtcTicks PendingMilestoneClaim CurrentTierIndex OfferSequenceCounter ActiveOfferId LastTriggerSource
                ActiveTierSegmentName ActiveTierDiscountPct ActiveTierMilestoneTargets ActiveTierMilestoneRewards TierModelVersion
                NmmEncounterCount ConsecutiveCyclesWithoutPurchase PendingPurchaseRewardAmount PendingLevelCompleteFromProgress
                PendingLevelCompleteToProgress PendingLevelCompleteClaimedMask PendingLevelCompleteRewardAmount CycleStartUtcTicks
                CycleEndUtcTicks ReengagementUtcTicks LastChanceWindowEndUtcTicks HolidayPauseStartUtcTicks
                """),
        ]);

    /// <exception cref="InvalidDataException">The text is too long, or the record isn't one of these.</exception>
    public static string Serialize(object value) => json.Write(value);

    /// <param name="legacyDrill">Accepts a gold rush of an older version, which lacks some members.</param>
    /// <exception cref="InvalidDataException">The text isn't exactly such a record.</exception>
    public static T Read<T>(string? text, bool legacyDrill = false) where T : class =>
        legacyDrill && typeof(T) == typeof(DrillOfferSaveData) ? json.Read<T>(text, CompleteLegacyDrill) : json.Read<T>(text);

    /// <summary>A deep copy of the stored members.</summary>
    public static T Copy<T>(T value) where T : class => json.Copy(value);

    /// <summary>
    /// Changes the parsed object in place. The identity is checked before anything is added, since
    /// afterwards an absent member would look like a stored one. The error names the first absent
    /// member in the order of the array: without Progress and CycleEndUtcTicks, it names Progress.
    /// </summary>
    static void CompleteLegacyDrill(JObject drill)
    {
        if (Array.Find(legacyIdentity, name => !drill.ContainsKey(name)) is { } missing)
            throw new InvalidDataException("Missing legacy Drill identity: " + missing);

        foreach (var field in json.FieldsOf(typeof(DrillOfferSaveData)))
        {
            // A key that is there keeps its value, even an explicit null. The filler has to suit
            // the type of the field, because the strict reading tells booleans from integers: a
            // bool gets false, other value types get 0, and reference types get null.
            if (!drill.ContainsKey(field.Name))
                drill.Add(field.Name, field.FieldType == typeof(bool) ? false : field.FieldType.IsValueType ? 0 : JValue.CreateNull());
        }
    }
}
