namespace Quenmarsh.Vellacor.Endless;

/// <summary>Redistributes the coins of the open slots so that a move is possible. Used by the shuffle booster, play on and revive.</summary>
public sealed partial class ShuffleController : Component
{
    public static ShuffleController? Instance => The<ShuffleController>();

    /// <summary>True until shortly after the last coin has landed.</summary>
    public bool IsShuffling { get; private set; }

    static SlotController? Slots => TableManager.CurrentSlots;

    static RemoteConfigData? Config => GlobalVariables.RemoteConfigRecord;

    /// <summary>Starts a shuffle. Charge for it only if this returns true.</summary>
    /// <param name="mergeableSlotPercent">The share of the opened slots that may be full of equal coins afterwards.</param>
    /// <returns>False, with nothing changed, while coins move or if no plan exists.</returns>
    public bool ShuffleButtonClicked(int mergeableSlotPercent, ShuffleLocation shuffleLocation, bool rvAdWatched)
    {
        if (Slots is not { IsRevealingGlassHiddenCoins: false } table || IsBoardBusy(table)
            || !TryCreateShufflePlan(table, mergeableSlotPercent, out var slots, out var placements))
        {
            return false;
        }

        StartSequence(ShuffleSequence(table, slots, placements, shuffleLocation, rvAdWatched));
        return true;
    }

    /// <summary>True if a plan exists. Leaves the random generator's state unchanged.</summary>
    public bool CanShuffle(int mergeableSlotPercent)
    {
        var chance = Chance.State;
        try
        {
            return Slots is { } table && TryCreateShufflePlan(table, mergeableSlotPercent, out _, out _);
        }
        finally
        {
            Chance.State = chance;
        }
    }

    protected override void WhenActive() => this.Listen(EventTypes.GAME_STATE_CHANGED, OnGameStateChanged);

    static bool IsBoardBusy(SlotController table) =>
        ControlAndCheckManager.Instance is null or { IsShuffling: true } or { IsDealing: true } or { IsVudoThrowing: true }
        || table.SlotSystems.Exists(static slot => slot.CurrentActiveSlot is IMerge merge && merge.GetIsMerging())
        || table.GetAllCoinsInTheGame().Exists(static coin => coin.isMoving || coin.IsSpawnAnimationActive);

    /// <summary>Aborts the shuffle when the table is removed.</summary>
    void OnGameStateChanged(object? parameter)
    {
        if (parameter is GameStateChangedEParams { GameState: GameStates.MAIN_MENU or GameStates.TABLE_CHANGING })
            this.StopSequences();
    }
}

public enum ShuffleLocation { Shuffle, PlayOn, Revive }
