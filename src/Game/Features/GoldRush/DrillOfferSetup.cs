namespace Quenmarsh.Vellacor.Endless;

/// <summary>The gold rush: its levels, windows and tiers.</summary>
public sealed class DrillOfferSetup
{
    public bool drill_offer_enabled = true;
    public int drill_offer_unlock_level = 42;
}
