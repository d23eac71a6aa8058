namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>The ad sets by name.</summary>
public sealed class RemoteAdSettingsProfileSO;
