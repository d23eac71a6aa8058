using static VrelStudios.PrivacyPolicyUpdateUtils;

namespace VrelStudios;

/// <summary>The notice that the privacy policy has changed.</summary>
public sealed partial class PrivacyPolicyUpdateUI : Component
{
    Uri? policyAddress;

    public event Action? OnOkayButtonPressed;

    static string ProductName => Runtime.Current.Definition.Name;

    /// <summary>Texts that the config lacks keep their defaults.</summary>
    public void Initialize(PrivacyPolicyUpdateConfig? config, string code)
    {
        if (GetLocalizedValue(config?.Header, code) is { } header)
            popup.Ribbon.Title.Text = header;
        if (GetLocalizedValue(config?.Details, code) is { } details)
            description.Text = details.Replace("{APP_NAME}", ProductName, StringComparison.Ordinal);
        if (GetLocalizedValue(config?.ViewPolicyButton, code) is { } button)
            ViewPolicyButton.Text = button;

        // The system would also start programs and open files, so only web addresses are accepted.
        var url = string.IsNullOrEmpty(config?.Url) ? VrelSettingsService.GetSettings<VrelCoreSettings>().PrivacyPageUrl : config.Url;
        policyAddress = Uri.TryCreate(url, UriKind.Absolute, out var address) && address.Scheme is "http" or "https" ? address : null;
        ViewPolicyButton.Object.SetActive(policyAddress is not null);
    }

    void OpenPolicy()
    {
        if (policyAddress is not null && !Runtime.Current.Host.OpenAddress(policyAddress.AbsoluteUri))
            Log.Warning($"The privacy policy at {policyAddress} could not be opened");
    }
}
