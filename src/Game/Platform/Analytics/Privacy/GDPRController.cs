/*
 * Chooses between the consent dialog and the in-game privacy page, and adapts the banner while
 * that page is open. PrivacyInfoPanel calls the open and close handlers as it becomes active and
 * inactive.
 */
using Quenmarsh.Vellacor.Endless.Ads;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Backs the privacy button of the settings: opens the ad service's consent dialog, or else the privacy page.</summary>
public sealed class GDPRController : Component
{
    public static GDPRController? Instance => The<GDPRController>();

    public static bool IsActive => GlobalVariables.RemoteConfigRecord is { GDPRActive: true };

    /// <summary>
    /// The network is checked first, so offline the page opens whatever the remote setting says.
    /// Online with the setting off, nothing opens.
    /// </summary>
    public void GetGDPR()
    {
        if (!Runtime.Current.Host.HasNetwork)
            OpenPrivacyPage();
        else if (IsActive)
            IConsent.Current.ShowForExistingUser(OnConsentFinished);
    }

    public void VrelGDPR_OnOpen()
    {
        GlobalVariables.IsGDPRPopupOpen = true;
        AdsManager.Instance?.HideBanner();
    }

    /// <summary>
    /// Undoes VrelGDPR_OnOpen; without this call the popup flag would stay set and the banner
    /// hidden.
    /// </summary>
    public void VrelGDPR_OnClosed()
    {
        GlobalVariables.IsGDPRPopupOpen = false;
        AdsManager.Instance?.ShowAds(AdsManager.AdsTypes.BANNER, "BANNER");
        SafeArea.Instance?.SetSafeArea();
    }

    protected override void WhenStarted()
    {
        LogManager.Instance?.DebugLog($"GDPR status = {IsActive}");
        TheCreated<SettingsPanel>()?.OnActiveGDPRButton(IsActive);
    }

    /// <summary>
    /// A null error means that the dialog did its work; any text leads to the page instead.
    /// </summary>
    static void OnConsentFinished(string? error)
    {
        if (error is not null)
            OpenPrivacyPage();
    }

    static void OpenPrivacyPage() => PrivacyInfoPanel.Instance?.ChangeActivation(true);
}
