/*
 * Reports the A/B variant and finds out whether this launch follows a new install or an upgrade.
 * SendABEvents drives it: CheckNewInstall compares the stored version with the running one and
 * saves a waiting flag with the details in Preferences, and CheckInstallEventsToSend later sends
 * and clears what waits.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Reports facts about the install: its A/B variant, a new install or upgrade, and its attribution.</summary>
public sealed partial class ABAndAttCustomEvent : Component
{
    const string GameVersionKey = "GameVersion";
    const string NewInstallWaitingKey = "NewInstallEventWaiting";
    const string NewInstallDateKey = "NewInstallDate";
    const string NewInstallVersionKey = "NewInstallVersion";
    const string UpgradeWaitingKey = "UpgradeVersionEventWaiting";
    const string UpgradeDateKey = "UpgradeDate";
    const string UpgradeVersionKey = "UpgradeVersion";
    const string UpgradeFromKey = "UpgradeFrom";
    const float TrackingStatusWaitSeconds = 10;

    /// <summary>
    /// Uses UTC, so the date doesn't depend on the device's time zone.
    /// </summary>
    static string Today => Dates.Write(Time.UtcNow, "dd.MM.yyyy");

    static string Version => Runtime.Current.Host.Device.Version;

    public void SendABEvents()
    {
        var (testName, variantName) = (GlobalVariables.RemoteConfigRecord.ABName, GlobalVariables.RemoteConfigRecord.AbAndVariantName);
        Log.Info($"----ABNAME = {testName}");
        Log.Info($"----ABAndVariantName = {variantName}");
        EventManager.Instance?.ABCohort(testName, variantName);
        EventManager.Instance?.SendCustomEvent(testName, null);
        EventManager.Instance?.SendCustomEvent(variantName, null);
        // The check comes first so that an install found now can be sent in the same call.
        CheckNewInstall();
        CheckInstallEventsToSend();
    }

    /// <summary>This platform has no tracking-consent status to report, so the routine only waits.</summary>
    public IEnumerator<Wait> SendAttStatus()
    {
        yield return TrackingStatusWaitSeconds;
    }

    /// <summary>
    /// Takes the first source that exists: loaded game data, then the tutorial controller, then the
    /// saved preference.
    /// </summary>
    static int GetTutorialStageForInstallCheck() =>
        GlobalVariables.GameData?.TutorialStage ?? TutorialController.Instance?.GetTutorialStateNumber() ?? Preferences.GetInt("TutorialStage");

    static void CheckNewInstall()
    {
        var storedVersion = Preferences.GetText(GameVersionKey, null);
        if (storedVersion == Version)
            return;

        // A missing version alone doesn't prove a new install. A player without one who is at
        // tutorial stage 3 has played before, and is recorded as an upgrade from "Old".
        if (storedVersion is null && GetTutorialStageForInstallCheck() == 0)
        {
            Preferences.SetFlag(NewInstallWaitingKey, true);
            Preferences.SetText(NewInstallDateKey, Today);
            Preferences.SetText(NewInstallVersionKey, Version);
        }
        else
        {
            Preferences.SetFlag(UpgradeWaitingKey, true);
            Preferences.SetText(UpgradeDateKey, Today);
            Preferences.SetText(UpgradeFromKey, storedVersion ?? "Old");
            Preferences.SetText(UpgradeVersionKey, Version);
        }

        // Storing the version makes later launches return early, so each change is recorded once.
        Preferences.SetText(GameVersionKey, Version);
    }

    /// <summary>The events stay stored until a launch on which the telemetry service is ready.</summary>
    static void CheckInstallEventsToSend()
    {
        if (!ITelemetry.Current.IsInitialized)
            return;

        // Both can wait together: an install on one version that was never sent, followed by an
        // upgrade, gives two events here.
        SendStoredEvent("NewInstall", NewInstallWaitingKey, ("EventDate", NewInstallDateKey), ("Version", NewInstallVersionKey));
        SendStoredEvent("Upgrade", UpgradeWaitingKey, ("EventDate", UpgradeDateKey), ("From", UpgradeFromKey), ("Version", UpgradeVersionKey));
    }

    /// <summary>
    /// Moves the stored fields into the event, deleting each as it is read, and clears the waiting
    /// flag last so that the next launch doesn't send it again.
    /// </summary>
    static void SendStoredEvent(string type, string waitingKey, params (string Parameter, string Key)[] fields)
    {
        if (!Preferences.GetFlag(waitingKey))
            return;

        var data = new EventData();
        foreach (var (parameter, key) in fields)
        {
            data[parameter] = Preferences.GetText(key);
            Preferences.Delete(key);
        }

        data["Type"] = type;
        EventManager.Instance?.SendCustomEvent("Game_ES", data);
        Preferences.Delete(waitingKey);
    }
}
