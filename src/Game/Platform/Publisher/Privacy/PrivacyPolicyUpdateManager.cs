/*
 * Decides whether a player sees the privacy notice and remembers that it was closed. Initialize
 * leads returning users, and players with a stored ad mediation time, to TryShowNotice once
 * VrelCore is ready; for others it only stores the time when mediation is initialized.
 * TryShowNotice fetches the config, ShouldShowNotice tests it, and ShowNotice opens the view,
 * whose okay button leads to HandlePolicyUpdateViewed. These steps share the static config and
 * view. SetReturningUser must be called before Initialize to influence its choice.
 */
using System.Globalization;

namespace VrelStudios;

/// <summary>Tells players who installed before a privacy-policy update about it, once per policy version.</summary>
public static class PrivacyPolicyUpdateManager
{
    const string ViewedKeyPrefix = "vs_PrivacyPolicyViewed_";
    /// <summary>
    /// Holds a Unix time in seconds, not a flag. Initialize only asks whether it exists; IsDue
    /// compares its date.
    /// </summary>
    const string MediationSeenKey = "vs_AdMediationInitialized";

    static PrivacyPolicyUpdateUI? view;
    static PrivacyPolicyUpdateConfig? config;
    /// <summary>
    /// Null leaves the decision to the version comparison. True also waives the install and
    /// mediation tests in IsDue.
    /// </summary>
    static bool? isReturningUserOverride;

    public static event Action? OnPrivacyPolicyShown;

    public static event Action? OnPrivacyPolicyDismissed;

    public static void SetReturningUser(bool isReturningUser)
    {
        isReturningUserOverride = isReturningUser;
        Write($"Returning user explicitly set to: {isReturningUser}");
    }

    public static void Initialize()
    {
        if (IsReturningUser() || Preferences.Has(MediationSeenKey))
        {
            // A core that is already initialized is handled at once, because a subscription made
            // now would miss an event raised earlier.
            if (VrelCore.IsInitialized)
                TryShowNotice();
            else
                VrelCore.OnInitialized += TryShowNotice;
        }
        else if (IAdMediation.Current.IsInitialized)
        {
            SaveAdMediationInitialized();
        }
        else
        {
            IAdMediation.Current.Initialized += SaveAdMediationInitialized;
        }
    }

    public static async void TryShowNotice()
    {
        // Removed first, so that raising the event again doesn't start a second attempt. On the
        // direct path there is nothing to remove, which has no effect.
        VrelCore.OnInitialized -= TryShowNotice;
        // An async void method has no task to carry an exception to its caller, so a failed fetch
        // has to end here, without a notice.
        try
        {
            config = await GlobalConfigHandler.GetSetting<PrivacyPolicyUpdateConfig>("privacyPolicy");
        }
        catch (Exception error)
        {
            VrelLog.LogError($"[PrivacyPolicy] Failed to fetch remote config: {error.Message}");
            return;
        }

        if (ShouldShowNotice())
            ShowNotice(config);
        else
            Write("Conditions not met. Skipping.");
    }

    /// <summary>
    /// The key contains the config's id, so a new id makes the notice eligible again. False as long
    /// as no config with an id is loaded.
    /// </summary>
    public static bool HasBeenDismissed() => !string.IsNullOrEmpty(config?.Id) && Preferences.GetInt(ViewedKeyPrefix + config.Id) == 1;

    /// <summary>
    /// The attribute tells the compiler that config is set after a true result, which lets
    /// TryShowNotice pass it on without a null check.
    /// </summary>
    [MemberNotNullWhen(true, nameof(config))]
    public static bool ShouldShowNotice()
    {
        if (config is null)
        {
            VrelLog.LogWarning("[PrivacyPolicy] Config is null, notice disabled.");
            return false;
        }

        if (!config.Enable)
            return Decline("Notice Disabled.");
        if (HasBeenDismissed())
            return Decline("Notice already dismissed.");
        if (DateTime.TryParseExact(config.Date, "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.None, out var start))
            return IsDue(start);

        // A missing date turns the notice off quietly; only an unreadable one, such as a date
        // without leading zeros, is logged as an error.
        if (!string.IsNullOrEmpty(config.Date))
            VrelLog.LogError($"[PrivacyPolicy] Could not parse config date: {config.Date}");
        return false;
    }

    static void Write(string message) => VrelLog.Log($"[PrivacyPolicy] {message}");

    static bool Decline(string reason)
    {
        Write(reason);
        return false;
    }

    static bool IsReturningUser()
    {
        if (isReturningUserOverride is { } isReturning)
        {
            Write($"Using developer-provided user state: isReturningUser={isReturning}");
            return isReturning;
        }

        // Both versions must be readable, otherwise the player doesn't count as updated. The parts
        // compare as numbers, so 1.10.0 is newer than 1.9.0.
        var isUpdated = Version.TryParse(VrelUserData.InstallVersion, out var installed)
            && Version.TryParse(Runtime.Current.Host.Device.Version, out var running) && running > installed;
        Write($"Is Updated Player: {isUpdated}. Install Version {VrelUserData.InstallVersion}");
        return isUpdated;
    }

    /// <summary>
    /// With a start on the 10th, a player who installed on the 3rd and whose stored mediation date
    /// is before the 10th sees the notice from the 10th on. One who installed on the 10th or later
    /// doesn't, unless the override is true.
    /// </summary>
    static bool IsDue(DateTime start)
    {
        var (today, install) = (Time.LocalNow.Date, Time.ToLocal(VrelUserData.InstallDate).Date);
        var mediationSeen = Time.ToLocal(DateTime.UnixEpoch.AddSeconds(Preferences.GetInt(MediationSeenKey))).Date;
        Write($"current: {today:d} | start: {start:d} | install: {install:d}");

        var isForced = isReturningUserOverride == true;
        if (!isForced && install == today)
            return Decline("Install date and current date are the same.");

        // The ad service's consent dialog has already shown this policy.
        if (!isForced && mediationSeen >= start)
            return false;

        // The start date binds forced returning users too; only the comparison with the install
        // date is waived for them.
        return today < start ? Decline("Current time before popup start date.") : isForced || install < start;
    }

    static void SaveAdMediationInitialized()
    {
        Write("Saving Max init state.");
        Preferences.SetInt(MediationSeenKey, (int)TimeUtils.ToUnixTime(Time.UtcNow));
        Quenmarsh.Vellacor.Endless.SplashPreferences.Save();
    }

    static void ShowNotice(PrivacyPolicyUpdateConfig notice)
    {
        // A notice that is still open is kept, so a second call neither stacks another one nor
        // raises the event again.
        if (view.Exists())
            return;

        var canvas = Canvas.Add("Privacy notice", CanvasLayers.Notices).Object;
        canvas.Survive();
        view = canvas.Add<PrivacyPolicyUpdateUI>();
        view.Initialize(notice, PrivacyPolicyUpdateUtils.GetDeviceLanguageCode());
        view.OnOkayButtonPressed += HandlePolicyUpdateViewed;
        Write("Notice displayed.");
        OnPrivacyPolicyShown?.Invoke();
    }

    static void HandlePolicyUpdateViewed()
    {
        view?.Object.Destroy();
        view = null;
        // Without an id there is no key to store the dismissal under, so the view closes but the
        // dismissal isn't announced.
        if (string.IsNullOrEmpty(config?.Id))
        {
            VrelLog.LogError("[PrivacyPolicy] Cannot save policy viewed status: config.Id is null or empty.");
            return;
        }

        Preferences.SetFlag(ViewedKeyPrefix + config.Id, true);
        // The flag is already set at this point, so a failed flush only gives a warning and the
        // dismissal is still announced.
        if (!Preferences.Flush())
            VrelLog.LogWarning("[PrivacyPolicy] The viewed status is not on disk yet; the next save writes it.");
        OnPrivacyPolicyDismissed?.Invoke();
        Write("Privacy Policy view completed.");
    }
}
