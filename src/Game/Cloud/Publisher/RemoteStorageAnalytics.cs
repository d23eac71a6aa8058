/*
 * Keeps the cloud user's id in the preferences, so that RemoteStorage.Initialize can hand it to
 * the analytics before anybody has signed in during this run.
 */
namespace VrelStudios.Ruvar.RemoteStorage;

/// <summary>Reports the cloud user of the last run to the publisher's analytics, which stay on this device.</summary>
static class RemoteStorageAnalytics
{
    const string CLOUD_UID_INFO_KEY = "cloud_uid";
    const string PERSISTED_UID_PREF_KEY = "DEZ_LastReportedCloudUid";

    static string? reportedCloudUid;

    public static void SetCloudUid(string userId)
    {
        Preferences.SetText(PERSISTED_UID_PREF_KEY, userId);
        if (!Preferences.Flush())
            StorageLog.Warn("Could not set Cloud UID.");
    }

    public static void SendCloudUidToAnalytics()
    {
        var userId = Preferences.GetText(PERSISTED_UID_PREF_KEY);
        // Empty means that no id is stored. The second check keeps a repeated start within one
        // process from adding the same id twice.
        if (userId is "" || userId == reportedCloudUid)
            return;

        VrelAnalytics.AddInitializationInfo(CLOUD_UID_INFO_KEY, userId);
        reportedCloudUid = userId;
    }

    public static void ClearPersistedUid() => Preferences.Delete(PERSISTED_UID_PREF_KEY);
}
