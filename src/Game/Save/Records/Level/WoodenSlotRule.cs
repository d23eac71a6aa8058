namespace Quenmarsh.Vellacor.Endless;

/// <summary>How many hits the cover of one wooden slot takes.</summary>
public sealed class WoodenSlotRule
{
    public int Durability = 1;

    public WoodenSlotRule Copy() => (WoodenSlotRule)MemberwiseClone();
}
