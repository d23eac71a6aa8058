namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Everything that one capture has read from the device. A snapshot is made of it on any thread.</summary>
public sealed class BackupSources
{
    /// <summary>The save as it is on the disk; null until a background capture has its copy.</summary>
    public GameData? Root;

    public CampaignPreferences Campaign = null!;
    public ProfileSnapshotPreferences Profile = null!;
    public CollectionSnapshotSource Collection = null!;
    public SeasonHeartSource Season = null!;
    public ChallengeDrillSource Challenge = null!;
    public EventSnapshotSource Events = null!;

    /// <summary>See <see cref="PortableSettings"/>.</summary>
    public string? SettingsJson;

    /// <summary>The difficulty data of an older version has been taken over.</summary>
    public bool LegacyDdaResolved;
}
