namespace Engine.Tests.Window;

public class LogFileTests
{
    /// <summary>A closed terminal, or a file on a full disk, refuses each line.</summary>
    [Fact]
    public void The_log_goes_on_when_standard_output_fails()
    {
        var folder = Directory.CreateTempSubdirectory("log").FullName;
        var output = Console.Out;
        Console.SetOut(new ClosedTerminal());
        try
        {
            using var file = new LogFile(folder);
            Log.Info("The player closes the terminal");
            Log.Info("The last save");
        }
        finally
        {
            Console.SetOut(output);
        }

        Assert.EndsWith("The last save", Assert.Single(File.ReadAllLines(Path.Combine(folder, "log.txt")), static line => line.Contains("save")));
    }

    sealed class ClosedTerminal : StringWriter
    {
        public override void WriteLine(string? value) => throw new IOException("Input/output error");
    }
}
