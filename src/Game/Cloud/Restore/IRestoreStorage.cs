namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The files and preferences that a restore replaces, by key: "file:" and a path, or "pref:" and a name.</summary>
public interface IRestoreStorage
{
    IReadOnlyList<string> Keys { get; }

    /// <summary>Null if there is no such file or preference.</summary>
    byte[]? Read(string key);

    /// <param name="content">Null deletes.</param>
    void Write(string key, byte[]? content);

    /// <summary>Makes sure that all that was written outlives a power cut.</summary>
    void Flush();
}
