/// <summary>The daily maximum of rewarded ads for each placement.</summary>
public sealed record RVCapRemoteData
{
    public int RVCapFreeMove;
    public int RVCapHammer;
    public int RVCapReverse;
    public int RVCapShuffle;
    public int RVCapUndo;
    public int RVCapRevive;
    public int RVCapRent;
    public int RVCapHeart = 10;
    public int RVCapLComplete = 20;
    public int RVCapVudoOffer = 20;

    /// <summary>The total over the six booster placements; 0 or less means no limit.</summary>
    public int TotalBoosterCap;
}
