using Document = System.Collections.Generic.IReadOnlyDictionary<string, object>;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The documents of one account at a time. An empty path names the account's head, others what lies below it.</summary>
public interface IProgressDocuments
{
    /// <summary>Null if there is none.</summary>
    Task<Document?> Read(string uid, string path);

    /// <summary>Replaces the whole document.</summary>
    Task Write(string uid, string path, Document data);

    Task Delete(string uid, string path);

    /// <summary>Runs the action again if what it has read has changed meanwhile.</summary>
    Task<T> Transaction<T>(string uid, Func<IProgressTransaction, Task<T>> action);
}

public interface IProgressTransaction
{
    /// <inheritdoc cref="IProgressDocuments.Read"/>
    Task<Document?> Read(string path);

    /// <inheritdoc cref="IProgressDocuments.Write"/>
    void Write(string path, Document data);
}
