namespace Quenmarsh.Vellacor.Endless;

/// <summary>A coin on the board: its value, its kind, the group it belongs to and the place that holds it.</summary>
public abstract partial class VudoBase : Component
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
}
