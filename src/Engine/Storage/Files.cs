using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Crash-safe file operations, and portable error classification.</summary>
public static partial class Files
{
    // .NET passes on the native error code: a result code on Windows, errno elsewhere.
    const int WindowsSharing = unchecked((int)0x80070020);
    const int WindowsLock = unchecked((int)0x80070021);
    const int WindowsHandleDiskFull = unchecked((int)0x80070027);
    const int WindowsDiskFull = unchecked((int)0x80070070);

    const int RetryMilliseconds = 25;
    const int MaxWaitMilliseconds = 500;

    /// <summary>Writes atomically: readers see either the old or the new content.</summary>
    /// <param name="isPrivate">Nobody but the computer's user can read the file. On Windows its folder decides that.</param>
    public static void WriteAtomically(string path, ReadOnlySpan<byte> content, bool isPrivate = false)
    {
        Write(path, content, isPrivate, flushesToDisk: true);
        FlushFolderOf(path);
    }

    /// <summary>
    /// Puts a finished file in the place of another one, in one step. On Windows that fails while another program reads one of them, as
    /// virus scanners and backups do for a moment; then it is tried again for half a second.
    /// </summary>
    public static void Replace(string source, string destination) => WhenFree(() => File.Move(source, destination, overwrite: true));

    /// <summary>Whether another program keeps a file from being read.</summary>
    public static bool IsHeld(string path)
    {
        try
        {
            File.Open(path, FileMode.Open, FileAccess.Read, FileShare.Read).Dispose();
            return false;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return IsHeld(error);
        }
    }

    /// <summary>Repeats an operation for half a second while another program holds the file.</summary>
    public static void WhenFree(Action operation) => WhenFree(() =>
    {
        operation();
        return true;
    });

    /// <inheritdoc cref="WhenFree(Action)"/>
    public static T WhenFree<T>(Func<T> operation)
    {
        for (var waited = 0; ; waited += RetryMilliseconds)
        {
            try
            {
                return operation();
            }
            catch (Exception error) when (waited < MaxWaitMilliseconds && IsHeld(error))
            {
                Thread.Sleep(RetryMilliseconds);
            }
        }
    }

    /// <summary>Writes atomically, and then the same content to <see cref="CopyOf"/>, in case the file gets damaged later.</summary>
    /// <inheritdoc cref="WriteAtomically"/>
    public static void WriteWithCopy(string path, ReadOnlySpan<byte> content, bool isPrivate = false)
    {
        WriteAtomically(path, content, isPrivate);
        try
        {
            // A power cut that costs the copy leaves the file itself whole.
            Write(CopyOf(path), content, isPrivate, flushesToDisk: false);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{CopyOf(path)} could not be written: {error.Message}");
        }
    }

    public static string CopyOf(string path) => path + ".copy";

    /// <summary>Renames a damaged file, so that a new one can take its place and nothing is lost. Returns false if the disk refuses.</summary>
    public static bool TrySetAside(string path)
    {
        try
        {
            File.Move(path, DamagedName(path));
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The damaged {Path.GetFileName(path)} could not be set aside", error);
            return false;
        }
    }

    /// <summary>An unused name under which a damaged file can be kept.</summary>
    public static string DamagedName(string path)
    {
        var name = path + ".damaged";
        for (var number = 2; Path.Exists(name); number++)
            name = $"{path}.damaged{number}";

        return name;
    }

    /// <summary>Makes a file creation, move or deletion durable. Not needed on Windows.</summary>
    public static void FlushFolderOf(string path)
    {
        if (OperatingSystem.IsWindows())
            return;

        var folder = OpenFolder(Path.GetDirectoryName(Path.GetFullPath(path))!, 0);
        if (folder < 0)
            return;

        FlushToDevice(folder);
        CloseFolder(folder);
    }

    public static FileFault FaultOf(Exception error) => error switch
    {
        FileNotFoundException or DirectoryNotFoundException => FileFault.Missing,
        UnauthorizedAccessException or System.Security.SecurityException => FileFault.Denied,
        IOException => FaultOf(error.HResult),
        _ => FileFault.Other,
    };

    /// <summary>Windows also denies access to the place of a file that is being read.</summary>
    static bool IsHeld(Exception error) => FaultOf(error) switch
    {
        FileFault.Sharing or FileFault.Locked => true,
        FileFault.Denied => OperatingSystem.IsWindows(),
        _ => false,
    };

    static void Write(string path, ReadOnlySpan<byte> content, bool isPrivate, bool flushesToDisk)
    {
        var temporary = path + ".tmp";
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write, Share = FileShare.None, BufferSize = 0 };
        if (isPrivate && !OperatingSystem.IsWindows())
        {
            // A file left by an interrupted write would keep its own mode.
            File.Delete(temporary);
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        }

        using (var file = new FileStream(temporary, options))
        {
            file.Write(content);
            file.Flush(flushesToDisk);
        }

        Replace(temporary, path);
    }

    static FileFault FaultOf(int code) => code switch
    {
        WindowsSharing => FileFault.Sharing,
        WindowsLock => FileFault.Locked,
        WindowsDiskFull or WindowsHandleDiskFull => FileFault.DiskFull,
        _ when OperatingSystem.IsWindows() => FileFault.Other,
        11 or 35 => FileFault.Sharing, // would block: another program holds the file (Linux, macOS)
        27 or 28 or 69 or 122 => FileFault.DiskFull, // file too large, no space, quota exceeded (macOS, Linux)
        _ => FileFault.Other,
    };

    [LibraryImport("libc", EntryPoint = "open", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int OpenFolder(string path, int flags);

    [LibraryImport("libc", EntryPoint = "fsync")]
    private static partial int FlushToDevice(int descriptor);

    [LibraryImport("libc", EntryPoint = "close")]
    private static partial int CloseFolder(int descriptor);
}

/// <summary>Why a file operation failed.</summary>
public enum FileFault { Other, Missing, Denied, Sharing, Locked, DiskFull }
