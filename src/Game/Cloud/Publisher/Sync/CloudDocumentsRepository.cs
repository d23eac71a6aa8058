/*
 * Reads and writes one cloud document per user and turns failures into results: false for a push,
 * Failed for a load. Both operations check the account, note the fence's epoch, start the call
 * through AccountSyncFence, wait a limited time, and check the epoch again before the answer
 * counts. A call that outlasts the wait is handed to ReportLate, and its result is dropped.
 * Serialize and Deserialize share the field names of the document, so a name has to change in
 * both.
 */
using System.Globalization;
using Newtonsoft.Json.Linq;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Document = System.Collections.Generic.IReadOnlyDictionary<string, object>;
using Map = System.Collections.Generic.IReadOnlyDictionary<string, object?>;

namespace VrelStudios.Ruvar.RemoteStorage;

public enum LoadOutcome { Success, NotFound, Failed }

/// <summary>The user's document in the cloud.</summary>
/// <param name="cancellation">Ends the waiting, not the call to the cloud.</param>
public sealed class CloudDocumentsRepository(string collection, CancellationToken cancellation)
{
    static readonly TimeSpan timeout = TimeSpan.FromSeconds(10);

    /// <summary>True if the cloud has the data and the account is still the same.</summary>
    public async Task<bool> PushAsync(string userId, SaveDataContainer data)
    {
        try
        {
            EnsureIdentity(userId);
            // Taken before the call starts, so that the check after the wait can tell whether the
            // account changed in between.
            var epoch = AccountSyncFence.Shared.Epoch;
            var write = AccountSyncFence.Shared.Run(userId, () => ICloudDatabase.Current.SetAsync(PathOf(userId), Serialize(data)));
            if (!await IsInTime(write))
            {
                StorageLog.Warn($"Push timed out after {timeout.TotalMilliseconds}ms. The data is safe in the preferences.");
                _ = ReportLate(write, "push");
                return false;
            }

            // The call has already ended here; awaiting it throws its error, if it has one, into
            // the catch below.
            await write;
            // The document may have been written all the same; false only keeps CloudPusher from
            // recording the payload as pushed.
            if (!AccountSyncFence.Shared.IsCurrent(userId, epoch))
                return false;

            StorageLog.Info($"Pushed to CloudDocuments (XP: {data.mergeConflictData.PlayerXP})");
            return true;
        }
        catch (Exception error)
        {
            StorageLog.Warn($"Push failed: {error.Message} The data is safe in the preferences.");
            return false;
        }
    }

    /// <summary>The data are null unless the load succeeds.</summary>
    public async Task<(LoadOutcome Outcome, SaveDataContainer? Data)> LoadWithOutcomeAsync(string userId)
    {
        try
        {
            EnsureIdentity(userId);
            var epoch = AccountSyncFence.Shared.Epoch;
            var read = AccountSyncFence.Shared.Run(userId, () => ICloudDatabase.Current.GetAsync(PathOf(userId)));
            if (!await IsInTime(read))
            {
                StorageLog.Warn("CloudDocuments load timed out.");
                _ = ReportLate(read, "load");
                return (LoadOutcome.Failed, null);
            }

            var document = await read;
            if (!AccountSyncFence.Shared.IsCurrent(userId, epoch))
                return (LoadOutcome.Failed, null);

            // Must come before the look at the fields: on NotFound, CloudPullMerger marks the user
            // as merged and lets a push follow, while Failed stops both.
            if (!document.IsAcknowledged)
            {
                StorageLog.Warn("Load served from cache; treating as failed.");
                return (LoadOutcome.Failed, null);
            }

            return document.Fields is { } fields ? (LoadOutcome.Success, Deserialize(fields)) : (LoadOutcome.NotFound, null);
        }
        catch (Exception error)
        {
            StorageLog.Fail($"CloudDocuments load failed: {error.Message}");
            return (LoadOutcome.Failed, null);
        }
    }

    static string TextOf(Exception error) => error is OperationCanceledException ? "cancelled" : error.Message;

    /// <summary>
    /// Called inside the callers' try blocks, so the exception ends as false or Failed and doesn't
    /// reach their callers.
    /// </summary>
    static void EnsureIdentity(string userId)
    {
        if (VrelAuthManager.CurrentUserId != userId || !AccountSyncFence.Shared.CanUseLegacyStorage(userId))
            throw new OperationCanceledException("Legacy storage account boundary changed.");
    }

    /// <summary>
    /// User values go out as text, whatever their kind: the number 5 becomes "5", an array becomes
    /// compact JSON, and null stays null.
    /// </summary>
    static Document Serialize(SaveDataContainer data) => new Dictionary<string, object>
    {
        ["mandatoryData"] = new Dictionary<string, object?>
        {
            ["playerXP"] = (long)data.mergeConflictData.PlayerXP,
            ["lastPurchaseUtc"] = data.mergeConflictData.LastPurchaseUtc,
            ["saveTimeUtc"] = data.mergeConflictData.SaveTimeUtc,
        },
        ["userData"] = data.userData.ToDictionary(static entry => entry.Key, static entry => (object?)LocalStorage.TextOf(entry.Value)),
    };

    /// <exception cref="SystemException">A number is none, or too large.</exception>
    static SaveDataContainer Deserialize(Document fields)
    {
        // A section that is missing or isn't a map leaves the defaults in place: zero figures, no
        // purchase, no user data.
        var data = new SaveDataContainer();
        if (fields.GetValueOrDefault("mandatoryData") is Map merge)
        {
            var invariant = CultureInfo.InvariantCulture;
            // A missing number converts to 0, but 3000000000 doesn't fit an int and throws, which
            // makes the whole load Failed.
            data.mergeConflictData.PlayerXP = Convert.ToInt32(merge.GetValueOrDefault("playerXP"), invariant);
            data.mergeConflictData.LastPurchaseUtc = merge.GetValueOrDefault("lastPurchaseUtc") is { } purchase ? Convert.ToInt64(purchase, invariant) : null;
            data.mergeConflictData.SaveTimeUtc = Convert.ToInt64(merge.GetValueOrDefault("saveTimeUtc"), invariant);
        }

        // JToken.FromObject throws on null, so null values are passed on separately.
        if (fields.GetValueOrDefault("userData") is Map values)
            data.userData = values.ToDictionary(static entry => entry.Key, static entry => entry.Value is { } value ? (JToken?)JToken.FromObject(value) : null);

        return data;
    }

    /// <summary>A call that nobody waits for any more still does its work.</summary>
    static async Task ReportLate(Task call, string name)
    {
        // Nobody awaits this task, so errors have to be caught here. A push that ends here isn't
        // recorded by CloudPusher, and the next one sends the data again.
        try
        {
            await call;
            StorageLog.Info($"Late {name} completed after timeout.");
        }
        catch (Exception error)
        {
            StorageLog.Warn($"Late {name} failed: {TextOf(error)}");
        }
    }

    string PathOf(string userId) => $"{collection}/{userId}";

    /// <summary>
    /// Cancellation ends the delay too, so it counts as a timeout. WhenAny doesn't throw when the
    /// call fails; that is left to the caller's own await.
    /// </summary>
    async Task<bool> IsInTime(Task call) => await Task.WhenAny(call, Task.Delay(timeout, Time.Provider, cancellation)) == call;
}
