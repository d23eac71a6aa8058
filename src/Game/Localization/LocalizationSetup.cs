namespace Quenmarsh.Vellacor.Endless;

/// <summary>The languages on offer.</summary>
public sealed class LocalizationSetup;
