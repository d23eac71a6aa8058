namespace Quenmarsh.Vellacor.Endless;

/// <summary>An undo history. Its oldest step is only a base and is never restored.</summary>
public abstract class UndoBase
{
    /// <summary>Oldest first.</summary>
    public List<StepData> Steps { get; } = [];

    protected virtual int MaxSteps => 10;

    public void SaveLastStep() => SaveStep(GetLastStep());

    public void SaveStep(StepData step)
    {
        Steps.Add(step);
        if (Steps.Count > MaxSteps)
            Steps.RemoveAt(0);
    }

    /// <summary>Takes a new snapshot of the board.</summary>
    public abstract StepData GetLastStep();

    public void ClearAllSteps() => Steps.Clear();
}

/// <summary>The undo history of the main game.</summary>
public sealed class InGameUndo : UndoBase
{
    public override StepData GetLastStep() => new(
        TableManager.CurrentSlots?.SlotSystems.ConvertAll(static slot => slot.CaptureRecord()) ?? [],
        GetSetPlayerDataValues.GetCheckPointRealStage(),
        GlobalVariables.CurrentLevelData.ClosedVudoCount,
        UndoCounters.Instance?.Read());
}

/// <summary>A snapshot of the board: one record per slot, with the level and the number of retired values at that time.</summary>
/// <param name="Counts">What <see cref="UndoCounters"/> had counted.</param>
public sealed record StepData(List<SlotVirtual> SlotDatas, int Stage, int ClosedVudoCount, List<int>? Counts = null);
