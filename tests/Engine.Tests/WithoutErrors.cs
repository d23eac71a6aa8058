namespace Engine.Tests;

/// <summary>Errors in callbacks are logged and the game goes on; a test of this kind fails with them all the same.</summary>
public abstract class WithoutErrors : IDisposable
{
    readonly List<string> errors = [];

    protected WithoutErrors() => Log.Written += OnLogLine;

    public void Dispose()
    {
        Log.Written -= OnLogLine;
        Assert.Empty(errors);
    }

    void OnLogLine(LogLine line)
    {
        if (line.Level == LogLevel.Error)
            errors.Add(line.Text);
    }
}
