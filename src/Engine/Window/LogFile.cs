using System.Globalization;

namespace Engine;

/// <summary>Writes the log to the data folder, where this run's and the last one's are kept, and what went wrong to standard output.</summary>
sealed class LogFile : IDisposable
{
    const string Name = "log.txt";
    const string LastName = "log.last.txt";
    const string ErrorName = "log.error.txt";

    /// <summary>A program that runs for weeks starts a new file now and then.</summary>
    const long LongestFile = 2 << 20;

    readonly Lock writing = new();
    readonly string? folder;
    readonly bool printsAll;
    StreamWriter? file;

    /// <param name="folder">Null logs to standard output only.</param>
    /// <param name="printsAll">Standard output gets every line, for developers.</param>
    public LogFile(string? folder, bool printsAll)
    {
        (this.folder, this.printsAll) = (folder, printsAll);
        Begin();
        Log.Written += Write;
    }

    /// <summary>Copies the log so far to a file that later starts don't overwrite. Null if that fails.</summary>
    public string? ArchiveLog()
    {
        if (file is null)
            return null;

        lock (writing)
        {
            try
            {
                var kept = Path.Combine(folder!, ErrorName);
                File.Copy(Path.Combine(folder!, Name), kept, overwrite: true);
                return kept;
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                return null;
            }
        }
    }

    public void Dispose()
    {
        Log.Written -= Write;
        Close();
    }

    /// <summary>Closing flushes, which can fail on a full disk.</summary>
    void Close()
    {
        try
        {
            file?.Dispose();
        }
        catch (IOException)
        {
        }

        file = null;
    }

    void Begin()
    {
        if (folder is null)
            return;

        try
        {
            Close();
            var path = Path.Combine(folder, Name);
            if (File.Exists(path))
                File.Move(path, Path.Combine(folder, LastName), overwrite: true);

            file = new StreamWriter(new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.ReadWrite)) { AutoFlush = true };
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            StandardOutput.TryWrite(Console.Out, $"The log can't be written: {error.Message}");
        }
    }

    void Write(LogLine line)
    {
        var mark = line.Level switch { LogLevel.Error => "ERROR ", LogLevel.Warning => "WARNING ", _ => "" };
        var text = string.Create(CultureInfo.InvariantCulture, $"{DateTime.Now:yyyy-MM-dd HH:mm:ss.fff} {mark}{line.Text}");
        lock (writing)
        {
            if (printsAll || line.Level != LogLevel.Info)
                StandardOutput.TryWrite(Console.Out, MarkedText.Read(text).Characters);

            if (file is null)
                return;

            try
            {
                file.WriteLine(text);
                if (file.BaseStream.Length > LongestFile)
                    Begin();
            }
            catch (IOException)
            {
                // The disk is full; the game goes on without the line.
            }
        }
    }
}
