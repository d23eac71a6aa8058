/*
 * Publishes the benchmark project and runs programs as child processes. Create uses Run for
 * "dotnet publish" first, then returns an instance bound to the new executable.
 */
using System.Diagnostics;

namespace Bench;

/// <summary>A published copy of the benchmark.</summary>
sealed class PublishedBuild(string program)
{
    public static PublishedBuild Create()
    {
        var project = Path.GetFullPath("../bench", AssetFiles.Root);
        var folder = Path.Combine(project, "bin", "published");
        new PublishedBuild("dotnet").Run("publish", project, "-o", folder);
        return new PublishedBuild(Path.Combine(folder, "Bench"));
    }

    /// <summary>Returns the program's standard output; throws if it fails.</summary>
    public string Run(params string[] arguments)
    {
        var start = new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true, RedirectStandardError = true };
        using var process = Process.Start(start)!;
        // Errors are read concurrently, because a child that fills the error pipe would otherwise
        // block while this side still waits for the end of its output.
        var errors = process.StandardError.ReadToEndAsync();
        var output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return process.ExitCode == 0 ? output : throw new InvalidOperationException($"{program} {arguments[0]} failed:\n{output}{errors.Result}");
    }
}
