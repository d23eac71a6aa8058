namespace Quenmarsh.Vellacor.Endless;

/// <summary>How the difficulty follows the player's results.</summary>
public sealed class DDARemoteSettingsData;
