/*
 * Turns what happens in other features into progress on the player's missions. Install adds the
 * component and hands CountWin and TakeBackCombos to the win and undo counters, WhenActive
 * subscribes to the game's events, and each race registers itself through ListenTo. Most events go
 * straight to MissionHandler, but combo points wait in the preferences until the level is won.
 * OnCombo adds to them, TakeBackCombos lowers them, CountWin hands them over and OnLevelLeft drops
 * them. The streak of levels won in a row is kept there too, raised by CountWin and zeroed by
 * OnLevelLeft.
 */
using LavaQuest;
using LiveOpCalendar;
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
    /// <summary>The level was won, so the next combo belongs to another one.</summary>
    bool isLevelWon;

    public static MissionTrackers? Instance => The<MissionTrackers>();

    /// <summary>
    /// The mission handler has to exist before an event arrives, since nothing here checks for
    /// null.
    /// </summary>
    static MissionHandler Missions => MissionHandler.Instance!;

    public static void Install(Scene scene)
    {
        scene.Add<MissionTrackers>();
        WonLevels.CountFor(LiveOpKey.MissionCenter, static () => Missions.CountingEventId, CountWin);
        UndoCounters.Add(scene, static () => Preferences.GetInt(MissionCenterSaveController.ComboPointsKey), TakeBackCombos);
    }

    /// <summary>Called by each race as soon as it has an engine, before that reports anything.</summary>
    public void ListenTo(RaceManagerBase race)
    {
        var engine = race.Engine!;
        engine.OnRaceFinalized += info =>
        {
            // The run id goes along as the key that lets a win count once, so a win with an empty
            // one is left out.
            if (info is { IsTournamentWon: true, RunId: not "" })
                Missions.ProgressOnce(MissionType.RaceWin, race.RaceId, info.RunId, 1);
        };

        // Races other than these two have no stage mission, so they get the handler for the win
        // and nothing more.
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
            // The key joins run and stage: stage 2 of run "a7" gives "a7:2". Different stages of
            // one run therefore count separately, while a repeated report of the same stage has
            // the same key.
            if (result.PlayerAdvanced && engine.SaveData?.runId is { Length: > 0 } runId)
                Missions.ProgressOnce(type, race.RaceId, FormattableString.Invariant($"{runId}:{result.StageIndex}"), 1);
        };
    }

    protected override void WhenActive()
    {
        // Once true, the flag stays true through later level-ups that aren't real checkpoints,
        // until OnCombo clears it.
        this.Listen<LevelUpEParams>(EventTypes.LEVEL_UP, level => isLevelWon |= level.IsRealCheckPoint);
        this.Listen(EventTypes.RESTART, OnLevelLeft);
        this.Listen(EventTypes.ExitLevelButtonClicked, OnLevelLeft);
        this.Listen(LavaQuestEvents.OnLavaQuestProgressionComplete, static () => Missions.Progress(MissionType.LavaQuestWin, 1));
        this.Listen<int>(EventTypesHatRush.HatRushScoreGained, static hats => Count(MissionType.HatRushCollect, hats));
        this.Listen<int>(SeasonPassEventTypes.CollectKey, static keys => Count(MissionType.SeasonPassCollect, keys));
        this.Listen<MergeComboPointsParameters>(EventTypesMergeCombo.MergeComboCollectPoints, combo => OnCombo(combo.Point));
        this.Listen(EventTypesCalendar.ON_LEVEL_COMPLETE, static () => Missions.Progress(MissionType.CalendarWin, 1));
        this.Listen<List<CardDropResult>>(CollectionEventTypes.PACK_OPENED, static cards => Count(MissionType.CollectionCardCollect, cards.Count));
        this.Listen(AncientAdventureEventTypes.OnStageCompleted, static () => Missions.Progress(MissionType.AncientAdventureStep, 1));
        // A streak reports the level it has reached, not an increase, so the value is set instead
        // of added.
        this.Listen<WinstreakCustomParameters>(EventTypesWinstreak.STREAK_INCREASED, static streak =>
            Missions.ProgressAbsolute(MissionType.WinStreakStep, streak.LevelIndex, force: true));
    }

    /// <summary>
    /// Drops zero and negative amounts, such as the 0 of a pack without cards.
    /// </summary>
    static void Count(MissionType type, int value)
    {
        if (value > 0)
            Missions.Progress(type, value);
    }

    static void CountWin()
    {
        // Without the mission, 0 is passed on and the stored streak stays as it is.
        var levelsInARow = 0;
        if (Missions.HasMission(MissionType.LevelCompleteInARow))
        {
            levelsInARow = Preferences.GetInt(MissionCenterSaveController.LevelInARowStreakKey) + 1;
            Preferences.SetInt(MissionCenterSaveController.LevelInARowStreakKey, levelsInARow);
        }

        // Read before the key is deleted, and deleted before the win is passed on, so the next
        // level starts without these points.
        var comboPoints = Preferences.GetInt(MissionCenterSaveController.ComboPointsKey);
        Preferences.Delete(MissionCenterSaveController.ComboPointsKey);
        Missions.CountWin(WonLevels.IsFirstTry(LiveOpKey.MissionCenter), levelsInARow, comboPoints);
    }

    /// <summary>Stored, so that closing the program in a level loses nothing.</summary>
    void OnCombo(int points)
    {
        if (points <= 0 || !Missions.HasMission(MissionType.ComboRushCollect))
            return;

        // With 30 points stored, a combo of 12 makes 42. After a win it makes 12, even if the won
        // level's points are still stored.
        var earlier = isLevelWon ? 0 : Preferences.GetInt(MissionCenterSaveController.ComboPointsKey);
        isLevelWon = false;
        Preferences.SetInt(MissionCenterSaveController.ComboPointsKey, earlier + points);
    }

    /// <param name="points">Those of the level before the combos that the player has undone.</param>
    static void TakeBackCombos(int points)
    {
        // Can only lower the number: with 42 stored, 30 leaves 30, but with 20 stored, 30 changes
        // nothing.
        if (Preferences.GetInt(MissionCenterSaveController.ComboPointsKey) > points)
            Preferences.SetInt(MissionCenterSaveController.ComboPointsKey, points);
    }

    /// <summary>The level was restarted or given up.</summary>
    void OnLevelLeft()
    {
        Preferences.Delete(MissionCenterSaveController.ComboPointsKey);
        // Zeroes a streak that exists, without creating an entry for a player who has none.
        if (Preferences.Has(MissionCenterSaveController.LevelInARowStreakKey))
            Preferences.SetInt(MissionCenterSaveController.LevelInARowStreakKey, 0);
    }
}
