/*
 * Copies a player's progress between a data folder and a single file. Export and Install check
 * that their source exists and pass the actual work to Run, which locks the folder, starts a
 * headless game on it and then calls the work. Failures that are expected end in Fail, which
 * prints the reason and returns false for the exit code.
 */
using System.Text;

namespace Player;

/// <summary>Writes the progress of a data folder into a file, or installs it in another data folder.</summary>
static class ProgressCommand
{
    public const string Help = """
        "export" writes the progress of a data folder into a file. "install" replaces that of another folder by it, whole or not at all.
        The game must be closed:

            export FOLDER FILE
            install FILE FOLDER
        """;

    /// <returns>False if it failed; the reason is printed.</returns>
    public static bool Export(string folder, string file) => Directory.Exists(folder)
        ? Run(folder, () => Files.WriteAtomically(file, Encoding.UTF8.GetBytes(PortableProgress.Export().Write()), isPrivate: true))
        : Fail($"There is no folder '{folder}'.");

    /// <inheritdoc cref="Export"/>
    public static bool Install(string file, string folder) => File.Exists(file)
        ? Run(folder, () => PortableProgress.Install(ProgressSnapshot.Read(File.ReadAllText(file))))
        : Fail($"There is no file '{file}'.");

    /// <summary>
    /// The action runs while the folder is locked and the game is open. On the way out the game is
    /// disposed first and the lock released last.
    /// </summary>
    static bool Run(string folder, Action action)
    {
        folder = Path.GetFullPath(folder);
        using var claim = DataFolderLock.Take(folder);
        if (claim is null)
            return Fail($"The game is running in '{folder}'.");

        if (claim.Fault is { } fault)
            return Fail(fault.Message);

        // The action also reads and parses the file to install, so a damaged or unreadable one
        // ends in the catch below. Exceptions of other kinds go on to the caller.
        try
        {
            using var game = new HeadlessGame(PortableProgress.OnlyConfiguration, new() { Folder = folder, Utc = DateTime.UtcNow, Zone = TimeZoneInfo.Local });
            action();
            return true;
        }
        catch (Exception error) when (error is InvalidDataException or InvalidOperationException or IOException or UnauthorizedAccessException)
        {
            return Fail(error.Message);
        }
    }

    static bool Fail(string reason)
    {
        Console.Error.WriteLine($"Nothing was changed: {reason}");
        return false;
    }
}
