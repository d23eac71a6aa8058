using System.Collections.Concurrent;
using System.Text;
using Newtonsoft.Json.Linq;

namespace Services;

/// <summary>
/// Where the local analytics services put their events: one JSON line per event and service in the data folder, written on a worker
/// thread. A full file replaces the previous one, so the log never takes more than twice the size limit.
/// </summary>
public sealed class AnalyticsLog : IDisposable
{
    public const string FileName = "analytics.jsonl";
    public const string PreviousFileName = "analytics.previous.jsonl";

    readonly Host host = Runtime.Current.Host;
    readonly string folder = Runtime.Current.Host.DataFolder;
    readonly ConcurrentQueue<Func<AnalyticsRecord>> pending = new();
    readonly Lock fileLock = new();
    int isWriteScheduled;
    bool hasWarned;

    public static AnalyticsLog Current => Runtime.Current.Part<AnalyticsLog>();

    public long MaxFileBytes { get; set; } = 4 * 1024 * 1024;

    /// <summary>Call on the main thread. The parameters are copied before it returns.</summary>
    /// <param name="parameters">A dictionary or any other object that serializes to a JSON object.</param>
    public void Write(string service, string eventName, object? parameters = null)
    {
        if (!host.KeepsData)
            return;

        var copy = AnalyticsRecord.ToJson(parameters);
        Write(service, eventName, () => copy);
    }

    /// <summary>Leaves making the parameters to the worker, so they must come from values that don't change.</summary>
    public void Write(string service, string eventName, Func<JObject> parameters)
    {
        if (!host.KeepsData)
            return;

        var time = Time.UtcNow;
        pending.Enqueue(() => new AnalyticsRecord(time, service, eventName, parameters()));
        if (Interlocked.Exchange(ref isWriteScheduled, 1) == 0)
            host.Work(WritePending);
    }

    /// <summary>Everything that the two files hold, oldest first, including earlier runs. Damaged lines are skipped.</summary>
    public List<AnalyticsRecord> Read()
    {
        lock (fileLock)
        {
            WritePending();
            var files = new[] { PreviousFileName, FileName }.Select(name => Path.Combine(folder, name)).Where(File.Exists);
            return [.. files.SelectMany(File.ReadLines).Select(AnalyticsRecord.TryParse).OfType<AnalyticsRecord>()];
        }
    }

    public void Dispose() => WritePending();

    /// <returns>False if the events were lost because the file can't be written.</returns>
    bool WritePending()
    {
        lock (fileLock)
        {
            Volatile.Write(ref isWriteScheduled, 0);
            var lines = new StringBuilder();
            while (pending.TryDequeue(out var create))
                lines.Append(create().ToLine()).Append('\n');

            return lines.Length == 0 || TryAppend(Encoding.UTF8.GetBytes(lines.ToString()));
        }
    }

    bool TryAppend(byte[] lines)
    {
        try
        {
            Directory.CreateDirectory(folder);
            var path = Path.Combine(folder, FileName);
            if (new FileInfo(path) is { Exists: true } current && current.Length + lines.Length > MaxFileBytes)
                File.Move(path, Path.Combine(folder, PreviousFileName), overwrite: true);

            using var file = new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.Read, bufferSize: 0);
            MoveToNewLine(file);
            file.Write(lines);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Not an error: errors are sent to analytics, which would fail again.
            if (!hasWarned)
                Log.Warning($"Analytics events are dropped, because {FileName} can't be written: {error.Message}");

            hasWarned = true;
            return false;
        }
    }

    /// <summary>A killed run may have left half a line, which must not swallow the next event.</summary>
    static void MoveToNewLine(FileStream file)
    {
        if (file.Length == 0)
            return;

        file.Seek(-1, SeekOrigin.End);
        if (file.ReadByte() != '\n')
            file.WriteByte((byte)'\n');
    }
}
