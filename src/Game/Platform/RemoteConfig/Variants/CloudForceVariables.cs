/*
 * Looks up a forced version in one table, Describe, and writes the result over the record. The
 * order matters: data profiles go first, then the DDA version and the checkpoint bucket, so the
 * numbers of the table win over what a profile wrote. Localization and drill offer follow, except
 * for three versions that stop before them.
 */
using static Quenmarsh.Vellacor.Endless.CloudRemoteController;
using static Quenmarsh.Vellacor.Endless.CloudRemoteController.ForcedVersion;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Writes a test variant over the configuration record. All values are absolute, so repeating it changes nothing.</summary>
public static class CloudForceVariables
{
    /// <summary>
    /// Writes only the bucket. A null record, or a version whose row has no bucket, changes
    /// nothing.
    /// </summary>
    public static void ForceCheckpointBucket(RemoteConfigData? record, ForcedVersion version)
    {
        if (record is not null && Describe(version).Bucket is { } bucket)
            record.CheckPointBucket = bucket;
    }

    public static void ForceVariables(RemoteConfigData record, ForcedVersion version)
    {
        var variant = Describe(version);
        // A later profile writes over an earlier one: LocalizationTest applies
        // liveops-optimizations first and localization-test on top of it.
        foreach (var profile in variant.Profiles)
            ForcedProfile.Read(profile).Apply(record);
        if (variant.DDAVersion is { } ddaVersion)
            record.DDAVersion = ddaVersion;
        ForceCheckpointBucket(record, version);

        // These three leave localization and the drill offer as the record and their profiles have
        // them. BidTuning, ShopBundleContent and None do go on.
        if (version is NoInternetBlocking or RetentionOffers or NoInternetBlockingShopBundleAndRetentionOffers)
            return;

        // Both switches are written either way, so a version other than LocalizationTest that gets
        // here turns them off.
        record.LocalizationSetup.IsEnabled = record.LocalizationSetup.FontChange = version == LocalizationTest;
        record.DrillOfferSetup.Normalize();
    }

    /// <summary>
    /// ShopBundleContent gives false here, although its row, like that of BidTuning, sets neither
    /// bucket nor DDA version.
    /// </summary>
    public static bool KeepsServedWinStreakRewards(ForcedVersion version) =>
        version is None or BidTuning or NoInternetBlocking or RetentionOffers or NoInternetBlockingShopBundleAndRetentionOffers;

    /// <summary>
    /// A null bucket or DDA version means that the record keeps its own. DDAVersion8, for example,
    /// gives bucket 8, version 8 and no profiles. None and
    /// HomePageScaledEcoAndNewLiveopsWithSeasonPass have no row and fall to the last one, which
    /// forces nothing.
    /// </summary>
    static Variant Describe(ForcedVersion version) => version switch
    {
        ForcedVersion.Control => new(7, null, "control"),
        ControlCloudSave => new(7, null, "control", "cloud-save"),
        SeasonalThemes => new(7, null, "seasonal-themes"),
        IgnoreNMMRestrictions => new(7, null, "ignore-nmm-restrictions"),
        IgnoreNMMRestrictionsAndIncrementalPlayOn => new(7, null, "ignore-nmm-restrictions", "incremental-play-on"),
        DDAActiveHomePageScaledAndAllLiveops => new(7, null, "home-page-scaled"),
        LiveopsOptimizations => new(7, null, "liveops-optimizations"),
        LocalizationTest => new(7, null, "liveops-optimizations", "localization-test"),
        NewTutorial => new(7, null, "control", "new-tutorial"),
        LocalDeviceControl => new(7, null, "local-device-control"),
        DDASawChainAndAllLiveops => new(8, 3, "saw-chain"),
        DDASawChainVariantAndAllLiveops => new(8, 4, "saw-chain"),
        DDASawChainVersion5AndAllLiveops => new(8, 5, "saw-chain"),
        DDASawChainVersion6AndAllLiveops => new(8, 6, "saw-chain"),
        DDASawChainVersion7AndAllLiveops => new(8, 7, "saw-chain"),
        DDASawChainRemoteSettingsSimulation => new(8, 3, "remote-difficulty-settings"),
        DDAVersion5 => new(8, 5),
        DDAVersion6 => new(8, 6),
        DDAVersion7 => new(8, 7),
        DDAVersion8 => new(8, 8),
        DDAVersion9 => new(8, 9),
        BidTuning => new(null, null, "bid-tuning"),
        NoInternetBlocking => new(null, null, "no-internet-blocking"),
        ForcedVersion.ShopBundleContent => new(null, null, "shop-bundle-content"),
        RetentionOffers => new(null, null, "retention-offers"),
        NoInternetBlockingShopBundleAndRetentionOffers =>
            new(8, 9, "no-internet-blocking", "combined-qa", "shop-bundle-content", "retention-offers", "cloud-save"),
        _ => new(null, null),
    };

    /// <param name="Profiles">Files of <c>assets/data/variants</c>, applied in this order.</param>
    sealed record Variant(int? Bucket, int? DDAVersion, params string[] Profiles);
}
