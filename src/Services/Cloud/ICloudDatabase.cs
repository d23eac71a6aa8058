namespace Services;

/// <summary>
/// The cloud's documents: maps from names to 64-bit numbers, texts, bytes, UTC times, and lists and maps of these. Only inside a map can a
/// value be null. A user can only reach the documents below a collection's document of their own id. Failures are
/// <see cref="CloudDatabaseException"/>s.
/// </summary>
public interface ICloudDatabase
{
    static ICloudDatabase Current => Service.Of<ICloudDatabase, LocalCloudDatabase>();

    /// <summary>A value for <see cref="SetAsync"/>, which the database replaces by its own time.</summary>
    static object ServerTime => ServerTimeValue.Instance;

    Task<CloudDocument> GetAsync(string path);

    /// <summary>Replaces the whole document.</summary>
    Task SetAsync(string path, IReadOnlyDictionary<string, object> fields);

    Task DeleteAsync(string path);

    /// <summary>
    /// Stores what the work writes if nothing that it has read has changed meanwhile. Otherwise the work runs again.
    /// </summary>
    Task<T> RunTransactionAsync<T>(Func<ICloudTransaction, Task<T>> work);

    /// <summary>Whether the database can be expected to answer. It isn't asked anything.</summary>
    Task<bool> IsReachableAsync();

    sealed class ServerTimeValue
    {
        ServerTimeValue()
        {
        }

        internal static ServerTimeValue Instance { get; } = new();
    }
}

public interface ICloudTransaction
{
    Task<CloudDocument> GetAsync(string path);

    /// <inheritdoc cref="ICloudDatabase.SetAsync"/>
    void Set(string path, IReadOnlyDictionary<string, object> fields);
}

/// <param name="Fields">Null if there is no such document.</param>
/// <param name="IsAcknowledged">False if the answer comes from this device rather than from the database.</param>
public sealed record CloudDocument(IReadOnlyDictionary<string, object>? Fields, bool IsAcknowledged = true);
