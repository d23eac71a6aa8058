/*
 * Starts this same program again as a child process and talks to it in lines: one JSON order goes
 * in on standard input, one JSON report comes back on standard output. The constructor already
 * waits for a first report, so Report is set as soon as the object exists. Do blocks until the
 * next report has replaced it, so orders go out one at a time.
 */
using System.Diagnostics;

namespace Player;

/// <summary>A device in a process of its own, as one process can only run one game at a time.</summary>
sealed class DeviceProcess : IDisposable
{
    readonly Process process;

    public DeviceProcess(string name, int seed, int level, string folder, string cloud, DateTime start, string zone, WeeksOptions options)
    {
        Name = name;
        string[] arguments =
        [
            "device", folder, cloud, $"{seed}", $"{level}", $"{start.Ticks}", zone, "--trace", options.Traces ? "on" : "off", "--mishaps", $"{options.Mishaps}",
            .. options.PictureFolder is { } pictures ? ["--pictures", Path.Combine(pictures, name)] : Array.Empty<string>(),
        ];
        process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, arguments)
        {
            RedirectStandardInput = true, RedirectStandardOutput = true, Environment = { ["DOTNET_TieredPGO"] = "0" },
        })!;
        Report = ReadReport();
    }

    public string Name { get; }

    public DeviceReport Report { get; private set; }

    public Progress Progress => new(Report.Level, Report.Gold);

    public DateTime Utc => new(Report.UtcTicks, DateTimeKind.Utc);

    public DeviceReport Do(DeviceOrder order)
    {
        process.StandardInput.WriteLine(Json.Write(order));
        return Report = ReadReport();
    }

    public void Dispose()
    {
        // WaitForExit has no time limit, so the child must end once its input is closed.
        process.StandardInput.Close();
        process.WaitForExit();
        process.Dispose();
    }

    /// <summary>Passes on what the device prints before it.</summary>
    DeviceReport ReadReport()
    {
        // A line that starts with a brace is the report. The end of the output before one means
        // that the process is gone.
        while (process.StandardOutput.ReadLine() is { } line)
        {
            if (line.StartsWith('{'))
                return Json.Read<DeviceReport>(line)!;

            Console.WriteLine($"{Name}: {line}");
        }

        throw new InvalidOperationException($"{Name} has ended.");
    }
}
