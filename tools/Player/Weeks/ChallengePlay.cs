using System.Globalization;
using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>Plays a challenge level by its recorded solution, and sometimes leaves in the middle.</summary>
sealed class ChallengePlay(WatchedGame game)
{
    const float MoveSeconds = 1.1f;
    const float EndingSeconds = 15;
    const double QuitChance = 0.005;

    Queue<string> steps = [];

    /// <summary>The table that the steps are for. A retry builds a new one.</summary>
    SlotController? table;

    /// <summary>False while something else has changed the board, as the monkey does.</summary>
    public bool ExpectsWin { get; set; } = true;

    static ChallengeModeGamePlayManager? Flow => ChallengeModeGamePlayManager.Instance;

    /// <summary>False if no challenge waits for a move.</summary>
    public bool TryStep()
    {
        if (Flow is not { IsRunning: true, IsBoardSettled: true } flow)
            return false;

        if (table != TableManager.ShownSlots)
            (table, steps) = (TableManager.ShownSlots, new(flow.GetCurrentChallengeLevel()!.Solution.Split(' ', StringSplitOptions.RemoveEmptyEntries)));

        if (game.Roll(QuitChance))
            Quit();
        else if (steps.TryDequeue(out var step))
            Play(step);
        else if (!game.Game.AdvanceUntil(() => !flow.IsRunning, EndingSeconds))
            GiveUpUnsolved(flow);

        return true;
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
        if (Tappable.Of(game.Game, ChallengeModeUI.Shown!.QuitButton) is { } quit)
            game.Tap(quit);

        game.Game.Advance(1);
    }
}
