namespace Quenmarsh.Vellacor.Endless;

/// <summary>Coins that the player gets on a slot for watching an ad.</summary>
[StandIn("ads")]
public sealed class VudoOfferWithRewardedAd
{
    public List<VudoBase> vudoList = [];
    public int VudoIndex;
    public int VudoCount;
}
