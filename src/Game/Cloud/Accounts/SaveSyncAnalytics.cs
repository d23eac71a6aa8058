namespace Quenmarsh.Vellacor.Endless;

/// <summary>The signed-in flag of analytics events. There are no accounts yet, so nobody is signed in and nothing is sent.</summary>
[StandIn("cloud")]
public static class SaveSyncAnalytics
{
    /// <summary>1 or 0.</summary>
    public static int IsSignedIn => 0;

    /// <summary>Keeps a flag that the caller has already set.</summary>
    public static void AppendSignedIn(EventData? data) => data?.TryAdd("IsSignedIn", IsSignedIn);

    /// <summary>Reports how the local save was loaded: "Success", "Recovered" or "Fail".</summary>
    /// <param name="error">The cause of a "Fail".</param>
    public static void LocalLoad(string status, Exception? error = null) { }

    /// <param name="detail">"Level" or "IAP"; others aren't reported.</param>
    /// <param name="errorCode">Null after a success. See <see cref="CloudSave.SaveSyncError"/>.</param>
    public static void CloudBackup(string? detail, string? errorCode) { }

    /// <param name="detail">"Local", "Cloud" or "NoCloud"; null after a failure.</param>
    /// <param name="errorCode">Null after a success.</param>
    public static void CloudRestore(string? detail, string? errorCode) { }
}
