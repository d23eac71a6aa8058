namespace Quenmarsh.AncientAdventure;

/// <summary>The stages of the ancient adventure and what they pay.</summary>
public sealed class AncientAdventureSetup;
