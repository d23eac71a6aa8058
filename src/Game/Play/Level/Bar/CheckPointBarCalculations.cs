namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Computes the fill of the level's progress bar. Moves without real progress advance it slightly, but never as far as the next coin
/// would.
/// </summary>
public sealed class CheckPointBarCalculations
{
    readonly CheckPointBarCalculationsClassical classicalCalculations = new();
    readonly CheckPointBarCalculationsNew newCalculations = new();
    readonly CheckPointBarCalculationsNewest newestCalculations = new();

    internal static CheckPointBarUIController? Bar => GamePlayUIController.Instance?.CheckPointBarUIController;

    static BarType Type => LevelUpPointsController.Instance?.ActiveBarType ?? BarType.Newest;

    /// <inheritdoc cref="CheckPointBarCalculationsNew.IsLockedAtMax"/>
    public bool IsLockedAtMax => NewStyle is { IsLockedAtMax: true };

    /// <summary>The calculation for the bar types that keep a baseline; null for the classical bar.</summary>
    CheckPointBarCalculationsNew? NewStyle => Type switch
    {
        BarType.Newest => newestCalculations,
        BarType.New => newCalculations,
        _ => null,
    };

    /// <param name="isRealUpdate">False if the move made no real progress.</param>
    public void CalculateAndSetFillBarValue(CheckpointDistance distance, bool isRealUpdate)
    {
        Bar?.SetAllowWrapOnOverflow(Type == BarType.Classical);
        if (NewStyle is { } calculations)
            calculations.CalculateAndSetFillBarValue(distance, isRealUpdate);
        else
            classicalCalculations.CalculateAndSetFillBarValue(distance, isRealUpdate);
    }

    /// <summary>Starts with an empty bar, whatever is on the board.</summary>
    public void BeginLevel(CheckpointDistance distance) => NewStyle?.BeginLevel(distance);

    /// <summary>Restores the bar when the player returns to a level in progress.</summary>
    public void ResumeLevel(CheckpointDistance distance) => NewStyle?.ResumeLevel(distance);

    /// <summary>The level is complete: the bar stays full until the next one.</summary>
    public void LockAtMax() => NewStyle?.LockAtMax();

    public void ResetNewStateForNextLevel() => NewStyle?.ResetNewStateForNextLevel();
}
