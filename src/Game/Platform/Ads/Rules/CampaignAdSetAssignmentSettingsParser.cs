/*
 * Turns the served payload into settings on the target config. ParseInto keeps the parsed settings
 * only if TryValidate accepts them; a blank payload, a null result, a failed validation or an
 * exception makes Parse return null, and CreateDefault steps in. One faulty rule therefore
 * discards the whole payload.
 */
using Quenmarsh.Vellacor.Endless.Ads;

namespace Quenmarsh.Vellacor.Endless.Segmentation;

/// <summary>Reads the served rules. They are accepted whole, or the preset is used.</summary>
public static class CampaignAdSetAssignmentSettingsParser
{
    const string Subject = "[CampaignAdSetAssignmentSettingsParser] CampaignAdSetAssignmentSettings";
    const string NextStep = "sonraki_adim=default_assignment_settings_kullan";

    /// <summary>
    /// With a null target the right-hand side is not evaluated either, so nothing is parsed or
    /// logged.
    /// </summary>
    public static void ParseInto(RemoteConfigData? target, string? payload) =>
        target?.CampaignAdSetAssignmentSettings = Parse(payload) ?? CampaignAdSetAssignmentSettings.CreateDefault();

    static CampaignAdSetAssignmentSettings? Parse(string? payload)
    {
        // A blank payload selects the preset without a log entry, unlike the failures below.
        if (string.IsNullOrWhiteSpace(payload))
            return null;

        try
        {
            if (Json.Read<CampaignAdSetAssignmentSettings>(payload) is not { } settings)
                AdsLog.Warning($"{Subject} parse basarisiz | durum=degrade | neden=parsed_settings_null | {NextStep}");
            else if (!settings.TryValidate(out var reason))
                AdsLog.Warning($"{Subject} validation basarisiz | durum=degrade | neden=invalid_contract | detay={reason} | {NextStep}");
            else
                return settings;
        }
        catch (Exception error)
        {
            AdsLog.Failure($"{Subject} parse basarisiz | durum=basarisiz | neden=exception | hata={error.Message} | {NextStep}");
        }

        return null;
    }
}
