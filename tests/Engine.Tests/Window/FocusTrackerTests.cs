/*
 * Checks that window reports in differing orders reach the game as one order: unfocused, paused,
 * resumed, focused. Report turns each word of a row into a call on the tracker, whose two
 * callbacks write the log that is compared.
 */
namespace Engine.Tests.Window;

public class FocusTrackerTests
{
    /// <summary>Systems report the same change in different orders.</summary>
    [Theory]
    [InlineData("minimised, unfocused, focused, restored", "unfocused paused resumed focused")]
    [InlineData("unfocused, minimised, restored, focused", "unfocused paused resumed focused")]
    [InlineData("minimised, restored", "unfocused paused resumed focused")]
    [InlineData("focused, unfocused, minimised, restored", "unfocused paused resumed")]
    [InlineData("focused, unfocused, focused", "unfocused focused")]
    [InlineData("asleep", "paused resumed")]
    [InlineData("minimised, asleep", "unfocused paused")]
    public void The_game_gets_focus_and_pause_events_in_one_order(string reported, string expected)
    {
        // The tracker starts out focused, so a leading "focused" logs nothing. Focus lost before
        // minimising does not come back with the restored window; it needs a report of its own.
        var log = new List<string>();
        var attention = new FocusTracker(focused => log.Add(focused ? "focused" : "unfocused"), paused => log.Add(paused ? "paused" : "resumed"));
        attention.See(DateTime.UnixEpoch);
        attention.See(DateTime.UnixEpoch.AddSeconds(0.1));
        foreach (var report in reported.Split(", "))
            Report(attention, report);

        Assert.Equal(expected, string.Join(' ', log));
    }

    static void Report(FocusTracker attention, string report)
    {
        if (report == "minimised")
            attention.Minimised();
        else if (report == "restored")
            attention.Restored();
        else if (report == "asleep")
            attention.See(DateTime.UnixEpoch.AddHours(8));
        else
            attention.FocusChanged(report == "focused");
    }
}
