/*
 * Checks each kind of decoded event record by the rules of its feature and collects the dates in
 * it. Validate picks the check by the record's runtime type; CanonicalizeRecord calls it after
 * reading the record and before writing it back. Larger records have a method of their own, and
 * race claims and runs go to ValidateTransaction and ValidateRace. Dates reach the caller's list
 * through the local function AddDate, which the login and Lava checks receive as a delegate. A
 * broken rule throws, and dates that were added before it stay in the list.
 */
using System.Globalization;
using LavaQuest;
using MissionCenter.Controllers;
using Quenmarsh.AncientAdventure;
using Quenmarsh.Calendar;
using Quenmarsh.MergeCombo;
using Quenmarsh.Vellacor.Endless.HatRush;
using Quenmarsh.Vellacor.Endless.LoginReward;
using Races.RaceCommon.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;
using CarRace = Races.LegacyRace.Runtime;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

public static partial class EventPayloads
{
    /// <summary>
    /// Validate holds the claim under this key to stricter rules than other race claims.
    /// </summary>
    const string CarRaceTransactionKey = "legacy_race_PendingRewardTx";
    /// <summary>
    /// The player and four opponents: the stored opponent list must have exactly 5 - 1 = 4 entries,
    /// and a final rank lies in 1 to 5.
    /// </summary>
    const int CarRaceRacers = 5;
    const int MaxRacerNameLength = 256;
    const int MiniGameTiles = 12;
    /// <summary>
    /// Sets how many revealed tiles must be alike to decide the game and, through 12 / 3 = 4, how
    /// many tiles of each type a deck has. A change here alters both rules, so decks that are
    /// already stored would be refused.
    /// </summary>
    const int MiniGameMatch = 3;

    /// <summary>Checks a stored record and adds its dates to the list.</summary>
    /// <param name="spec">The preference that the record is stored under.</param>
    public static void Validate(object record, EventStorageSpec spec, DateTimeOffset sourceClock, List<EventDateAnchor> dates)
    {
        // Each type that the readers can return has a case here. There is no default, so a record
        // of a new type would pass unchecked until it gets its own case.
        switch (record)
        {
            case LoginRewardState login:
                ValidateLogin(login, AddDate);
                break;
            case LoginPendingSnapshot pending:
                Require(
                    pending.Amount >= 0 && !string.IsNullOrEmpty(pending.DayId) && !string.IsNullOrEmpty(pending.RewardType),
                    "Invalid login pending reward.");
                AddDate(nameof(pending.DayId), pending.DayId, EventValueKind.Day);
                break;
            case CalendarClaim claim:
                CalendarClaimPersistence.Validate(claim);
                break;
            case MissionStorageData missions:
                // Runs before the dates are added, so a refused mission state leaves none in the
                // list.
                ValidateMissions(missions);
                AddDate(nameof(missions.lastJoinedEventStartTime), missions.lastJoinedEventStartTime, EventValueKind.LocalTime);
                AddDate(nameof(missions.lastJoinedEventEndTime), missions.lastJoinedEventEndTime, EventValueKind.LocalTime);
                AddDate(nameof(missions.firstUserParticipationDate), missions.firstUserParticipationDate, EventValueKind.Day);
                break;
            case LeagueSettlementRecord settlement:
                // The key is rebuilt from the record: for raceId r it must be r_LeagueSettlement.
                // A settlement stored under the key of another race is refused.
                Require(
                    $"{settlement.raceId}_LeagueSettlement" == spec.Key
                    && !string.IsNullOrWhiteSpace(settlement.runId) && !string.IsNullOrWhiteSpace(settlement.cycleId),
                    "Invalid race league settlement identity.");
                break;
            case PendingCollectionPackStoreData packs:
                packs.Validate(spec.Key);
                break;
            case RewardTransaction transaction:
                ValidateTransaction(transaction);
                // Under other keys a claim may have version 0 and any rank from 0 up. This key
                // needs version 1, which pairs each waiting pack with a delivery id, and a rank
                // from 1 to 5.
                Require(
                    spec.Key != CarRaceTransactionKey || transaction is { persistenceVersion: 1, playerRank: >= 1 and <= CarRaceRacers },
                    "Legacy Race requires a receipted reward and a valid final rank.");
                break;
            case RaceSaveData race:
                ValidateRace(race, spec.Key);
                break;
            // Two classes share the name RacerOpponentSaveData, and the alias tells them apart.
            // This one has a fixed number of opponents; the one below may have any number but
            // needs unique participant ids.
            case CarRace.RacerOpponentSaveData opponents:
                Require(
                    opponents is { version: >= 0, opponents.Count: CarRaceRacers - 1 } && opponents.opponents.TrueForAll(IsValid),
                    "Invalid Legacy Race opponents.");
                break;
            case RacerOpponentSaveData opponents:
                // The null-conditional access refuses a null racer here, so the selection of ids
                // below can't meet one.
                Require(
                    opponents is { version: >= 0, opponents: not null }
                    && opponents.opponents.TrueForAll(static racer => !string.IsNullOrWhiteSpace(racer?.participantId)),
                    "Invalid race opponents.");
                Unique(opponents.opponents.Select(static racer => racer.participantId));
                break;
            case HatRushGamerDataListWrapper roster:
                Require(
                    HasOnePlayer(roster.gamerDatas, static racer => racer is { Score: >= 0, Rank: >= 0 }, HatRushGamerData.IsPlayer),
                    "Invalid HatRush roster.");
                break;
            case MergeComboRacerDatas roster:
                Require(
                    HasOnePlayer(roster.RacerDatas, static racer => racer is { RacerPoint: >= 0 }, static racer => racer.IsPlayer),
                    "Invalid MergeCombo roster.");
                break;
            case AncientAdventureSaveData adventure:
                ValidateAdventure(adventure);
                // LastEventDay may hold a plain number or nothing at all, and neither is a date.
                // Any other text goes to the day parser and into the list.
                if (!IsNumber(adventure.LastEventDay))
                    AddDate(nameof(adventure.LastEventDay), adventure.LastEventDay, EventValueKind.Day);
                break;
            case LavaQuestSave quest:
                ValidateLavaQuest(quest, AddDate);
                break;
            case GiveRewardPopupRewardsSerializable popup:
                // Comparing with true makes a missing reward list fail, while an empty one passes.
                Require(popup.Rewards?.TrueForAll(static reward => reward is { Amount: >= 0 }) == true, "Invalid pending popup reward.");
                break;
        }

        // Binds the key and the source clock of this call, so that the checks hand over only path,
        // text and kind. Unset texts are passed to Parse as well, not skipped.
        void AddDate(string path, string? text, EventValueKind kind) =>
            dates.Add(EventSnapshotDates.Parse(spec.Key, path, text, kind, sourceClock));
    }

    /// <summary>The mini game is decided: three revealed tiles are alike.</summary>
    public static bool AncientMatchIsComplete(AncientAdventureSaveData adventure) =>
        adventure is { MiniGameTiles: { Count: MiniGameTiles } tiles, MiniGameRevealed: { } revealed }
        && tiles.Zip(revealed).Where(static tile => tile.Second).CountBy(static tile => tile.First).Any(static type => type.Value >= MiniGameMatch);

    static void ValidateLogin(LoginRewardState login, Action<string, string?, EventValueKind> addDate)
    {
        // Must run before the lists are intersected and joined below, as it also refuses null
        // lists.
        Unique(login.ClaimedDayIds);
        Unique(login.RejectedDayIds);
        // A day can be claimed or rejected, but not both.
        Require(
            login is { SameRewardStreak: >= 0, DailyRewardID: >= 0, DailyRewardTotalClaimed: >= 0, DailyRewardStreak: >= 0 }
            && !login.ClaimedDayIds.Intersect(login.RejectedDayIds).Any(),
            "Invalid login reward state.");

        foreach (var day in login.ClaimedDayIds.Concat(login.RejectedDayIds))
        {
            // All these days share one path, so key and path together don't identify a single
            // anchor.
            addDate("day", day, EventValueKind.Day);
            // The days are compared as text, character by character, so the check relies on day
            // ids that sort in date order. The latest day itself passes. Without a latest day, one
            // entry in either list is enough to refuse the state.
            Require(
                !string.IsNullOrEmpty(login.LatestObservedDayId) && string.CompareOrdinal(day, login.LatestObservedDayId) <= 0,
                "Login observed day moved backwards.");
        }

        // The single days are recorded here without being compared with each other or with the
        // lists above.
        addDate(nameof(login.LatestObservedDayId), login.LatestObservedDayId, EventValueKind.Day);
        addDate(nameof(login.LastClaimedRewardDayId), login.LastClaimedRewardDayId, EventValueKind.Day);
        addDate(nameof(login.DailyRewardAnalyticsCycleStartDayId), login.DailyRewardAnalyticsCycleStartDayId, EventValueKind.Day);
        addDate(nameof(login.LastDailyRewardTriggerDayId), login.LastDailyRewardTriggerDayId, EventValueKind.Day);
        addDate(nameof(login.LastDailyRewardClaimDayId), login.LastDailyRewardClaimDayId, EventValueKind.Day);
        addDate(nameof(login.LastDailyRewardStreakPreparedDayId), login.LastDailyRewardStreakPreparedDayId, EventValueKind.Day);
    }

    static void ValidateMissions(MissionStorageData missions)
    {
        Require(
            missions is
            {
                joinedMissionCount: >= 0, chestProgressList: not null, missionProgressList: not null, activeMissionConfigs: not null,
                activeMissionTypes: not null,
            },
            "Invalid mission state.");
        // Each list is keyed by one field. A second entry with the same key would leave open which
        // of the two counts.
        Unique(missions.chestProgressList.Select(static chest => chest.chestID));
        Unique(missions.missionProgressList.Select(static mission => mission.missionType));
        Unique(missions.activeMissionTypes);
        Unique(missions.raceGoldEarnDeliveryIds);
        Unique(missions.activeMissionConfigs.Select(static mission => mission.missionType));

        foreach (var mission in missions.missionProgressList)
        {
            // The dictionary is stored as two parallel lists, where the status at a position
            // belongs to the stage at the same position. Two stages with one status are therefore
            // refused, and the stages must be unique to serve as keys.
            Require(
                mission is { progress: >= 0, claimStatus: { mKeys: { } stages, mValues: { } statuses } }
                && stages.Count == statuses.Count && stages.TrueForAll(static stage => stage >= 0),
                "Invalid mission claim dictionary.");
            Unique(mission.claimStatus.mKeys);
            Unique(mission.processedProgressEventIds);
            // Unique refuses only nulls and repeats, so a single blank id would get past it; this
            // check stops that one.
            Require(!mission.processedProgressEventIds.Exists(string.IsNullOrWhiteSpace), "Invalid mission progress receipt.");
        }

        Require(missions.activeMissionConfigs.TrueForAll(static mission => ClaimRules.NoneNegative(mission.targetPoints)), "Invalid frozen mission targets.");
    }

    static void ValidateAdventure(AncientAdventureSaveData adventure)
    {
        // The stage must lie inside the claimed list: index 3 needs at least four entries. Tiles
        // and revealed marks are parallel, so both lists are null or equally long, with 0 or 12
        // entries. A null list beside an empty one is refused, because null doesn't equal 0.
        Require(
            adventure is { CurrentStageIndex: >= 0, CurrentStreakCount: >= 0, PendingRewardAmount: >= 0 }
            && adventure.StageRewardsClaimed?.Count > adventure.CurrentStageIndex
            && ClaimRules.IsTime(adventure.LastOfferRejectedUtcTicks)
            && adventure.MiniGameTiles?.Count == adventure.MiniGameRevealed?.Count
            && adventure.MiniGameTiles?.Count is null or 0 or MiniGameTiles,
            "Invalid Ancient Adventure state.");
        Unique(adventure.CompletedTutorials);

        Require(adventure.CatalogMigrationHistory is not null, "Missing Ancient migration evidence.");
        // Each entry is the JSON of an earlier save, read only to look at its own history. That
        // must be an empty list, not null, which keeps the evidence one level deep.
        Require(
            adventure.CatalogMigrationHistory.TrueForAll(static earlier =>
                EventSnapshotJson.Read<AncientAdventureSaveData>(earlier).CatalogMigrationHistory is []),
            "Ancient migration evidence must be flat.");
        // Each type must occur exactly 12 / 3 = 4 times, so a full deck has three types. Six
        // revealed tiles can be two of each type; the seventh completes a match at the latest.
        Require(
            adventure.MiniGameTiles is null or []
            || adventure.MiniGameTiles.CountBy(static tile => tile).All(static type => type.Value == MiniGameTiles / MiniGameMatch),
            "Invalid Ancient Adventure deck distribution.");
    }

    static void ValidateLavaQuest(LavaQuestSave quest, Action<string, string?, EventValueKind> addDate)
    {
        Require(quest.RewardPersistenceVersion is 0 or 1, "Unknown Lava reward persistence version.");
        LavaQuestClaimPersistence.ValidateLegacyEvidence(quest.LegacyRewardSourceJson);

        // Four fields are moments in the SlashTime form, while cycleDate is read as a day. The
        // kind tells Parse which form to expect, so it has to fit the field.
        addDate(nameof(quest.eventEndTime), quest.eventEndTime, EventValueKind.SlashTime);
        addDate(nameof(quest.eventCountdownTime), quest.eventCountdownTime, EventValueKind.SlashTime);
        addDate(nameof(quest.eventDisableEndTime), quest.eventDisableEndTime, EventValueKind.SlashTime);
        addDate(nameof(quest.stateChangeDate), quest.stateChangeDate, EventValueKind.SlashTime);
        addDate(nameof(quest.cycleDate), quest.cycleDate, EventValueKind.Day);

        Require(
            quest is
            {
                level: >= 0, totalUserCount: >= 0, playersBefore: >= 0, missionID: >= 0, attempt: >= 0, currentStage: >= 0, sequentialIndex: >= 0, stageAttempt: >= 0,
                totalGainedCurrency: >= 0, cycleStageStepCount: >= 0, lastReachedStep: >= 0, lastOfferRejectedUtcTicks: >= 0,
            },
            "Negative Lava progress.");
        // The names are compared by exact case. A new mode has to be added here, or saves that use
        // it are refused.
        Require(quest.cycleMode is null or "" or "Classic" or "Sequential" or "Staged", "Unknown Lava cycle mode.");
    }

    /// <summary>
    /// The length pattern also fails for a null name. Three of the ids may be -1, but nameStyleId
    /// can't be negative.
    /// </summary>
    static bool IsValid(CarRace.RacerOpponentData? racer) =>
        racer is { name.Length: <= MaxRacerNameLength, avatarId: >= -1, frameId: >= -1, badgeId: >= -1, nameStyleId: >= 0 }
        && !string.IsNullOrWhiteSpace(racer.name);

    /// <summary>
    /// Entries are checked before players are counted, so isPlayer isn't called on a list with a
    /// bad or null entry. An empty list passes, a null list fails, and any other list needs exactly
    /// one player.
    /// </summary>
    static bool HasOnePlayer<T>(List<T>? racers, Predicate<T> isValid, Func<T, bool> isPlayer) =>
        racers?.TrueForAll(isValid) == true && (racers.Count == 0 || racers.Count(isPlayer) == 1);

    /// <summary>
    /// Signs, spaces and separators are not allowed: 007 is a number, -7 is not. Digits that exceed
    /// the range of a long don't count as a number either.
    /// </summary>
    static bool IsNumber(string? text) =>
        string.IsNullOrEmpty(text) || long.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out _);
}
