/*
 * Answers account deletion calls with a status and a JSON body, as a web service would, but from
 * the local database. PostAsync parses the body and chooses by its Action: "begin" deletes the
 * user whom the id token proves, "resume" looks an operation up by id and secret, and "probe" asks
 * whether a user's hash is recorded as deleted. The id and secret come from the caller, who can
 * therefore ask again with "resume" if the answer to "begin" was lost. Database exceptions aren't
 * made into replies and reach the caller.
 */
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Services;

/// <summary>Answers the calls of <see cref="ICloudFunctions"/> from the cloud folder.</summary>
sealed class LocalCloudFunctions : ICloudFunctions
{
    const int Ok = 200;
    const int Refused = 400;
    const int Unauthorized = 401;
    const int NotFound = 404;
    const int Version = 1;
    const int IdLength = 32;
    const int HashLength = 64;

    public async Task<CloudReply> PostAsync(string function, byte[] body, string? idToken)
    {
        if (function != ICloudFunctions.AccountDeletion || Read(body) is not { } request)
            return Fail(Refused, "invalid-argument");

        // A missing Action becomes null and falls to the last arm.
        return (string?)request["Action"] switch
        {
            "begin" => await Delete(request, idToken),
            "resume" => await Resume(request),
            "probe" => await Probe(request),
            _ => Fail(Refused, "invalid-argument"),
        };
    }

    /// <summary>
    /// Gives null for text that isn't valid JSON, which PostAsync answers with 400.
    /// </summary>
    static JObject? Read(byte[] body)
    {
        try
        {
            return Json.ReadDocument(Encoding.UTF8.GetString(body), maxDepth: 2);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    static async Task<CloudReply> Delete(JObject request, string? idToken)
    {
        // The pattern fails on null, so id and secret are both set after this line.
        if (OperationOf(request) is not var (id, secret))
            return Fail(Refused, "invalid-argument");

        var authentication = Runtime.Current.Part<LocalCloudAuthentication>();
        if (idToken is null || authentication.UserOf(idToken) is not { } userId)
            return Fail(Unauthorized, "unauthenticated");

        return await LocalCloud.Current.Delete(database => CloudDeletions.TryDelete(database, userId, id, secret))
            ? Complete(id)
            : Fail(Unauthorized, "permission-denied");
    }

    static async Task<CloudReply> Resume(JObject request)
    {
        if (OperationOf(request) is not var (id, secret))
            return Fail(Refused, "invalid-argument");

        // Goes through Delete although it just looks up: on true, LocalCloud clears the database's
        // copies, which makes up for a "begin" that was cut off before that step. The secret takes
        // the place of an id token here.
        return await LocalCloud.Current.Delete(database => CloudDeletions.Contains(database, id, secret)) ? Complete(id) : Fail(NotFound, "not-found");
    }

    static async Task<CloudReply> Probe(JObject request)
    {
        if (TextOf(request, "UserHash", HashLength) is not { } userHash)
            return Fail(Refused, "invalid-argument");

        // Uses Run and not Delete, so a probe leaves the copies alone.
        var isDeleted = await LocalCloud.Current.Run(database => CloudDeletions.ContainsUser(database, userHash));
        return Reply(Ok, new() { ["Version"] = Version, ["UserHash"] = userHash, ["Status"] = isDeleted ? "complete" : "none" });
    }

    static (string Id, string Secret)? OperationOf(JObject request) =>
        TextOf(request, "OperationId", IdLength) is { } id && TextOf(request, "Secret", HashLength) is { } secret ? (id, secret) : null;

    /// <summary>
    /// Null unless the value is a JSON string of exactly this length in lowercase hex digits. A
    /// missing name, a number or an uppercase digit gives null too.
    /// </summary>
    static string? TextOf(JObject request, string name, int length) =>
        request[name] is JValue { Value: string text } && text.Length == length && text.All(char.IsAsciiHexDigitLower) ? text : null;

    static CloudReply Complete(string operationId) => Reply(Ok, new() { ["Version"] = Version, ["OperationId"] = operationId, ["Status"] = "complete" });

    static CloudReply Fail(int status, string code) => Reply(status, new() { ["Error"] = new JObject { ["Code"] = code } });

    static CloudReply Reply(int status, JObject body) => new(status, Encoding.UTF8.GetBytes(body.ToString(Formatting.None)));
}
