namespace VrelStudios;

/// <summary>The registry of the SDK's settings records, one per type.</summary>
public static class VrelSettingsService
{
    public static T GetSettings<T>() where T : IVrelSettingsInfo => (T)GetSettings(typeof(T));

    /// <summary>An unregistered type gets a default record, created once, and a warning.</summary>
    public static IVrelSettingsInfo GetSettings(Type type)
    {
        var records = Runtime.Current.Part<VrelSettingsRegistry>().Records;
        if (records.Find(type.IsInstanceOfType) is { } registered)
            return registered;

        var fallback = (IVrelSettingsInfo)Activator.CreateInstance(type)!;
        records.Add(fallback);
        VrelLog.LogWarning($"[VrelSettingsService] No {type.Name} is registered; using its defaults.");
        return fallback;
    }

    sealed class VrelSettingsRegistry
    {
        public readonly List<IVrelSettingsInfo> Records =
            [new VrelCoreSettings(), new VrelIssuesSettings(), new WhoAmISettings(), new VrelAdsSettings(), new RemoteStorageSettings()];
    }
}

public interface IVrelSettingsInfo;

public sealed class VrelCoreSettings : IVrelSettingsInfo
{
    public VrelLog.LogLevel LogLevel = VrelLog.LogLevel.Minimal;

    /// <summary>Opened from the privacy notice unless that names its own address. Empty hides the button.</summary>
    public string PrivacyPageUrl = "";
}

public sealed class RemoteStorageSettings : IVrelSettingsInfo
{
    public int AuthenticationTimeoutSeconds = 30;

    /// <summary>Of the addresses that the program makes for its own accounts. They never get mail.</summary>
    public string EmailDomain = "@player.invalid";
}

public sealed class VrelIssuesSettings : IVrelSettingsInfo
{
    public string Text = "";
}
