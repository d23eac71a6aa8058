using Quenmarsh.PoolingSystem;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A coin on the board: its value, its kind, the group it belongs to and the place that holds it.</summary>
public abstract partial class VudoBase : Component, IPoolingItem
{
    const float OnPlaceTolerance = 0.05f;

    public VudoUsageType vudoUsageType;

    /// <summary>Null while the coin is in no slot.</summary>
    public SlotPlacePoint? MemberOfSlotPlacePoint;

    /// <summary>True while the coin flies to another slot.</summary>
    public bool isMoving;

    /// <summary>The value from 0; the number shown is one higher.</summary>
    public int vudoIndex;

    /// <summary>Shared by the coins of one group.</summary>
    public string? guiid;

    public ShutterState shutterState;

    /// <summary>The ice, rope, bomb, lock or question mark of the coin's group.</summary>
    public CoinAttachment? Attachment { get; set; }

    /// <summary>The presentation that freezes this coin's look during a checkpoint; otherwise null.</summary>
    public CheckpointTrimPresentation? CheckpointTrimPresentation { get; set; }

    /// <summary>True if the coin rests on its place or is lifted straight above it.</summary>
    public bool IsOnPlace => Object.Transform.LocalPosition is { X: > -OnPlaceTolerance and < OnPlaceTolerance, Z: > -OnPlaceTolerance and < OnPlaceTolerance } && !(isMoving && IsInAir);

    public bool IsInAir => Object.Transform.LocalPosition.Y > 0.2f;

    /// <summary>True while the player holds the coin.</summary>
    public bool IsLifted => isRaised && IsInAir;

    public void SetAllValuesOfVudo(int vudoIndex)
    {
        this.vudoIndex = vudoIndex;
        ShowValue();
    }

    public void SetVudoUsageType(VudoUsageType type) => vudoUsageType = InGameElementsActivation.GetActiveVudoUsageType(type);

    /// <summary>Opens or closes the coin's own shutter. In a slot with a shutter it follows that one.</summary>
    public void SetShutterState(ShutterState value, bool animate)
    {
        if (vudoUsageType == VudoUsageType.ShutteredVudo && InGameElementsActivation.IsShutterSlotActive
            && MemberOfSlotPlacePoint?.Object.GetInParents<SlotSystem>() is { } slotSystem && slotSystem.GetHasShutter())
        {
            value = slotSystem.GetShutterState();
        }

        shutterState = InGameElementsActivation.IsShutterVudoGroupActive ? value : ShutterState.Open;
        RefreshShutterVisual(animate);
    }

    /// <summary>Moves the coin to another place without changing its position on screen.</summary>
    public void AttachTo(SlotPlacePoint place)
    {
        RemoveFromSlot(setParentNull: false);
        place.SetAttachedVudo(this);
        MemberOfSlotPlacePoint = place;
        Object.SetParent(place);
    }

    /// <summary>Detaches the coin from its place.</summary>
    public void RemoveFromSlot(bool setParentNull)
    {
        if (setParentNull)
            Object.SetParent(null);

        if (MemberOfSlotPlacePoint is { } place && place.attachedVudo == this)
            place.attachedVudo = null;

        MemberOfSlotPlacePoint = null;
    }

    /// <summary>Returns the coin to its pool, or destroys it if its kind has no pool.</summary>
    public void DestroySequence()
    {
        if (!this.Exists())
            return;

        RemoveFromSlot(setParentNull: false);
        if (CheckpointTrimPresentation?.RetainPoolReturn(this) == true)
            return;

        Attachment?.Release(this);
        if (PoolOf(vudoUsageType) is { } pool && PoolingManager.Instance is { } pools)
            pools.Push(pool, Object);
        else
            Object.Destroy();
    }

    public virtual void Reset() { }

    public virtual void PushToPool()
    {
        Object.SetParent(null, keepPlace: false);
        KillVudoTweens();
        shutter?.SetState(hasShutter: false, ShutterState.Open, animate: false);
        ResetLocalScale();
        ResetRotation();
        (isMoving, DrawOrder) = (false, 0);
        Object.SetActive(false);
    }

    public virtual void PullFromPool() => Object.SetActive(true);

    public virtual void OnInstantiate() { }

    public virtual void OnDestroyItem() { }

    /// <summary>The pool that coins of a kind come from and go back to.</summary>
    public static PoolingItemTypes? PoolOf(VudoUsageType type)
    {
        if (InGameElementBehaviorLookup.TryGet(type, out var behavior))
            return behavior.Spawn.PoolingItemType;

        return type switch
        {
            VudoUsageType.InGameVudo or VudoUsageType.None => PoolingItemTypes.IN_GAME_VUDO,
            VudoUsageType.TransparentForAdsVudo => PoolingItemTypes.OFFER_VUDO,
            _ => null,
        };
    }
}
