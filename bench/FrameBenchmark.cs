using Quenmarsh.Vellacor.Endless;
using static Bench.MeasuredGame;

namespace Bench;

/// <summary>Compares frames of the fullest table and home page with a bare loop that replays the same drawing.</summary>
static class FrameBenchmark
{
    /// <summary>Frames for JIT compilation and texture upload before measuring.</summary>
    const int WarmUpFrames = 120;
    const int Rounds = 30;
    const int FramesInRound = 10;
    const int Restarts = 11;
    const int SteadyFrames = 300;

    public static void Run(MeasuredGame game)
    {
        game.Skip(WarmUpFrames);
        FullTable.Fill();
        game.Skip(WarmUpFrames);
        var bareFrame = MeasureFrames("a frame of the fullest table", game);
        Report.Compare("  level restart", Report.Median([.. Enumerable.Range(0, Restarts).Select(_ => MeasureRestart(game))]), bareFrame, "ms", 6);

        GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU);
        HomeExhibits.FillHomePage();

        // No popup may cover the page.
        MainPageEventPipelineManager.Instance!.Object.Destroy();
        game.Skip(WarmUpFrames);
        MeasureFrames("a frame of the fullest home page", game);

        game.Reload(inLevel: true);
        Report.Check("frames drawn of a still board", CountDrawnFrames(game), "", 0);
    }

    /// <summary>
    /// The milliseconds of a bare frame of the fullest table at the window's pace. After each pause the driver's threads have to wake up
    /// again, so it takes longer than one of many in a row.
    /// </summary>
    public static double MeasurePacedBareFrame(MeasuredGame game)
    {
        game.Skip(WarmUpFrames);
        FullTable.Fill();
        game.Skip(WarmUpFrames);
        using var drawn = Record(game);
        return Report.Median([.. Enumerable.Range(0, WarmUpFrames).Select(_ => AtWindowPace(() => DrawBare(drawn, game.Surface)))]);
    }

    static double MeasureFrames(string name, MeasuredGame game)
    {
        using var drawn = Record(game);
        Repeat(WarmUpFrames, () => game.Draw());
        Repeat(WarmUpFrames, () => DrawBare(drawn, game.Surface));
        var (ours, bare, logic) = (new List<double>(), new List<double>(), new List<double>());

        // Alternate the two, so that background load affects both.
        for (var round = 0; round < Rounds; round++)
        {
            ours.AddRange(Repeat(FramesInRound, () => logic.Add(game.Draw())));
            bare.AddRange(Repeat(FramesInRound, () => DrawBare(drawn, game.Surface)));
        }

        Report.Compare(name, Report.Median(ours), Report.Median(bare), "ms", 1.1);
        Report.Check("  game logic", Report.Median(logic), "ms", 0.5);
        Report.Check("  allocated in a steady frame", SteadyGrowth(game, GC.GetAllocatedBytesForCurrentThread), "bytes", 0);
        Report.Check("  art painted in a steady frame", SteadyGrowth(game, () => game.PaintCount), "", 0);
        return Report.Median(bare);
    }

    /// <summary>The window draws first, so that the recording refers to textures and the bare loop uploads nothing.</summary>
    static SKPicture Record(MeasuredGame game)
    {
        game.DrawUntilPainted();
        game.Draw();
        using var recorder = new SKPictureRecorder();
        game.Runtime.Draw(recorder.BeginRecording(SKRect.Create(Size.Width, Size.Height)), 1);
        return recorder.EndRecording();
    }

    static void DrawBare(SKPicture drawn, WindowSurface surface)
    {
        surface.Begin(Size).DrawPicture(drawn);
        surface.Show();
    }

    /// <summary>The 80th percentile of a counter's growth per frame. The other frames cover the timers, each of which changes its text once a second.</summary>
    static double SteadyGrowth(MeasuredGame game, Func<long> counter)
    {
        var growth = new List<long>(SteadyFrames);
        for (var frame = 0; frame < SteadyFrames; frame++)
        {
            var before = counter();
            game.Draw();
            growth.Add(counter() - before);
        }

        growth.Sort();
        return growth[SteadyFrames * 80 / 100];
    }

    /// <summary>Counts the frames of one second that ask to be drawn, once the board has settled.</summary>
    static int CountDrawnFrames(MeasuredGame game)
    {
        game.Skip(WarmUpFrames);
        game.DrawUntilPainted();

        // Scaled texts take one more frame to become sharp.
        game.Draw();
        return Enumerable.Range(0, 60).Count(_ =>
        {
            game.Skip(1);
            var isDrawn = game.Runtime.NeedsDrawing;
            game.Runtime.Screen.NeedsDrawing = game.Runtime.Screen.HasMovedScenery = false;
            return isDrawn;
        });
    }

    /// <summary>The fade of the previous restart must be over first.</summary>
    static double MeasureRestart(MeasuredGame game)
    {
        game.Skip(WarmUpFrames);
        game.DrawUntilPainted();
        return Repeat(1, () => Restart(game))[0];
    }

    /// <summary>Restarts the level and waits until the window shows the coins again.</summary>
    static void Restart(MeasuredGame game)
    {
        RestartController.Instance!.RestartButtonClicked();
        var frames = 0;
        do
            game.Skip(1);
        while (!FullTable.IsReady && ++frames < WarmUpFrames);

        do
            game.Draw();
        while (!game.IsShown);
    }
}
