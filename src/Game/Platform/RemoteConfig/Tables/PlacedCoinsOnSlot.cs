namespace Quenmarsh.Vellacor.Endless;

/// <summary>A group of equal coins on a slot when its table starts.</summary>
public sealed class PlacedCoinsOnSlot
{
    public int vudoIndex;
    public int count;
    public VudoUsageType vudoUsageType;
    public string? guiid;
    public ShutterState shutterState;
    public int bombVudoMoveCount;
    public int iceVudoMoveCount;
    public int iceVudoInitialMoveCount;

    /// <summary>True if the two groups form one bundle when stacked.</summary>
    public bool IsLike(PlacedCoinsOnSlot other) =>
        (vudoIndex, vudoUsageType, guiid, shutterState) == (other.vudoIndex, other.vudoUsageType, other.guiid, other.shutterState);
}
