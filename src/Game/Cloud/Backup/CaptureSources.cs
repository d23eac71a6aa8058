/*
 * Reads the campaign, profile, collection, season, heart, challenge and drill data for a capture.
 * Most sources carry the generation and the revision of the save they are read with, which ties
 * them to one capture. Data that was never stored is a valid result, given as null, a default or a
 * Missing state; data that is incomplete or unreadable throws. While a game is loaded, the
 * features have to flush first, or the reads miss what they still hold back.
 */
using Newtonsoft.Json;
using Quenmarsh.Collection;
using Quenmarsh.SeasonPass;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Reads what a capture needs from the preferences and the features' own files. Nothing is guessed: a damaged value throws.</summary>
public static partial class CaptureSources
{
    /// <summary>
    /// ReadSeason hands this text on without parsing it, so a malformed value isn't noticed there.
    /// </summary>
    const string MigratedPacksKey = "SeasonPass_PendingCollectionPacks";

    /// <summary>
    /// The four belong together: ReadHearts accepts all of them or none.
    /// </summary>
    static readonly string[] heartKeys =
        [HeartController.AmountKey, HeartController.MaxAmountKey, HeartController.RemainingTimeKey, HeartController.LastRecordKey];

    /// <summary>
    /// Neither value has a state, so a key that was never stored looks the same as a stored 0.
    /// </summary>
    public static CampaignPreferences ReadCampaign() => new()
    {
        MaxReachedVudoNumber = BackupPreferences.Integer(LevelValuesVirtual.MaxReachedVudoNumberKey, missing: 0),
        TotalPlaySeconds = BackupPreferences.Number(SaveLoadController.TotalPlaySecondsKey, missing: 0),
    };

    /// <summary>
    /// Without the unlock key the profile gets an empty record, but a key that holds blank text
    /// throws in ReadUnlocks.
    /// </summary>
    public static ProfileSnapshotPreferences ReadProfile() => new()
    {
        Unlocks = BackupPreferences.Text(UserProfileUnlockPersistenceService.UnlockSaveKey) is { } unlocks ? ReadUnlocks(unlocks) : new(),
        IsUserNameChanged = ReadFlag(UserProfileTutorialController.NameChangedKey),
        IsTutorialCompleted = ReadFlag(UserProfileTutorialController.CompletedKey),
    };

    /// <exception cref="InvalidDataException">The player is owed cards, gold or boosters that a snapshot would lose.</exception>
    public static CollectionSnapshotSource ReadCollection(GameData root, string generation)
    {
        if (CollectionOwedRewards.IsStored)
            throw new InvalidDataException("Collection has unconfirmed progress.");

        // The text isn't parsed here, so damage inside it doesn't throw at this point.
        return new()
        {
            GenerationId = generation,
            RootSaveRevision = root.SaveRevision,
            State = BackupPreferences.State(CollectionSaveManager.SAVE_KEY),
            Json = BackupPreferences.Text(CollectionSaveManager.SAVE_KEY),
        };
    }

    /// <summary>The stored season; null without one.</summary>
    public static SeasonPassSaveData? ReadSeasonPass()
    {
        if (BackupPreferences.Text(SeasonPassSaveManager.FullSaveKey) is not { } json)
            return null;

        var season = SeasonHeartJson.Read<SeasonPassSaveData>(json, legacy: true);
        // Done before the season is handed out, so that the catalogue and the JSON that ReadSeason
        // writes are both made from the same marked object.
        season.MarkLegacyRewardLayoutForReview();
        return season;
    }

    /// <param name="season">See <see cref="ReadSeasonPass"/>.</param>
    public static SeasonHeartSource ReadSeason(GameData root, string generation, DateTimeOffset clock, SeasonPassSaveData? season)
    {
        var hearts = ReadHearts();
        // The season is serialized anew from the object instead of copied from the preferences, so
        // what ReadSeasonPass changed in it is captured as well.
        return new()
        {
            GenerationId = generation,
            RootSaveRevision = root.SaveRevision,
            Clock = clock,
            SeasonState = StateOf(season),
            SeasonJson = season is null ? null : SeasonHeartJson.Serialize(season),
            LegacyPacksState = BackupPreferences.State(MigratedPacksKey),
            LegacyPacksJson = BackupPreferences.Text(MigratedPacksKey),
            HeartState = StateOf(hearts),
            Hearts = hearts,
        };
    }

    /// <param name="includesChallenge">False for a cloud copy, which leaves out the challenge levels.</param>
    public static ChallengeDrillSource ReadChallenge(GameData root, string generation, bool includesChallenge = true)
    {
        var files = new DataManagerFacadeAdapter { CaptureDiagnostics = true };
        // A challenge that is left out gets the state Missing, just like one that was never saved.
        var challenge = includesChallenge ? ReadFile<ChallengeGameData>(files, ChallengeSaveLoadController.SaveFileName) : null;
        var drill = ReadFile<DrillOfferSaveData>(files, DrillOfferStore.FileName);
        return new()
        {
            GenerationId = generation,
            RootSaveRevision = root.SaveRevision,
            ChallengeState = StateOf(challenge),
            Challenge = challenge,
            DrillState = StateOf(drill),
            Drill = drill,
            LegacyDrillState = BackupPreferences.State(DrillOfferStore.LegacyKey),
            LegacyDrillJson = BackupPreferences.Text(DrillOfferStore.LegacyKey),
        };
    }

    static SnapshotSectionState StateOf(object? value) => value is null ? SnapshotSectionState.Missing : SnapshotSectionState.Present;

    /// <summary>Null if the feature never saved.</summary>
    static T? ReadFile<T>(DataManagerFacadeAdapter files, string name) where T : class
    {
        if (!files.FilesExistWithPrefix(name))
            return null;

        try
        {
            var record = files.Load<T>(name);
            // A record that loaded is still refused if it came from another source than the main
            // file, or if a candidate failed on the way: "Main" with one failure throws. A capture
            // must not pass on data that was only pieced together by a fallback.
            return files.LastReport is { Source: "Main", CandidateFailures: 0 }
                ? record
                : throw new InvalidDataException("Feature save requires local recovery before capture: " + name);
        }
        catch (FileNotFoundException)
        {
            // There is only half of a first save, which a full disk or a kill has left.
            return null;
        }
    }

    static HeartLocalData? ReadHearts()
    {
        if (!Array.Exists(heartKeys, Preferences.Has))
        {
            // Deliveries, a UTC state or an endless flag without the four main values mean that
            // part of the heart data is gone. Calling that Missing would hide the loss, so it
            // throws.
            var isPartial = Preferences.Has(NativeHeartDeliverySave.Key) || Preferences.Has(HeartController.UtcStateKey) || Preferences.Has(HeartController.EndlessActiveKey);
            return isPartial ? throw new InvalidDataException("Partial heart owner.") : null;
        }

        // At least one of the four exists here, so a missing one, say three out of four, is damage
        // and not a new player.
        if (!Array.TrueForAll(heartKeys, Preferences.Has))
            throw new InvalidDataException("Incomplete heart checkpoint.");

        // The four main keys are known to exist now, so their fallbacks don't apply. The others
        // are optional and become false or null.
        return new()
        {
            Amount = BackupPreferences.Integer(HeartController.AmountKey, missing: 0),
            MaxAmount = BackupPreferences.Integer(HeartController.MaxAmountKey, missing: 0),
            RefillRemainingSeconds = BackupPreferences.Number(HeartController.RemainingTimeKey, missing: 0),
            HasFreeHeartGiven = ReadFlag(HeartController.FreeHeartKey),
            IsEndlessActive = ReadFlag(HeartController.EndlessActiveKey),
            LastRecordTime = BackupPreferences.Text(HeartController.LastRecordKey),
            EndlessEndTime = BackupPreferences.Text(HeartController.EndlessEndKey),
            NativeDeliveriesJson = BackupPreferences.Text(NativeHeartDeliverySave.Key),
            UtcStateJson = BackupPreferences.Text(HeartController.UtcStateKey),
        };
    }

    static UserProfileUnlockSaveData ReadUnlocks(string json)
    {
        // Blank text was stored by something, unlike a missing key, so it counts as damage and not
        // as an empty profile.
        if (string.IsNullOrWhiteSpace(json))
            throw new InvalidDataException("Unreadable profile preferences.");

        try
        {
            return Json.ReadAuthored<UserProfileUnlockSaveData>(json);
        }
        catch (JsonException error)
        {
            // Wrapped so that callers meet the same exception type as for other damaged sources.
            throw new InvalidDataException("Unreadable profile preferences.", error);
        }
    }

    /// <summary>
    /// A flag is stored as an integer. Anything but 0 and 1, such as 2, throws instead of counting
    /// as true.
    /// </summary>
    static bool ReadFlag(string key) => BackupPreferences.Integer(key, missing: 0) switch
    {
        0 => false,
        1 => true,
        _ => throw new InvalidDataException("Invalid boolean preference: " + key),
    };
}
