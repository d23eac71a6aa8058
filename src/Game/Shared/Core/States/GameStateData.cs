namespace Quenmarsh.Vellacor.Endless;

/// <summary>The current and previous game state and a short history. Survives scene loads.</summary>
public sealed class GameStateData
{
    const int MaxHistory = 10;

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
        if (history.Count > MaxHistory)
            history.RemoveAt(MaxHistory);
    }

    /// <summary>Removes the newest history entry without changing the current state.</summary>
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
