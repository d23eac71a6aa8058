namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Takes the coins off the open slots and puts them back in a better order, as the booster does and both ways to go on when the
/// player is stuck. Afterwards there is always something to do.
/// </summary>
public sealed partial class ShuffleController : Component
{
    public static ShuffleController? Instance => The<ShuffleController>();

    /// <summary>Until the last coin lies, and a moment longer.</summary>
    public bool IsShuffling { get; private set; }

    static SlotController? Slots => TableManager.CurrentSlots;

    static RemoteConfigData? Config => GlobalVariables.RemoteConfigRecord;

    /// <summary>Begins a shuffle. Only then its price is due.</summary>
    /// <param name="mergeableSlotPercent">The share of the opened slots that may be full of equal coins afterwards.</param>
    /// <returns>False while coins move, and when nothing can be shuffled; then nothing has changed.</returns>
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

    /// <summary>Would a shuffle be possible now? The next one turns out as it would have without this question.</summary>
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

    /// <summary>The table goes, and with it whatever was to come.</summary>
    void OnGameStateChanged(object? parameter)
    {
        if (parameter is GameStateChangedEParams { GameState: GameStates.MAIN_MENU or GameStates.TABLE_CHANGING })
            this.StopSequences();
    }
}

public enum ShuffleLocation { Shuffle, PlayOn, Revive }
