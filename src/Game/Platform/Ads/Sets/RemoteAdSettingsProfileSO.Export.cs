/*
 * Writes the profile's JSON to time-stamped text files under the host's data folder. Both save
 * methods build their text with the JSON half of this class and hand it to SaveJsonToFile, which
 * skips empty text and logs file errors instead of throwing them.
 */
namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>Developer tools that dump sets into the data folder, ready to be served or copied into <c>assets/data/ads</c>.</summary>
partial class RemoteAdSettingsProfileSO
{
    const string ExportFolder = "__tmp/RemoteAdJsonDumps";

    public static string GetExportDirectoryPath() => Path.GetFullPath(Path.Combine(Runtime.Current.Host.DataFolder, ExportFolder));

    public void SaveAdSetConfigsJsonToFile() => SaveJsonToFile("AdSetConfigsJson", GetAllSetConfigsJson());

    public void SaveSelectedSettingsJsonToFile(string logSetKey = AdSetKeys.Mid)
    {
        // The sanitized key goes into the file name, so separators and punctuation must be gone; a
        // key with no letters or digits becomes "mid_ads".
        var setKey = TryNormalizeIncomingSetKey(logSetKey, out var sanitized) ? sanitized : AdSetKeys.Mid;
        SaveJsonToFile("SelectedSettingsJson_" + setKey, GetSelectedSettingsWithMetaJson(setKey));
    }

    static void SaveJsonToFile(string prefix, string json)
    {
        // Empty text means that the profile had no settings to offer, not even from a fallback
        // set.
        if (json == "")
        {
            AdsLog.Warning("[RemoteAdSettingsProfileSO] Dosya yazimi atlandi | durum=degrade | neden=json_bos | filePrefix="
                + prefix + " | sonraki_adim=dosya_olusturulmadi");
            return;
        }

        // The stamp is precise to the second, so a second export with the same prefix within that
        // second overwrites the first.
        var path = Path.Combine(GetExportDirectoryPath(), $"{prefix}_{Dates.Write(Time.LocalNow, "yyyyMMdd_HHmmss")}.txt");
        try
        {
            Directory.CreateDirectory(GetExportDirectoryPath());
            File.WriteAllText(path, json);
            AdsLog.Success($"[RemoteAdSettingsProfileSO] Exported | filePrefix={prefix} | path={path}");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The ad sets could not be exported to {path}", error);
        }
    }
}
