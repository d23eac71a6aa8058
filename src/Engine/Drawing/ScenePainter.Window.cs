namespace Engine;

/// <summary>What goes on round the screen, where the window is wider or higher.</summary>
sealed partial class ScenePainter
{
    /// <summary>In the order in which they were drawn on the screen.</summary>
    readonly List<Round> goingRound = [];

    readonly Dictionary<IExtendsPastScreen, Art> rounds = [];
    SKSize roundedWindow;
    bool isRoundScreen;

    void DrawRoundScreen(SKCanvas target, SKRect window)
    {
        if (roundedWindow != window.Size)
            rounds.Clear();

        roundedWindow = window.Size;

        // The screen can end within a pixel. That one is painted anew, where nothing shines through.
        var screen = SKRect.Create(Screen.Width, Screen.Height);
        var cover = goingRound.FindLastIndex(static round => round is { Piece.IsOpaque: true, Color.Alpha: 255 });
        if (cover >= 0)
            screen.Inflate(-1 / pen.PixelScale, -1 / pen.PixelScale);

        target.ClipRect(screen, SKClipOperation.Difference);
        isRoundScreen = true;
        for (var i = Math.Max(0, cover); i < goingRound.Count; i++)
            Draw(target, goingRound[i], window);

        isRoundScreen = false;
    }

    void Draw(SKCanvas target, in Round round, SKRect window)
    {
        if (round.Thing is { } thing)
        {
            target.Save();
            target.SetMatrix(round.Place);
            DrawObject(thing, round.Alpha, isLeaving: round.IsLeaving);
            target.Restore();
            return;
        }

        if (!rounds.TryGetValue(round.Piece!, out var art))
            rounds[round.Piece!] = art = round.Piece!.Around(window.Size);

        pen.Color = round.Color;
        pen.Draw(art, window);
    }

    /// <param name="Piece">Either a piece of the look, with its colour,</param>
    /// <param name="Thing">or an object, as it was drawn on the screen.</param>
    readonly record struct Round(IExtendsPastScreen? Piece, SKColor Color, SceneObject? Thing = null, SKMatrix Place = default, float Alpha = 1, bool IsLeaving = false);
}
