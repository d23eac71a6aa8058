namespace Quenmarsh.Vellacor.Endless;

/// <summary>An ordinary coin.</summary>
public sealed class VudoIngame : VudoBase;
