/*
 * Checks how a ForcedVersion changes the record that RemoteConfigParser builds from served values.
 * ServedConfig takes the variant, Parse takes the served key and value pairs, and the tests
 * compare the resulting record. Served values are chosen to differ from the forced ones, so each
 * assertion shows which side won.
 */
using Quenmarsh.Vellacor.Endless;
using ForcedVersion = Quenmarsh.Vellacor.Endless.CloudRemoteController.ForcedVersion;

namespace Game.Tests.RemoteConfig;

public sealed class VariantTests
{
    [Fact]
    public void Every_variant_applies_without_errors_and_repeating_it_changes_nothing()
    {
        using var config = new ServedConfig();
        // Walks the enum itself, so a new variant is covered without a change here.
        foreach (var variant in Enum.GetValues<ForcedVersion>())
        {
            var record = new RemoteConfigParser(config.Service, variant).SetRemoteConfigData(isLocalValuesUsed: false);
            // The parser already received the variant, so ForceVariables below is a second
            // application. Comparing the JSON from before and after catches a change in any
            // written field, and the variant's name is the failure message.
            var parsed = Json.Write(record);
            CloudForceVariables.ForceVariables(record, variant);
            Assert.True(parsed == Json.Write(record), $"{variant}");
            Assert.Empty(config.Errors);
        }
    }

    /// <summary>
    /// The None row shows the served 8, 4 and 99 coming through; a number that differs in another
    /// row was forced by that variant. Localization is the exception: it is served as enabled, yet
    /// None reads false and only two of these variants turn it on.
    /// </summary>
    [Theory]
    [InlineData(ForcedVersion.None, 8, 4, 99, false)]
    [InlineData(ForcedVersion.Control, 7, 0, 22, false)]
    [InlineData(ForcedVersion.SeasonalThemes, 7, 0, 90, false)]
    [InlineData(ForcedVersion.DDASawChainVersion6AndAllLiveops, 8, 6, 22, false)]
    [InlineData(ForcedVersion.DDAVersion9, 8, 9, 99, false)]
    [InlineData(ForcedVersion.LocalizationTest, 7, 0, 22, true)]
    [InlineData(ForcedVersion.RetentionOffers, 8, 4, 99, true)]
    public void A_variant_overrides_only_its_own_values(ForcedVersion variant, int bucket, int version, int winStreakLevel, bool isLocalized)
    {
        using var config = new ServedConfig(variant);
        var record = config.Parse(
            ("CheckPointBucket", "8"), ("DDAVersion", "4"), ("WinStreakOfferLevelIndex", "99"), ("LocalizationSetup", """{ "IsEnabled": true }"""));

        Assert.Equal(
            (bucket, version, winStreakLevel, isLocalized),
            (record.CheckPointBucket, record.DDAVersion, record.WinStreakOfferLevelIndex, record.LocalizationSetup.IsEnabled));
    }

    [Fact]
    public void The_combined_variant_changes_the_ad_sets_and_makes_the_rewarded_one_live()
    {
        using var config = new ServedConfig(ForcedVersion.NoInternetBlockingShopBundleAndRetentionOffers);
        var record = config.Parse();
        var ads = record.AdsSetupRemote;
        Assert.Equal(("mid_ads_rv", true), (record.RuntimeAppliedAdSetKey, record.RuntimeRVAttemptQA));
        Assert.Equal((true, 9, "0:3/20:2"), (ads.NoInternetBlockingEnabled, ads.NoInternetBlockingLevelThreshold, ads.RentAfterFailCount));
    }

    [Theory]
    [InlineData(ForcedVersion.None, 7)]
    [InlineData(ForcedVersion.LiveopsOptimizations, 100)]
    public void The_live_ops_variant_replaces_served_collection_rewards(ForcedVersion variant, int chestCost)
    {
        using var config = new ServedConfig(variant);
        // The served cost is 7, so 100 can only come from the variant.
        var record = config.Parse(("CollectionSetup", """{ "remoteRewardData": { "smallChestBundle": { "cost": 7 } } }"""));
        Assert.Equal(chestCost, record.CollectionSetup.remoteRewardData.smallChestBundle.cost);
    }

    [Fact]
    public void The_control_snapshot_brings_its_own_tables_and_ad_sets()
    {
        using var config = new ServedConfig(ForcedVersion.LocalDeviceControl);
        // The served 70 loses to the snapshot's 50.
        var record = config.Parse(("HeartBuyPrice", "70"));
        Assert.Equal((50, 7, "local_device_control"), (record.HeartBuyPrice, record.RemoteAllTables.TableDatas.Count, record.RuntimeAdSettingsProfileSource));
        // The reason is passed on as the assertion's message, so a failure says which rule was
        // broken.
        Assert.True(record.CampaignAdSetAssignmentSettings.TryValidate(out var reason), reason);
    }
}
