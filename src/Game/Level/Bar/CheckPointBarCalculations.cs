namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Tells the level's bar how far the board is from the end of the level. Moves that bring the player no closer are shown, too:
/// the bar then creeps on a little, but never as far as the truth of the next coin.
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

    /// <summary>The kinds that remember where the level began; null for the classical one.</summary>
    CheckPointBarCalculationsNew? NewStyle => Type switch
    {
        BarType.Newest => newestCalculations,
        BarType.New => newCalculations,
        _ => null,
    };

    /// <param name="isRealUpdate">False when nothing that counts has changed.</param>
    public void CalculateAndSetFillBarValue(CheckpointDistance way, bool isRealUpdate)
    {
        Bar?.SetAllowWrapOnOverflow(Type == BarType.Classical);
        if (NewStyle is { } calculations)
            calculations.CalculateAndSetFillBarValue(way, isRealUpdate);
        else
            classicalCalculations.CalculateAndSetFillBarValue(way, isRealUpdate);
    }

    /// <summary>A level begins with an empty bar, whatever lies on the board.</summary>
    public void BeginLevel(CheckpointDistance way) => NewStyle?.BeginLevel(way);

    /// <summary>The player comes back into a level.</summary>
    public void ResumeLevel(CheckpointDistance way) => NewStyle?.ResumeLevel(way);

    /// <summary>The level is complete: the bar stays full until the next one.</summary>
    public void LockAtMax() => NewStyle?.LockAtMax();

    public void ResetNewStateForNextLevel() => NewStyle?.ResetNewStateForNextLevel();
}
