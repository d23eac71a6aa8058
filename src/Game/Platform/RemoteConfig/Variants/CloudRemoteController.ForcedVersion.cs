/*
 * Names the variants that CloudForceVariables.Describe maps to profiles, a bucket and a DDA
 * version; a new member without a row there forces none of these.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class CloudRemoteController
{
    /// <summary>The experiment variants that can be forced over the served configuration.</summary>
    public enum ForcedVersion
    {
        None,
        Control,
        SeasonalThemes,
        IgnoreNMMRestrictions,
        IgnoreNMMRestrictionsAndIncrementalPlayOn,
        DDAActiveHomePageScaledAndAllLiveops,
        DDASawChainAndAllLiveops,
        LiveopsOptimizations,
        HomePageScaledEcoAndNewLiveopsWithSeasonPass,
        NewTutorial,
        DDASawChainVariantAndAllLiveops,
        DDASawChainVersion5AndAllLiveops,
        DDASawChainRemoteSettingsSimulation,
        /// <summary>
        /// The member before is 12, so 13 to 15 stay unnamed and counting goes on at 17. A member
        /// inserted below, rather than appended, shifts the numbers after it.
        /// </summary>
        BidTuning = 16,
        DDASawChainVersion6AndAllLiveops,
        DDASawChainVersion7AndAllLiveops,
        DDAVersion6,
        DDAVersion7,
        LocalDeviceControl,
        DDAVersion5,
        LocalizationTest,
        NoInternetBlocking,
        ShopBundleContent,
        RetentionOffers,
        NoInternetBlockingShopBundleAndRetentionOffers,
        DDAVersion8,
        DDAVersion9,
        ControlCloudSave,
    }
}
