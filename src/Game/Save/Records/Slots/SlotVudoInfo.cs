namespace Quenmarsh.Vellacor.Endless;

/// <summary>The coins of a board slot, as passed to the save.</summary>
public sealed class SlotVudoInfo
{
    public List<int> PlacedVudoIndexes = [];
    public List<VudoUsageType> VudoUsageTypes = [];
    public List<string> GUUIDList = [];
    public List<ShutterState> VudoShutterStates = [];
}
