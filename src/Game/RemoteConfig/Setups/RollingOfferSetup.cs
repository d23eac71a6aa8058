namespace Quenmarsh.RollingOffer;

/// <summary>The steps of the rolling offer and the periods in which it runs.</summary>
public sealed class RollingOfferSetup;
