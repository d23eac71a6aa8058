/*
 * Runs the headless game in a chosen time zone and checks that CloudEventClock.Now has the same
 * ticks as the engine's local time after sign-ins, sign-outs and a restore. The devices of a test
 * share one temporary cloud folder, through which the second finds what the first has saved. The
 * other test puts a UTC clock into the preferences, restarts the game at a chosen moment and
 * checks whether the clock may already move to local time.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Game.Tests.Cloud;

/// <summary>The events follow the clock on the player's wall, whatever account is signed in.</summary>
public sealed class EventClockTests : IDisposable
{
    const string StoredUtc = """{"Version":1,"GenerationId":"restored","SourceUtcOffsetMinutes":0}""";

    readonly DirectoryInfo cloud = Directory.CreateTempSubdirectory("cloud");

    public void Dispose() => cloud.Delete(recursive: true);

    [Theory]
    [InlineData("America/New_York")]
    [InlineData("Asia/Tokyo")]
    public void Signing_in_leaves_the_events_on_local_time(string zone)
    {
        using (var first = Open(45, zone))
        {
            first.SignIn("Anna");
            AssertLocal("linking");
            first.WaitFor(CloudSaveState.Saved);
            first.SignOut();
            first.SignIn("Ben");
            AssertLocal("a new account");
            first.SignOut();
            first.SignIn("Anna");
            AssertLocal("coming back to the archive");
        }

        using var second = Open(12, zone);
        second.SignIn("Anna");
        // Level 45 instead of 12 shows that the cloud copy was taken, so the next check really
        // follows a restore.
        Assert.Equal(45, CloudDevice.Level);
        AssertLocal("a copy from the cloud");
    }

    /// <summary>The contest ends on Monday at 01:00. Tokyo is nine hours ahead of the stored clock, New York five behind.</summary>
    [Theory]
    [InlineData("Asia/Tokyo", "2026-12-09T12:00", "", true)]
    [InlineData("Asia/Tokyo", "2026-12-13T20:00", "", false)]
    [InlineData("Asia/Tokyo", "2026-12-09T12:00", "12/9/2026 6:00:00 PM", false)]
    [InlineData("Asia/Tokyo", "2026-12-09T12:00", "12/10/2026 6:00:00 PM", true)]
    [InlineData("America/New_York", "2026-12-09T12:00", "", true)]
    [InlineData("America/New_York", "2026-12-14T05:00", "", false)]
    public void A_clock_that_an_earlier_release_has_stored_ends_no_event(string zone, string utc, string streakEnd, bool isLocal)
    {
        var now = PreparedSave.ParseTime(utc)!.Value;
        using var device = Open(45, zone, now.AddDays(-1));
        Preferences.SetText(CloudEventClock.PreferenceKey, StoredUtc);
        if (streakEnd != "")
            Preferences.SetText("WinStreakEndless_WIN_STREAK_DURATION", streakEnd);

        device.Game.Host.Utc = now;
        device.Game.Restart();
        device.WaitForHome();
        // The stored clock stays while an end lies between it and local time. Sunday 20:00 UTC is
        // Monday 05:00 in Tokyo, past the end at 01:00. A streak end on 12/9 at 18:00 lies between
        // 12:00 UTC and 21:00 in Tokyo; one on 12/10 is still ahead of both.
        Assert.Equal(isLocal, CloudEventClock.Now.Ticks == Engine.Time.LocalNow.Ticks);
        if (isLocal)
            return;

        // Two days later both clocks have passed the end that held the switch back.
        device.Game.Host.Utc = now.AddDays(2);
        device.Game.Restart();
        device.WaitForHome();
        AssertLocal("two days");
    }

    static void AssertLocal(string after) => Assert.True(CloudEventClock.Now.Ticks == Engine.Time.LocalNow.Ticks, $"After {after} it is {CloudEventClock.Now}, not {Engine.Time.LocalNow}.");

    CloudDevice Open(int level, string zone, DateTime? utc = null)
    {
        var host = new HeadlessHost { CloudFolder = cloud.FullName, Zone = TimeZoneInfo.FindSystemTimeZoneById(zone) };
        if (utc is { } time)
            host.Utc = time;

        var device = new CloudDevice(new PreparedSave(level, utc is null ? "Monday 12:00" : null, Gold: 5000), host);
        device.WaitForHome();
        return device;
    }
}
