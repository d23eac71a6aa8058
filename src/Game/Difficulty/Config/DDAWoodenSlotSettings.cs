/*
 * Holds the settings for wooden covers; zero slots are valid, but the durability must be at least
 * 1.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The difficulty engine's settings for wooden covers.</summary>
public sealed partial class DDAWoodenSlotSettings
{
    public bool IsActive;
    public int SlotCount;
    public int Durability;
    public WoodenSlotPlacementMode PlacementMode;

    public bool IsValid() => SlotCount >= 0 && Durability >= 1 && Enum.IsDefined(PlacementMode);
}
