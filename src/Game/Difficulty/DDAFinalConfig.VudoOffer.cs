namespace Quenmarsh.Vellacor.Endless;

partial class DDAFinalConfig
{
    /// <summary>False if this level's configuration leaves the coin offer to the remote values.</summary>
    [StandIn("difficulty")]
    public bool TryGetVudoOffer(out DDA_VudoOfferType type, out int coinCount)
    {
        (type, coinCount) = (DDA_VudoOfferType.None, 0);
        return false;
    }
}

public enum DDA_VudoOfferType { None, LastVudo, SecondLastVudo, LastAndSecondLastVudo }
