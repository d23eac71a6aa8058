/*
 * Drives a ReminderSchedule with a HeadlessHost whose clocks the test moves by hand, so an hour
 * passes without any real waiting. Each schedule built on the same host reads what an earlier one
 * left in the data folder, which is how closing and reopening the game is played. Dispose has the
 * host delete its folder after each case.
 */
using Services;

namespace Game.Tests.OnlineServices;

public sealed class ReminderScheduleTests : IDisposable
{
    readonly HeadlessHost host = new();

    public void Dispose() => host.DeleteOwnFolder();

    /// <summary>The reminder is due in 60 minutes. The steps are in minutes too; while the machine sleeps, only the wall clock goes on.</summary>
    [Theory]
    [InlineData("run 59", "waits")]
    [InlineData("run 60", "is due")]
    [InlineData("sleep 30, run 30", "is due")]
    [InlineData("sleep 300", "is dropped")]
    [InlineData("run 30, set back 1440, run 29", "waits")]
    [InlineData("run 30, set back 1440, run 30", "is due")]
    [InlineData("close 30, run 30", "is due")]
    [InlineData("run 30, close 30", "is dropped")]
    [InlineData("run 30, set back 1440, close 10, run 60", "is due")]
    public void A_reminder_comes_when_its_time_has_passed(string steps, string expected)
    {
        var schedule = new ReminderSchedule(host);
        var id = schedule.Add("channel", "Title", "Text", TimeSpan.FromMinutes(60));
        foreach (var step in steps.Split(", "))
        {
            // The last word of a step is its number, so "set back 1440" gives 1440 minutes
            // although its name has two words.
            var minutes = TimeSpan.FromMinutes(int.Parse(step.Split(' ')[^1]));
            if (step.StartsWith("run"))
                host.Pass(minutes.TotalSeconds);
            else
                host.Utc += step.StartsWith("set back") ? -minutes : minutes;

            // Asking after each step lets the schedule see every clock change by itself; otherwise
            // "set back 1440, run 30" would reach it as one jump of -1410 minutes.
            if (step.StartsWith("close"))
                schedule = new ReminderSchedule(host);
            else
                schedule.IsWaiting(id);
        }

        var isWaiting = schedule.IsWaiting(id);
        // FindDue is asked only once nothing waits, and the pattern wants exactly one reminder
        // with the right title.
        Assert.Equal(expected, isWaiting ? "waits" : schedule.FindDue() is [{ Title: "Title" }] ? "is due" : "is dropped");
    }

    [Theory]
    [InlineData("")]
    [InlineData("{\"UtcTicks\":1,\"Remind")]
    [InlineData("{\"UtcTicks\":-5,\"Reminders\":[]}")]
    [InlineData("{\"UtcTicks\":1,\"Reminders\":[null]}")]
    [InlineData("{\"UtcTicks\":1,\"Reminders\":[{\"Id\":1,\"Title\":null,\"SecondsLeft\":1e999}]}")]
    public void A_damaged_file_is_begun_anew(string content)
    {
        Directory.CreateDirectory(host.DataFolder);
        File.WriteAllText(Path.Combine(host.DataFolder, ReminderSchedule.FileName), content);

        var id = new ReminderSchedule(host).Add("channel", "Title", "Text", TimeSpan.FromMinutes(60));

        // Another schedule finds the reminder, so Add has left a readable file in place of the
        // damaged one.
        Assert.True(new ReminderSchedule(host).IsWaiting(id));
    }
}
