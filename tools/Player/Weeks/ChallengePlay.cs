using System.Globalization;
using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>Plays a challenge level by its recorded solution, and sometimes leaves in the middle.</summary>
sealed class ChallengePlay(WatchedGame game, ScreenChoice choice)
{
    const float MoveSeconds = 1.1f;
    const float EndingSeconds = 15;
    const double QuitChance = 0.005;

    Queue<string> steps = [];

    /// <summary>The table that the steps are for. A retry builds a new one.</summary>
    SlotController? table;

    /// <summary>False if something else changes the board too, as the monkey does.</summary>
    public bool ExpectsWin { get; set; } = true;

    /// <summary>How many challenge boards were begun.</summary>
    public int Begun { get; private set; }

    public static bool WaitsForMove => Flow is { IsRunning: true, IsBoardSettled: true };

    static ChallengeModeGamePlayManager? Flow => ChallengeModeGamePlayManager.Instance;

    public void Step()
    {
        var flow = Flow!;
        if (table != TableManager.ShownSlots)
            Begin(flow.GetCurrentChallengeLevel()!.Solution);
        else if (game.Roll(QuitChance))
            Quit();
        else if (steps.TryDequeue(out var step))
            Play(step);
        else if (!game.Game.AdvanceUntil(() => !flow.IsRunning, EndingSeconds))
            GiveUpUnsolved(flow);
    }

    /// <summary>Looks at the board first, as a booster's popup may still open.</summary>
    void Begin(string solution)
    {
        Begun++;
        (table, steps) = (TableManager.ShownSlots, new(solution.Split(' ', StringSplitOptions.RemoveEmptyEntries)));
        game.Game.Advance(MoveSeconds);
    }

    void Play(string step)
    {
        if (step == "merge")
        {
            game.Game.Tap(ChallengeModeUI.Shown!.MergeButton);
        }
        else
        {
            foreach (var slot in step.Split('>'))
                game.Game.Tap(table!.SlotSystems[int.Parse(slot, CultureInfo.InvariantCulture)].OnScreen());
        }

        game.Game.Advance(MoveSeconds);
        if (ExpectsWin && Flow?.GetChallengeLevelState() == ChallengeLevelStates.Fail)
            game.Fail($"challenge {Flow.GetLastCLevelUniqueID()} was lost with its recorded solution");
    }

    void GiveUpUnsolved(ChallengeModeGamePlayManager flow)
    {
        if (ExpectsWin)
            game.Fail($"challenge {flow.GetLastCLevelUniqueID()} isn't won by its recorded solution");

        Quit();
    }

    void Quit()
    {
        choice.GivesUp = true;
        if (Tappable.Of(game.Game, ChallengeModeUI.Shown!.QuitButton) is { } quit)
            game.Tap(quit);

        game.Game.Advance(1);
    }
}
