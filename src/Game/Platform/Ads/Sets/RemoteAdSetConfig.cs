namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>One named ad set of a profile.</summary>
public sealed class RemoteAdSetConfig(string setKey, bool isRvBased = false)
{
    public string SetKey = RemoteAdSettingsProfileSO.SanitizeSetKey(setKey);

    /// <summary>The settings of an authored set.</summary>
    public RemoteAdSettingsDataSO? SettingsAsset;

    /// <summary>The settings of a set built at run time; they win over <see cref="SettingsAsset"/>.</summary>
    public RemoteAdSettingsData? RuntimeSettings;

    /// <summary>The set relies on rewarded ads.</summary>
    public bool IsRVBased = isRvBased;
}

public sealed class RemoteAdSettingsData
{
    public AdsSetupRemote? AdsSetupRemote = new();

    public RemoteAdSettingsData Clone() => new() { AdsSetupRemote = AdsSetupRemote?.Clone() };
}

public sealed class RemoteAdSettingsDataSO
{
    public RemoteAdSettingsData? Settings = new();
}
