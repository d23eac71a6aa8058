using LavaQuest;
using Quenmarsh.AncientAdventure;
using Quenmarsh.Calendar;
using Quenmarsh.Collection;
using Quenmarsh.MergeCombo;
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.HatRush;
using Quenmarsh.Vellacor.Endless.WinStreak;
using Races.RaceCommon.Scripts.Core;

namespace MissionCenter.Controllers;

/// <summary>Reports what the player does in the other features to the missions. Gold is reported by whoever pays it.</summary>
public sealed class MissionTrackers : Component
{
    /// <summary>The combo points of this level. They count once it is won.</summary>
    int comboPoints;

    public static MissionTrackers? Instance => The<MissionTrackers>();

    static MissionHandler Missions => MissionHandler.Instance!;

    /// <summary>Called by each race as soon as it has an engine, before that reports anything.</summary>
    public void ListenTo(RaceManagerBase race)
    {
        var engine = race.Engine!;
        engine.OnRaceFinalized += info =>
        {
            if (info is { IsTournamentWon: true, RunId: not "" })
                Missions.ProgressOnce(MissionType.RaceWin, race.RaceId, info.RunId, 1);
        };

        MissionType? stageMission = race switch
        {
            IslandRaceManager => MissionType.IslandRaceStageComplete,
            SpaceRaceManager => MissionType.SpaceRaceStageComplete,
            _ => null,
        };
        if (stageMission is not { } type)
            return;

        engine.OnStageCompleted += result =>
        {
            if (result.PlayerAdvanced && engine.SaveData?.runId is { Length: > 0 } runId)
                Missions.ProgressOnce(type, race.RaceId, FormattableString.Invariant($"{runId}:{result.StageIndex}"), 1);
        };
    }

    protected override void WhenActive()
    {
        this.Listen<LevelUpEParams>(EventTypes.LEVEL_UP, OnLevelUp);
        this.Listen(EventTypes.RESTART, OnLevelLeft);
        this.Listen(EventTypes.ExitLevelButtonClicked, OnLevelLeft);
        this.Listen(LavaQuestEvents.OnLavaQuestProgressionComplete, static () => Missions.Progress(MissionType.LavaQuestWin, 1));
        this.Listen<int>(EventTypesHatRush.HatRushScoreGained, static hats => Count(MissionType.HatRushCollect, hats));
        this.Listen<int>(SeasonPassEventTypes.CollectKey, static keys => Count(MissionType.SeasonPassCollect, keys));
        this.Listen<MergeComboPointsParameters>(EventTypesMergeCombo.MergeComboCollectPoints, combo => comboPoints += Math.Max(0, combo.Point));
        this.Listen(EventTypesCalendar.ON_LEVEL_COMPLETE, static () => Missions.Progress(MissionType.CalendarWin, 1));
        this.Listen<List<CardDropResult>>(CollectionEventTypes.PACK_OPENED, static cards => Count(MissionType.CollectionCardCollect, cards.Count));
        this.Listen(AncientAdventureEventTypes.OnStageCompleted, static () => Missions.Progress(MissionType.AncientAdventureStep, 1));
        this.Listen<WinstreakCustomParameters>(EventTypesWinstreak.STREAK_INCREASED, static streak =>
            Missions.ProgressAbsolute(MissionType.WinStreakStep, streak.LevelIndex, force: true));
    }

    static void Count(MissionType type, int value)
    {
        if (value > 0)
            Missions.Progress(type, value);
    }

    static void CountLevelInARow()
    {
        if (!Missions.HasMission(MissionType.LevelCompleteInARow) || !MissionTutorial.IsCompleted)
            return;

        var streak = Preferences.GetInt(MissionCenterSaveController.LevelInARowStreakKey) + 1;
        Preferences.SetInt(MissionCenterSaveController.LevelInARowStreakKey, streak);
        Missions.ProgressAbsolute(MissionType.LevelCompleteInARow, streak, force: false);
    }

    void OnLevelUp(LevelUpEParams level)
    {
        if (!level.IsRealCheckPoint)
            return;

        Missions.Progress(MissionType.LevelComplete, 1);
        if (level.AttemptCount == 1)
            Missions.Progress(MissionType.LevelCompleteFirstTry, 1);

        CountLevelInARow();
        Count(MissionType.ComboRushCollect, comboPoints);
        comboPoints = 0;
    }

    /// <summary>The level was restarted or given up.</summary>
    void OnLevelLeft()
    {
        comboPoints = 0;
        if (Preferences.Has(MissionCenterSaveController.LevelInARowStreakKey))
            Preferences.SetInt(MissionCenterSaveController.LevelInARowStreakKey, 0);
    }
}
