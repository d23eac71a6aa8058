namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>The JSON form of a profile: the value of "AdSetConfigsJson".</summary>
public sealed class RemoteAdSetConfigsJsonString
{
    public List<RemoteAdSetConfigJsonString?>? AdSetConfigs = [];
}

public sealed class RemoteAdSetConfigJsonString
{
    public string? SetKey;
    public RemoteAdSettingsData? Settings;
    public bool IsRVBased;
}

/// <summary>One set as the developer export writes it.</summary>
public sealed class RemoteSelectedAdSettingsJson
{
    public string? SetKey;
    public bool IsRVBased;
    public RemoteAdSettingsData? Settings;
}
