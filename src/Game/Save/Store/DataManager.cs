using System.Diagnostics;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.SaveLoadManager;

/// <summary>
/// The crash-safe store under every save. A save is never written in place: it goes to a companion file, is flushed to the
/// device and compared, and only then takes the place of the old one, which stays behind as the previous one. Where a save
/// exists that can't be read, nothing is written over it.
/// </summary>
/// <remarks>
/// Records are checked by callbacks that throw. Every operation is one transaction under a lock that all stores share, so
/// a store may be used from any thread.
/// </remarks>
/// <param name="directory">Where the files lie; where the running game keeps its saves when none is given.</param>
public sealed partial class DataManager(string? directory = null, SaveFileOperations? files = null, RecordFormat? format = null)
{
    static readonly Lock fileLock = new();

    string? directory = directory;
    readonly SaveFileOperations files = files ?? new SaveFileOperations();
    readonly RecordFormat format = format ?? SaveRecordTypes.Format;
    readonly VerifiedSources verifiedSources = new();
    SaveFileReport? activeReport;

    public string DirectoryPath => directory ?? Runtime.Current.SaveFolder;

    /// <summary>Makes each operation leave a report.</summary>
    public bool CaptureDiagnostics { get; set; }

    /// <summary>The last operation's report, if it made one.</summary>
    public SaveFileReport? LastReport { get; private set; }

    /// <summary>When set, takes the report of every operation, with the time spent in each stage.</summary>
    public List<SaveFileReport>? ProfilingReports { get; set; }

    /// <summary>Lets saves of this record skip decoding the old file while it is the one written last.</summary>
    public void EnableVerifiedSourceCache<T>(Action<T> prepare) where T : class
    {
        ArgumentNullException.ThrowIfNull(prepare);
        lock (fileLock)
            verifiedSources.Enable(prepare);
    }

    public void DisableVerifiedSourceCache()
    {
        lock (fileLock)
            verifiedSources.Disable();
    }

    /// <summary>The saved record; a <see cref="FileNotFoundException"/> when there is none.</summary>
    public T Load<T>(string fileName, Action<T>? prepare = null) where T : class => Run("Load", () =>
    {
        var file = FileOf(fileName);
        if (!Exists(file.Reset))
            return LoadCandidates(file.Candidates, prepare, file).Record;

        Note(report => report.Source = "Reset");
        return Read(file.Reset, prepare);
    });

    /// <param name="validate">Checks the record, and the one that its bytes hold, before they are written.</param>
    /// <param name="prepareExisting">Checks the save that is there already; <paramref name="validate"/> when none is given.</param>
    public void Save<T>(T data, string fileName, Action<T>? validate = null, Action<T>? prepareExisting = null) where T : class =>
        Run("Save", () => Write(data, fileName, validate, prepareExisting, recovering: false));

    /// <summary>Like <see cref="Save"/>, but also over a save that can't be read.</summary>
    public void SaveRecovered<T>(T data, string fileName, Action<T>? validate = null, Action<T>? prepareExisting = null) where T : class =>
        Run("SaveRecovered", () => Write(data, fileName, validate, prepareExisting, recovering: true));

    public bool FileExists(string fileName)
    {
        lock (fileLock)
        {
            var file = FileOf(fileName);
            return Exists(file.Reset) || file.Candidates.Any(Exists);
        }
    }

    /// <summary>Whether the folder holds anything whose name begins like this.</summary>
    public bool FilesExistWithPrefix(string prefix) =>
        Directory.Exists(DirectoryPath) && Directory.EnumerateFileSystemEntries(DirectoryPath, prefix + "*").Any();

    public void DeleteFile(string fileName)
    {
        lock (fileLock)
        {
            files.Delete(FileOf(fileName).Main);
            DeleteRecoveryFiles(fileName);
        }
    }

    /// <summary>Deletes everything but the save itself.</summary>
    public void DeleteRecoveryFiles(string fileName)
    {
        lock (fileLock)
        {
            var file = FileOf(fileName);
            DeleteWriteCandidates(file);
            files.Delete(file.Reset);
            files.Delete(file.ResetTemporary);
        }
    }

    static bool Exists(string path) => Path.Exists(path);

    SaveFile FileOf(string fileName) => new(Path.Combine(DirectoryPath, fileName + SaveFile.Extension));

    void DeleteWriteCandidates(SaveFile file)
    {
        files.Delete(file.Temporary);
        files.Delete(file.Previous);
        files.Delete(file.Repair);
    }

    void Run(string operation, Action body) => Run(operation, () =>
    {
        body();
        return true;
    });

    /// <summary>Runs one operation under the global lock and records its report.</summary>
    T Run<T>(string operation, Func<T> body)
    {
        lock (fileLock)
        {
            var started = Stopwatch.GetTimestamp();
            LastReport = null;
            activeReport = CaptureDiagnostics || ProfilingReports is not null
                ? new SaveFileReport { Operation = operation, Phases = ProfilingReports is null ? null : [] }
                : null;
            try
            {
                var result = body();
                Enter(SaveStage.Completed);
                return result;
            }
            catch (Exception error)
            {
                verifiedSources.Clear();
                Note(report => report.Error = SaveFileReport.ClassifyError(error));
                throw;
            }
            finally
            {
                Note(report => report.Finish(Stopwatch.GetElapsedTime(started)));
                LastReport = activeReport;
                if (activeReport is not null)
                    ProfilingReports?.Add(activeReport);

                activeReport = null;
            }
        }
    }

    void Enter(SaveStage stage) => activeReport?.Enter(stage);

    void Note(Action<SaveFileReport> note)
    {
        if (activeReport is not null)
            note(activeReport);
    }
}
