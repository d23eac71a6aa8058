/*
 * Fills a remote config record with a ready-to-use ad settings profile and the name of its source.
 * BuildInto lets TryBuildRemote parse the payload into a new profile, and a null result from there
 * moves it on to the next source. Whichever profile wins gets the test mode and multiplier
 * adjustments before it is stored in the record, and the outcome is logged with the reason.
 */
using Quenmarsh.Vellacor.Endless.Ads;

namespace Quenmarsh.Vellacor.Endless.Segmentation;

/// <summary>Builds the runtime profile from the served ad sets, else from the local profile, else from built-in defaults.</summary>
public static class RemoteAdSettingsRuntimeProfileBuilder
{
    const string Tag = "[RemoteAdSettingsRuntimeProfileBuilder]";

    public static void BuildInto(
        RemoteConfigData? target, RemoteAdSettingsProfileSO? localProfile, string? payload, CampaignRuleSetMode mode, int multiplierFallback)
    {
        if (target is null)
            return;

        // The reason grows by suffixes, so the log shows the whole path, for example
        // payload_read_exception_local_clone_created.
        var remote = TryBuildRemote(localProfile, payload, out var reason);
        var (profile, source, reasonSuffix) = remote is not null ? (remote, "remote_authority", "")
            : localProfile is not null ? (localProfile.CloneForRuntime(), "local_fallback", "_local_clone_created")
            : (CreateEmergencyRuntimeProfile(), "emergency_fallback", "_emergency_created");
        reason += reasonSuffix;
        if (mode == CampaignRuleSetMode.Test)
        {
            profile.ApplyTestModeBannerOverrides();
            reason += "_test_mode_banner_override_applied";
        }

        profile.ApplyLevelRewardMultiplierFallback(multiplierFallback);
        (target.RuntimeAdSettingsProfile, target.RuntimeAdSettingsProfileSource) = (profile, source);

        // If the remote profile won, both names point to one object, so 4 remote sets are logged
        // as 4 and 0. A local clone with 3 sets is logged as 0 and 3.
        var remoteCount = remote?.AdSetConfigs.Count ?? 0;
        AdsLog.Outcome(remote is not null, $"{Tag} Runtime profile hazirlandi",
            $"profile_source={source} | remote_set_count={remoteCount} | fallback_set_count={profile.AdSetConfigs.Count - remoteCount}"
            + $" | reason={reason} | sonraki_adim=runtime_profile_uzerinden_apply");
    }

    public static RemoteAdSettingsProfileSO CreateEmergencyRuntimeProfile()
    {
        var profile = new RemoteAdSettingsProfileSO { Name = "RuntimeAdSettingsProfile_Emergency" };
        // Each set gets its own settings object, so a change to one doesn't show up in the others.
        profile.AdSetConfigs.ForEach(static set => set.RuntimeSettings = new RemoteAdSettingsData());
        return profile;
    }

    static RemoteAdSettingsProfileSO? TryBuildRemote(RemoteAdSettingsProfileSO? localProfile, string? payload, out string reason)
    {
        var profile = new RemoteAdSettingsProfileSO { Name = localProfile is null ? "RuntimeAdSettingsProfile_Remote" : localProfile.Name + "_RuntimeRemote" };
        try
        {
            if (!profile.TryReplaceAdSetConfigsFromJsonRuntime(payload, out reason, out _, out _))
                return null;

            reason = "remote_replace_success";
            return profile;
        }
        catch (Exception error)
        {
            // The exception stops here and becomes a null result, so BuildInto can still fall
            // back.
            reason = "payload_read_exception";
            AdsLog.Outcome(false, $"{Tag} Remote authoritative profile olusturulamadi",
                $"profile_source=remote_authority | reason={reason} | hata={error.Message} | sonraki_adim=local_fallbacke_gec");
            return null;
        }
    }
}
