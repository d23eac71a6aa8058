namespace Quenmarsh.Vellacor.Endless;

/// <summary>A slot kind on which coins can be offered for an ad.</summary>
public interface IVudoOffer
{
    /// <summary>Takes the offered coins away.</summary>
    void DeleteVirtualVudoOfferReward();
}
