namespace Quenmarsh.Vellacor.Endless;

/// <summary>The layout of a table: its targets, and its slots in order.</summary>
public sealed class LevelTablePropertiesRemote
{
    public List<Target> TargetList = [];
    public List<SlotScriptable> SlotInitialValues = [];
}
