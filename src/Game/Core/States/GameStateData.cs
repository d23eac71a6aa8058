namespace Quenmarsh.Vellacor.Endless;

/// <summary>The current state, the one before it and a short history. Lives as long as the program, across scene loads.</summary>
public sealed class GameStateData
{
    const int LongestHistory = 10;

    readonly List<GameStates> history = [];

    public GameStates PrevGameState { get; private set; }

    public GameStates CurrentGameState { get; private set; }

    /// <summary>Newest first.</summary>
    public IReadOnlyList<GameStates> GameStates => history;

    public void ChangeState(GameStates state)
    {
        PrevGameState = CurrentGameState;
        CurrentGameState = state;
        history.Insert(0, state);
        if (history.Count > LongestHistory)
            history.RemoveAt(LongestHistory);
    }

    /// <summary>Forgets the newest entry; the current state stays.</summary>
    public void RemoveCurrentState()
    {
        if (history.Count > 0)
            history.RemoveAt(0);
    }

    public void ClearListExceptThis(GameStates state)
    {
        history.Clear();
        history.Add(state);
    }

    public void ResetStates()
    {
        PrevGameState = default;
        CurrentGameState = default;
        history.Clear();
    }
}
