namespace Engine.Tests;

/// <summary>Callback errors are only logged; tests derived from this class fail on them.</summary>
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
