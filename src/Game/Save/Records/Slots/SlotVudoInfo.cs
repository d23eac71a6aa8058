namespace Quenmarsh.Vellacor.Endless;

/// <summary>The coins of a slot on the board, on their way into the save.</summary>
public sealed class SlotVudoInfo
{
    public List<int> PlacedVudoIndexes = [];
    public List<VudoUsageType> VudoUsageTypes = [];
    public List<string> GUUIDList = [];
    public List<ShutterState> VudoShutterStates = [];
}
