namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>Decides which kinds of ads may show now.</summary>
public static class AdsDisplayPolicy
{
    public static bool IsNoAdsBought => IAPManager.Instance?.IsNoAdsBought() == true;

    public static bool CanShowRewarded() => GlobalVariables.RemoteConfigRecord is not { IsRewardedAdsActive: false };

    /// <summary>Never on the home page, where it would cover the footer.</summary>
    public static bool CanShowBanner() =>
        CanShowBannerForSafeArea()
        && !GameStateManager.IsAtHome
        && TutorialController.Instance is not { IsTutorialCompleted: false }
        && UIShowController.Instance?.GetCurrentShowingUI()?.GetIsFullScreen() != true;

    /// <summary>True if a banner may take room at the bottom of the screen at all.</summary>
    public static bool CanShowBannerForSafeArea() =>
        AdsSetupRemote.LiveOrDefault is { IsBannerActive: true, BannerActivationLevel: not 0 and var firstLevel }
        && !GlobalVariables.IsGDPRPopupOpen
        && !IsNoAdsBought
        && GlobalVariables.GameData?.Player?.CheckPointRealStage >= firstLevel;

    /// <param name="isShowCall">The actual show request, which open screens don't hold back.</param>
    public static bool CanShowInterstitial(bool isShowCall) =>
        GlobalVariables.RemoteConfigRecord is not { IsInterstitialActive: false }
        && AdsSetupRemote.Live is not { LevelThresholdForInter: >= AdsSetupRemote.InterstitialsOffLevel }
        && !IsNoAdsBought
        && !GlobalVariables.IsGDPRPopupOpen
        && (isShowCall || Scenes.All<IBlocksInterstitials>(hidden: false).Count == 0);
}
