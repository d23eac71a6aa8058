namespace Quenmarsh.Vellacor.Endless;

/// <summary>Reads and changes the game state. Changes are ignored until the save is ready.</summary>
[Order(ExecutionOrder.GameState)]
public sealed class GameStateManager : Component
{
    public static GameStateManager? Instance => The<GameStateManager>();

    /// <summary>Raised first on a state change.</summary>
    public event Action<GameStates>? OnGameStateChange;

    /// <summary>Raised after <see cref="OnGameStateChange"/> and before the main bus event.</summary>
    public event Action<GameStates>? OnGameStateEntered;

    static GameStateData Data => Runtime.Current.Part<GameStateData>();

    /// <summary>Enters a state, even the current one, and notifies all listeners synchronously.</summary>
    public void ChangeState(GameStates newGameState)
    {
        if (!SaveLoadController.IsGameDataReady)
            return;

        var before = GetCurrentGameState();
        Data.ChangeState(newGameState);
        OnGameStateChange?.Invoke(newGameState);
        OnGameStateEntered?.Invoke(newGameState);
        EventTypes.GAME_STATE_CHANGED.Raise(new GameStateChangedEParams(newGameState, GetPreviousGameState()));

        if (newGameState == GameStates.MAIN_MENU && before != GameStates.MAIN_MENU)
            GlobalVariables.GameData.HomePageEntryCount++;
    }

    public static bool IsAtHome => Instance?.CheckGameState(GameStates.MAIN_MENU) == true;

    /// <summary>True while a challenge level is being played.</summary>
    public static bool IsInChallenge => Instance?.CheckGameState(GameStates.CHALLENGE_MODE) == true;

    public GameStates GetCurrentGameState() => Data.CurrentGameState;

    public GameStates GetPreviousGameState() => Data.PrevGameState;

    public bool CheckGameState(GameStates state) => Data.CurrentGameState == state;

    /// <summary>Goes back to the state before the current one.</summary>
    public void ReturnPreviousState()
    {
        if (!SaveLoadController.IsGameDataReady || Data.GameStates.Count == 0)
            return;

        if (Data.GameStates.Count > 1)
            Data.RemoveCurrentState();

        ChangeState(Data.GameStates[0]);
        if (Data.GameStates.Count > 1)
            Data.RemoveCurrentState();
    }

    public int GameStatesCount() => Data.GameStates.Count;

    public void RemoveCurrentState() => Data.RemoveCurrentState();

    /// <param name="index">0 is the newest entry.</param>
    public GameStates GetGameStateLevelBased(int index) => Data.GameStates[index];

    public IReadOnlyList<GameStates> GetGameStates() => Data.GameStates;
}

/// <param name="GameState">The new state.</param>
public sealed record GameStateChangedEParams(GameStates GameState, GameStates PreviousGameState);
