namespace Engine.Tests;

/// <summary>Errors in callbacks are logged and the game goes on; a test of this kind fails with them all the same.</summary>
public abstract class WithoutErrors : IDisposable
{
    readonly List<string> errors = [];

    protected WithoutErrors() => Log.Written += Hear;

    public void Dispose()
    {
        Log.Written -= Hear;
        Assert.Empty(errors);
    }

    void Hear(LogLine line)
    {
        if (line.Level == LogLevel.Error)
            errors.Add(line.Text);
    }
}
