using System.Security;

namespace Quenmarsh.SaveLoadManager;

partial class DataManager
{
    /// <summary>Most saves are read in one go.</summary>
    const int BlockLength = 64 * 1024;

    enum Comparison { Same, Different, Longer }

    /// <summary>A record and where it was found. The bytes are those it was read from, when they were asked for.</summary>
    readonly record struct Candidate<T>(T Record, string Path, byte[] Bytes);

    byte[] ReadBytes(string path)
    {
        using var stream = files.OpenRead(path);
        using var bytes = new MemoryStream();
        stream.CopyTo(bytes);
        return bytes.ToArray();
    }

    T Decode<T>(byte[] bytes, Action<T>? prepare, SaveStage stage = SaveStage.Deserialize) where T : class
    {
        Enter(stage);
        if (format.Read(bytes) is not T record)
            throw new InvalidDataException("Save root is null or has an unexpected type.");

        if (prepare is null)
            return record;

        Enter(SaveStage.Compatibility);
        prepare(record);
        return record;
    }

    T Read<T>(string path, Action<T>? prepare, SaveStage? readback = null) where T : class => Read(path, prepare, readback, out _);

    /// <param name="readback">The stage to report instead of the usual ones, when something just written is read back.</param>
    T Read<T>(string path, Action<T>? prepare, SaveStage? readback, out byte[] bytes) where T : class
    {
        Enter(readback ?? SaveStage.Read);
        bytes = ReadBytes(path);
        return Decode(bytes, prepare, readback ?? SaveStage.Deserialize);
    }

    /// <summary>
    /// The main file if it is valid; otherwise the valid candidate with the highest revision, or the first one if revisions aren't given.
    /// </summary>
    Candidate<T> LoadCandidates<T>(
        IEnumerable<string> paths,
        Action<T>? prepare,
        SaveFile main,
        SaveFile? backup = null,
        SaveFile? protectedCopy = null,
        Func<T, long>? revision = null) where T : class
    {
        Candidate<T>? chosen = null;
        var best = 0L;
        var failures = new List<(string Path, Exception Error)>();
        foreach (var path in paths.Where(Exists))
        {
            T record;
            byte[] bytes;
            try
            {
                record = Read(path, prepare, readback: null, out bytes);
            }
            catch (Exception error)
            {
                NoteRejected(error);
                if (path == main.Main && IsStorageReadFailure(error))
                    throw new IOException("Current save is temporarily unavailable; recovery sources were retained.", error);

                failures.Add((path, error));
                continue;
            }

            var current = revision?.Invoke(record) ?? 0;
            if (chosen is null || (current > best && chosen.Value.Path != main.Main))
                (chosen, best) = (new Candidate<T>(record, path, bytes), current);
            if (revision is null)
                break;
        }

        if (chosen is not { } found)
            throw NothingFound(failures, main);

        Note(report => report.Source = SourceLabel(found.Path, main, backup, protectedCopy));
        return found;
    }

    void NoteRejected(Exception error) => Note(report =>
    {
        report.CandidateFailures++;
        report.RejectedStage = report.Stage;
        report.RejectedError = SaveFileReport.ClassifyError(error);
    });

    Exception NothingFound(List<(string Path, Exception Error)> failures, SaveFile main)
    {
        // An interrupted first write leaves only a partial temporary file. No save was lost, so it must not block the next write.
        var isTornFirstWrite = failures is [var only] && only.Path == main.Temporary && !IsStorageReadFailure(only.Error);
        if (failures.Count > 0 && !isTornFirstWrite)
            return new InvalidDataException("No valid save candidate; existing files were preserved.", new AggregateException(failures.Select(failure => failure.Error)));

        Enter(SaveStage.Read);
        return new FileNotFoundException("No save candidates exist.");
    }

    /// <summary>Whether the storage could not be read, as opposed to bytes that were read and found bad.</summary>
    internal static bool IsStorageReadFailure(Exception? error) => error switch
    {
        null => false,
        UnauthorizedAccessException or SecurityException => true,
        IOException and not EndOfStreamException => true,
        AggregateException many => many.InnerExceptions.Any(IsStorageReadFailure),
        _ => IsStorageReadFailure(error.InnerException),
    };

    static string SourceLabel(string path, SaveFile main, SaveFile? backup, SaveFile? protectedCopy)
    {
        if (LabelIn(main, "Main") is { } mainLabel)
            return mainLabel;
        if (backup is { } other && LabelIn(other, "Backup") is { } backupLabel)
            return backupLabel;

        return protectedCopy?.Candidates.Contains(path) == true ? "Protected" : "None";

        string? LabelIn(SaveFile file, string name) =>
            path == file.Main ? name : path == file.Temporary ? name + "Temp" : path == file.Previous ? name + "Previous" : null;
    }

    /// <summary>Compares a file with the bytes it should hold, block by block.</summary>
    Comparison Compare(string path, ReadOnlySpan<byte> expected)
    {
        using var stream = files.OpenRead(path);
        Span<byte> block = stackalloc byte[BlockLength];
        while (expected.Length > 0)
        {
            var count = stream.Read(block[..Math.Min(BlockLength, expected.Length)]);
            if (count == 0 || !expected[..count].SequenceEqual(block[..count]))
                return Comparison.Different;

            expected = expected[count..];
        }

        return stream.ReadByte() < 0 ? Comparison.Same : Comparison.Longer;
    }

    void VerifyFrozenBytes(string path, byte[] snapshot, SaveStage stage)
    {
        Enter(stage);
        var result = Compare(path, snapshot);
        if (result == Comparison.Different)
            throw new InvalidDataException("Written save does not match its frozen snapshot.");
        if (result == Comparison.Longer)
            throw new InvalidDataException("Written save contains unexpected trailing data.");
    }

    /// <summary>The bytes of the main file, when it still is what was verified last.</summary>
    byte[]? ReadVerifiedSource(string path, Delegate? validate)
    {
        if (verifiedSources.Find(path, validate) is not { } bytes || !Exists(path))
            return null;

        Enter(SaveStage.Read);
        if (Compare(path, bytes) == Comparison.Same)
            return bytes;

        verifiedSources.Forget(path);
        return null;
    }
}
