namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>When the hat rush opens, and how far its race runs.</summary>
public sealed class HatRushSetup;
