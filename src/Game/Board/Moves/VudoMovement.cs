namespace Quenmarsh.Vellacor.Endless;

/// <summary>The motions of one coin: every coin object carries this.</summary>
public sealed class VudoMovement : Component
{
    /// <summary>The flight to a target, if one runs.</summary>
    public Sequence? cor_MoveToTarget;

    /// <summary>Gives the coin its own scale back; the coin sets it.</summary>
    public Action? ResetLocalScaleAction;

    /// <summary>It is on its way from the deal into its place.</summary>
    public bool IsSpawnMovementActive => false;

    /// <summary>Flies to a place of another slot, wherever that moves meanwhile.</summary>
    public Tween ParabolicMovement(SlotPlacePoint target, Ease ease, float duration) => throw new NotImplementedException();

    /// <summary>Flies into the coin's own place, as a dealt coin does.</summary>
    public Tween ParabolicMovement(Ease ease) => throw new NotImplementedException();

    /// <param name="angles">The turn from which it starts, in degrees.</param>
    public void FlipRotate(Vector3 angles, FlipType flipType, float duration) => throw new NotImplementedException();

    /// <summary>Flies to the middle of the screen, as a coin of a new value does, and stays there.</summary>
    public Sequence MoveToCenterOfTheScreen(
        IPlaced target, float duration, float delay, float scaleMultiplier, bool spawnVirtualMoney, bool targetChange, bool collectAllCoins) =>
        throw new NotImplementedException();

    /// <summary>Flies to the level's target and disappears there.</summary>
    public void MoveToTargetPoint(
        IPlaced target, float duration, float delay, float destroyDelay, float scaleMultiplier,
        bool spawnVirtualMoney, bool targetChange, bool collectAllCoins, bool rotateAround) =>
        throw new NotImplementedException();

    /// <summary>Ends every motion where it stands.</summary>
    public void CancelCheckpointMotion() => throw new NotImplementedException();
}
