namespace Game.Tests;

/// <summary>Collects logged errors until it is disposed.</summary>
public sealed class LoggedErrors : List<string>, IDisposable
{
    public LoggedErrors() => Log.Written += Record;

    public void Dispose() => Log.Written -= Record;

    void Record(LogLine line)
    {
        if (line.Level == LogLevel.Error)
            Add(line.Text);
    }
}
