namespace Quenmarsh.Vellacor.Endless;

/// <summary>The slots of a table.</summary>
public sealed partial class SlotController : Component
{
    /// <summary>In the order of the level's saved slots.</summary>
    public List<SlotSystem> SlotSystems = [];
}
