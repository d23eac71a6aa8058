using Composition;

namespace Bench;

/// <summary>Measures the processor time that the game takes while nobody plays, beside that of drawing each frame in which something moves.</summary>
static class RestBenchmark
{
    const int SettlingFrames = 900;
    const int Seconds = 8;
    const int FramesPerSecond = 60;
    const int Rounds = 2;

    public static void Run(MeasuredGame game)
    {
        foreach (var inLevel in new[] { true, false })
        {
            game.StartAnew(new PreparedSave(MeasuredGame.Level, "Monday 14:00", Gold: 5000) { InLevel = inLevel });
            game.Skip(SettlingFrames);
            game.DrawUntilPainted();
            Compare(game, inLevel ? "a level at rest" : "the home page at rest");
        }
    }

    /// <summary>Takes the best of several rounds, as other programs slow down drawing, too.</summary>
    static void Compare(MeasuredGame game, string what)
    {
        var (ours, bare) = (new List<Use>(), new List<Use>());
        for (var round = 0; round < Rounds; round++)
        {
            ours.Add(Measure(game, new PictureRate(game.Runtime.Screen, game.Surface.IsDrawnByProcessor)));
            bare.Add(Measure(game, rate: null));
        }

        var (pictures, allPictures) = (ours.Min(static use => use.Pictures), bare.Min(static use => use.Pictures));
        Report.Print($"{what}: pictures a second", $"{pictures:0}", $"{allPictures:0}", "", "");
        if (allPictures > 0)
            Report.Compare("  processor time for a second", ours.Min(static use => use.Milliseconds), bare.Min(static use => use.Milliseconds), "ms", 0.5);
    }

    /// <param name="rate">Null to draw each frame in which something moves.</param>
    static Use Measure(MeasuredGame game, PictureRate? rate)
    {
        var before = Environment.CpuUsage.TotalTime;
        var pictures = 0;
        for (var frame = 0; frame < Seconds * FramesPerSecond; frame++)
        {
            game.Skip(1);

            // The last input was long ago.
            var now = 1000 + (double)frame / FramesPerSecond;
            if (!(rate?.IsDue(now) ?? game.Runtime.NeedsDrawing))
                continue;

            rate?.NotePicture(now);
            game.Show();
            pictures++;
        }

        return new Use((Environment.CpuUsage.TotalTime - before).TotalMilliseconds / Seconds, (double)pictures / Seconds);
    }

    readonly record struct Use(double Milliseconds, double Pictures);
}
