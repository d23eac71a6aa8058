using Quenmarsh.AncientAdventure;
using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>Measures the taps and seconds from each won level to the next board, and which page they went to.</summary>
sealed class BreakWatch
{
    const string HomePage = "Home page";

    readonly WatchedGame game;
    LevelBreak? current;
    double start;
    double lastTap;
    bool isTurningTiles;

    public BreakWatch(WatchedGame game)
    {
        this.game = game;
        game.Game.FrameEnded += Watch;
        game.Tapping += OnTapping;
        game.TappingScreen += () => AddPage("no button", taps: 1);
        game.Ending += () => current = null;
    }

    /// <summary>Raised when a level is won.</summary>
    public event Action? Begun;

    /// <summary>Raised when the next board is there.</summary>
    public event Action<LevelBreak>? Ended;

    /// <summary>Ends the measurement, as the player did something else.</summary>
    public void Drop() => current = null;

    /// <summary>
    /// Turning the adventure's tiles is a game of its own, which takes as long as the player likes. It ends when the page with its reward opens.
    /// </summary>
    void OnTapping(Tappable button)
    {
        isTurningTiles = button.Is<AncientAdventureMiniGamePanel>();
        if (isTurningTiles)
            SkipTimeSinceTap();
        else
            AddPage(button.ScreenName, taps: 1);
    }

    void SkipTimeSinceTap()
    {
        if (current is not null)
            (start, lastTap) = (start + game.PlayedSeconds - lastTap, game.PlayedSeconds);
    }

    void Watch()
    {
        if (!WatchedGame.IsLoaded)
            return;

        if (isTurningTiles && HomeTurn.IsOpen<AncientAdventureCanvasReward>())
        {
            isTurningTiles = false;
            SkipTimeSinceTap();
        }

        if (current is null)
        {
            if (GameStateManager.Instance!.CheckGameState(GameStates.LEVEL_COMPLETE))
                Begin();
        }
        else if (game.Board.IsIdle)
        {
            End(current);
        }
    }

    void Begin()
    {
        current = new LevelBreak { Level = PlayedGame.Level - 1 };
        start = lastTap = game.PlayedSeconds;
        Begun?.Invoke();
    }

    void End(LevelBreak ended)
    {
        AddPage("the way to the board", taps: 0);
        ended.Seconds = game.PlayedSeconds - start;
        ended.Taps = ended.Pages.Sum(static page => page.Taps);
        current = null;
        Ended?.Invoke(ended);
    }

    void AddPage(string name, int taps)
    {
        if (current is null)
            return;

        var turn = name == HomePage ? null : MainPageEventPipelineManager.Instance?.CurrentAsyncAction?.ActionID;
        if (current.Pages.LastOrDefault()?.Name != name)
            current.Pages.Add(new PageVisit { Name = name, Turn = turn ?? "" });

        var page = current.Pages[^1];
        page.Taps += taps;
        page.Seconds += game.PlayedSeconds - lastTap;
        lastTap = game.PlayedSeconds;
    }
}
