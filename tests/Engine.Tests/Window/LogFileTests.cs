/*
 * Checks that LogFile keeps writing when the terminal fails, and which lines the terminal gets.
 * Both tests replace Console.Out before the log is opened and put it back in a finally block, as
 * it belongs to the whole process.
 */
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
            using var file = new LogFile(folder, printsAll: true);
            Log.Info("The player closes the terminal");
            Log.Info("The last save");
        }
        finally
        {
            Console.SetOut(output);
        }

        // The log is disposed at the end of the try block, so the file can be read here. The line
        // starts with a time, so only its end is compared.
        Assert.EndsWith("The last save", Assert.Single(File.ReadAllLines(Path.Combine(folder, "log.txt")), static line => line.Contains("save")));
    }

    [Theory]
    [InlineData(false, "WARNING The disk is full")]
    [InlineData(true, "The level begins", "WARNING The disk is full")]
    public void The_terminal_shows_what_goes_wrong_and_to_developers_every_line_without_tags(bool isDeveloper, params string[] lines)
    {
        const string time = "2026-01-01 00:00:00.000 ";

        var output = Console.Out;
        var terminal = new StringWriter();
        Console.SetOut(terminal);
        try
        {
            using var file = new LogFile(folder: null, isDeveloper);
            Log.Info("<color=Green>The level begins</color>");
            Log.Warning("The disk is full");
        }
        finally
        {
            Console.SetOut(output);
        }

        // Only the length of the sample time counts: it cuts the real one off each line. TrimEnd
        // removes the last newline, which would add an empty line.
        Assert.Equal(lines, terminal.ToString().TrimEnd().Split(Environment.NewLine).Select(static line => line[time.Length..]));
    }

    sealed class ClosedTerminal : StringWriter
    {
        /// <summary>
        /// Fails as a write to a closed terminal does.
        /// </summary>
        public override void WriteLine(string? value) => throw new IOException("Input/output error");
    }
}
