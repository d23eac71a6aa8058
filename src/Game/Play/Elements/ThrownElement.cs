namespace Quenmarsh.Vellacor.Endless;

/// <summary>Marks a bomb, key or crusher in flight, which will change the board when it lands.</summary>
public sealed class ThrownElement : Component;
