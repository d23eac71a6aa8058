namespace Quenmarsh.Vellacor.Endless;

/// <summary>The board's referee: it knows what the board is busy with, and looks after every move what the player can do next.</summary>
public sealed partial class ControlAndCheckManager : Component
{
    public static ControlAndCheckManager? Instance => The<ControlAndCheckManager>();

    public bool IsShuffling;
    public bool IsDealing;

    /// <summary>Coins are being thrown out of the rented slot.</summary>
    public bool IsVudoThrowing;

    /// <summary>Coins fly between slots.</summary>
    public bool IsTransferring => TransferController.Instance is { IsTransferring: true };

    public bool GetIsBoardActionInProgress => IsShuffling || IsDealing || IsVudoThrowing || IsTransferring;
}
