/*
 * Checks how analytics events become lines of JSON in a log file, and how that log copes with its
 * size limit and with damage. Each test has its own headless game, whose folder holds the log.
 */
using Services;

namespace Game.Tests.Analytics;

public sealed class AnalyticsLogTests : IDisposable
{
    readonly HeadlessGame game = Stage.Play();

    string LogFile => Path.Combine(game.Host.Folder, AnalyticsLog.FileName);

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Text of the form key=value; is split into parameters, and a semicolon inside a value stays
    /// there. Text that does not fit goes whole under "value".
    /// </summary>
    [Theory]
    [InlineData("Type=Deal;Count=3;", """{"Type":"Deal","Count":"3"}""")]
    [InlineData("Empty=;Message=a; b\nc;", """{"Empty":"","Message":"a; b\nc"}""")]
    [InlineData("It broke; x=1", """{"value":"It broke; x=1"}""")]
    public void A_telemetry_event_is_one_JSON_line(string value, string parameters)
    {
        ITelemetry.Current.Custom("Test", value);
        game.Host.FinishJobs();

        Assert.Equal(
            $$"""{"time":"2026-01-05T12:00:00.000Z","service":"telemetry","event":"Test","parameters":{{parameters}}}""",
            Assert.Single(File.ReadAllLines(LogFile)));
    }

    [Fact]
    public void Any_collection_is_written_and_a_tuple_is_reported()
    {
        using var errors = new LoggedErrors();
        var days = new HashSet<DayOfWeek> { DayOfWeek.Monday };
        var counts = new SortedDictionary<DayOfWeek, int> { [DayOfWeek.Friday] = 2 };
        Assert.Equal("""{"days":["Monday"],"counts":{"Friday":2}}""", AnalyticsRecord.ToText(new { days, counts }));
        Assert.Empty(errors);

        AnalyticsRecord.ToText(new { range = (1, 2) });
        Assert.Single(errors);
    }

    [Fact]
    public void The_log_keeps_the_newest_events_within_its_size_limit()
    {
        AnalyticsLog.Current.MaxFileBytes = 1000;
        for (var i = 0; i < 100; i++)
        {
            AnalyticsLog.Current.Write("test", $"{i}");
            game.Frame();
        }

        var kept = AnalyticsLog.Current.Read().ConvertAll(static sent => int.Parse(sent.Event));
        Assert.InRange(kept.Count, 10, 30);
        // The kept events must be the last ones without a gap: 20 kept means 80 to 99.
        Assert.Equal(Enumerable.Range(100 - kept.Count, kept.Count), kept);
        Assert.All(Directory.GetFiles(game.Host.Folder, "*.jsonl"), static file => Assert.True(new FileInfo(file).Length <= 1000));
    }

    [Fact]
    public void Writing_recovers_from_a_blocked_file_and_from_half_a_line()
    {
        using var errors = new LoggedErrors();
        // A folder in place of the log makes the first write fail, and that event is given up.
        Directory.CreateDirectory(LogFile);
        AnalyticsLog.Current.Write("test", "lost");
        game.Frame();

        Directory.Delete(LogFile);
        // The half line has no line break, so the next event must start a new line to stay
        // readable, and Read has to skip the broken one.
        File.WriteAllText(LogFile, """{"time":"2026-01""");
        AnalyticsLog.Current.Write("test", "kept");

        Assert.Equal("kept", Assert.Single(AnalyticsLog.Current.Read()).Event);
        Assert.Empty(errors);
    }
}
