namespace Quenmarsh.Vellacor.Endless;

/// <summary>A table on the board.</summary>
public sealed partial class TableController : Component
{
    public SlotController? SlotController;
}
