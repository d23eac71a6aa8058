using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Reports how saving, backups, restores and sign-ins end, and tells all analytics events whether the player is signed in.</summary>
public static class SaveSyncAnalytics
{
    const string EventName = "SaveSync_ES";
    const string SignedInKey = "IsSignedIn";
    const string Success = "Success";
    const string Fail = "Fail";

    static bool isLocalLoadReported;
    static List<EventData>? waiting;

    /// <summary>1 if an account with a linked identity is signed in, otherwise 0.</summary>
    public static int IsSignedIn => CloudAccountService.Current is { IsAuthenticated: true, Session.IsLinked: true } ? 1 : 0;

    /// <summary>Keeps a flag that the caller has already set.</summary>
    public static void AppendSignedIn(EventData? data) => data?.TryAdd(SignedInKey, IsSignedIn);

    /// <summary>Reports how the local save was loaded, once in each run: "Success", "Recovered" or "Fail".</summary>
    /// <param name="error">The cause of a "Fail".</param>
    public static void LocalLoad(string status, Exception? error = null)
    {
        if (isLocalLoadReported || status is not (Success or "Recovered" or Fail))
            return;

        isLocalLoadReported = true;
        Send("LocalLoad", status, "", SaveSyncError.FromException(error));
    }

    /// <param name="detail">"Level" or "IAP"; others aren't reported.</param>
    /// <param name="errorCode">Null after a success. See <see cref="SaveSyncError"/>.</param>
    public static void CloudBackup(string? detail, string? errorCode)
    {
        if (detail is "Level" or "IAP")
            Send("CloudBackup", StatusOf(errorCode), detail, errorCode);
    }

    /// <param name="detail">"Local", "Cloud" or "NoCloud"; null after a failure.</param>
    /// <param name="errorCode">Null after a success.</param>
    public static void CloudRestore(string? detail, string? errorCode)
    {
        if (!string.IsNullOrEmpty(errorCode))
            Send("CloudRestore", Fail, "", errorCode);
        else if (detail is "Local" or "Cloud" or "NoCloud")
            Send("CloudRestore", Success, detail, null);
    }

    /// <param name="providerId">Others than <see cref="CloudProviders"/> aren't reported.</param>
    public static void SignIn(string? providerId, AccountActionResult result)
    {
        var detail = providerId switch
        {
            CloudProviders.Google => "Google",
            CloudProviders.Apple => "Apple",
            _ => null,
        };
        var hasWorked = result.Status is AccountActionStatus.Linked or AccountActionStatus.SignedIn or AccountActionStatus.AlreadyLinked
            || result is { Status: AccountActionStatus.RestoreRequired, RestorePending: true };
        if (detail is not null)
            Send("SignIn", hasWorked ? Success : Fail, detail, result.ErrorCode ?? $"{result.Status}");
    }

    static string StatusOf(string? errorCode) => string.IsNullOrEmpty(errorCode) ? Success : Fail;

    /// <summary>Sends what was reported before the analytics hub was there, as a restore ends in the splash.</summary>
    public static void SendWaiting()
    {
        while (waiting is [var oldest, ..] && TrySend(oldest))
            waiting.RemoveAt(0);
    }

    static void Send(string type, string status, string detail, string? errorCode)
    {
        (waiting ??= []).Add(new()
        {
            ["Type"] = type,
            ["Status"] = status,
            ["Detail"] = detail,
            ["ErrorCode"] = status == Fail ? errorCode ?? "Error" : "",
            [SignedInKey] = IsSignedIn,
        });
        SendWaiting();
    }

    static bool TrySend(EventData data) => EventManager.Instance?.TrySendBestEffortTelemetryCustomEvent(EventName, data) == true;
}
