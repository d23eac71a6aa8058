namespace Quenmarsh.Vellacor.Endless;

/// <summary>The undo history of a challenge level. It keeps every step.</summary>
public sealed class ChallangeUndo : UndoBase
{
    protected override int MaxSteps => int.MaxValue;

    public override StepData GetLastStep() =>
        new(TableManager.Instance?.challengeLevelTable?.slotController.SlotSystems.ConvertAll(Capture) ?? [], Stage: 0, ClosedVudoCount: 0);

    /// <summary>A slot that is being cleared must not come back as an empty open one.</summary>
    static SlotVirtual Capture(SlotSystem slot)
    {
        var record = slot.CaptureRecord();
        if (ChallengeModeGamePlayManager.Instance?.IsClearing(slot) == true)
            record.slotType = SlotType.SlotCompleted;

        return record;
    }
}
