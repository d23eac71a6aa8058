using Quenmarsh.PoolingSystem;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A coin on the board: its value, its kind, the group it belongs to and the place that holds it.</summary>
public abstract partial class VudoBase : Component, IPoolingItem
{
    public VudoUsageType vudoUsageType;

    /// <summary>Null while the coin is in no slot.</summary>
    public SlotPlacePoint? MemberOfSlotPlacePoint;

    /// <summary>It flies to another slot.</summary>
    public bool isMoving;

    /// <summary>The value from 0; the number shown is one higher.</summary>
    public int vudoIndex;

    /// <summary>Shared by the coins of one group.</summary>
    public string? guiid;

    public ShutterState shutterState;

    /// <summary>It flies or bounces into its place after it was made.</summary>
    public virtual bool IsSpawnAnimationActive => throw new NotImplementedException();

    /// <summary>Sets value and look.</summary>
    public virtual void SetAllValuesOfVudo(int vudoIndex) => throw new NotImplementedException();

    public void SetVudoUsageType(VudoUsageType type) => vudoUsageType = InGameElementsActivation.GetActiveVudoUsageType(type);

    /// <summary>A coin just put on its place bounces there.</summary>
    public virtual void SetVudoLocation() => throw new NotImplementedException();

    public virtual void WrongMoveAnimation() => throw new NotImplementedException();

    public void SetShutterState(ShutterState value, bool animate) => throw new NotImplementedException();

    /// <summary>Leaves its place; the place holds nothing then.</summary>
    public void RemoveFromSlot(bool setParentNull) => throw new NotImplementedException();

    /// <summary>Slides to the middle of its place.</summary>
    public void MoveToZeroPoint() => throw new NotImplementedException();

    public void ResetLocalScale() => Object.Transform.Scale = Vector3.One;

    public void ResetRotation() => Object.Transform.LocalRotation = Quaternion.Identity;

    public void KillVudoTweens() => throw new NotImplementedException();

    /// <summary>Leaves the board: back to its pool, or for good if its kind has none.</summary>
    public void DestroySequence() => throw new NotImplementedException();

    public virtual void Reset() { }

    public virtual void PushToPool() => throw new NotImplementedException();

    public virtual void PullFromPool() => throw new NotImplementedException();

    public virtual void OnInstantiate() { }

    public virtual void OnDestroyItem() { }
}
