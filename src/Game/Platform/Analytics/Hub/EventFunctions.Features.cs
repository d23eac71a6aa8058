using LavaQuest;
using Quenmarsh.Collection;
using Races.RaceCommon.Scripts.Core;
using Races.RaceEngineModule.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;
using static Quenmarsh.Vellacor.Endless.GetSetPlayerDataValues;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The live features' part of the fixed block.</summary>
partial class EventFunctions
{
    const string DefaultDrillOfferIdValue = "0";
    const string Unknown = "unknown";

    public static void AppendRaceFixedEvents(EventData additionalData)
    {
        if (!RaceCalendarAvailability.IsLegacyConfigured())
        {
            RaceEngine?[] engines = [BigRaceManager.Instance?.Engine, IslandRaceManager.Instance?.Engine, SpaceRaceManager.Instance?.Engine];
            additionalData.TryAdd("RaceStatus", engines.Any(static engine => engine?.CurrentState == RaceEngineState.Active));
        }
        else if (Races.LegacyRace.Runtime.RaceManager.Instance is { } race)
        {
            additionalData.TryAdd("RaceStatus", race.RaceActive);
            additionalData.TryAdd("RaceRanking", race.LastOrder);
        }
    }

    public void AddDrillOfferFixedEvents(EventData additionalData) => AddGroup(additionalData, static data =>
    {
        var offer = DrillOfferController.Instance is { IsFeatureEnabled: true } enabled ? enabled : null;
        var offerId = offer?.GetCurrentOfferId();
        data.TryAdd("OfferID", string.IsNullOrWhiteSpace(offerId) ? DefaultDrillOfferIdValue : offerId);
        data.TryAdd("Segment", offer is null ? Unknown : DrillOfferEventController.GetGlobalFixedSegment(offer));
        data.TryAdd("TriggerSource", offer is null ? Unknown : DrillOfferEventController.GetGlobalFixedTriggerSource(offer));
        data.TryAdd("OfferTime", offer is null ? 0 : DrillOfferEventController.GetGlobalFixedOfferTime(offer));
    }, "Error in DrillOffer fixed events: ");

    public void AddLoginRewardFixedEvents(EventData? additionalData)
    {
        if (additionalData is null)
            return;

        var state = LoginReward.LoginRewardManager.Instance?.State;
        additionalData["LoginRewardTotalClaim"] = state?.DailyRewardTotalClaimed ?? 0;
        additionalData["LoginRewardDayStreak"] = state?.DailyRewardStreak ?? 0;
    }

    void AddFeatures(EventData data)
    {
        var config = Config;
        if (config is { WinstreakSystemActive: true })
            AddGroup(data, AddWinStreak);

        AddGroup(data, AddMissionCenter);
        AddGroup(data, AddLifetimeWins);
        AddGroup(data, AddDays);
        if (config is { SpinActive: true })
            AddGroup(data, AddSpin);
        if (config is { PiggyBankActive: true })
            AddGroup(data, AddPiggyBank);
        if (config is { HatRushSetup.Active: true })
            AddGroup(data, AddHatRush);
        if (config is { MergeComboRemoteSetup.Enable: true })
            AddGroup(data, static block => Merge(block, MergeComboEventListener.FixedEvents()), "Error in MergeComboRemoteSetup AddFixedEvents: ");
        if (config is { LavaQuestRemote.StartLevel: > 0 })
            AddGroup(data, static block => Merge(block, LavaQuestEventListener.FixedEvents()), "Error in LavaQuestRemote AddFixedEvents: ");
        if (config is { SeasonPassSetup.isActive: true })
            AddGroup(data, static block => Merge(block, SeasonPassAnalytics.GetFixedParameters()), "Error in SeasonPass AddFixedEvents: ");

        AddGroup(data, AddLeaderboard, "Error in Leaderboard AddFixedEvents: ");
        if (config is { DailyBonusActive: true })
            AddGroup(data, AddDailyBonus);

        AddGroup(data, AddLoginRewardFixedEvents, "Error in LoginReward AddFixedEvents: ");
        AddGroup(data, AppendRaceFixedEvents);
        if (config is { CollectionSetup.isCollectionActive: true })
            AddGroup(data, AddCollection);
    }

    /// <summary>Adds all of a feature's keys, or none if one of them is taken.</summary>
    static void Merge(EventData data, EventData feature)
    {
        if (feature.Keys.FirstOrDefault(data.ContainsKey) is { } taken)
            throw new ArgumentException($"The key {taken} is already present");

        foreach (var (key, value) in feature)
            data.Add(key, value);
    }

    static void AddWinStreak(EventData data)
    {
        data.TryAdd("EventDateTime", Dates.Write(Time.UtcNow, "dd.MM.yyyy HH:mm"));
        if (MissionsEventManager.Instance?.SaveLoadLiveOps is { } missionKeys)
        {
            data.TryAdd("StreakLevel", missionKeys.GetStepId(MissionsEventManager.LiveOpsMissionTypes.win_streak));
            data.TryAdd("StreakId", missionKeys.GetMissionId(MissionsEventManager.LiveOpsMissionTypes.win_streak));
        }

        data.TryAdd("StreakReward", GetStreakReward());
        data.TryAdd("StreakRewardTotal", GetStreakRewardTotal());
        if (WinStreak.WinStreakEndlessAdapter.Instance is not { } streak)
            return;

        data["WinStreakStatus"] = streak.WinStreakIsActive(controlForFail: false);
        data["WinStreakRanking"] = streak.GetWinCount();
        if (WinStreak.SaveLoadController.Instance is { } streakSave)
            data["StreakCheckpointID"] = streakSave.GetLastCheckpoint();
    }

    static void AddMissionCenter(EventData data)
    {
        data.TryAdd("MissionCenterDaysSinceStart", MissionCenterSaveController.Instance?.GetPassedDaysSinceStart() ?? 0);
        data.TryAdd("TotalStageCompleteCount", MissionHandler.Instance?.GetCompletedStagesCount() ?? 0);
        data.TryAdd("TotalMissionCompleteCount", MissionHandler.Instance?.MissionCompletedCount() ?? 0);
    }

    static void AddLifetimeWins(EventData data)
    {
        if (SavedGame is not { } save)
            return;

        data.TryAdd("FirstTryWinsCount", save.FirstTryWinsCount);
        data.TryAdd("RaceWins", save.RaceWinCount);
        data.TryAdd("MaxWinStreak", save.WinstreakMaxWinLifeTime);
        data.TryAdd("HatRushWins", save.HatRushWinCount);
        data.TryAdd("ComboRushWins", save.ComboRushWinCount);
        data.TryAdd("LavaQuestWins", save.LavaQuestWinCount);
    }

    static void AddDays(EventData data)
    {
        if (DailyEventManager.Instance is not { } days)
            return;

        data.TryAdd("Day", days.DaysSinceInstall);
        data.TryAdd("Daily_Series", days.Series);
    }

    static void AddSpin(EventData data)
    {
        data.TryAdd("SpinStep", SpinController.Instance?.SpinStep ?? 0);
        data.TryAdd("SpinTotal", GetSpinTotalCount());
    }

    static void AddPiggyBank(EventData data)
    {
        data.TryAdd("PiggyPurchasedTotal", GetPiggyBankTotalCount());
        data.TryAdd("PiggyCurrency", GetPiggyBankMoneyAmount());
    }

    static void AddHatRush(EventData data)
    {
        var running = HatRush.HatRushController.Instance is { } hatRush && hatRush.IsHatRushSessionActive() ? hatRush : null;
        data.TryAdd("HatMultiplier", running?.GetMultiplierValue() ?? 0);
        data.TryAdd("TotalHat", running?.GetScoreValue() ?? 0);
        data.TryAdd("HatRank", running?.GetPlayerRankValue() ?? 0);
    }

    static void AddLeaderboard(EventData data)
    {
        if (!MainPageFeatureGate.IsLeaderboardCollectionActive)
            return;

        foreach (var (key, value) in LeaderboardAnalytics.GetFixedParameters())
            data[key] = value;
    }

    static void AddDailyBonus(EventData data)
    {
        data.TryAdd("DailyRewardLevel", GetDailyRewardLevel());
        data.TryAdd("DailyRewardID", GetDailyRewardID());
        data.TryAdd("DailyRewardTotal", GetDailyRewardTotal());
    }

    static void AddCollection(EventData data)
    {
        if (CollectionSaveManager.Instance?.CurrentData is not { } collection)
            return;

        data.TryAdd("CollectionCollectedCards", collection.ownedCardIDs.Count);
        data.TryAdd("CollectionCompletedSets", collection.claimedSetRewardIDs.Count);
        data.TryAdd("CollectionBonusStar", collection.starBalance);
    }
}
