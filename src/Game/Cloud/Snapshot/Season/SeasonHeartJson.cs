/*
 * Writes, reads and copies the season and heart records through one StrictJson, which knows only
 * the types and members listed here. A season save from before the UTC times takes a detour: Read
 * adds the absent members to the parsed object, so that the strict check accepts it, and then
 * normalizes its layout. Everything else must match its list as it stands. Whoever adds, renames
 * or removes a stored member must change its list as well, and texts stored earlier then no longer
 * fit unless they are adapted in the same way.
 */
using Newtonsoft.Json.Linq;
using Quenmarsh.SeasonPass;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The strict form of the season pass and the hearts, on the device and in a snapshot.</summary>
public static class SeasonHeartJson
{
    /// <summary>
    /// The limit for ordinary texts. Members that hold whole JSON documents, such as the heart
    /// receipts, get StrictJson.MaxLength in their records instead.
    /// </summary>
    const int MaxTextLength = 2048;

    /// <summary>
    /// The members that came together with the UTC times. AddUtcBounds takes any one of them as a
    /// sign that the record already has them.
    /// </summary>
    static readonly string[] utcBounds = [nameof(SeasonPassSaveData.UtcBoundsCycleId), nameof(SeasonPassSaveData.EventStartUtcTicks), nameof(SeasonPassSaveData.EventEndUtcTicks)];

    /// <summary>
    /// These lists are the stored contract. A nested type needs an entry of its own, as
    /// HeartSnapshotData, HeartUtcState and FrozenHeartTimer have besides HeartsSnapshot. The
    /// records that hold the payload hashes must list them too, or the link between sections would
    /// not be stored.
    /// </summary>
    static readonly StrictJson json = new(
        new()
        {
            Size = "Missing or oversized Season/heart payload.",
            Trailing = "Trailing Season/heart data.",
            Malformed = "Malformed Season/heart data.",
            OutOfRange = "Season/heart number is out of range.",
            Null = "Null Season/heart value.",
            Text = "Invalid Season/heart text.",
            Flag = "Season/heart boolean expected.",
            Integer = "Season/heart integer expected.",
            Enumeration = "Unknown Season/heart enum.",
            Number = "Finite heart duration expected.",
            InfiniteNumber = "Finite heart duration expected.",
            List = "Invalid Season/heart list.",
            Members = "Missing or unknown Season/heart fields.",
            MissingMember = "Missing field: ",
            UnknownType = "Unknown Season/heart type.",
            TooLong = "Season/heart payload is too large.",
            ContractChanged = "Season/heart contract changed: ",
        },
        MaxTextLength,
        [
            StrictRecord.Of<SeasonPassSnapshot>(
                "Version OwnerUserId GenerationId CatalogHash PurchasePayloadSha256 CollectionPayloadSha256 Data Claims LegacyPacks"),
            StrictRecord.Of<HeartsSnapshot>(
                """
                Version SourceUtcOffsetMinutes SourceClockUtcTicks OwnerUserId GenerationId SeasonPayloadSha256 PurchasePayloadSha256
                CollectionPayloadSha256 BorrowedHeart Data
                """),
            StrictRecord.Of<HeartSnapshotData>(
                "Amount SourceMaxAmount RefillRemainingSeconds HasFreeHeartGiven IsEndlessActive Time NativeDeliveriesJson",
                texts: [new(nameof(HeartSnapshotData.NativeDeliveriesJson), StrictJson.MaxLength, CanBeBlank: true, "Invalid heart delivery receipts.")]),
            StrictRecord.Of<HeartUtcState>("Version LastRecordUtcTicks EndlessEndUtcTicks FrozenTimers"),
            StrictRecord.Of<FrozenHeartTimer>("OwnerId DeliveryId LocalEndTicks UtcEndTicks"),
            StrictRecord.Of<SeasonLegacyPacks>("Packs"),
            StrictRecord.Of<SeasonPassSaveData>(
                """
                StepIndex CollectedKeys PendingKeys CurrentState IsVip IntroShowed ClaimTutorialEverShown EventStartTime EventEndTime
                UtcBoundsCycleId EventStartUtcTicks EventEndUtcTicks ClaimedNormalRewards ClaimedVipRewards NewLevelsCount BonusBankMoney
                ActiveTheme SeasonPassOrdinal TotalKeysEarnedSeason HighestStageReported RestoredRewardLayout RewardLayoutRequiresReview
                RetiredCycles LegacyDevelopmentSourceJson LegacyDevelopmentSourceSha256 UnseenKeys?
                """,
                """
                {"RestoredRewardLayout":null,"RewardLayoutRequiresReview":false,"RetiredCycles":[],"LegacyDevelopmentSourceJson":null,
                "LegacyDevelopmentSourceSha256":null}
                """,
                texts: [new(nameof(SeasonPassSaveData.LegacyDevelopmentSourceJson), StrictJson.MaxLength, CanBeBlank: true, "Invalid development Season evidence.")]),
            StrictRecord.Of<SeasonPassRetiredCycle>(
                "SaveJson PayloadSha256",
                texts: [new(nameof(SeasonPassRetiredCycle.SaveJson), StrictJson.MaxLength, CanBeBlank: false, "Invalid retired Season evidence.")]),
            StrictRecord.Of<SeasonPassRestoredRewardLayout>("CycleId Steps BankKeys BankReward BankLimit"),
            StrictRecord.Of<SeasonPassRewardStep>("Step RequiredKeys NormalRewards VipRewards", isRequired: true),
            StrictRecord.Of<SeasonPassReward>("Type Amount", isRequired: true),
            StrictRecord.Of<SeasonPassClaim>(
                "CycleId StepIndex IsPaidTrack Rewards Packs MissionEventId GoldTargets HeartEndTicks HeartCountTarget Applied"),
            StrictRecord.Of<SeasonPassClaimRewardData>("VellacorItemType RewardAmount IsPaidTrack"),
        ]);

    /// <exception cref="InvalidDataException">The text is too long, or the record isn't one of these.</exception>
    public static string Serialize(object value) => json.Write(value);

    /// <param name="legacy">Also accepts a season that was stored before it had its UTC times.</param>
    /// <exception cref="InvalidDataException">The text isn't exactly such a record.</exception>
    public static T Read<T>(string? text, bool legacy = false) where T : class
    {
        // The flag matters for a season save read on its own. For any other type it changes
        // nothing, and a season nested in a SeasonPassSnapshot gets no added members, so Capture
        // must convert it before it is serialized.
        if (!legacy || typeof(T) != typeof(SeasonPassSaveData))
            return json.Read<T>(text);

        // T is known to be SeasonPassSaveData from here on, which is why the cast below can't
        // fail. The layout is normalized only on this path, not in a strict read.
        var record = json.Read<T>(text, AddUtcBounds);
        (record as SeasonPassSaveData)!.NormalizeNullLayout();
        return record;
    }

    /// <summary>A deep copy of the stored members.</summary>
    public static T Copy<T>(T value) where T : class => json.Copy(value);

    /// <summary>
    /// All or nothing: a record with one or two of the three members is left alone, so its gap
    /// still meets the strict check and isn't filled with zeros.
    /// </summary>
    static void AddUtcBounds(JObject season)
    {
        if (utcBounds.Any(season.ContainsKey))
            return;

        // Null and two zeros are the state that FreezeBounds in SeasonHeartSnapshot takes as not
        // yet converted. Other values here would stop it from working out the UTC times from the
        // local ones.
        season.Add(nameof(SeasonPassSaveData.UtcBoundsCycleId), null);
        season.Add(nameof(SeasonPassSaveData.EventStartUtcTicks), 0);
        season.Add(nameof(SeasonPassSaveData.EventEndUtcTicks), 0);
    }
}
