namespace Quenmarsh.Vellacor.Endless;

/// <summary>Moves coins from slot to slot: may they, and how they get there.</summary>
public sealed class TransferController : Component
{
    public static TransferController? Instance => The<TransferController>();

    /// <summary>Are coins on their way between slots? Several moves may run at once.</summary>
    public bool IsTransferring => false;

    /// <summary>The move that a tap asks for: the source's top bundle to the target. A refusal is seen and heard.</summary>
    public bool CheckAndStartTransfer(SlotBase source, SlotBase target) => throw new NotImplementedException();

    /// <param name="reportFailure">False for a silent look at the board, which is stricter.</param>
    public bool CheckTransfer(SlotBase source, SlotBase target, bool reportFailure) => throw new NotImplementedException();

    /// <summary>Would this move be possible now?</summary>
    public bool CanTransferForBoardCheck(SlotBase source, SlotBase target) => throw new NotImplementedException();

    /// <summary>Ends the flights to a slot at once, with everything that follows a flight.</summary>
    public void FinishTransfersTo(SlotBase target) => throw new NotImplementedException();

    /// <summary>A dealt coin flies into its place.</summary>
    public Tween MoveSpawnedVudo(SlotSystem slotSystem, VudoBase coin) => throw new NotImplementedException();
}
