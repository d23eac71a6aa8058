namespace Quenmarsh.Vellacor.Endless;

/// <summary>The packs of the retention offers, in the order of their products.</summary>
public enum RetentionOfferContentId
{
    Welcome,
    RetentionMinnows,
    RetentionSalmons,
    RetentionDolphins,
    RetentionWhales,
    RetentionKrakens,
    UpsellMinnows1,
    UpsellMinnows2,
    UpsellSalmons1,
    UpsellSalmons2,
    UpsellDolphins1,
    UpsellDolphins2,
    UpsellWhales1,
    UpsellWhales2,
    UpsellKrakens1,
    UpsellKrakens2,
    Return,
}
