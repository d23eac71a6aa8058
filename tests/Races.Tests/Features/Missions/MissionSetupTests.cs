/*
 * Checks how an event gets its four missions and how its record lives on in the preferences. The
 * tests start a PlayedLevel, some with a served configuration or with preferences written
 * beforehand, let the home page join the event, and then read the saved data. The choice depends
 * on the weekday, on how often the player has joined and on what was served; once made, it is read
 * from the record. The last test covers the switch between the two variants when the calendar
 * names neither.
 */
using MissionCenter.Controllers;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Game.Tests.Features.Missions;

/// <summary>Which missions an event has, and what its record survives.</summary>
public sealed class MissionSetupTests
{
    static readonly PreparedSave player = new(45, "Monday 12:00", Gold: 100);

    static MissionCenterSaveController Save => MissionCenterSaveController.Instance!;
    /// <summary>
    /// The saved names in their saved order, which the tests compare as one text.
    /// </summary>
    static string Missions => string.Join(" ", Save.SavedData.activeMissionTypes);

    /// <summary>The calendar of these weekdays has the island race from Monday, the space race from Friday, and the adventure every day.</summary>
    [Theory]
    [InlineData("Monday 12:00", 0, "LevelComplete IslandRaceStageComplete HatRushCollect WinStreakStep")]
    [InlineData("Monday 12:00", 1, "SeasonPassCollect GoldEarn WinStreakStep LevelCompleteFirstTry")]
    [InlineData("Monday 12:00", 2, "LevelCompleteInARow HatRushCollect WinStreakStep AncientAdventureStep")]
    [InlineData("Monday 12:00", 4, "SeasonPassCollect GoldEarn WinStreakStep LevelCompleteFirstTry")]
    [InlineData("Saturday 12:00", 0, "LevelComplete SpaceRaceStageComplete GoldEarn LevelCompleteInARow")]
    [InlineData("Saturday 12:00", 1, "ComboRushCollect LevelCompleteInARow GoldEarn SpaceRaceStageComplete")]
    [InlineData("Saturday 12:00", 2, "LevelCompleteFirstTry ComboRushCollect AncientAdventureStep GoldEarn")]
    public void The_rotations_take_turns(string time, int joinedBefore, string missions)
    {
        // The number of earlier joins picks the rotation and wraps around: 1 and 4 give the same
        // missions, as there are three rotations. Missions of a race that isn't on that weekday
        // don't appear, so Monday has the island race and Saturday the space race.
        using var level = new PlayedLevel(player with { Time = time }, () =>
        {
            // The weekday decides which variant is joined, so the count is written for each of
            // them before the event looks at it.
            foreach (var variant in Enum.GetValues<MissionVariant>())
                Preferences.SetInt(MissionCenterSaveController.JoinedCountKey(variant), joinedBefore);
        });
        level.Advance(2);
        // Joining adds one to the stored count, which moves the next event on to the next
        // rotation.
        Assert.Equal((missions, joinedBefore + 1), (Missions, Save.SavedData.joinedMissionCount));
    }

    /// <summary>
    /// Checks the sentences in each language listed, for the mission types that an event can hold.
    /// </summary>
    [Theory]
    [InlineData("en")]
    [InlineData("pl")]
    [InlineData("ru")]
    public void Every_mission_has_a_sentence_with_its_target(string language)
    {
        using var level = new PlayedLevel(player);
        LocalizationManager.Instance!.SetLanguage(language);
        // The pattern asks for the 20 and forbids braces, so a text without its target fails, and
        // so does one with a placeholder left unfilled. Undefined is no mission and has no
        // sentence to check.
        foreach (var type in Enum.GetValues<MissionType>().Except([MissionType.Undefined]))
            Assert.Matches("^[^{}]*20[^{}]*$", type.GetDescription(20).ToString());
    }

    /// <summary>
    /// The three cases are a name in other letter case, which is accepted as spelled, an unknown
    /// name, and a known mission with a target of 0. The last two are dropped, and the rotation is
    /// filled up without them.
    /// </summary>
    [Theory]
    [InlineData("""{ "missionType": "levelcomplete", "targetPoints": [1, 2, 3, 4] }""", "levelcomplete LevelCompleteFirstTry GoldEarn LevelCompleteInARow")]
    [InlineData("""{ "missionType": "Fishing", "targetPoints": [1, 2, 3, 4] }""", "LevelComplete IslandRaceStageComplete HatRushCollect WinStreakStep")]
    [InlineData("""{ "missionType": "GoldEarn", "targetPoints": [5, 0, 9, 9] }""", "LevelComplete IslandRaceStageComplete HatRushCollect WinStreakStep")]
    public void A_served_rotation_without_enough_missions_is_filled_up(string mission, string expected)
    {
        using var level = new PlayedLevel(player.Serve("MissionCenterSetup", $$"""{ "IsActive": true, "UnlockLevel": 40, "HideBeforeEndHours": 24, "Rotations": [{ "missions": [{{mission}}] }] }"""));
        level.Advance(2);
        var missions = Save.SavedData.activeMissionConfigs;
        Assert.Equal(4, missions.Count);
        // Letter case is ignored here, so that filling up can't put LevelComplete next to the
        // served "levelcomplete".
        Assert.Equal(4, missions.Select(static mission => mission.missionType).Distinct(StringComparer.OrdinalIgnoreCase).Count());
        Assert.All(missions, static mission => Assert.True(mission.targetPoints.TrueForAll(static target => target > 0)));
        // The first name shows what became of the served mission: "levelcomplete" was kept, while
        // "LevelComplete" comes from the filling up.
        Assert.Equal(expected.Split(' ')[0], Missions.Split(' ')[0]);
    }

    /// <summary>
    /// A day later the event from Monday is still running. A new setup is served and the program
    /// restarted, and the missions must come from the record, not from the new setup.
    /// </summary>
    [Fact]
    public void The_missions_stay_the_same_until_the_end_whatever_is_served()
    {
        using var level = new PlayedLevel(player);
        level.Advance(2);
        var before = (Missions, Save.EventId);
        level.SkipHours(24);
        ConfigOverrides.Values = new Dictionary<string, string>
        {
            ["MissionCenterSetup"] = """{ "IsActive": true, "UnlockLevel": 40, "Rotations": [{ "missions": [{ "missionType": "CalendarWin", "targetPoints": [1, 2, 3, 4] }] }] }""",
        };
        level.Restart();
        Assert.Equal(before, (Missions, Save.EventId));
    }

    /// <summary>
    /// Reads the stored text itself, not the controller's copy, because the form of the dates and
    /// states in it is what has to hold.
    /// </summary>
    [Fact]
    public void The_record_passes_the_checks_of_the_cloud_snapshot()
    {
        using var level = new PlayedLevel(player);
        level.Advance(2);
        MissionTutorial.Complete();
        // Progress of 5 reaches the first target of the first mission but not the second, hence
        // Claimable followed by None.
        MissionCenterTestController.ProgressAll(5);
        var record = EventSnapshotJson.Read<MissionStorageData>(Preferences.GetText(MissionCenterSaveController.SaveKey));
        Assert.Equal("12/07/2026 02:00:00 12/11/2026 02:00:00 2026-12-07", $"{record.lastJoinedEventStartTime} {record.lastJoinedEventEndTime} {record.firstUserParticipationDate}");
        Assert.Equal([MissionClaimStatus.Claimable, MissionClaimStatus.None], record.missionProgressList[0].claimStatus!.mValues[..2]);
    }

    [Fact]
    public void A_damaged_record_is_kept_aside_and_an_old_one_is_completed()
    {
        // The text breaks off in the middle of the object and can't be parsed. It must be kept
        // unchanged under the second key, while a fresh record starts with its first join.
        using (var damaged = new PlayedLevel(player, static () => Preferences.SetText(MissionCenterSaveController.SaveKey, "{ \"eventVersion\": 1, ")))
        {
            damaged.Advance(2);
            Assert.Equal(("{ \"eventVersion\": 1, ", 1), (Preferences.GetText($"{MissionCenterSaveController.SaveKey}_Damaged"), Save.SavedData.joinedMissionCount));
        }

        using var old = new PlayedLevel(player, static () =>
        {
            // Writes the old record only where there is none, so a record that the game has stored
            // since isn't overwritten.
            if (!Preferences.Has(MissionCenterSaveController.SaveKey))
                Preferences.SetText(MissionCenterSaveController.SaveKey, """
                    { "eventVersion": 1, "lifecycleState": 1, "lastJoinedEventStartTime": "12/07/2026 02:00:00", "joinedMissionCount": 3,
                      "activeMissionTypes": ["StagedLavaQuestStep"], "activeMissionConfigs": [{ "missionType": "StagedLavaQuestStep", "targetPoints": [1, 2, 3, 4] }] }
                    """);
        });
        old.Advance(2);
        // The old mission name is translated to its present one. The space after it makes sure
        // that the name ends there and that others follow.
        Assert.StartsWith("LavaQuestWin ", Missions, StringComparison.Ordinal);
        // The single old mission is filled up to four, and four missions with four targets each
        // make 16 cards.
        Assert.Equal((4, 16), (Save.SavedData.activeMissionConfigs.Count, MissionHandler.Instance!.Cards.Count));
    }

    /// <summary>
    /// The served calendar holds only an unrelated contest, so the fixed weekly change has to
    /// answer. Each change is tried shortly before and exactly at one o'clock.
    /// </summary>
    [Fact]
    public void Without_a_calendar_entry_the_events_change_on_Monday_and_Friday_at_one()
    {
        var unscheduled = player.Serve("LiveOpsCalendarBasic", """
            { "liveOpCalendarDayOfWeekDTOs": [{ "id": "WeeklyContest", "variantName": "Default", "cycleType": "Weekly", "startDayOfWeek": 1,
              "activeDuration": 7, "startTime": "01:00", "endTime": "01:00", "startDay": 1, "startMonth": 5, "startYear": 2026 }] }
            """);
        // From Friday to Monday are 72 hours, from Monday to Friday 96. Shortly before a change
        // less than an hour is left, which gives 0.
        foreach (var (time, variant, hours) in new[]
        {
            ("Friday 00:59", MissionVariant.Center, 0), ("Friday 01:00", MissionVariant.Pursuit, 72),
            ("2026-12-14T00:45", MissionVariant.Pursuit, 0), ("2026-12-14T01:00", MissionVariant.Center, 96),
        })
        {
            using var level = new PlayedLevel(unscheduled with { Time = time });
            Assert.Equal(variant, MissionSetDatabaseHolder.GetActiveMissionDatabaseType());
            // The tenth of an hour makes up for the moments that pass after the start: 71.99 hours
            // become 72.09 and are cut to 72, while a quarter of an hour stays at 0. The time is
            // part of both texts so that a failure names its case.
            Assert.Equal($"{time} {hours}", $"{time} {Math.Floor(MissionSetDatabaseHolder.GetTimeRemainingUntilNext().TotalHours + 0.1)}");
        }
    }
}
