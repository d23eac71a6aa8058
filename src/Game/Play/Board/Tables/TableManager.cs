namespace Quenmarsh.Vellacor.Endless;

/// <summary>Makes the tables of a level, knows the one in play, and clears them away when the player goes home.</summary>
public sealed class TableManager : Component
{
    /// <summary>The next table lies one screen to the right, so that the change never crosses the header or the buttons.</summary>
    static readonly Vector3 distanceEveryTable = Camera.Area(Screen.Width, 0);

    Vector3 lastSpawnedTablePosition;

    public static TableManager? Instance => The<TableManager>();

    /// <summary>The slots of the table in play.</summary>
    public static SlotController? CurrentSlots => Instance?.currentActiveTable?.slotController;

    /// <summary>The table that the player sees: the challenge table during a challenge, else the current one.</summary>
    public static TableController? ShownTable => GameStateManager.IsInChallenge ? Instance?.challengeLevelTable : Instance?.currentActiveTable;

    public static SlotController? ShownSlots => ShownTable?.slotController;

    /// <summary>The table that play has just left, until it is gone.</summary>
    public TableController? previousActiveTable;

    /// <summary>The table in play.</summary>
    public TableController? currentActiveTable;

    /// <summary>The table of a running challenge level, else the one in play.</summary>
    public TableController? challengeLevelTable;

    /// <summary>Makes the table that a level begins with.</summary>
    public TableController SpawnFirstTable(GamePlayType gamePlayType)
    {
        lastSpawnedTablePosition = Vector3.Zero;
        currentActiveTable = challengeLevelTable = Spawn(lastSpawnedTablePosition, gamePlayType);
        SetSpawnedTableValues(currentActiveTable);
        return currentActiveTable;
    }

    /// <summary>Makes the next table, one table's distance away; the one in play becomes the previous one.</summary>
    public TableController SpawnNextTable()
    {
        previousActiveTable = currentActiveTable;
        return currentActiveTable = challengeLevelTable = Spawn(lastSpawnedTablePosition + distanceEveryTable, GamePlayType.InGameMode);
    }

    /// <summary>Gives a table the theme and the number of slots of the level in play.</summary>
    public void SetSpawnedTableValues(TableController table)
    {
        table.SetLook(ThemeManager.Find(ThemeManager.NumberFor(GlobalVariables.CurrentLevelData)).ToLook());
        table.DeleteExcessSlots(GlobalVariables.CurrentLevelData.GetSlotCount());
    }

    /// <summary>Makes the table of a challenge level. The current table is hidden and stays the current one.</summary>
    public TableController SpawnChallengeLevel(ChallengeLevelTablePropertiesScriptable selectedLevel)
    {
        if (currentActiveTable.Exists())
        {
            previousActiveTable = currentActiveTable;
            previousActiveTable.Object.SetActive(false);
        }

        var table = Spawn(Vector3.Zero, GamePlayType.ChallengeMode);
        SetSpawnedTableValuesChallenge(table, selectedLevel);
        return table;
    }

    public void SetSpawnedTableValuesChallenge(TableController spawnedTable, ChallengeLevelTablePropertiesScriptable selectedLevel)
    {
        spawnedTable.SetLook(ThemeManager.Find(selectedLevel.LevelThemeValue).ToLook());
        spawnedTable.DeleteExcessSlots(selectedLevel.SlotCount);

        // A table of two rows stands in the middle of the room for three.
        var missingRows = (TableController.MostSlots - selectedLevel.SlotCount) / BoardPlan.Columns;
        spawnedTable.Object.Transform.LocalPosition = Camera.Ground(0, missingRows * BoardPlan.RowStep / 2) - Camera.Ground(0, 0);
    }

    public TableController? GetChallengeLevelTable() => challengeLevelTable;

    public void SetChallengeLevelTable(TableController? table) => challengeLevelTable = table;

    public void DestroyChallengeLevelTable()
    {
        if (challengeLevelTable is not { gamePlayType: GamePlayType.ChallengeMode })
            return;

        Clear(challengeLevelTable);
        challengeLevelTable = null;
        GlobalVariables.HoldedSlotBase = null;
    }

    public TableController? GetCurrentActiveTable() => currentActiveTable;

    public void SetCurrentActiveTable(TableController? table) => currentActiveTable = table;

    /// <summary>How far, and where to, play moves from one table to the next.</summary>
    public Vector3 GetDistanceEveryTable() => distanceEveryTable;

    public void DisablePreviousActiveTable() => previousActiveTable?.Object.Destroy();

    protected override void WhenActive() => this.Listen(EventTypes.GAME_STATE_CHANGED, OnGameStateChanged);

    /// <summary>A bundle that is lifted while the level restarts would stay held in the new scene.</summary>
    protected override void WhenDestroyed() => GlobalVariables.HoldedSlotBase = null;

    static TableController Spawn(Vector3 place, GamePlayType gamePlayType)
    {
        var at = new SceneObject("Table");
        at.Transform.LocalPosition = place;
        return at.Add<TableController>(table => table.gamePlayType = gamePlayType);
    }

    void OnGameStateChanged(object? parameter)
    {
        if (parameter is not GameStateChangedEParams { GameState: GameStates.MAIN_MENU })
            return;

        DestroyChallengeLevelTable();
        Clear(currentActiveTable);
        Clear(previousActiveTable);
        currentActiveTable = previousActiveTable = challengeLevelTable = null;

        // A bundle may have been lifted just as the level ended.
        GlobalVariables.HoldedSlotBase = null;
    }

    /// <summary>The coins go back to their pools first; they outlive the table.</summary>
    static void Clear(TableController? table)
    {
        if (!table.Exists())
            return;

        foreach (var coin in table.slotController.GetAllCoinsInTheGame())
            coin.DestroySequence();

        table.Object.Destroy();
    }
}
