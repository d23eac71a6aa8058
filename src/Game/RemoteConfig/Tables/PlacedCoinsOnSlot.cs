namespace Quenmarsh.Vellacor.Endless;

/// <summary>Equal coins that lie on a slot when its table begins.</summary>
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

    /// <summary>Lying on each other, they are one bundle.</summary>
    public bool IsLike(PlacedCoinsOnSlot other) =>
        (vudoIndex, vudoUsageType, guiid, shutterState) == (other.vudoIndex, other.vudoUsageType, other.guiid, other.shutterState);
}
