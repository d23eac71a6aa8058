namespace Quenmarsh.Vellacor.Endless;

/// <summary>Groups of players by the average price of their purchases, lowest first.</summary>
public enum RetentionOfferSpendSegment { Minnows, Salmons, Dolphins, Whales, Krakens }
