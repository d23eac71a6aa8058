/*
 * Defines which fields of the album, claims and rolling offer are stored, and turns them into text
 * and back through one shared StrictJson. Serialize, Read and Copy all go by the same list of
 * records, so a field missing from that list isn't carried by any of them. CopyRolling takes its
 * fields from the list too, which keeps an import in step with the stored form. Only Read for a
 * bare CollectionSaveData fills in a missing list of deliveries; an album nested in a
 * CollectionSnapshot is read without that help.
 */
using Newtonsoft.Json.Linq;
using Quenmarsh.Collection;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The strict form of the card collection and the rolling offer, on the device and in a snapshot.</summary>
public static class CollectionSnapshotJson
{
    /// <summary>
    /// CollectionSnapshotValidation sets the same limit for delivery ids. If only one of the two is
    /// raised, the lower one still decides.
    /// </summary>
    const int MaxTextLength = 1024;

    /// <summary>
    /// PlayerData is listed with its rolling offer fields only, so the rest of the player neither
    /// enters a snapshot nor is overwritten by CopyRolling. A new field of the offer has to be
    /// added here to be captured and restored.
    /// </summary>
    static readonly StrictJson json = new(
        new()
        {
            Size = "Missing or oversized Collection payload.",
            Trailing = "Trailing Collection payload.",
            Malformed = "Malformed Collection payload.",
            OutOfRange = "Collection number is out of range.",
            Null = "Null Collection value.",
            Text = "Invalid Collection text.",
            Flag = "Collection boolean expected.",
            Integer = "Collection integer expected.",
            Enumeration = "Unknown Collection enum.",
            List = "Invalid Collection list.",
            Members = "Missing or unknown Collection fields.",
            MissingMember = "Missing Collection field: ",
            UnknownType = "Unknown Collection snapshot type.",
            TooLong = "Collection snapshot is too large.",
            ContractChanged = "Collection contract changed: ",
        },
        MaxTextLength,
        [
            StrictRecord.Of<CollectionSnapshot>("Version OwnerUserId GenerationId Data Claims"),
            StrictRecord.Of<RollingSnapshot>("Version OwnerUserId GenerationId CollectionPayloadSha256 PurchasePayloadSha256 Player"),
            StrictRecord.Of<CollectionSaveData>(
                """
                persistedPackDeliveryIds processedRacePackDeliveryIds activeSeasonID activeCycleStartUnix currentLoopIndex ownedCardIDs
                unseenCardIDs seenSpecialVudoIDs starBalance claimedSetRewardIDs packsOpenedWithoutNewCard grandPrizeClaimed IsOfferShown
                IsTutorialShown totalDuplicateCardsInCurrentCycle userHistoricalCollectionID activeCycleEndUnix?
                """,
                """{"processedRacePackDeliveryIds":[]}"""),
            StrictRecord.Of<CollectionClaim>(
                """
                CycleId SetId BadgeId HistoricalCollectionId ThemeId LoopIndex DuplicateCards SetNumber CardIds Rewards Packs MissionEventId
                GoldTargets HeartEndTicks HeartCountTarget Applied Completed
                """),
            StrictRecord.Of<CollectionReward>("itemName amount scaledAmount"),
            StrictRecord.Of<RollingOfferPendingPack>("DeliveryId ItemName"),
            StrictRecord.Of<PlayerData>(
                """
                RollingOfferPendingPacks RollingOfferCurrentStep RollingOfferPremiumUnlocked RollingOfferEventPeriodIndex
                RollingOfferUnlockPanelShown RollingOfferLockedPeriodIndex RollingOfferLockedPeriodStartUtcTicks
                RollingOfferLockedPeriodEndUtcTicks RollingOfferLayoutSequenceAnchorPeriodIndex RollingOfferLockedLayoutType
                RollingOfferHighSegmentUnlocked RollingOfferLockedSegmentType RollingOfferCurrentPeriodHadPurchase
                RollingOfferHighSegmentNoPurchaseCycleCount RollingOfferLastShownActivationStartUtcTicks
                RollingOfferLastShownActivationEndUtcTicks
                """),
        ]);

    /// <exception cref="InvalidDataException">The text is too long, or the record isn't one of these.</exception>
    public static string Serialize(object value) => json.Write(value);

    /// <summary>An album as the device stores it may lack the deliveries of an older version.</summary>
    /// <exception cref="InvalidDataException">The text isn't exactly such a record.</exception>
    public static T Read<T>(string? text) where T : class =>
        typeof(T) == typeof(CollectionSaveData) ? json.Read<T>(text, AddPackDeliveries) : json.Read<T>(text);

    /// <summary>A deep copy of the stored members.</summary>
    public static T Copy<T>(T value) where T : class => json.Copy(value);

    /// <summary>Copies the members of the rolling offer. The list of packs is shared.</summary>
    public static void CopyRolling(PlayerData source, PlayerData target)
    {
        // Assigns field by field and leaves the target's other fields alone. A null in the source
        // overwrites the target's value, and a list is passed on by reference, so the source
        // shouldn't be used further once its list has been handed over.
        foreach (var field in json.FieldsOf(typeof(PlayerData)))
            field.SetValue(target, field.GetValue(source));
    }

    /// <summary>
    /// Adds an empty list only where the key is absent. A key that is present keeps its value, even
    /// a null, which is then left to the strict reader.
    /// </summary>
    static void AddPackDeliveries(JObject album) => album.TryAdd(nameof(CollectionSaveData.persistedPackDeliveryIds), new JArray());
}
