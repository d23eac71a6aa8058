/*
 * Switches a remote config record to the ads setup of one set in a profile. TryApply checks its
 * arguments and looks up the set, then Apply checks the set's settings and writes to the record.
 * Every outcome, good or bad, is reported as a RemoteAdSettingsApplyResult whose code names the
 * first check that failed.
 */
using Code = Quenmarsh.Vellacor.Endless.Ads.RemoteAdSettingsApplyErrorCode;

namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>Makes a copy of one named set the live ads setup.</summary>
public static class RemoteAdSettingsSetApplier
{
    /// <summary>A failure leaves the record unchanged. Nothing is raised: callers synchronise the caps themselves.</summary>
    public static bool TryApply(RemoteConfigData? target, RemoteAdSettingsProfileSO? profile, string? setKey, out RemoteAdSettingsApplyResult result)
    {
        // The order matters: each test makes sure that the next one has something to read.
        if (target is null)
            result = RemoteAdSettingsApplyResult.Fail(Code.TargetConfigNull, "Target config is null.", setKey);
        else if (profile is null)
            result = RemoteAdSettingsApplyResult.Fail(Code.ProfileNull, "Profile is null.", setKey);
        else if (profile.AdSetConfigs is null)
            result = RemoteAdSettingsApplyResult.Fail(Code.AdSetConfigsNull, "RemoteAdSettingsProfileSO.AdSetConfigs is null.", setKey);
        else if (!profile.TryGetConfig(setKey, out var set))
            result = RemoteAdSettingsApplyResult.Fail(Code.SetNotFound, $"Selected set is not found in RemoteAdSettingsProfileSO: {setKey}.", setKey);
        else
            result = Apply(target, set);

        return result.IsSuccess;
    }

    static RemoteAdSettingsApplyResult Apply(RemoteConfigData target, RemoteAdSetConfig set)
    {
        var settings = RemoteAdSettingsProfileSO.GetSettingsData(set);
        // A null result has two causes: without a SettingsAsset the first arm reports that,
        // otherwise the second reports missing settings. The guarded arm must stay above the plain
        // null arm, which would catch both.
        var (code, problem) = settings switch
        {
            null when set.SettingsAsset is null => (Code.SettingsAssetNull, "SettingsAsset is null for selected set"),
            null => (Code.SettingsNull, "Settings is null for selected set"),
            { AdsSetupRemote: null } => (Code.AdsSetupNull, "AdsSetupRemote is null for set"),
            { AdsSetupRemote.RVCapRemoteData: null } => (Code.RVCapNull, "RVCapRemoteData is null for set"),
            _ => (Code.None, ""),
        };
        // This return comes before the first write, which is what keeps the record unchanged on
        // failure.
        if (code != Code.None)
            return RemoteAdSettingsApplyResult.Fail(code, $"{problem}: {set.SetKey}.", set.SetKey);

        target.RuntimeAppliedAdSetKey = target.RuntimeAppliedAdSetBaseKey = set.SetKey;
        // The clone has its own cap record too, so later changes to the live setup don't reach the
        // profile's set.
        target.AdsSetupRemote = settings!.AdsSetupRemote!.Clone();
        return RemoteAdSettingsApplyResult.Success(set.SetKey);
    }
}

/// <summary>
/// Test IsSuccess rather than the code: a default value has the code None but isn't a success.
/// </summary>
public readonly record struct RemoteAdSettingsApplyResult(bool IsSuccess, Code ErrorCode, string ErrorMessage, string SetKey)
{
    public static RemoteAdSettingsApplyResult Success(string setKey) => new(true, Code.None, "", setKey);

    /// <summary>
    /// A null key is stored as an empty string, so SetKey can be read without a null check.
    /// </summary>
    public static RemoteAdSettingsApplyResult Fail(Code code, string message, string? setKey) => new(false, code, message, setKey ?? "");
}

public enum RemoteAdSettingsApplyErrorCode
{
    None,
    TargetConfigNull,
    ProfileNull,
    AdSetConfigsNull,
    SetNotFound,
    SettingsAssetNull,
    SettingsNull,
    AdsSetupNull,
    RVCapNull,
}
