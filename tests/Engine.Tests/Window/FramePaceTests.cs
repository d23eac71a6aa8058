/*
 * Runs FramePace against a simulated clock, so half a minute of frames takes no real waiting. Each
 * round begins a frame, adds its work, waits for the display if it blocks, and adds the pause that
 * End asks for.
 */
namespace Engine.Tests.Window;

public class FramePaceTests
{
    /// <param name="refreshRate">What the display claims to do.</param>
    /// <param name="holds">Whether vertical sync blocks.</param>
    /// <param name="work">Seconds that a frame takes.</param>
    [Theory]
    [InlineData(60, true, 0.004, 60)]
    [InlineData(59.94, true, 0.004, 59.94)]
    [InlineData(120, true, 0.004, 60)]
    [InlineData(75, true, 0.002, 60)]
    [InlineData(144, true, 0.002, 60)]
    [InlineData(60, false, 0.004, 60)]
    [InlineData(60, false, 0.025, 40)]
    [InlineData(60, true, 0.020, 30)]
    public void Sixty_frames_a_second_where_the_machine_can(double refreshRate, bool holds, double work, double expected)
    {
        const double Seconds = 30;
        var now = 5.0;
        var pace = new FramePace(now);
        var refreshes = pace.Follow(refreshRate);
        var (frames, played) = (0, 0.0);
        while (now < 5 + Seconds)
        {
            played += pace.Begin(now);
            now += work;
            // Moves the clock to the next refresh that may show a picture. Work of 0.020 at 60 Hz
            // ends after 1.2 refreshes and waits for the second, which gives 30 frames.
            if (holds)
                now = (Math.Floor(now * refreshRate / refreshes) + 1) * refreshes / refreshRate;

            now += pace.End(now, wasDrawn: true);
            frames++;
        }

        Assert.Equal(expected, frames / Seconds, 0.3);
        // The smoothed frame lengths must still add up to the time that passed.
        Assert.Equal(Seconds, played, 0.05);
    }

    [Fact]
    public void Clock_jitter_is_smoothed()
    {
        var tremor = new Random(1);
        var pace = new FramePace(0);
        for (var frame = 0; frame < 600; frame++)
        {
            // Single frames may start up to 2 ms late, yet the length handed out stays within 0.5
            // ms.
            var length = pace.Begin(frame / 60.0 + tremor.NextDouble() * 0.002);
            Assert.Equal(1 / 60.0, length, 0.0005);
        }
    }
}
