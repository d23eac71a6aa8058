using Quenmarsh.Vellacor.Endless.Segmentation;

namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>The ads settings that ship with the game, in <c>assets/data/ads/settings.json</c>.</summary>
public sealed class AdsSettings
{
    /// <summary>An HTTPS address that answers 204. If empty, the device's own network state is trusted and nothing is sent.</summary>
    public string connectivityCheckUrl = "";

    public float heartbeatIntervalSeconds = 60;
    public CampaignMigrationTestScenario migrationTestScenario;

    public static AdsSettings Current => Runtime.Current.Part<Loaded>().Settings;

    sealed class Loaded
    {
        public readonly AdsSettings Settings = DataFolder.Assets.Read<AdsSettings>("ads/settings", static _ => []);
    }
}
