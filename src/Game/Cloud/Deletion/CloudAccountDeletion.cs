/*
 * Posts begin, resume and probe requests for an account deletion to one cloud function and checks
 * the replies strictly. BeginAsync and ResumeAsync share SendAsync, while ProbeAsync builds its
 * own body; all of them go through PostAsync, which turns a timeout into null. A successful reply
 * counts only if it carries the right version and repeats the identifier that was sent.
 * IOException stands for an answer that is missing or has an unexpected status,
 * InvalidDataException for one that doesn't fit the request. Nothing is kept between calls.
 */
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Asks the cloud to delete an account, or how far a deletion is.</summary>
public sealed class CloudAccountDeletion : IAccountDeletionBackend
{
    public const string None = "none";
    public const string Pending = "pending";
    public const string Complete = "complete";

    const int Success = 200;
    const int NotFound = 404;
    const int Version = 1;
    const int LongestReply = 16_384;
    const int LongestProbeReply = 4_096;

    static readonly TimeSpan deletionLimit = TimeSpan.FromSeconds(60);
    static readonly TimeSpan probeLimit = TimeSpan.FromSeconds(15);

    public Task<AccountDeletionBackendStatus> BeginAsync(AccountDeletionRequest request, AccountDeletionAuthorization? authorization) =>
        SendAsync("begin", request, authorization);

    public async Task<AccountDeletionBackendStatus> ResumeAsync(AccountDeletionRequest request, AccountDeletionAuthorization? authorization)
    {
        // A probe that finds "none" or "pending" leaves NotFound as it is. One that fails throws,
        // so the caller gets its exception in place of NotFound.
        var status = await SendAsync("resume", request, authorization);

        // Another device may have been quicker. Then nobody can sign in to begin this deletion again.
        return status == AccountDeletionBackendStatus.NotFound && await ProbeAsync(request.UserId) == Complete ? AccountDeletionBackendStatus.Complete : status;
    }

    /// <summary>Whether the cloud knows of a deletion of that user: "none", "pending" or "complete".</summary>
    /// <exception cref="IOException">There was no answer.</exception>
    /// <exception cref="InvalidDataException">The answer can't be used.</exception>
    public async Task<string> ProbeAsync(string userId)
    {
        var userHash = BackupJournal.Hash(userId);
        var reply = await PostAsync(new() { ["Action"] = "probe", ["UserHash"] = userHash }, null, probeLimit);
        // A missing reply fails this pattern too, so a timeout, any status but 200 and a body
        // above 4,096 bytes all end in the same exception.
        if (reply is not { Status: Success, Body.Length: <= LongestProbeReply })
            throw new IOException("Account deletion status could not be checked.");

        return Read(reply, maxDepth: 4) is { } answer && IsVersion(answer) && TextOf(answer, "UserHash") == userHash
            && TextOf(answer, "Status") is { } status and (None or Pending or Complete)
                ? status
                : throw new InvalidDataException("Account deletion status does not match the request.");
    }

    static async Task<AccountDeletionBackendStatus> SendAsync(string action, AccountDeletionRequest request, AccountDeletionAuthorization? authorization)
    {
        if (authorization is not null && authorization.UserId != request.UserId)
            throw new InvalidOperationException("Deletion authorization changed.");

        var body = new JObject { ["Action"] = action, ["OperationId"] = request.OperationId, ["Secret"] = request.Secret };
        // After the authorization is disposed, the code is null and both Apple fields are left
        // out.
        if (authorization is { AppleAuthorizationCode: { Length: > 0 } code })
            (body["AppleAuthorizationCode"], body["AppleClientId"]) = (code, authorization.AppleClientId);

        var reply = await PostAsync(body, authorization?.CloudIdToken is { Length: > 0 } token ? token : null, deletionLimit);
        // A null reply doesn't match here and goes on to the status check below, which throws. An
        // oversized body is refused before it is parsed, whatever its status.
        if (reply is { Body.Length: > LongestReply })
            throw new InvalidDataException("Deletion response is too large.");

        // Only a 404 whose Error object has the Code "not-found" means that the operation is
        // unknown. Other 404s end in the IOException below, as does any 404 to "begin".
        if (reply is { Status: NotFound } && action != "begin" && Read(reply, maxDepth: 8)?["Error"] is JObject error && TextOf(error, "Code") == "not-found")
            return AccountDeletionBackendStatus.NotFound;

        if (reply is not { Status: Success })
            throw new IOException("Account deletion is awaiting confirmation.");

        if (Read(reply, maxDepth: 8) is not { } answer || !IsVersion(answer) || TextOf(answer, "OperationId") != request.OperationId)
            throw new InvalidDataException("Deletion response does not match the request.");

        return TextOf(answer, "Status") switch
        {
            Complete => AccountDeletionBackendStatus.Complete,
            Pending => AccountDeletionBackendStatus.Pending,
            "apple-required" => AccountDeletionBackendStatus.AppleRequired,
            _ => throw new InvalidDataException("Unknown deletion response."),
        };
    }

    /// <summary>Null if no answer came in time.</summary>
    static async Task<CloudReply?> PostAsync(JObject body, string? idToken, TimeSpan limit)
    {
        try
        {
            var content = Encoding.UTF8.GetBytes(body.ToString(Formatting.None));
            // WaitAsync ends only the wait. The request may still be carried out after a timeout,
            // so null doesn't mean that nothing was deleted.
            return await ICloudFunctions.Current.PostAsync(ICloudFunctions.AccountDeletion, content, idToken).WaitAsync(limit, Time.Provider);
        }
        catch (Exception error) when (error is CloudDatabaseException or TimeoutException)
        {
            Log.Warning($"The cloud's account deletion gave no answer: {error.Message}");
            return null;
        }
    }

    /// <summary>Null if the body is no JSON object.</summary>
    static JObject? Read(CloudReply reply, int maxDepth)
    {
        try
        {
            return Json.ReadDocument(Encoding.UTF8.GetString(reply.Body), maxDepth);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>
    /// Json.NET reads whole numbers as long, so 1 passes, while 1.0 and "1" don't. Without the long
    /// in the pattern, the int constant would never equal the boxed value.
    /// </summary>
    static bool IsVersion(JObject answer) => answer["Version"] is JValue { Value: long and Version };

    static string? TextOf(JObject answer, string name) => (answer[name] as JValue)?.Value as string;
}
