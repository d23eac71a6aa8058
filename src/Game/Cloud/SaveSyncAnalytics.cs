namespace Quenmarsh.Vellacor.Endless;

/// <summary>The signed-in flag of analytics events. There are no accounts yet, so nobody is signed in.</summary>
[StandIn("cloud")]
public static class SaveSyncAnalytics
{
    /// <summary>1 or 0.</summary>
    public static int IsSignedIn => 0;

    /// <summary>Keeps a flag that the caller has already set.</summary>
    public static void AppendSignedIn(EventData? data) => data?.TryAdd("IsSignedIn", IsSignedIn);

    /// <summary>Reports how the local save was loaded: "Success", "Recovered" or "Fail". Nothing is sent yet.</summary>
    /// <param name="error">The cause of a "Fail".</param>
    public static void LocalLoad(string status, Exception? error = null) { }
}
