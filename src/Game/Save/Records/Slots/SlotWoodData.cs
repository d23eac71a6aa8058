namespace Quenmarsh.Vellacor.Endless;

/// <summary>A wooden piece over some places of a slot.</summary>
public sealed class SlotWoodData : BaseData
{
    public int WoodPlacesCount = 3;
    public int DamageCount = 3;
}
