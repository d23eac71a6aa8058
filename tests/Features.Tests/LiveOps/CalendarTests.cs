/*
 * Checks which live event runs at a given moment, using the calendar loaded with the remote
 * config, small calendars passed to Serve, the calendar editor and the race presets. The
 * constructor's field initializers start a headless game on Monday 12:00, SetClock moves it, and
 * Describe turns the current cycle of a key into text that can be compared. Other tests cover the
 * developer clock offset and the way Stored sets damaged text aside. The remote config record and
 * the editor's calendar are shared static state, which tests here change.
 */
using LiveOpCalendar;
using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.LiveOps;

public sealed class CalendarTests : IDisposable
{
    /// <summary>
    /// Declared before the game because field initializers run in this order, so errors logged
    /// during its start are caught too.
    /// </summary>
    readonly LoggedErrors errors = [];
    /// <summary>
    /// The single scene does nothing but load the remote config, which Serve and the calendar
    /// lookups need.
    /// </summary>
    readonly HeadlessGame game = new PreparedSave(Time: "Monday 12:00").Start(new GameDefinition(
        "Test", [new("Empty", static _ => GlobalVariables.RemoteConfigRecord = RemoteConfigController.Load())], typeof(Cycle).Assembly));

    /// <summary>
    /// Start belongs to a cycle and end does not: WinStreak is off at 01:59, runs from 02:00 on
    /// Monday and is off again at 02:00 on Friday. Other rows cross the end of a month or year.
    /// </summary>
    [Theory]
    [InlineData(LiveOpKey.WinStreak, "2026-12-07T01:59", "off")]
    [InlineData(LiveOpKey.WinStreak, "2026-12-07T02:00", "Default 12-07 02:00 to 12-11 02:00")]
    [InlineData(LiveOpKey.WinStreak, "2026-12-11T02:00", "off")]
    [InlineData(LiveOpKey.ComboRush, "2026-12-14T01:59", "Default 12-11 02:00 to 12-14 02:00")]
    [InlineData(LiveOpKey.HatRush, "2026-12-09T02:00", "Default 12-09 02:00 to 12-11 02:00")]
    [InlineData(LiveOpKey.LavaQuest, "2026-12-09T01:00", "Sky 12-08 02:00 to 12-09 02:00")]
    [InlineData(LiveOpKey.MissionCenter, "2026-12-12T12:00", "Pursuit 12-11 02:00 to 12-14 02:00")]
    [InlineData(LiveOpKey.RollingOffer, "2026-12-22T12:00", "HiddenTreasure 12-21 01:00 to 12-28 01:00")]
    [InlineData(LiveOpKey.RollingOffer, "2026-12-28T01:00", "GoldTreasure 12-28 01:00 to 01-04 01:00")]
    [InlineData(LiveOpKey.Collection, "2027-01-01T02:59", "Space 11-01 03:00 to 01-01 03:00")]
    [InlineData(LiveOpKey.Collection, "2027-04-10T12:00", "AdventureLoop 03-01 03:00 to 05-01 03:00")]
    [InlineData(LiveOpKey.SeasonPass, "2027-02-28T12:00", "GoldenPass 02-01 02:00 to 03-01 02:00")]
    [InlineData(LiveOpKey.WeeklyContest, "2026-05-02T12:00", "off")]
    [InlineData(LiveOpKey.BigRace, "2026-12-13T12:00", "Default 12-12 01:00 to 12-14 01:00")]
    public void The_served_calendar_runs_the_week(LiveOpKey key, string time, string expected)
    {
        SetClock(time);
        Assert.Equal(expected, Describe(key));
        Assert.Empty(errors);
    }

    [Fact]
    public void A_served_calendar_replaces_the_built_in_one_whole()
    {
        Serve([new() { id = "HatRush" }]);
        // The bare entry ends exactly 13 hours after Monday 12:00, at 01:00 on Tuesday, and
        // HasLeft includes the limit itself.
        Assert.True(Cycle.Current(LiveOpKey.HatRush)!.Value.HasLeft(hours: 13));
        Assert.False(Cycle.Current(LiveOpKey.HatRush)!.Value.HasLeft(hours: 13.1));
        Assert.Equal("off", Describe(LiveOpKey.WinStreak));

        // Without a record the built-in calendar applies again. Serve writes into this record, so
        // it cannot be called after this line.
        GlobalVariables.RemoteConfigRecord = null!;
        Assert.NotEqual("off", Describe(LiveOpKey.WinStreak));
    }

    [Fact]
    public void A_running_event_blocks_another_and_mutual_blocks_end()
    {
        Serve(new() { id = "HatRush", blockedBy = ["WinStreak"] }, new() { id = "WinStreak" });
        Assert.Equal("off", Describe(LiveOpKey.HatRush));

        Serve(new() { id = "HatRush", blockedBy = ["WinStreak"] }, new() { id = "WinStreak", blockedBy = ["HatRush"] });
        // Describe leaves out the key, so the two can be compared. Only equal treatment is
        // checked, and that the lookup returns at all.
        Assert.Equal(Describe(LiveOpKey.HatRush), Describe(LiveOpKey.WinStreak));
    }

    /// <summary>
    /// The rows try the largest int as a duration, a month beyond 12, and a number in quotes, which
    /// enum parsing accepts although it may name no member.
    /// </summary>
    [Theory]
    [InlineData("""{ "activeDuration": 2147483647, "cycleType": "Weekly" }""")]
    [InlineData("""{ "startMonth": 13 }""")]
    [InlineData("""{ "cycleType": "17" }""")]
    public void A_bad_entry_is_never_active(string json)
    {
        var entry = Json.Read<LiveOpCalendarDayOfWeekDTO>(json)!;
        entry.id = "HatRush";
        Serve(entry, new() { id = "WinStreak" });

        Assert.Equal("off", Describe(LiveOpKey.HatRush));
        // The entry beside the bad one still runs, so one bad entry does not take down the
        // calendar.
        Assert.NotEqual("off", Describe(LiveOpKey.WinStreak));
    }

    [Fact]
    public void The_editor_reads_back_what_it_exports()
    {
        var editor = LiveOpsCalendarBasicSO.Instance;
        editor.ApplyDefaultDTOToSOs();
        editor.GenerateJSON();
        var (count, exported) = (editor.configs.Count, editor.jsonData);

        editor.ApplyJSON();
        editor.GenerateJSON();
        // Guards against an empty calendar, whose export would trivially match.
        Assert.True(count > 20);
        Assert.Equal(exported, editor.jsonData);
    }

    [Fact]
    public void Each_race_preset_holds_its_races_on_their_days()
    {
        Assert.Equal("LegacyRace, LegacyRace", RacesOf(RaceCalendarPresets.CreateLegacyRaceDefault()));
        Assert.Equal("BigRace, BigRace", RacesOf(RaceCalendarPresets.CreateNewBigRaceDefault()));
        Assert.Equal("IslandRace, SpaceRace", RacesOf(RaceCalendarPresets.CreateSpaceAndIslandRaceDefault()));

        static string RacesOf(LiveOpsCalendarBasicDTO calendar)
        {
            // A Tuesday and a Saturday. Results are listed by day and then by race, so a second
            // race on one day would show as an extra name.
            DateTime[] days = [new(2026, 11, 24, 12, 0, 0), new(2026, 11, 28, 12, 0, 0)];
            LiveOpKey[] races = [LiveOpKey.LegacyRace, LiveOpKey.BigRace, LiveOpKey.IslandRace, LiveOpKey.SpaceRace];
            return string.Join(", ", days.SelectMany(day => races.Where(
                race => LiveOpsCalendarBasicRegistry.FindActiveConfig(calendar, race, day, day, respectBlockers: false) is not null)));
        }
    }

    [Fact]
    public void Race_presets_can_be_imported_one_after_another()
    {
        RaceCalendarPresets.Import(RaceCalendarPresets.CreateLegacyRaceDefault());
        RaceCalendarPresets.Import(RaceCalendarPresets.CreateSpaceAndIslandRaceDefault());
        Assert.Equal(2, LiveOpsCalendarBasicSO.Instance.configs.Count(static config => config.liveOpKey is LiveOpKey.IslandRace or LiveOpKey.SpaceRace));
    }

    [Fact]
    public void The_developer_offset_moves_every_clock()
    {
        // Monday 12:00 plus four days is Friday 12:00: WinStreak has ended at 02:00 and ComboRush
        // has begun.
        LiveOpsDebug.MoveClock(TimeSpan.FromDays(4));
        Assert.Equal(DayOfWeek.Friday, CloudEventClock.Now.DayOfWeek);
        Assert.Equal("off", Describe(LiveOpKey.WinStreak));
        Assert.Equal(DayOfWeek.Friday, Cycle.Current(LiveOpKey.ComboRush)?.Start.DayOfWeek);
    }

    /// <summary>
    /// The first text cannot be parsed; the second can, but its -1 fails the check passed to
    /// Stored. Both must give a fresh value.
    /// </summary>
    [Theory]
    [InlineData("{ not json")]
    [InlineData("""{ "Count": -1 }""")]
    public void Damaged_stored_text_is_set_aside(string text)
    {
        Preferences.SetText("Sample", text);
        var stored = new Stored<Sample>("Sample", static sample => sample.Count >= 0);
        Assert.Equal(0, stored.Value.Count);
        Assert.Equal(text, Preferences.GetText(stored.DamagedKey));

        stored.Value.Count = 3;
        Assert.True(stored.TrySave());
        // A new Stored reads the text again, so the 3 comes from storage and not from the object
        // that saved it.
        Assert.Equal(3, new Stored<Sample>("Sample").Value.Count);
    }

    public void Dispose()
    {
        game.Dispose();
        errors.Dispose();
    }

    static string Describe(LiveOpKey key) => Cycle.Current(key) is { } cycle
        ? $"{cycle.Variant} {Dates.Write(cycle.Start, "MM-dd HH:mm")} to {Dates.Write(cycle.End, "MM-dd HH:mm")}"
        : "off";

    static void Serve(params LiveOpCalendarDayOfWeekDTO?[] entries) =>
        GlobalVariables.RemoteConfigRecord.LiveOpsCalendarBasicRemote = new() { liveOpCalendarDayOfWeekDTOs = [.. entries] };

    /// <summary>
    /// The text is local time in the host's zone, while the host clock is kept in UTC.
    /// </summary>
    void SetClock(string time) => game.Host.Utc = TimeZoneInfo.ConvertTimeToUtc(PreparedSave.ParseTime(time)!.Value, game.Host.Zone);

    sealed class Sample
    {
        public int Count;
    }
}
